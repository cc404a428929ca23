using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// Flies the currencies of a list into an account bar of its own, which counts up from the amounts before them and stands in for
/// the screen's meanwhile. It takes no input, outlives the screen that made it, and goes by itself.
/// </summary>
public sealed class RewardEffectPanel
{
    const int CrystalPage = 4, CoinPage = 9;
    const float ScreenMargin = 40;
    const float IconSeconds = 2.65f, AfterOrbSeconds = 1, Bump = 1.3f, BumpSeconds = .2f;

    readonly UiComponent gcom = UiRoot.Open("Lib", "RewardEffectPanel", UiOrder.Flights);
    readonly AccountUI accountUi = new();
    readonly UiComponent? screenBar;
    int underWay;

    /// <param name="itempos">Where each reward starts, on the root. Those beyond its end start in the middle.</param>
    public RewardEffectPanel(List<Reward> relist, List<Vector2> itempos)
    {
        Ui.EndRewardFlights();
        accountUi.Init(gcom.Component("account"));
        accountUi.Refresh();
        accountUi.Refresh(relist);
        accountUi.disposeAct = End;
        Ui.extralist.Add(accountUi);
        screenBar = Ui.BarInView()?.gcom;
        TakeOver(relist);

        var mono = gcom.Add<MonoComponent>();
        foreach (var (index, reward) in relist.Index().Where(entry => entry.Item.IsCurrency()))
            mono.StartSequence(Fly(reward, itempos.HasIndex(index) ? itempos[index] : gcom.Size / 2));
        mono.After(Wait.Until(() => underWay == 0 || LiesOverAnotherBar), Leave);
    }

    public bool IsOver => !gcom.Exists();

    /// <summary>The player has gone on to a screen with a bar of its own, and the two would be read through each other.</summary>
    bool LiesOverAnotherBar => screenBar is { ActiveInScene: false } && Ui.BarInView() != null;

    /// <summary>Stands where the screen's bar does and shows the same, and also all that is about to land.</summary>
    void TakeOver(List<Reward> rewards)
    {
        bool Holds(RewardType type) => rewards.Exists(reward => reward.type == type);
        bool showsPlayer = screenBar?.Controller("c1").Page == "full";
        if (screenBar != null)
        {
            // A bar of purses alone may begin left of the screen, where the player's plate would be cut off.
            float hidden = Math.Max(0, ScreenMargin - screenBar.RootBounds.Left);
            accountUi.gcom.Size = screenBar.Size - new Vector2(hidden, 0);
            accountUi.gcom.Center = screenBar.RootCenter + new Vector2(hidden / 2, 0);
            accountUi.SetControllerState("c3", screenBar.Controller("c3").Index);
            screenBar.Alpha = 0;
        }
        else
        {
            accountUi.SetControllerState("c3", CoinPage);
        }
        if (Holds(RewardType.Crystal)) accountUi.SetControllerState("c3", CrystalPage);
        accountUi.GetController("c1").Page = showsPlayer || Holds(RewardType.Exp) ? "full" : "money";

        // Where the screen has left no room for it, it needs a ground of its own.
        if (screenBar == null || Holds(RewardType.Exp) && !showsPlayer) gcom.Transition("ground").Play();
    }

    IEnumerator Fly(Reward reward, Vector2 start)
    {
        underWay++;
        string tag = AccountUI.TagOf(reward.type);
        var target = accountUi.gcom.Child(tag);
        yield return reward.type == RewardType.Exp ? FlyOrb(start, target) : FlyIcons(tag, reward.count, start, target);
        underWay--;
    }

    IEnumerator FlyOrb(Vector2 start, UiObject target)
    {
        Orb.Fly(gcom, Quality.Green, start, target.RootCenter, () => accountUi.Refresh(AccountUI.ExpTag));
        yield return Wait.RealSeconds(Orb.RiseSeconds + Orb.SwingSeconds + AfterOrbSeconds);
    }

    IEnumerator FlyIcons(string tag, int count, Vector2 start, UiObject target)
    {
        AudioManager.GetInstance().PlaySound(UIManager.MoneyLeavesSound);
        float landing = RewardObj.FirstLanding(RewardObj.Launch(gcom, tag, count, start, target.RootCenter, () => Nudge(target)));
        yield return Wait.RealSeconds(landing);
        accountUi.Refresh(tag);
        AudioManager.GetInstance().PlaySound(UIManager.MoneyLandsSound);
        yield return Wait.RealSeconds(IconSeconds - landing);
    }

    static void Nudge(UiObject icon)
    {
        Tween.KillAll(icon, "scale");
        icon.SetScale(Bump);
        icon.TweenScale(1, BumpSeconds);
    }

    void Leave()
    {
        ShowScreenBar();
        gcom.Transition("close").Play(accountUi.Dispose);
    }

    void End()
    {
        ShowScreenBar();
        Ui.extralist.Remove(accountUi);
        gcom.Destroy();
    }

    void ShowScreenBar()
    {
        Ui.RefreshAccount();
        if (screenBar.Exists()) screenBar.Alpha = 1;
    }
}

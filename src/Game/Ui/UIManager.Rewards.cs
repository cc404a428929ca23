using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

// Single flights of rewards that a screen starts for itself. Their points are the root's.
public sealed partial class UIManager
{
    internal const string MoneyLeavesSound = "ui/SFX_BOX_COIN", MoneyLandsSound = "ui/treemoney";

    const int PooledRewardItems = 40;
    const float AfterLandingSeconds = .6f, AfterOrbSeconds = 1;

    readonly List<RewardObj> coins = [];

    /// <summary>Flies one currency to the newest account bar. Without a place for it there, only the action runs.</summary>
    /// <param name="act">Runs when the first icon lands; for experience a second after the orb has.</param>
    public void Reward(Vector2 obj, RewardType type, int count, Action? act = null)
    {
        string s = AccountUI.TagOf(type);
        var bar = accountlist.Concat(extralist).LastOrDefault(bar => !IsGone(bar));
        if (s == "" || bar?.gcom.Find(s) is not { } target)
        {
            Guard.Run(act);
        }
        else if (type == RewardType.Exp)
        {
            RewardEffect(obj, target.RootCenter, s, act);
        }
        else
        {
            bool isMoney = type != RewardType.RunePiece;
            if (isMoney) AudioManager.GetInstance().PlaySound(MoneyLeavesSound);
            mono.StartSequence(Fly(target.RootCenter, obj, s, count, act, isMoney));
        }
    }

    /// <summary>An orb, at whose arrival the value <paramref name="s"/> counts up on the screens' bars.</summary>
    public void RewardEffect(Vector2 startpos, Vector2 endpos, string s, Action? act = null) => RewardEffect(startpos, endpos, () =>
    {
        RefreshAccount(s);
        mono.RunDelayedReal(AfterOrbSeconds, act);
    });

    public static void RewardEffect(Vector2 startpos, Vector2 endpos, Action? act) =>
        Orb.Fly(UiRoot.Instance, Quality.Green, startpos, endpos, act);

    /// <summary>Icons "Lib/<paramref name="s"/>" from <paramref name="obj"/> to <paramref name="pos"/>, for the caller to start.</summary>
    /// <param name="act">Runs when the first one lands.</param>
    public IEnumerator Fly(Vector2 pos, Vector2 obj, string s, int count, Action? act = null, bool isMoney = false)
    {
        var icons = RewardObj.Launch(RewardPubPanel.Current?.gcom ?? UiRoot.Instance, s, count, obj, pos);
        coins.AddRange(icons);
        yield return Wait.RealSeconds(RewardObj.FirstLanding(icons));
        Guard.Run(act);
        if (isMoney) AudioManager.GetInstance().PlaySound(MoneyLandsSound);
        yield return Wait.RealSeconds(AfterLandingSeconds);
        icons.ForEach(icon => icon.Dispose());
        coins.RemoveAll(icons.Contains);
    }

    public Sequence RewardOther(Vector2 pos, Vector2 obj, string s, int count, Action? act = null) =>
        mono.StartSequence(Fly(pos, obj, s, count, act));

    /// <summary>Removes the icons of every <see cref="Fly"/>, also of those whose screen has closed on them.</summary>
    public void StopFly()
    {
        coins.ForEach(icon => icon.Dispose());
        coins.Clear();
    }

    /// <summary>Cuts short what <see cref="RewardEffectPanel"/> is showing.</summary>
    public void EndRewardFlights() => extralist.ToList().ForEach(bar => bar.Dispose());

    void StartRewards()
    {
        // No offer may lead out of a battle.
        Rivizide.GetInstance().Purchased += purchase =>
            RewardPubPanel.GetInstance().Refresh(purchase.Goods, dontsave: true, purchase.Steps, isGuide: BattlePanel.Current != null);
        PrepareItems("ui://Lib/RewardItem", PooledRewardItems);
    }
}

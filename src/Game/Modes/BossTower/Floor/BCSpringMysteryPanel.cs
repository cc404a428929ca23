/*
 * Shows a spring or mystery node with the run's units and, once confirmed, has TowerRun heal them
 * and mark the node passed in one transaction. Open stores the node before Show because Init reads
 * its type. After confirming, the panel locks, redraws health here and on the map screen, and
 * closes through a notice.
 */
namespace Lampshore.Game;

/// <summary>A spring heals everybody a little; a mystery helps one a lot. Leaving before that keeps the node as it is.</summary>
public sealed class BCSpringMysteryPanel() : ScreenPanel<BCSpringMysteryPanel>("BossChallenge", "BCSpringMysteryPanel")
{
    const float StopZoom = 240;

    List<BCReadyIcon> itemlist = [];
    BCRoundSave roundsave;

    bool IsSpring => roundsave.type == BCRoundType.SPRING;

    public void Open(BCRoundSave roundsave)
    {
        this.roundsave = roundsave;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        GetController("c1").Page = IsSpring ? "spring" : "mystery";
        gcom.Text("promise").SetVar("hp", IsSpring ? TowerRun.SpringHealth : TowerRun.MysteryHealth);
        TowerLooks.StandStop(gcom.Graph("graph"), roundsave.type, StopZoom);
        itemlist = BCReadyIcon.FillWall(gcom.List("cardlist"), TowerRun.Units);
        SetFocusRow(Bind("sure", ConfirmHandle), Bind("back", Close)).backBtn = Bind("CloseBtn", Close);
        control.ActsAtOnce = true;
    }

    void ConfirmHandle()
    {
        // The outcome is null only when a mystery finds nobody fallen in the deck and nobody hurt;
        // the node is passed all the same.
        string? outcome = IsSpring ? Drink() : Touch();
        Lock(true);
        if (outcome != null) Audio.PlaySound("ui/fuhuo");
        GetController("used").IsOn = true;
        itemlist.ForEach(icon => icon.RefreshHp());
        BCRoundPanel.Current?.Clear();
        BCRoundPanel.Current?.RefreshHelperItem();
        if (outcome != null) mono.RunDelayedReal(BCReadyIcon.HealSeconds, () => Tell(outcome));
        else Tell("什么都没发生");
    }

    string Drink()
    {
        TowerRun.DrinkFromSpring(roundsave);
        return "英雄们又感到活力了";
    }

    /// <summary>
    /// A fallen deck hero comes back at 50 percent; otherwise the worst hurt living unit gains 50,
    /// so 30 becomes 80.
    /// </summary>
    string? Touch()
    {
        var (unit, isRevival) = TowerRun.TouchMystery(roundsave);
        return unit == null ? null : unit.heroinfo.name + (isRevival ? "复活了" : "生命恢复了");
    }

    void Tell(string outcome) => Ui.AddNoticePanel(outcome, showno: false, Close, noact: Close);
}

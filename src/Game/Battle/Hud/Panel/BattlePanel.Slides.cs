namespace Lampshore.Game;

// The list of participants, and all that slides out of the way of a fight or of another panel.
public sealed partial class BattlePanel
{
    const float SlideInSeconds = .8f, SlideOutSeconds = .5f;
    const float TopBarHiddenY = -150, InfoShownY = -2, InfoHiddenY = -92, ListHiddenX = -380, BenchShownY = 880, BenchHiddenY = 1110;

    public readonly List<OtherStatusUI> statuslist = [];
    public UiList OtherList;
    public UiObject selfInfoGroup, readyHeroListGroup;

    public void StartBattle()
    {
        foreach (var field in Match.fieldlist)
        {
            var entry = new OtherStatusUI();
            entry.Init(OtherList.AddChild(UiPackages.Create("battle", "otherstatus")));
            entry.Refresh(field);
            statuslist.Add(entry);
        }
    }

    public void StartShowRight()
    {
        HideStatusList(false);
        ShowBattleTopInfo();
        if (Match.battletype == BattleType.BattleTeamTrain) gcom.Transition("taskdes").Play();
    }

    public void RefreshFieldStatus(BattleField field) => statuslist.Find(entry => entry.field == field)?.Refresh();

    /// <summary>Places the participants as the match's result does.</summary>
    public void RefreshFieldRank()
    {
        foreach (var (entry, field) in statuslist.Zip(Match.GetRankByField())) entry.Refresh(field);
    }

    public void RefreshFieldChosen() => statuslist.ForEach(entry => entry.RefreshChosen());

    /// <summary>Whichever part of the top bar was away comes back.</summary>
    public void ShowBattleTopInfo()
    {
        Slide(selfInfoGroup, 0, InfoShownY, away: false);
        Slide(self, 0, 0, away: false);
    }

    /// <summary>While the field prepares, round and timer stay.</summary>
    public void HideBattleTopInfo()
    {
        if (Viewed.progress <= RoundProgress.READY) Slide(selfInfoGroup, 0, InfoHiddenY, away: true);
        else Slide(self, 0, TopBarHiddenY, away: true);
    }

    public void HideStatusList(bool hide)
    {
        bool mustStay = IsForDevelopers || Match.IsRanked && BattleField.current == Mine && Match.deadfieldlist.Contains(Mine);
        hide &= !mustStay;
        Slide(OtherList, hide ? ListHiddenX : 0, OtherList.Y, hide, hide ? SlideOutSeconds : SlideInSeconds);
    }

    public void HideReadyList(bool hide)
    {
        Slide(readyHeroListGroup, 0, hide ? BenchHiddenY : BenchShownY, hide, SlideOutSeconds);
        readyherolist.ForEach(cell => cell.Pause(hide));
    }

    /// <summary>
    /// The fight's camera brings the left commander to where the names are, so the list of participants then keeps to heads and health.
    /// The bench is on its way out, and takes no presses: a hero's sheet would stay over the fight.
    /// </summary>
    void FitToPhase()
    {
        bool isFighting = Viewed.progress >= RoundProgress.FIGHTING1;
        foreach (var entry in statuslist) entry.IsNarrow = isFighting;
        gcom.List("readyhero").Touchable = !isFighting;
    }

    static void Slide(UiObject thing, float x, float y, bool away, float seconds = SlideInSeconds)
    {
        Tween.KillAll(thing, "xy");
        thing.Roams = true;
        thing.TweenXY(new(x, y), seconds).OnComplete(() => thing.Roams = away);
    }
}

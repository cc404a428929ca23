namespace Lampshore.Game;

// The list of participants, and all that slides out of the way of a fight or of another panel.
public sealed partial class BattlePanel
{
    const float SlideInSeconds = .8f, SlideOutSeconds = .5f;
    const float TopBarHiddenY = -150, InfoShownY = -2, InfoHiddenY = -92, ListHiddenX = -380, BenchShownY = 880, BenchHiddenY = 1110;

    public readonly List<OtherStatusUI> statuslist = [];
    public UiList OtherList;
    public UiObject selfInfoGroup, readyHeroListGroup;

    Tween moveObjectTweener;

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
        ShowBattleTopInfo(false);
        if (Match.battletype == BattleType.BattleTeamTrain) gcom.Transition("taskdes").Play();
    }

    public void RefreshFieldStatus(BattleField field) => statuslist.Find(entry => entry.field == field)?.Refresh();

    /// <summary>The living by their health, then the eliminated, the latest first.</summary>
    public void RefreshFieldRank()
    {
        var order = Match.fieldlist.OrderByDescending(field => field.hp).Concat(Enumerable.Reverse(Match.deadfieldlist));
        foreach (var (entry, field) in statuslist.Zip(order)) entry.Refresh(field);
    }

    public void RefreshFieldChosen() => statuslist.ForEach(entry => entry.RefreshChosen());

    /// <summary>Whichever part of the top bar was away comes back.</summary>
    public void ShowBattleTopInfo(bool checkProgress = true)
    {
        SlideY(selfInfoGroup, InfoShownY, SlideInSeconds);
        SlideY(self, 0, SlideInSeconds);
    }

    /// <param name="checkProgress">While the field prepares, round and timer stay.</param>
    public void HideBattleTopInfo(bool checkProgress = true)
    {
        if (checkProgress && Viewed.progress <= RoundProgress.READY) SlideY(selfInfoGroup, InfoHiddenY, SlideInSeconds);
        else SlideY(self, TopBarHiddenY, SlideInSeconds);
    }

    public void HideStatusList(bool hide)
    {
        bool mustStay = IsForDevelopers || Match.IsRanked && Viewed == Mine && Match.deadfieldlist.Contains(Mine);
        hide &= !mustStay;
        Tween.KillAll(OtherList, "x");
        OtherList.TweenX(hide ? ListHiddenX : 0, hide ? SlideOutSeconds : SlideInSeconds);
    }

    public void HideReadyList(bool hide)
    {
        SlideY(readyHeroListGroup, hide ? BenchHiddenY : BenchShownY, SlideOutSeconds);
        readyherolist.ForEach(cell => cell.Pause(hide));
    }

    /// <summary>One move at a time: while another object is on its way, this one stays and is done at once.</summary>
    public void MoveObjectToTargetX(UiObject obj, float targetX, Action? onComplete, float duration)
    {
        bool isMoving = moveObjectTweener is { IsRunning: true };
        if (isMoving ? moveObjectTweener.Target != obj : obj.X == targetX)
        {
            onComplete?.Invoke();
            return;
        }
        DispposeMoveObjectTweener();
        moveObjectTweener = obj.TweenX(targetX, duration).OnComplete(onComplete);
    }

    /// <summary>A running move jumps to its end, and does not report.</summary>
    public void DispposeMoveObjectTweener()
    {
        if (moveObjectTweener is { IsRunning: true }) moveObjectTweener.OnComplete(null).Kill(complete: true);
        moveObjectTweener = null;
    }

    static void SlideY(UiObject thing, float to, float seconds)
    {
        Tween.KillAll(thing, "y");
        thing.TweenY(to, seconds);
    }
}

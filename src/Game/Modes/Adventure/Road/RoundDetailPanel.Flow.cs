using System.Collections;
using System.Text.Json.Nodes;
using static Lampshore.Game.AdventureRun;

namespace Lampshore.Game;

// A turn on the road: the last node's aftermath, the next one's unlocking, the story and the magic card, and then the player's move.
// The keys are off from the moment a node acts until the next one has been presented.
public sealed partial class RoundDetailPanel
{
    const int PreviewFromState = ChainState.Rows, LastStateWithLessons = ChainState.Formations, FirstRoundAfterLessons = 4;

    /// <summary>Pixels a second of the look along a new road, and of the way back.</summary>
    const float PreviewSpeed = 1050, PreviewReturnSpeed = 1350;

    static readonly Wait beforePreview = Wait.RealSeconds(.4f), atTheGoal = Wait.RealSeconds(1);

    Sequence? presentation;
    bool canShowMonsterTalk;

    public bool GetCantTalkState() => !canShowMonsterTalk || UIControlG.IsOnGuideControl;

    public void ForwardEvent()
    {
        HideTipArrow();
        if (ScrollPane.CutsOff(StandNode.gcom)) CenterOn(StandNode, animated: true); // the player has looked along the road
        GetCurrentRoundItem().RoundToDo();
    }

    /// <summary>A node's action has ended: the next one opens.</summary>
    /// <param name="needHideItem">The node shows as used up.</param>
    public void EventEnd(int saveId, bool needHideItem = false)
    {
        GetCurrentRoundItem(saveId).ShowPlayed(needHideItem);
        Save.UnLockRound(saveId / ChallengeRoundInfo.CodesPerRound + 1);
        Refresh(needrefresh: false, refreshBtnChoose: false);
    }

    /// <summary>Puts the commander on its node, and with <paramref name="needDelayHandle"/> goes on to the presentation.</summary>
    public void ContinueDelayhandle(bool needDelayHandle)
    {
        PlaceCommander();
        if (Guide01.Current is { } lesson && lesson.IsBefore(Guide01.RoadShownStep))
        {
            Guide01.Resume();
            return;
        }
        float entrance = IsFirstRoundPlayed ? 0 : action.Perform("appear");
        presentation?.Stop();
        if (needDelayHandle) presentation = mono.StartSequence(Present(entrance));
    }

    /// <summary>Offers the open node's magic card, if it has one, and hands over to the player.</summary>
    public void NextShow()
    {
        var node = GetCurrentRoundItem();
        bool offers = node.Round is { showMagicCard: true } && !node.save.gainMagicCard;
        gcom.Child("n782").Visible = false; // the button for walking on hears nothing before a card has arrived in its pouch
        MagicCardSelectPanel.GetInstance().Refresh(offers, MagicCardSelectType.Challenge, _ =>
        {
            Save.SetRoundSaveGainMagicCardState(node.save, true);
            closebtn.Visible = true;
            ShowInterface("showani");
            LastHandle();
        });
    }

    /// <summary>From the start again, after the choice of a team.</summary>
    public void ResetRound()
    {
        HideTipArrow();
        TeamChoosePanel.GetInstance().Open(normal: true, () =>
        {
            Restart();
            Refresh();
        }, needeffect: true);
    }

    internal void BeginAction()
    {
        Lock(true);
        canShowMonsterTalk = false;
        HideInterface();
    }

    /// <summary>A battle leaves no mark but this: the open node is played, and the next is not open yet.</summary>
    void CheckEventEnd()
    {
        var record = Save.GetCurrentUnLockRound();
        bool isPlayed = record is { state: true } && !IsGoalOpen;
        Refresh(needDelayHandle: !isPlayed);
        if (isPlayed) mono.StartSequence(Aftermath(GetCurrentRoundItem()));
    }

    IEnumerator Aftermath(RoundItem node)
    {
        if (node.IsMonster(checkFinished: false))
        {
            float seconds = action.Perform(node.save.iswin ? "victory" : "hurt");
            yield return node.PlayAftermath(atLeast: seconds);
        }
        EventEnd(node.save.id, needHideItem: !node.IsMonster(checkFinished: false));
    }

    IEnumerator Present(float entrance)
    {
        yield return Wait.RealSeconds(entrance);
        Save.UpdateLevelPlayerInfoChangeCoinOrHp();
        if (!isStart)
        {
            NextShow();
            yield break;
        }
        isStart = false;
        bool previews = LessonState >= PreviewFromState && !App.skipchallengeroundain;
        if (previews && ComScrollPane.Range.X > 0) yield return PreviewRoad();
        DialogPanel.GetInstance().StartTalk(Data.GetChallengeDialogInfoByDialogStepAndExtra(DialogStep.LevelStart, ID), NextShow);
    }

    IEnumerator PreviewRoad()
    {
        float home = ComScrollPane.X;
        yield return beforePreview;
        yield return Pan(ComScrollPane.Range.X, PreviewSpeed);
        yield return atTheGoal;
        yield return Pan(home, PreviewReturnSpeed);
    }

    Wait Pan(float to, float speed)
    {
        float from = ComScrollPane.X;
        var pan = chessPlayerCom.TweenNumber(from, to, Math.Abs(to - from) / speed, x => ComScrollPane.SetX(x)).Eased(Ease.SineInOut);
        return Wait.Until(() => !pan.IsRunning);
    }

    /// <summary>The commander walks to the goal by itself; any other node waits for the player.</summary>
    void LastHandle()
    {
        var node = GetCurrentRoundItem();
        node.ShowCurrentUnlockRound();
        RefreshInterface();
        if (node.IsGoal)
        {
            node.RoundToDo();
            return;
        }
        Lock(false);
        if (control.IsLive) control.showChooseBtn(true);
        canShowMonsterTalk = true;
        CheckGuide();
        CheckCardGroupChange();
    }

    void CheckGuide()
    {
        if (!checkguide || LessonState > LastStateWithLessons) return;
        if (Guide01.IsRunning) Guide01.Resume();
        else if (LessonState == ChainState.SecondFight && !Lessons.Coins.IsOver) ChallengeCoinGuide.Start();
        else if (ID == 1 && Save.GetUnLockCurrentRound() >= FirstRoundAfterLessons) ShowTipArrow();
    }

    /// <summary>Asks once whether to start again, when a hero of the run has left a deck that is complete.</summary>
    void CheckCardGroupChange()
    {
        if (!Save.account.cardGroupChange) return;
        Save.UpdateCardGroupChangeState(false);
        var deck = Save.GetCardGroupHeroIdList(-1);
        if (deck is [0, ..] || Run.getcardgroup() is not JsonArray team || team.GetValues<int>().All(deck.Contains)) return;
        Ui.AddNoticePanel("您的卡组有了变动，是否重新开始挑战", showno: true, ResetRound, defaultno: true);
    }

    void StepBack()
    {
        if (Save.CanStepBack) Ui.AddNoticePanel("悔棋会退回上一步，赢来的要还，捡到的归你\n是否继续?", showno: true, TakeBack, defaultno: true);
        else Ui.Notice("没有可以悔的棋");

        void TakeBack()
        {
            if (Save.LoadCurrentRoundInfo()) Refresh();
        }
    }
}

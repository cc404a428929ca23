namespace Lampshore.Game;

// When no prompt is due: the focus goes where the return marker says, and the finger to what is to be done next.
public sealed partial class MainMenu
{
    /// <summary>From this state of the first lessons to their end the finger is shown; otherwise only up to that stage.</summary>
    const int FingerFromState = ChainState.MasterTasks, LastStageWithFinger = 5;

    /// <summary>False for the markers that open a screen of their own, which prompts would get in the way of.</summary>
    public bool DontSkipType() => Shortcut(App.backtype) == null;

    /// <param name="doEthor">Also tells of a membership that has run out.</param>
    public void OnPanelBack(bool changeChooseBtn, bool refreshRedPoint, bool doEthor)
    {
        var before = RefreshButtonControl();
        if (changeChooseBtn) FollowMarker(before);
        else if (DontSkipType()) App.backtype = BackMainType.ROOT; // or it would turn the focus at some later return
        if (UIControlG.controlList.LastOrDefault() == control) CheckMasterTask();
        if (refreshRedPoint) RefreshRedPoint();
        if (doEthor) mono.After(Wait.EndOfFrame, TellOfEndedMembership); // the reward that has just closed may yet bring a tip
    }

    /// <summary>When the screens above have closed, the focus is on that slot of the chest row, counted from 1.</summary>
    public void ReturnToChest(int slot)
    {
        Chests.control.ChangeChooseBtn(Chests.control.buttons[slot - 1]); // by its number a covered button is not found
        control.SetLastSelcetUITV(Chests.control);
    }

    public void CheckMasterTask()
    {
        if (FingerTarget() is { IsShown: true } entry) Ui.fingerChoose.Show(ButtonOf(entry).Find("tip") ?? ButtonOf(entry));
        else Ui.fingerChoose.Hide();
    }

    static HubEntry? FingerTarget()
    {
        int state = Lessons.Chain.Value;
        if (state == ChainState.MasterTasks) return Entries.MasterTasks;
        if (UIControlG.IsOnGuideControl) return null;
        if (Save.GetLastedClearLevelId() > LastStageWithFinger && state is < FingerFromState or >= ChainState.Done) return null;
        bool rewardFindsNoRoom = Save.GetBoxCount() >= BoxSave.Slots
            && Data.GetTaskMasterByID(Save.GetCurrentTask())?.reward.Exists(reward => reward.type == RewardType.Box) == true;
        return RedPointState.GetMasterState() && !rewardFindsNoRoom ? Entries.MasterTasks : Entries.Adventure;
    }

    void FollowMarker(TVBtnG? before)
    {
        var marker = App.backtype;
        if (Shortcut(marker) is var (entry, open))
        {
            Focus(entry);
            if (marker != BackMainType.BattleChallenge) App.backtype = BackMainType.ROOT;
            open();
            // A screen that asks to be reopened would leave Back no way out.
            if (!DontSkipType() && marker != BackMainType.BattleChallenge) App.backtype = BackMainType.ROOT;
        }
        else if (Entries.All.FirstOrDefault(entry => entry.Marker == marker) is { } origin)
        {
            Focus(origin);
            App.backtype = BackMainType.ROOT;
        }
        else
        {
            Focus(before);
        }
    }

    /// <summary>The button and the screen that a marker leads straight on to; none for a marker that stays on the hub.</summary>
    (HubEntry Entry, Action Open)? Shortcut(BackMainType marker) => marker switch
    {
        BackMainType.Rank => (Entries.Ranked, Entries.Ranked.Open),
        BackMainType.BattleChallenge => (Entries.Adventure, ResumeAdventure),
        BackMainType.BOSSCHALLENGE => (Entries.Challenges, ResumeTower),
        BackMainType.BossTrain => (Entries.MasterTasks, () => TaskGatherPanel.GetInstance().Open(PracticeType.BossType)),
        BackMainType.BattleTrain => (Entries.MasterTasks, () => TaskGatherPanel.GetInstance().Open(PracticeType.BattleType)),
        BackMainType.SkipRune => Gated(Entries.Runes, () => RuneDrawPanel.GetInstance().Show(true)),
        BackMainType.SkipChessPlayer => Gated(Entries.Commanders, Entries.Commanders.Open),
        BackMainType.SkipShop => Gated(Entries.Summon, Entries.Summon.Open),
        BackMainType.SkipCard or BackMainType.SkipCardAdvance => Gated(Entries.Cards, () => JumpToCard(awakening: false)),
        BackMainType.SkipCardAwake => Gated(Entries.Cards, () => JumpToCard(awakening: true)),
        _ => null,
    };

    static (HubEntry, Action) Gated(HubEntry entry, Action open) => (entry, () => entry.Enter(open));

    /// <summary>The map replaces the marker when it opens.</summary>
    static void ResumeAdventure()
    {
        var run = Save.levelplayerinfo;
        MapScenePanel.GetInstance().Show(true);
        if (run.RoundLevel != 0 || Save.roundsave.Count > 0) RoundDetailPanel.GetInstance().Open(run.BigLevel);
    }

    /// <summary>Opening the challenges may end the run: its period can have run out during the fight.</summary>
    static void ResumeTower()
    {
        ChallengeEntrancePanel.GetInstance().OpenOnTower();
        if (TowerRun.HasStart && !TowerRun.Run.Finish()) BCRoundPanel.GetInstance().Show(true);
    }

    void JumpToCard(bool awakening)
    {
        int card = SkipCardID;
        SkipCardID = 0;
        CardMenuPanel.OpenOnHero(card, awakening);
    }
}

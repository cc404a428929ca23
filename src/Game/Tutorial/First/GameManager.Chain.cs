namespace Lampshore.Game;

// The driver of the first lessons (docs/lessons.md). It starts those that begin outside a battle.
public partial class GameManager
{
    /// <summary>Saved from each of these marks on, the summoning lesson resumes at its next screen.</summary>
    const int Summoned = 5, Levelled = 10, DeckOpened = 17;

    /// <summary>The state that a cleared stage implies, the latest first, for a chain that has come as far as the other state.</summary>
    static readonly (int Stage, int From, int State)[] impliedStates =
    [
        (6, ChainState.ThreeOfAKind, ChainState.Ranked),
        (4, ChainState.ThreeOfAKind, ChainState.Arranging),
        (3, ChainState.ThreeOfAKind, ChainState.Formations),
        (2, ChainState.ThreeOfAKind, ChainState.Refreshing),
        (1, ChainState.FirstFight, ChainState.Summoning),
    ];

    static HubEntries Entries => MainMenu.Entries;

    /// <summary>Goes on with the lesson that the save stands at.</summary>
    /// <returns>Whether it has started something.</returns>
    public bool CheckGuide()
    {
        if (GameConfig.GetInstance().skipguide)
        {
            if (Lessons.Chain.Value != GuideChainOver) Save.Atomically(SkipAllGuides);
            LockedButtonController.GetInstance().RefreshAllButtonLockState();
            return false;
        }
        CatchUpChain();
        switch (Lessons.Chain.Value)
        {
            case ChainState.Story when MainMenu.Current == null:
                BattleManager.GetInstance().StartGuide00();
                return true;
            case ChainState.FirstFight when Lessons.Chain.Step == 0 && !Guide01.IsRunning:
                NamePanel.GetInstance().Show(true);
                return true;
            case ChainState.FirstFight:
                return Teach<Guide01>();
            case ChainState.SecondFight:
                ReturnToFirstStage();
                return true;
            case ChainState.Summoning when IsCleared(1):
                return ResumeSummonLesson();
            case ChainState.MasterTasks when AwaitsLesson(Entries.MasterTasks):
                return Teach<MasterTestGuide>();
            case ChainState.Ranked when Lessons.Chain.Step == 0 && AwaitsLesson(Entries.Ranked):
                return Teach<BattleGuide>();
            default:
                return ResumeFeatureLesson();
        }
    }

    /// <summary>A lesson waits for one state in one fight. If that was missed, the next ones must still come.</summary>
    public static void CatchUpChain()
    {
        int state = Lessons.Chain.Value;
        if (state == ChainState.FirstFight && AdventureRun.IsFirstRoundPlayed) Lessons.Chain.RaiseTo(ChainState.SecondFight);
        Lessons.Chain.RaiseTo(Array.Find(impliedStates, implied => state >= implied.From && IsCleared(implied.Stage)).State);
    }

    static bool IsCleared(int stage) => Save.GetNewLevelSave(stage)?.star > 0;

    static bool AwaitsLesson(HubEntry entry) => entry.IsUnlocked && Save.GetGuideSaveByID(entry.Lock.id) is { state: 1, finish: 0 };

    static bool Teach<T>() where T : Lesson<T>, new()
    {
        Lesson<T>.Start();
        return true;
    }

    static void ReturnToFirstStage()
    {
        MapScenePanel.GetInstance().Show(true);
        if (AdventureRun.IsFirstRoundPlayed) RoundDetailPanel.GetInstance().Open(AdventureRun.Run.BigLevel);
    }

    /// <summary>Opens the screens that the lesson stood on when the game was closed.</summary>
    static bool ResumeSummonLesson()
    {
        switch (Lessons.Chain.Step)
        {
            case >= SummonGuide.FieldedStep:
                Save.Atomically(() =>
                {
                    Lessons.Chain.RaiseTo(ChainState.MasterTasks);
                    Save.UpdateGuideSaveFinish(Entries.Summon.Lock.id);
                });
                return false;
            case >= DeckOpened:
                Lessons.Chain.SetStep(SummonGuide.DeckStep);
                CardMenuPanel.GetInstance().Open();
                CardGroupPanel.GetInstance().Open(isPlayer: true, Save.account.DeckId, showState: 0, isguide: true);
                break;
            case >= Levelled:
                Lessons.Chain.SetStep(SummonGuide.CollectionStep);
                if (CardMenuPanel.Current == null) CardMenuPanel.GetInstance().Open();
                break;
            case >= Summoned:
                Lessons.Chain.SetStep(SummonGuide.LevelUpStep);
                if (CardMenuPanel.Current == null) CardMenuPanel.GetInstance().Open();
                if (CardDetailPanel.Current == null) CardDetailPanel.GetInstance().Open(ScriptedOffer.SummonedHero, isguideright: true);
                break;
        }
        return Teach<SummonGuide>();
    }

    static bool ResumeFeatureLesson()
    {
        if (Lessons.Missions.Value == 0 && AwaitsLesson(Entries.Missions)) return Teach<AchievementGuide>();
        if (AwaitsLesson(Entries.Runes) && Lessons.Runes is { IsOver: false, Step: > 0 })
        {
            RuneMenuPanel.GetInstance().Open(0);
            return true;
        }
        if (Lessons.Tower.Step == 0 && AwaitsLesson(Entries.Tower)) return Teach<BCGuide>();
        if (!Lessons.Training.IsOver && AwaitsLesson(Entries.Training)) return ResumeTrainingLesson();
        return false;
    }

    /// <summary>Past its checkpoint, the lesson is started by the training screen.</summary>
    static bool ResumeTrainingLesson()
    {
        if (Lessons.Training.Step > 0)
        {
            Entries.Training.Open();
            return true;
        }
        TrainHeroGuide.GetInstance().ShowFrom(TrainHeroGuide.FirstLine);
        return true;
    }
}

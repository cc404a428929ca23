using System.Collections;

namespace Lampshore.Game;

// From the menus to the first round, and the end of it all.
public sealed partial class BattleManager
{
    public const float PreparationView = 55, FightView = 50;

    const int MagicCardEvents = 3;

    /// <summary>Below this rank of the player all computer players play one way, which makes mistakes on purpose.</summary>
    const int FirstRankOfRealOpponents = 4;

    /// <summary>The seconds after a battle at which the frame duties look at the clock again.</summary>
    const float DutiesAfterBattle = 5;

    static readonly Wait coinPoll = Wait.Seconds(.2f), beforeFirstRound = Wait.RealSeconds(.5f);

    /// <param name="pc">The number of participants.</param>
    /// <param name="targetRank">0 for the player's.</param>
    /// <param name="matchAiIdIndexList">The opponents; those that it lacks are drawn.</param>
    public void StartRankBattle(BattleType type, int pc, int targetRank = 0, IReadOnlyList<AIInfo>? matchAiIdIndexList = null)
    {
        GameManager.Existing.beforeBattleRank = Data.GetMyRank();
        Choose(type, pc, targetRank);
        showSupply = false;
        magicCardFightCount = MagicCardEvents;
        monsterRoundIndex = Rng.Range(0, rank.monsterroundlist.Count);
        Load(matchAiIdIndexList);
    }

    /// <param name="index">The id of a practice challenge.</param>
    public void StartTrainBattle(int index)
    {
        Choose(BattleType.BattleTeamTrain);
        TrainID = index;
        Load();
    }

    /// <param name="index">The id of a round of the stage that is being played.</param>
    public void StartChallenge(int index)
    {
        Choose(BattleType.BattleChallenge);
        var run = Save.levelplayerinfo;
        challengeindex = index;
        rounddetail = Data.GetCurrentRoundInfo(run.BigLevel, index, run.IsHard);
        heroHelpSystemConfig = Data.GetHeroHelpSystemConfigById(rounddetail.heroHelpSystemConfigId);
        Load();
    }

    public void StartBossChallenge(BCRoundSave? roundsave)
    {
        if (roundsave?.getdata() is not System.Text.Json.Nodes.JsonObject data || !data.ContainsKey("id"))
        {
            Log.Warning(roundsave == null ? "没有挑战数据" : "没有挑战关卡数据");
            return;
        }
        Choose(BattleType.BOSSCHALLENGE);
        currentround = roundsave;
        rounddetail = Data.GetCurrentRoundInfo(data.Int("id"), data.Int("roundid"), false);
        Load();
    }

    public void ClearBeforeBattle()
    {
        fieldlist.Clear();
        deadfieldlist.Clear();
        ishave = false;
        round = 1;
        closedRound = 0;
        magicCardFightCount = 0;
        GameManager.Existing.heroHelpSystemTrigger = null;
    }

    /// <summary>Builds the match, once its scene has been loaded.</summary>
    public void LoadOver(IReadOnlyList<AIInfo>? matchAiIdIndexList)
    {
        BuildStage();
        ailist = [.. Data.ailist];
        for (int i = 0; i < playercount; i++)
        {
            var field = NewField(i + 1);
            var matched = matchAiIdIndexList?.ElementAtOrDefault(i - 1);
            field.PlayerIn(Seating?.Invoke(field.posid) ?? (field.isSelf() ? ThePlayersSide() : RandOnePlayer(matched)));
            fieldlist.Add(field);
        }
        mono.StartSequence(CheckBattleDuration());
        mono.StartSequence(waitStart());
    }

    /// <summary>A computer player's side; without a profile, that of one who is not yet in the match.</summary>
    public Player RandOnePlayer(AIInfo? aiInfo)
    {
        if (Save.aisave.Count == 0) Save.InitAISave();
        aiInfo ??= battletype == BattleType.BattleTest ? Data.ailist.Known(Config.AIID) : Data.GetPKTargetList(1, ailist)[0];
        ailist.Remove(aiInfo);
        var opponent = Player.OfComputer(aiInfo);
        if (Account.rank < FirstRankOfRealOpponents) opponent.degree = AIDegree.Difficulty;
        return opponent;
    }

    /// <summary>Takes the battle down. The next <see cref="GetInstance"/> makes a new match.</summary>
    public void EndBattle()
    {
        GameManager.Existing.checksecondtime = DutiesAfterBattle;
        if (!scenery.Exists()) return;

        scenery.Owner.Destroy();
        Audio.PauseBGM();
        mono.StopAllSequences();
        foreach (var field in fieldlist.Concat(deadfieldlist).ToList()) field.Dispose();
        Hud.Close();
        mono.Owner.Destroy();
        BattleField.mine = null;
        BattleField.current = null;
        _instance = null;
        SaveData.Hooks.RankedMatch = null;
        AttributeAdd.StrongestRankedHero = null;

        Tween.KillAll(Camera.Main.Owner);
        Camera.Main.Enabled = Camera.Main.Mirrored = false;
        TimeScale.ReleaseAll();
        EmptyUnitPools();
    }

    /// <summary>What rests there is named after heroes, monsters and commanders.</summary>
    static void EmptyUnitPools()
    {
        foreach (string kind in (string[])["h", "m"]) GameManager.RemoveSceneObject(kind);
        foreach (string kind in (string[])["h", "m", "c"]) GameManager.RemoveSkeleton(kind);
    }

    void Choose(BattleType type, int participants = 1, int rankId = 0)
    {
        ClearBeforeBattle();
        battletype = type;
        playercount = participants;
        rank = Data.getRankInfoByID(rankId == 0 ? Account.rank : rankId);
    }

    void Load(IReadOnlyList<AIInfo>? opponents = null)
    {
        Action build = battletype == BattleType.GUIDE00 ? Guide00LoadOver : () => LoadOver(opponents);
        if (IsAdventure) build += () => Mine.MeetRoundTeam();
        Hud.LoadScene(opponents ?? [], build);
        PreloadFx();
    }

    void BuildStage()
    {
        battleprogress = BattleProgress.READY;
        Camera.Main.FieldOfView = battletype is BattleType.BOSSCHALLENGE or BattleType.GUIDE00 ? FightView : PreparationView;
        Hud.Show();
        InitScence();
    }

    static BattleField NewField(int number)
    {
        var field = new SceneObject($"{number}").Add<BattleField>();
        field.Init(number);
        return field;
    }

    Player ThePlayersSide() => battletype switch
    {
        BattleType.BOSSCHALLENGE => Save.bosschallengeJson.GetPlayer(),
        BattleType.BattleChallenge => Save.levelplayerinfo.GetPlayer(),
        _ => GameManager.SelfPlayer(forPractice: battletype == BattleType.BattleTeamTrain),
    };

    IEnumerator waitStart()
    {
        // Behind the loading screen, after the pictures in which the two sides come in: all at once would halt it.
        yield return Wait.NextFrame;
        yield return Wait.NextFrame;
        BattleAchievementInit();
        if (IsRanked) BeginRankedRecords();
        Mine.ChangeTo(false);
        while (Hud.IsLoading) yield return Wait.NextFrame;

        Hud.StartBattle();
        Mine.StareShowGrid();
        var run = Save.levelplayerinfo;
        if (IsAdventure) Hud.TellRoundStory(run.BigLevel, run.Round, Open);
        else Open();

        void Open() => mono.StartSequence(StartEvent());
    }

    IEnumerator StartEvent()
    {
        if (!IsSingleFight) yield return ShowIncome();
        Hud.ShowUpHeroText();
        if (!IsAdventure) yield return beforeFirstRound;

        if (Hud.IsFirstLessonOver)
        {
            StartProcess();
            Hud.BlockInput(false);
        }
        else
        {
            RoundStart();
            Hud.CheckGuide();
        }
    }

    IEnumerator ShowIncome()
    {
        Hud.ShowCoinIncome(GetCoinByRound(), Mine);
        while (Hud.IsCoinIncomeShown) yield return coinPoll;
    }

    public void StartProcess()
    {
        battleprogress = BattleProgress.FIGHTING;
        TimeScale.ReleaseAll();
        RoundStart();
    }
}

using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>The steps in the life of the one run (docs/adventure.md). Each is one transaction, and none opens a screen.</summary>
public static class AdventureRun
{
    public const int MostEquipment = 3;

    const int Codes = ChallengeRoundInfo.CodesPerRound;

    /// <summary>A step back replaces the record, so it is never kept.</summary>
    public static CurrentLevelPlayerInfo Run => Save.levelplayerinfo;

    public static List<ChallengeRoundInfo> Rounds => Data.GetCurrentRoundInfoList(Run.BigLevel, Run.IsHard);

    public static int NewestStage => Save.BigLevelSaves[^1].id;

    public static int NewestScene => Data.GetCurrentUnlockScene(NewestStage);

    public static bool IsFirstRoundPlayed => Save.GetRoundState(Codes);

    /// <summary>There is a run of <c>BigLevel</c> to go on with.</summary>
    public static bool IsUnderWay => Run.Isstart || IsFirstRoundPlayed;

    /// <summary>The deck, commander and rune page in use become the run's.</summary>
    public static void SaveTeam()
    {
        var player = GameManager.SelfPlayer();
        JsonArray deck = [.. player.cardlist.Select(card => JsonValue.Create(card.heroinfo.id))];
        Save.SaveChallengeTeam(deck, player.chessplayer, Save.account.RuneId);
    }

    /// <summary>Stamina is only asked for once there is a team to choose.</summary>
    public static void Start(int stage, bool hard) => Save.Atomically(() =>
    {
        if (GameManager.TeamChooseUnlock()) Save.UsePower(Data.KnownLevel(stage, hard).powercost);
        Save.UpdateChallengeStartState(true);
        Save.UpdateChallengeHardState(hard);
        MoveTo(stage);
        Rewind();
        DrawRandomEvents();
        Save.InitCurrentLevelRound(stage, hard);
        if (IsChestGone(stage, hard)) TakeChestsAway();
        Save.UnLockRound(1);
    });

    /// <summary>From the start again, with today's team. It costs nothing and keeps the events that were drawn.</summary>
    public static void Restart() => Save.Atomically(() =>
    {
        SaveTeam();
        Rewind();
        Save.ResetRoundSave(1); // last, because it takes the snapshot that a step back returns to
    });

    /// <summary>Makes sure that the save has nodes to stand on, and takes back a fight that was begun and never ended.</summary>
    public static void Resume() => Save.Atomically(() =>
    {
        if (Save.roundsave.Count == 0) Save.InitCurrentLevelRound(Run.BigLevel, Run.IsHard);
        if (Save.GetUnLockCurrentRound() == 0) Save.UnLockRound(1);
        if (Run.RoundLevel == 0 || Save.GetRoundState(Run.RoundLevel)) return;

        Save.UpdateLevelPlayerInfoRoundID(Save.GetCurrentRoundStateTrue(Run.RoundLevel / Codes - 1));
        Save.RenewCurrentRoundInfo();
    });

    /// <summary>A run that has ended gives way to the newest stage.</summary>
    public static void MoveToNewestStage()
    {
        if (Run.Isstart || Run.BigLevel == NewestStage) return;
        Save.Atomically(() =>
        {
            MoveTo(NewestStage);
            Save.InitCurrentLevelRound(NewestStage, ishard: false);
        });
    }

    /// <summary>A node without a fight is behind the commander.</summary>
    public static void Pass(int node) => Save.Atomically(() =>
    {
        Save.UpDateRoundSave(node, iswin: true);
        Save.UpdateLevelPlayerInfoRoundID(node);
    });

    /// <summary>Passes a node that holds a reward. Answers what it gave: nothing when this run has been here before.</summary>
    public static Reward? TakeFind(RoundSave node, Reward? find) => Save.Atomically(() =>
    {
        var given = node.rewarded || find == null ? null : Grant.Give([find]).Rewards[0];
        Save.SetRoundSaveRewarded(node.id);
        if (Chests.Any(round => round.roundid == node.id)) Save.UpdateLevelChestFound(Run.BigLevel, Run.IsHard);
        Pass(node.id);
        return given;
    });

    public static void Hold(int card, bool isBoss)
    {
        Run.equipList.Add(new() { id = card, lv = isBoss ? 2 : 1 });
        Save.UpdateLevelPlayerInfoEquip();
    }

    /// <summary>The goal is reached: pays and records the stage, opens the next one and ends the run.</summary>
    public static StageClear Finish() => Save.Atomically(() =>
    {
        var clear = StageClear.Settle();
        int stage = Run.BigLevel;
        if (stage == NewestStage && stage < Data.GetLastLevel()) Save.InitLevelSave(++stage);
        EndAt(stage);
        return clear;
    });

    /// <summary>For testers: the newest stage gets all stars but no rewards, and the run stands before the next.</summary>
    public static void Skip() => Save.Atomically(() =>
    {
        Save.UpdateNewLevelSave(NewestStage, BigLevelSave.AllStars);
        if (NewestStage < Data.GetLastLevel()) Save.InitLevelSave(NewestStage + 1);
        EndAt(NewestStage);
        Save.UpdateLevelPlayerInfoRandomEventIdList(null);
    });

    /// <summary>The value that a star's condition is measured by, as the run stands.</summary>
    public static int Reached(StarType kind) => kind switch
    {
        StarType.HP => Run.Hp,
        StarType.WINROUND => Save.WinRoundCount(),
        _ => 1,
    };

    static IEnumerable<ChallengeRoundInfo> Chests => Rounds.Where(round => round.reward is { type: RewardType.Box });

    /// <summary>
    /// A chest is worth more than the rest of a run. If it came back with each, one would play nothing but the stages that have one.
    /// </summary>
    static bool IsChestGone(int stage, bool hard) => Save.GetNewLevelSave(stage) is { } record
        && (hard ? record.hardChestFound || record.finishdifficulty : record.chestFound || record.star > 0);

    static void TakeChestsAway()
    {
        foreach (var round in Chests) Save.SetRoundSaveRewarded(round.roundid);
    }

    /// <summary>An entry for the start node and one for each round; 0 where there is nothing to draw.</summary>
    static void DrawRandomEvents() => Save.UpdateLevelPlayerInfoRandomEventIdList([0, .. Rounds.Select(DrawEvent)]);

    static int DrawEvent(ChallengeRoundInfo round)
    {
        if (round.type != ChallengeType.RandomEvent) return 0;
        var events = round.RandomEventlist;
        int drawn = events.Values.Select(weight => (float)weight).IndexOfRoll(Rng.Range(0, events.Values.Sum()));
        return events.Keys.ElementAtOrDefault(drawn);
    }

    static void EndAt(int stage)
    {
        Save.UpdateChallengeStartState(false);
        Save.UpdateChallengeHardState(false);
        MoveTo(stage);
        Rewind();
        GameManager.CatchUpChain();
    }

    static void MoveTo(int stage)
    {
        Save.ClearLevelRoundSave();
        Save.UpdateLevelPlayerInfoLevelID(stage);
        Save.UpdateLevelPlayerInfoSceneID(Data.GetCurrentUnlockScene(stage));
        Save.UpdateLevelPlayerInfoRoundID(0);
    }

    /// <summary>The old offer goes too: only a fight on the first node would clear it, and big stages begin with a find.</summary>
    static void Rewind()
    {
        Save.UpdateLevelPlayerInfoRoundID(0);
        Save.UpdateLevelPlayerList([]);
        int hp = Save.GetCurrentChallengeLevelInitHp();
        int coins = Save.GetCurrentChallengeLevelInitCoin();
        Save.UpdateLevelPlayerInfo(hp, changehp: 0, changecoin: 0, coins, wincount: 0, losecount: 0, reward: 0,
            handlist: [], teamlist: [], equipList: [], usedEquipList: [], saveMaxHp: true);
    }
}

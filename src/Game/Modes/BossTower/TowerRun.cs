using System.Text.Json.Nodes;
using static Lampshore.Game.BossChallengeSave;

namespace Lampshore.Game;

/// <summary>The rules of a run through the tower, without its screens (docs/tower.md). Each step is one transaction.</summary>
public static partial class TowerRun
{
    public const int MostHelpers = 5, MostMagicCards = 6, MostOnTeam = 6;

    const int StartGrade = 6;

    public static readonly TimeSpan Period = TimeSpan.FromHours(48);

    public static readonly string[] DegreeNames = ["普通", "困难", "高手", "大师", "噩梦", "深渊"];

    static readonly string[] floorNames = ["第一", "第二", "最终"];

    public static BossChallengeSave Run => Save.bosschallengesave;
    public static BCJsonDataGrp Team => Save.bosschallengeJson;

    /// <summary>The difficulty, from 0.</summary>
    public static int Degree => Math.Clamp((Run.level - 1) / FloorsPerDifficulty, 0, DegreeNames.Length - 1);

    /// <summary>Within the difficulty, from 0.</summary>
    public static int Floor => Math.Max(0, Run.level - 1) % FloorsPerDifficulty;

    public static string FloorName => floorNames[Floor];
    public static bool IsLastFloor => Floor == FloorsPerDifficulty - 1;

    /// <summary>A difficulty alone starts nothing. A run whose floor could not be read is none either.</summary>
    public static bool HasStart => Run.level > 0 && Run.map.Count > 0 && (Run.chessplayer >= 0 || Run.CurrentFloorHasStart());

    public static TimeSpan TimeLeft => Run.starttime + Period - TimeUtil.GetNowTime();
    public static string TimeLeftText => GameManager.TimeShowText((int)TimeLeft.TotalSeconds, true, needUbb: true, dontshowh: false);

    public static int Tries => Save.IsVip() ? 2 : 1;
    public static int TriesLeft => Math.Max(Tries - (HasStart ? 1 : 0) - Save.account.BcReset, 0);

    /// <summary>Makes the first floor. The team is chosen next.</summary>
    public static void Start(int degree) => Save.Atomically(() =>
    {
        Reset();
        Save.UpdateBcLevel(FloorsPerDifficulty * degree + 1);
        MakeFloor();
        Save.UpdateBcCount();
    });

    /// <summary>The deck, commander and rune page that are in use stay the run's to its end.</summary>
    public static void FixTeam()
    {
        var player = GameManager.SelfPlayer();
        JsonArray deck = [.. player.cardlist.Select(card => (JsonNode)card.heroinfo.id)];
        Save.ResetBCChallengeTeam(deck, player.chessplayer, Save.account.RuneId);
        Report("bcstart");
    }

    public static void SetStatus(BCRoundSave node, int status) => Save.Atomically(() =>
    {
        node.status = status;
        Save.SaveBossChallenge();
    });

    /// <summary>Grants what a won fight pays.</summary>
    public static Grant PayFight(BCRoundSave node) => Save.Atomically(() =>
    {
        SetStatus(node, BCRoundSave.Rewarded);
        return Grant.Give(node.GetReward());
    });

    /// <summary>Grants the chest behind the boss.</summary>
    public static Grant OpenChest(BCRoundSave boss) => Save.Atomically(() =>
    {
        SetStatus(boss, BCRoundSave.Passed);
        return Grant.Give(Run.GetBcMapInfo()?.rewardList ?? []);
    });

    /// <summary>Makes the next floor, if this one has been passed and is not the last.</summary>
    public static bool Climb()
    {
        if (!Run.CurrentFloorFinish() || IsLastFloor) return false;
        Save.Atomically(() =>
        {
            Save.UpdateBcLevel(Run.level + 1);
            MakeFloor();
        });
        return true;
    }

    /// <summary>Ends the run within its period. What it has earned and not yet been given is granted, and answered.</summary>
    public static Grant Reset() => Save.Atomically(() =>
    {
        List<Grant> owed = [];
        if (Run.map.Find(node => node.status == BCRoundSave.Won) is { } won) owed.Add(PayFight(won));
        if (Run.map is [.., { status: BCRoundSave.Rewarded } boss]) owed.Add(OpenChest(boss));
        Save.ResetBossChallenge(resetlevel: true, resetmap: false, resetday: false);
        return Grant.Given([.. owed.SelectMany(grant => grant.Rewards)], [.. owed.SelectMany(grant => grant.Steps)]);
    });

    /// <summary>Ends the run as <see cref="Reset"/> does, and begins the next 48 hours.</summary>
    public static Grant BeginPeriod() => Save.Atomically(() =>
    {
        if (Run.level >= 0) Save.UpdateBcHandle(1);
        var owed = Reset();
        Save.UpdateBcStartGrade(StartGrade);
        Save.ResetBossChallenge(resetlevel: false, resetmap: false, resetday: true);
        return owed;
    });

    /// <summary>Online, tells the developers' records of the run.</summary>
    public static void Report(string action)
    {
        NetManager.BehaviorRecord(action, $"diff:{Degree + 1}", "");
    }

    static void MakeFloor() => Save.ResetBossChallenge(resetlevel: false, resetmap: true, resetday: false);
}

using Lampshore.Game;
using static Lampshore.Game.Shared;

namespace Lampshore.Benchmarks;

/// <summary>What a player could lose at one moment: all that he owns, and where he stands.</summary>
sealed class Stake
{
    /// <summary>Tables of the save that hold choices and no goods. What has changed there is named, but not counted.</summary>
    static readonly Dictionary<string, string> choices = new()
    {
        ["CardGroupSave"] = "a deck", ["RuneSave"] = "a rune page", ["CurrentRound"] = "the road", ["RoundSave"] = "the road",
        ["BossChallenge"] = "the tower", ["SendMission"] = "a dispatch", ["Train"] = "a training", ["BoxSave"] = "the chests",
    };

    /// <summary>What one of these is worth in coins, about. The rest count a hundred.</summary>
    static readonly Dictionary<string, int> worth = new() { ["coins"] = 1, ["diamonds"] = 200, ["crystals"] = 200, ["time before the fight"] = 1 };

    readonly Dictionary<string, long> held = Held();
    readonly SaveState state = SaveState.Committed();

    /// <summary>What is gone since then, with no number for a choice that has changed.</summary>
    public Dictionary<string, long> Losses()
    {
        var lost = Holdings.Changes(held, Held()).Where(one => one.Value < 0).ToDictionary(one => one.Key, one => -one.Value);
        foreach (string column in SaveState.Committed().Differences(state))
            if (choices.TryGetValue(column.Split('.')[0], out string? choice)) lost[choice] = 0;
        return lost;
    }

    public static long Worth(Dictionary<string, long> losses) => losses.Sum(one => one.Value * worth.GetValueOrDefault(one.Key, 100));

    static Dictionary<string, long> Held()
    {
        var held = Holdings.Now();
        held["coins of the run"] = Save.levelplayerinfo.Coin;
        held["cards of the run"] = Save.levelplayerinfo.equipList.Count;
        held["time before the fight"] = BattlePanel.Current == null || BattlePanel.CanArrange ? 1 : 0;
        if (BattleField.mine is not { } field) return held;
        held["coins of the battle"] = field.coin;
        held["heroes of the battle"] = field.myherolist.Count;
        held["cards of the battle"] = field.player.GetEquipList().Count;
        return held;
    }
}

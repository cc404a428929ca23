using Lampshore.Tools.Players;

namespace Lampshore.Tests.Players;

/// <summary>The beginning of what "tools/bench life" plays for thirty days.</summary>
public sealed class LifeTests : EngineTest
{
    /// <summary>Two days mostly do, but the tower's first floor may take him a third.</summary>
    [Fact]
    public void In_his_first_days_by_keys_alone_a_new_player_gets_to_every_mode_and_his_deck_grows()
    {
        Log.MissingContent = LogLevel.Error;
        var life = new Life(Host);
        HashSet<string> missing =
            ["road won", "tower won", "practice won", "chests", "summons", "tasks", "levels", "dispatch", "sweeps"];
        int days = 0;
        while (days < 2 || days < 3 && missing.Count > 0)
        {
            missing.ExceptWith(life.LiveDay().Deeds.Keys);
            days++;
        }
        Assert.Empty(missing);
        Assert.NotEmpty(GameManager.savedata.rankHistory);
        Assert.Equal(days, GameManager.savedata.account.signInIndex);
    }
}

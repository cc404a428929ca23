using Lampshore.Tools.Players;

namespace Lampshore.Tests.Players;

/// <summary>The beginning of what "tools/bench life" plays for thirty days.</summary>
public sealed class LifeTests : EngineTest
{
    [Fact]
    public void In_two_days_by_keys_alone_a_new_player_gets_to_every_mode_and_his_deck_grows()
    {
        Log.MissingContent = LogLevel.Error;
        var life = new Life(Host);
        Diary[] days = [life.LiveDay(), life.LiveDay()];

        string[] expected = ["road won", "tower won", "practice won", "chests", "summons", "tasks", "levels", "dispatch", "sweeps"];
        Assert.Empty(expected.Except(days.SelectMany(day => day.Deeds.Keys)));
        Assert.NotEmpty(GameManager.savedata.rankHistory);
        Assert.Equal(2, GameManager.savedata.account.signInIndex);
    }
}

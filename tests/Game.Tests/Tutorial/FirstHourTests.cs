namespace Lampshore.Game.Tests;

public sealed class FirstHourTests : NewPlayer
{
    [Fact]
    public void A_new_player_is_led_from_the_title_through_the_first_stage()
    {
        PlayUntil(() => Save.GetLastedClearLevelId() == 1);
        Assert.Equal(["Guide01", "SkillGuide", "ChallengeCoinGuide", "Guide02"], TaughtNames);
        Assert.Empty(Defeats);
    }
}

using Lampshore.Game;

namespace Lampshore.Tests.Battle;

public sealed class FightEndTests : BoardTest
{
    [Theory]
    [InlineData(true, 3, 1, true)]
    [InlineData(true, 1, 3, false)]
    [InlineData(false, 3, 1, true)]
    [InlineData(false, 1, 3, false)]
    public void The_stronger_side_wins_seen_or_not(bool shown, int ownStar, int rivalStar, bool won)
    {
        OpenBoard(shown);
        Own(Ranged, column: 1, star: ownStar);
        Rival(Ranged, column: 7, star: rivalStar);
        Assert.Equal(won, FightToTheEnd());
    }
}

/*
 * Lets two equal heroes that cannot move and restore 9999 health at a time fight past
 * BattleField.ExhaustionSeconds, and checks who wins.
 */
namespace Lampshore.Tests.Battle;

public sealed class ExhaustionTests : BoardTest
{
    [Theory, InlineData(false), InlineData(true)]
    public void A_fight_that_nobody_can_win_goes_to_the_side_in_better_health(bool invincible)
    {
        OpenBoard(shown: false);
        Hero[] units = [Own(Ranged), Rival(Ranged)];
        Fight();
        foreach (var unit in units)
        {
            unit.canMove = false;
            unit.attribute.timeRestoreFixedHp = 9999;
            unit.attribute.restoreFixedHpTime = 1;
        }
        foreach (var unit in units) unit.attribute.invincibility = invincible;
        Host.Run(BattleField.ExhaustionSeconds + 1.5f);
        // The player's hero is now 5 behind, so the fight must be lost, even if both are
        // invincible.
        units[0].attribute.hp -= 5;

        Assert.False(FightToTheEnd(seconds: 30));
        Assert.True(units[1].HasHp);
    }
}

/*
 * Kills units by hand in a prepared fight and looks at what the field does afterwards: which loot
 * it lists, and when a helper joins the team. Carriers sets up the loot cases and TeamAwaitingHelp
 * those with a helper, where the enemy is made too tough to fall and stunned so that only the test
 * decides who dies. A death has two moments, the kill itself and the end of its animation, and the
 * helper tests check both.
 */
namespace Lampshore.Tests.Battle;

/// <summary>What a death leaves behind: loot, and the call for the story's helper.</summary>
public sealed class AftermathTests : UnitTest
{
    const int Whetstone = 10001, Carrier = 1007;

    [Theory]
    [InlineData(BattleType.BattleChallenge, 2, 0, true)]
    [InlineData(BattleType.BattleChallenge, 2, 100, false)] // the participant's bonus is added to the roll
    [InlineData(BattleType.BattleRank, 5, 0, true)]
    [InlineData(BattleType.BattleRank, 2, 0, false)]
    [InlineData(BattleType.BOSSCHALLENGE, 5, 0, false)]
    public void Loot_falls_in_the_adventure_and_in_ranked_monster_rounds(BattleType type, int round, int bonus, bool falls)
    {
        var (killer, victim) = Carriers(type);
        Match.round = round;
        Field.player.equipdropPer = bonus;
        Kill(victim, killer);
        Assert.Equal(falls ? [Whetstone] : [], Field.droplist.Select(drop => drop.equipid));
    }

    /// <summary>
    /// Each unit is barred for a different reason: the summon has a parent, the rival is certain to
    /// revive at odds of 100, and the last is on the player's side. The rival goes after its
    /// summon, so that the summon's own death is tested.
    /// </summary>
    [Fact]
    public void Own_units_summons_and_those_who_will_rise_again_leave_no_loot()
    {
        var (own, rival) = Carriers(BattleType.BattleChallenge);
        var summon = Field.InitMonster(Carrier, 1, 1, At(25), TeamType.RIVAL, parent: rival);
        rival.attribute.probabilityReviveOdds = 100;
        rival.attribute.probabilityReviveHpRate = 50;
        foreach (var unit in new[] { summon, rival, own }) Kill(unit);
        Assert.Empty(Field.droplist);
    }

    [Theory]
    [InlineData(HeroHelpType.DeadCount, 3, false)]
    [InlineData(HeroHelpType.DeadCount, 3, true)]
    [InlineData(HeroHelpType.Lose, 4, false)]
    [InlineData(HeroHelpType.Lose, 4, true)]
    public void The_helper_comes_once_when_the_death_that_calls_it_has_been_played(HeroHelpType type, int deaths, bool explodes)
    {
        // With deaths at 3 the count of helpers right after each kill is 0, 0, 0, 1 and once the
        // death has been played 0, 0, 1, 1. So the third kill alone brings no one; its animation
        // has to end first.
        var team = TeamAwaitingHelp(type);
        foreach (var (index, hero) in team.Index())
        {
            if (explodes) MakeMartyr(hero);
            Kill(hero);
            Assert.Equal(index >= deaths ? 1 : 0, Helpers);
            Host.RunUntil(() => hero.HasDead(false, true));
            // The extra second leaves room for the helper's talk, which takes .2 real seconds.
            Host.Run(1);
            Assert.Equal(index + 1 >= deaths ? 1 : 0, Helpers);
            Assert.Equal(RoundProgress.FIGHTING2, Field.progress);
        }
    }

    /// <summary>
    /// All are killed before a single frame runs, so the whole team is down while no death has been
    /// played yet. The fight must stay open for the helper, and four deaths ending together must
    /// not call more than one.
    /// </summary>
    [Theory]
    [InlineData(HeroHelpType.DeadCount, 0)]
    [InlineData(HeroHelpType.DeadCount, 4)]
    [InlineData(HeroHelpType.Lose, 0)]
    [InlineData(HeroHelpType.Lose, 1)]
    [InlineData(HeroHelpType.Lose, 4)]
    public void A_team_that_falls_at_once_has_not_lost_and_calls_one_helper(HeroHelpType type, int martyrs)
    {
        var team = TeamAwaitingHelp(type);
        foreach (var hero in team[..martyrs]) MakeMartyr(hero);
        foreach (var hero in team) Kill(hero);
        Host.Run(3);
        Assert.Equal((1, RoundProgress.FIGHTING2), (Helpers, Field.progress));
        // The talk pauses the game, and the pause has to be lifted again.
        Host.RunUntil(() => !TimeScale.IsPaused, 3);
    }

    int Helpers => Field.myherolist.Count(hero => hero.isHelpHero);

    /// <summary>
    /// The smallest explosion possible, one target at rate 1, so that it adds a step to the death
    /// without changing who survives.
    /// </summary>
    static void MakeMartyr(Hero hero)
    {
        hero.attribute.martyrdomDamageCount = 1;
        hero.attribute.martyrdomDamageRate = 1;
    }

    /// <summary>A monster of each side that always has loot with it, in a fight that outlasts both.</summary>
    (Hero Own, Hero Rival) Carriers(BattleType type)
    {
        Duel();
        Match.battletype = type;
        // The list holds a single item, so whatever falls can be compared with one known id.
        Field.monsterround = new() { droplist = [Whetstone] };
        return (Monster(Carrier, row: 1, column: 2, side: TeamType.SELF), Monster(Carrier, row: 1));
    }

    /// <summary>Four heroes against an enemy that outlasts the helper's blows. One who counts deaths comes with the third.</summary>
    Hero[] TeamAwaitingHelp(HeroHelpType type)
    {
        Hero[] team = [Own(row: 1), Own(row: 2), Own(row: 3), Own(row: 4)];
        // Stunned, the enemy strikes no one, and its health keeps the helper from winning the
        // fight before the checks are done.
        Plain(Rival(column: 7), health: 10_000_000).attribute.Stun = true;
        Match.battletype = BattleType.BattleChallenge;
        Match.heroHelpSystemConfig = Data.heroHelpSystemConfigList.First(config => config.type == type);
        BattleScreen.Current = new SlowTalk();
        StandStill();
        return team;
    }

    /// <summary>
    /// Ends the talk only after a while, so that frames pass between the call and the arrival. The
    /// wait is in real seconds because game time may be standing still.
    /// </summary>
    sealed class SlowTalk : BattleScreen
    {
        public override void StartTalk(List<BaseDialogInfo> lines, Action done) => Match.mono.After(Wait.RealSeconds(.2f), done);
    }
}

/*
 * Plays rounds of the adventure and checks what they leave in the saved run. BeginRun starts a run
 * with a given team and answers its monster rounds; a test may then change Run further, but before
 * Open, since the match takes its units, equipment and coins from there. Fight and FightWithout
 * answer the outcome as a word. Afterwards the tests compare Run, the field Mine and what Seen has
 * recorded, some of them after a Restart.
 */
namespace Lampshore.Tests.Battle;

public sealed class AdventureFightTests : SingleFightTest
{
    const int Gunner = 101, Guard = 102, Fox = 301;
    const int SoupForOneFight = 10000, Whetstone = 10001, Whistle = 10111, BigSoup = 10402, WeakensEnemies = 10412, CoinEveryRound = 10501;

    /// <summary>
    /// Goes through Save at each use, so that checks after a Restart look at the run that Save
    /// holds then.
    /// </summary>
    static CurrentLevelPlayerInfo Run => Save.levelplayerinfo;

    [Fact]
    public void A_won_round_is_carried_to_the_next_across_a_restart()
    {
        var rounds = BeginRun(stage: 5, Placed(Guard, star: 2, 3, 1));
        Run.handlist = [Placed(Fox, star: 1, 2, 0)];
        Run.equipList = [new() { id = SoupForOneFight, lv = 1 }, new() { id = Whetstone, lv = 1 }];
        int coins = Run.Coin;
        int hp = Run.Hp;
        // The income is that of the following round, hence the 1 added to the current one.
        int income = Data.GetLevelInfo(5, false)!.GetRoundCoin(rounds[0].GetCurrentRound() + 1);

        Open(match => match.StartChallenge(rounds[0].roundid));
        // Dropped on a rival, the whistle still has to be among the run's own equipment after the
        // restart, while the soup moves to the used list.
        Mine.DropEquip(Whistle, Mine.rivalherolist[0]);
        Assert.Equal("won", FightWithout(TeamType.RIVAL));
        Assert.Equal([SoupForOneFight], Seen.Spent);

        Restart();
        Assert.Equal((coins + income, hp, rounds[0].roundid, 1), (Run.Coin, Run.Hp, Run.RoundLevel, Run.supplyState));
        Assert.Equal([[Whetstone, Whistle], [SoupForOneFight], [101, 0, 102]],
            (List<int>[])[Run.GetEquipList(), Run.usedEquipList, Run.cardlist]);
        Assert.True(Save.GetRoundState(rounds[0].roundid));

        Open(match => match.StartChallenge(rounds[1].roundid));
        // The pattern matches whatever Single returns and only gives it a name; the default branch
        // is not reached. Column 3 and row 1 of Placed come back as grids[1, 3].
        Assert.Equal((Guard, 2), Assert.Single(Mine.grids[1, 3].currentlist) is var hero ? (hero.heroinfo.id, hero.star) : default);
        Assert.Equal(Fox, Mine.readyherolist[2].heroinfo.id);
        Assert.Equal(coins + income, Mine.coin);
    }

    [Fact]
    public void A_lost_round_costs_a_point_for_each_star_that_is_left()
    {
        var round = BeginRun(stage: 5)[0];
        // The star list may be longer than the list of monsters, so only as many stars as there
        // are monsters are added up. The own team is empty and nobody falls: stars of 1, 1 and 2
        // would cost 4 points.
        int hp = Run.Hp, stars = round.herostarlist.Take(round.herolist.Count).Sum();
        Open(match => match.StartChallenge(round.roundid));

        Assert.Equal("lost", Fight());
        Assert.Equal((hp - stars, stars, 1, 0), (Run.Hp, Run.ChangeHp, Run.SerialLoseCount, Run.supplyState));
    }

    [Fact]
    public void Extra_coins_come_on_top_of_the_runs_own()
    {
        var round = BeginRun(stage: 5)[0];
        Run.equipList = [new() { id = CoinEveryRound, lv = 1 }];
        Open(match => match.StartChallenge(round.roundid));
        // The bonus is in the field's coins only; Run.Coin stays without it.
        Assert.Equal(Run.Coin + Data.GetMagicCard(CoinEveryRound)!.challengeValue, Mine.coin);
    }

    [Fact]
    public void The_last_round_brings_no_income_and_keeps_no_offer()
    {
        // The last of the monster rounds. Unlike the won round of the first test it leaves the
        // coins as they were and the saved offer empty.
        var last = BeginRun(stage: 5, Placed(Guard, 1, 3, 3))[^1];
        int coins = Run.Coin;
        Open(match => match.StartChallenge(last.roundid));

        Assert.Equal("won", FightWithout(TeamType.RIVAL));
        Assert.Equal((coins, 0, 0), (Run.Coin, Run.ChangeCoin, Seen.Income));
        Assert.Empty(Run.cardlist);
    }

    /// <summary>
    /// The number covers both runs together: stage 4 gives its gift in one of the two, stage 10 in
    /// each, stages 6 and 7 in neither.
    /// </summary>
    [Theory]
    [InlineData(4, 1)]
    [InlineData(6, 0)]
    [InlineData(7, 0)]
    [InlineData(10, 2)]
    public void A_lost_run_is_cleared_and_some_stages_offer_a_gift(int stage, int giftsInTwoRuns)
    {
        for (int run = 0; run < 2; run++)
        {
            var round = BeginRun(stage)[0];
            // With a single point left, one lost round ends the run.
            Run.Hp = 1;
            Open(match => match.StartChallenge(round.roundid));
            Assert.Equal("run lost", Fight());
        }
        Restart();
        Assert.Equal((giftsInTwoRuns, false, 0), (Seen.Gifts, Run.Isstart, Run.RoundLevel));
        Assert.Empty(Save.roundsave);
    }

    [Fact]
    public void A_damaged_run_finds_a_place_for_everybody()
    {
        // Guard and Fox claim the same cell, and 987654 must not bring a fourth unit. On the bench
        // two heroes claim slot 0 and one claims slot 99, yet all three must be there.
        var round = BeginRun(stage: 5, Placed(Guard, 1, 3, 3), Placed(Fox, 1, 3, 3), Placed(Gunner, 1, 0, 0), Placed(987654, 1, 2, 2))[0];
        Run.handlist = [Placed(Guard, 1, 0, 0), Placed(Fox, 1, 0, 0), Placed(Gunner, 1, 99, 0)];
        Open(match => match.StartChallenge(round.roundid));

        Assert.Equal(3, Mine.myherolist.Select(hero => hero.currentgrid).Where(cell => !cell!.hidden).Distinct().Count());
        Assert.Equal(3, Mine.GetReadyHeroCount());
    }

    [Fact]
    public void Magic_cards_add_health_once_and_weaken_monsters()
    {
        (float Health, float EnemyAttack) Opening(params int[] cards)
        {
            // Each opening begins a run of its own, so the cards of one do not carry over to the
            // other. The numbers are read a second after Ready.
            var round = BeginRun(stage: 5, Placed(Guard, 1, 3, 3))[0];
            Run.equipList = [.. cards.Select(id => new EquipInfoVo { id = id, lv = 1 })];
            Open(match => match.StartChallenge(round.roundid));
            Mine.Ready();
            Host.Run(1);
            var guard = Mine.myherolist[0].attribute;
            return (guard.maxhp / guard.baseHp, Mine.rivalherolist[0].attribute.GetFinalAtt());
        }
        var plain = Opening();
        var helped = Opening(BigSoup, WeakensEnemies);

        // The value is a percentage of base health. If it were 20, the ratio would have to rise by
        // .2; a card counted twice would raise it by .4 and fail.
        Assert.Equal(Data.GetMagicCard(BigSoup)!.challengeValue / 100, helped.Health - plain.Health, .001);
        Assert.True(helped.EnemyAttack < plain.EnemyAttack);
    }

    /// <summary>
    /// The array holds one entry for each talk, true if it came during a pause. A stage cleared
    /// before has no talks and leaves no trigger, but the helper still joins and wins.
    /// </summary>
    [Theory]
    [InlineData(HeroHelpType.Start, false, new[] { false, false })]
    [InlineData(HeroHelpType.Lose, false, new[] { true, true })]
    [InlineData(HeroHelpType.DeadCount, false, new[] { true, true })]
    [InlineData(HeroHelpType.Lose, true, new bool[0])]
    public void A_helper_wins_a_hopeless_fight_and_does_not_stay(HeroHelpType type, bool clearedBefore, bool[] talksInPause)
    {
        var helper = Data.heroHelpSystemConfigList.First(config => config.type == type);
        // A round's id is its stage and roundid the fight itself: the run begins with the first,
        // the challenge with the second.
        var round = Data.changeroundlist.First(round => round.heroHelpSystemConfigId == helper.id && !round.ishard);
        BeginRun(round.id, Placed(Guard, 1, 3, 3), Placed(Fox, 1, 3, 2), Placed(Gunner, 1, 2, 4));
        if (clearedBefore) Save.UpdateNewLevelSave(round.id, 1);
        Open(match => match.StartChallenge(round.roundid));

        Assert.Equal("won", Fight());
        Assert.Single(Mine.myherolist, hero => hero.isHelpHero);
        // The helper stands on the field but is not written to the run, which keeps its three
        // heroes.
        Assert.Equal(3, Run.teamlist.Count);
        Assert.Equal(talksInPause, Seen.Talks);
        Assert.Equal(clearedBefore ? null : helper.heroId, Manager.heroHelpSystemTrigger?.heroId);
    }

    [Fact]
    public void Every_team_of_the_adventure_stands_on_cells_of_its_own()
    {
        // One open match serves for all rounds; their teams are set and looked at one after the
        // other without a fight.
        Open(match => match.StartChallenge(BeginRun(stage: 1)[0].roundid));
        var stages = Data.changeroundlist.Where(round => round.id < BattleManager.OwnStoryTeam);
        foreach (var round in stages.Where(round => round.type == ChallengeType.Monster))
        {
            Mine.ResetHeroPos();
            Mine.SetChallengeRoundHeroes(round, TeamType.RIVAL);
            Assert.True(
                Mine.rivalherolist.TrueForAll(unit => unit.currentgrid is { xindex: >= BoardLayout.FirstRivalColumn, hidden: false })
                && Mine.UpHeroGrids.TrueForAll(cell => cell.currentlist.Count <= 1),
                $"Stage {round.id}, round {round.roundid}: {string.Join(' ', Mine.rivalherolist.Select(unit => unit.currentgrid))}");
        }
    }

    /// <summary>
    /// x is the column and y the row. For a hero in the handlist x is the bench slot: Fox with x 2
    /// turns up in readyherolist[2].
    /// </summary>
    static RoundHeroInfo Placed(int id, int star, int x, int y)
    {
        var hero = new RoundHeroInfo { id = id, star = star, lv = 1 };
        hero.setpos(x, y);
        return hero;
    }

    /// <summary>Answers the stage's fights.</summary>
    static List<ChallengeRoundInfo> BeginRun(int stage, params RoundHeroInfo[] team)
    {
        // The team is replaced after the run has begun; without arguments it becomes empty. The
        // rounds are those of the normal mode, in the order of the data.
        BeginRunOf(stage);
        Run.teamlist = [.. team];
        return Data.GetCurrentRoundInfoList(stage, false).FindAll(round => round.type == ChallengeType.Monster);
    }
}

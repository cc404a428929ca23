/*
 * Checks how a fight ends and what its end brings: who has won, the coins and health for the
 * participant, the boxes picked up and the feats earned. Units are placed first and the fight is
 * started afterwards. FightToTheEnd lets it play out and returns whether it was won, while
 * StandStill serves tests that bring about the deaths themselves. Those then call CheckAllDead or
 * run the clock until progress reaches FIGHTEND3.
 */
namespace Lampshore.Tests.Battle;

public sealed class FightEndTests : BoardTest
{
    /// <summary>
    /// An equipment id that serves wherever a test needs something to put in a box or a bag.
    /// </summary>
    const int Whetstone = 10001;

    /// <summary>
    /// Both outcomes are played shown and unseen, so neither a side that is favoured nor a fight
    /// that is worked out differently off screen can pass.
    /// </summary>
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

    /// <summary>
    /// A side lives on while it has a unit or a summon still to come. The player's side wins when
    /// both are empty, but loses if the rival alone expects a summon.
    /// </summary>
    [Theory]
    [InlineData(true, true, 0, 0, null)]
    [InlineData(true, false, 0, 0, "win")]
    [InlineData(false, true, 0, 0, "lose")]
    [InlineData(false, false, 0, 0, "win")]
    [InlineData(true, false, 0, 1, null)]
    [InlineData(false, true, 1, 0, null)]
    [InlineData(false, false, 0, 1, "lose")]
    public void A_side_without_units_or_coming_summons_has_lost(bool own, bool rival, int ownComing, int rivalComing, string? expected)
    {
        // Setting the health to zero makes the unit count as dead without a blow, so no result is
        // reached before the check below.
        Own().attribute.hp *= own ? 1 : 0;
        Rival().attribute.hp *= rival ? 1 : 0;
        StandStill();
        Field.selfWaitCallSummon = ownComing;
        Field.rivalWaitCallSummon = rivalComing;

        string? result = null;
        // The callbacks append to the text, so a result that was reported twice would read
        // "winwin" and fail.
        Field.CheckAllDead(true, _ => result += "win", _ => result += "lose");
        Assert.Equal(expected, result);
    }

    /// <summary>
    /// A win pays 4 coins and raises the commander from 10 to 12. A loss pays 3 coins and leaves
    /// him at 10.
    /// </summary>
    [Theory]
    [InlineData(true, 4, 12)]
    [InlineData(false, 3, 10)]
    public void Bonuses_pay_for_a_round_and_only_a_won_one_heals_the_commander(bool won, int coins, int hp)
    {
        var own = Own();
        var rival = Rival();
        StandStill();
        // Only the coins gained from here on are compared, whatever the participant held before.
        int before = Field.coin;
        Field.hp = 10;
        Field.player.roundWinGainCoin = 4;
        Field.player.roundLoseGainCoin = 3;
        Field.player.roundWinReviewPlayerHp = 2;
        (won ? rival : own).LoseHp(1_000_000, percent: false, null);
        // The bonuses are booked on the way to this stage; reading them earlier could miss them.
        Host.RunUntil(() => Field.progress == RoundProgress.FIGHTEND3);
        Assert.Equal((coins, hp), (Field.coin - before, Field.hp));
    }

    /// <summary>
    /// There is no rival on the board, which during a fight would be a win. In the preparation the
    /// check must leave the progress alone.
    /// </summary>
    [Fact]
    public void A_late_death_does_not_win_the_preparation()
    {
        Own();
        Field.CheckAllDead();
        Assert.Equal(RoundProgress.PREPARE, Field.progress);
    }

    [Fact]
    public void When_the_clock_runs_out_the_living_are_enraged()
    {
        var unit = Own();
        var fallen = Own(row: 2);
        Rival();
        fallen.attribute.hp = 0;
        // One second is left on the clock. After .9 seconds the attack is unchanged, and after 3.9
        // it is half as high again.
        Field.timeCounting = 1;
        Field.timeCountingSwitch = true;
        float calm = unit.attribute.GetFinalAtt();
        StandStill();

        Host.Run(.9f);
        Assert.Equal(calm, unit.attribute.GetFinalAtt());
        Host.Run(3);
        // The final attack is rounded up to a whole number, hence the tolerance of one.
        Assert.Equal(calm * 1.5, unit.attribute.GetFinalAtt(), 1.0);
        // The enragement is two buffs on the living unit, and none may be given to the fallen one.
        Assert.Equal((2, 0), (unit.battlebufflist.Count, fallen.battlebufflist.Count));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Boxes_are_picked_up_as_far_as_the_bag_has_room(bool shown)
    {
        OpenBoard(shown);
        var hero = Own();
        // The loop includes BagSize itself, so one box more is dropped than the bag can hold.
        for (int i = 0; i <= Player.BagSize; i++) Field.DropEquip(Whetstone, hero);
        // The box is kept for later because the list is emptied when the fight ends.
        var box = Field.droplist[0];

        Assert.True(FightToTheEnd());
        Assert.Equal(Enumerable.Repeat(Whetstone, Player.BagSize), Field.player.GetEquipList());
        Assert.False(box.Exists());
        // The surplus box has to disappear as well, although its content finds no room.
        Assert.Empty(Field.droplist);
    }

    [Fact]
    public void A_box_does_not_belong_to_the_run_before_the_round_has_its_result()
    {
        Staging.Veteran();
        RandomBattle.Start(BattleType.BattleChallenge);
        Host.RunUntil(() => BattleField.mine?.progress == RoundProgress.PREPARE);
        BattleField.mine.player.equipBagList.Clear(); // the random run may have filled it
        int held = Save.levelplayerinfo.equipList.Count;

        // The equipment goes into the participant's bag, but the saved run must not list it while
        // the round is still in preparation.
        Assert.True(BattleField.mine.player.AddEquip(Whetstone));
        Assert.Equal(held, Save.levelplayerinfo.equipList.Count);
    }

    [Theory]
    [InlineData(902, 4, BattleAchievementType.Flame)]
    [InlineData(421, 2, BattleAchievementType.PharaohOfWrath)]
    [InlineData(4421, 2, BattleAchievementType.PharaohOfWrath)] // an advanced form is the same hero
    public void A_hero_earns_the_feat_that_bears_its_name(int id, int kills, BattleAchievementType feat)
    {
        OpenBoard(type: BattleType.BattleRank);
        var hero = Own(id);
        List<Hero> enemies = [.. Enumerable.Range(0, kills).Select(row => Rival(row: row + 1, column: 5))];
        StandStill();
        foreach (var enemy in enemies)
        {
            Field.AddBuf(hero, BuffType.SILENCE, 0, 9, "0", null, enemy);
            // The blow names the hero as its source, which is what credits him with the kill. The
            // others stand still, so no kill comes from elsewhere.
            enemy.LoseHp(1_000_000, percent: false, hero);
        }
        Host.RunUntil(() => Field.progress == RoundProgress.FIGHTEND3);
        Assert.Contains(feat, Match.battleAchievementList);
    }

    /// <summary>
    /// The lost monster round would take the last health point. While the other participant lives,
    /// the player drops to 0 and leaves the list of fields; once the other is dead, he keeps his 1
    /// and stays.
    /// </summary>
    [Theory]
    [InlineData(FieldState.Alive, 0)]
    [InlineData(FieldState.Dead, 1)]
    public void Monsters_finish_a_participant_unless_it_is_the_last(FieldState other, int hpLeft)
    {
        OpenBoard(type: BattleType.MonsterRound);
        Monster(Data.monsterList[0].id, star: 2);
        Field.hp = 1;
        Field.rival = null!;
        Other.fieldState = other;

        Assert.False(FightToTheEnd());
        Assert.Equal((hpLeft, hpLeft > 0), (Field.hp, Match.fieldlist.Contains(Field)));
    }
}

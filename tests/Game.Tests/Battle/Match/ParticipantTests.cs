/*
 * Checks how a Player, one side of a match, turns runes, bonds, talents, magic cards and its
 * commander into numbers and casts. Most tests put a Bonus into one of the player's lists, call
 * RefreshHeroAttribute or RefreshPlayerAttribute, and read the hero or the player. A refresh may
 * run any number of times, so several tests call it twice to show that nothing is added up again.
 * The later tests let a commander or a hero cast and watch the victim's health and the pause of
 * the game.
 */
using static Lampshore.Tests.Battle.AttributeTests;
using Kind = Lampshore.Game.AttributeAddValueType;
using Reach = Lampshore.Game.AttributeAddTargetType;

namespace Lampshore.Tests.Battle;

public sealed class ParticipantTests : BoardTest
{
    Player Player => Field.player;

    /// <summary>
    /// Of five heroes, a count of 2 reaches two, and a count of 9 is limited to the five there are.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 2)]
    [InlineData(9, 5)]
    public void A_bonus_for_random_heroes_reaches_so_many(int count, int reached)
    {
        List<Hero> team = [.. Enumerable.Range(1, 5).Select(row => Own(row: row))];
        Player.runeaddlist.Add(Bonus(Kind.ADDHP, 5, Reach.RANDOM, count));
        Player.RefreshHeroAttribute(team, self: true);
        // The second refresh must not pick further heroes or pay the first ones again: for a count
        // of 2 the team's total stays 2 * 5 = 10.
        Player.RefreshHeroAttribute(team, self: true);
        Assert.Equal(reached * 5, team.Sum(hero => hero.attribute.hpAdd));
    }

    [Fact]
    public void Its_own_heroes_get_what_helps_and_the_rivals_what_harms()
    {
        var own = Own();
        var rival = Rival();
        Player.runeaddlist.AddRange([Bonus(Kind.ADDATT, 10), Bonus(Kind.REDUCEATT, 4)]);
        // A value from elsewhere has to survive the refresh: 1 - 4 = -3. The rival must also not
        // receive the helpful 10.
        rival.attribute.attPer = 1;
        Player.RefreshHeroAttribute(own, self: true);
        Player.RefreshHeroAttribute(rival, self: false);
        Assert.Equal((10, -3), (own.attribute.attPer, rival.attribute.attPer));
    }

    [Fact]
    public void A_bond_goes_by_the_heroes_on_the_board_also_for_one_on_the_bench()
    {
        var hero = Benched();
        var bond = hero.fatelist[0].attributeadd;
        int friend = Data.herolist.First(info => (int)info.vocation == bond.targetid).id;
        // Turned into a health bonus, so that the bond's effect can be read from hpAdd alone.
        bond.addtype = Kind.ADDHP;

        Benched(friend);
        Player.RefreshHeroAttribute(hero, self: true);
        // A partner on the bench does not complete the bond. Once one stands on the board, the
        // hero gets the bonus although it is still benched itself.
        Assert.Equal(0, hero.attribute.hpAdd);
        Own(friend);
        Player.RefreshHeroAttribute(hero, self: true);
        Assert.Equal(bond.addvalue, hero.attribute.hpAdd);
    }

    [Fact]
    public void A_team_that_fights_on_its_rivals_board_shares_its_talents_with_those_it_summons()
    {
        const int Wolf = 1001;
        var guest = Rival();
        (Field.rival, Other.rival) = (Other, Field);
        Other.usingSelfField = false;
        var talent = Data.heroTalentList[0].Copy();
        talent.attributeAdd.addtype = Kind.ADDHP;
        talent.attributeAdd.targettype = Reach.ALL;
        talent.attributeAdd.addvalue = 5;
        // The talent is given to the guest only; the wolf has to receive it through its side.
        guest.StarSkillList.Add(talent);

        guest.CallMonster(Wolf, 1, 0, 0, 0, fight: false);
        Assert.Equal(5, Assert.Single(Field.rivalSummonList).attribute.hpAdd);
    }

    /// <summary>The bonuses that go to the participant and not to its heroes.</summary>
    static readonly (Kind Kind, Func<Player, float> Number)[] ownBonuses =
    [
        (Kind.MORECOINPERROUND, player => player.morecoinAdd), (Kind.EQUIPPROB, player => player.equipdropPer),
        (Kind.CHESSPLAYERPOWERUP, player => player.chessplayerPer), (Kind.FRIENDHERODEADREPLYHP, player => player.friendHeroDeadReplyHpPer),
        (Kind.RIVALHERODEADREPLYHP, player => player.rivalHeroDeadReplyHpPer), (Kind.ADDWINDAMAGE, player => player.addWinDamage),
        (Kind.CHALLENGEADDUPCOUNT, player => player.challengeAddUpCount), (Kind.WINRECOVERHP, player => player.roundWinReviewPlayerHp),
        (Kind.CHALLENGEDEADADDCOIN, player => player.challengeDeadAddCoin),
    ];

    [Fact]
    public void Its_own_bonuses_add_up_and_are_gone_with_what_gave_them()
    {
        OpenBoard();
        foreach (var (kind, number) in ownBonuses)
        {
            // Two bonuses of 2 and 3 must give 5. Refreshing twice would show 10 if the old sum
            // were not reset first.
            Player.runeaddlist.ReplaceWith([Bonus(kind, 2), Bonus(kind, 3)]);
            for (int twice = 0; twice < 2; twice++) Player.RefreshPlayerAttribute();
            // The kind is part of the compared tuple only so that a failure names it.
            Assert.Equal((kind, 5), (kind, number(Player)));
            Player.runeaddlist.Clear();
            Player.RefreshPlayerAttribute();
            Assert.Equal((kind, 0), (kind, number(Player)));
        }
    }

    [Fact]
    public void Its_own_numbers_are_worked_out_anew_but_the_counters_of_cards_stay()
    {
        OpenBoard();
        // The 9.9 counts as 9, and the STARUP with Reach.SELF is left out of the player's number.
        Player.runeaddlist.AddRange([Bonus(Kind.STARUP, 9.9f), Bonus(Kind.STARUP, 50, Reach.SELF), Bonus(Kind.REFRESHCARDFREE, 2)]);
        Player.refreshCardFreeCount = 1;
        Player.allCantUseSkill = 3;
        Player.RefreshPlayerAttribute();
        Player.RefreshPlayerAttribute();
        // The free refreshes are set to the bonus of 2, whatever stood there before, while
        // allCantUseSkill keeps its 3 because a card sets it once and no refresh could restore it.
        Assert.Equal((9, 2, 3), (Player.starupPer, Player.refreshCardFreeCount, Player.allCantUseSkill));
    }

    [Theory]
    [InlineData(28, true)]
    [InlineData(28, false)]
    [InlineData(40, false)]
    public void A_computer_player_of_a_high_rank_casts_its_treasures_skill(int rank, bool shown)
    {
        OpenBoard(shown);
        var deck = Player.OfComputer(Data.ailist.First(profile => profile.rank == rank)).cardlist;
        // The card needs a treasure above level 1 and a skill that deals damage, since the two
        // casts are compared by the health they cost.
        var card = deck.Where(card => card.personallv > 1)
            .First(card => Data.GetSkillInfo(card.heroinfo.skilllist[0])!.damagetype == DamageType.DAMAGE);
        // The same hero at the same level, but with no treasure, so a difference in damage comes
        // from the treasure.
        var withoutTreasure = new CardGroup(card.heroinfo, card.lv, 0, [], 0, ishero: 1, null);

        Assert.True(DamageOfOneCast(card, shown) > DamageOfOneCast(withoutTreasure, shown));
    }

    [Fact]
    public void The_bag_holds_three_cards_and_equal_ones_add_up()
    {
        OpenBoard();
        var card = Data.magicCardList.First(card => card is { addType: (int)Kind.ADDATT, rankValue: > 0 });
        // The fourth card is refused. The three equal ones share one entry in equipaddlist, with
        // three times the value.
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => Player.AddEquip(card.id)));
        Assert.Equal(3 * card.rankValue, Assert.Single(Player.equipaddlist).Value.addvalue);

        // The list handed over is the player's own bag, so SetEquipList must not empty the bag
        // before it has read the list.
        Player.SetEquipList(Player.equipBagList);
        Assert.Equal(3, Player.GetEquipList().Count);
        // A card of level 2 counts with its bossValue, and an id of -1 is an empty place that
        // gives no bonus.
        Player.SetEquipList([new() { id = card.id, lv = 2 }, new() { id = -1 }]);
        Assert.Equal(card.bossValue, Assert.Single(Player.equipaddlist).Value.addvalue);
    }

    [Theory]
    [InlineData(BattleType.BattleRank, true)]
    [InlineData(BattleType.BattleTest, false)]
    public void Only_a_ranked_match_sets_off_what_a_card_does_once(BattleType type, bool setOff)
    {
        OpenBoard(type: type);
        foreach (var kind in (Kind[])[Kind.HPONEDOUBLEDAMAGE, Kind.ALLCANTUSESKILL])
            Player.TakeMagicCard(Data.magicCardList.First(card => card.addType == (int)kind).id);
        // Setting the field's health to 1 and silencing all commanders happen in the ranked match
        // only. The double damage holds in both types.
        Assert.Equal((setOff, setOff, true), (Field.hp == 1, Player.allCantUseSkill > 0, Player.playerDoubleDamage));
    }

    [Fact]
    public void Practice_takes_away_all_that_the_player_has_earned()
    {
        var usual = GameManager.SelfPlayer();
        var practising = GameManager.SelfPlayer(forPractice: true);
        // Only slots with an id above 0 become cards, so empty places in the saved deck are not
        // counted.
        Assert.Equal(Save.CardPageIndex(Account.DeckId).Count(slot => slot.ID > 0), usual.cardlist.Count);
        Assert.NotEmpty(usual.vocationskilllist);
        Assert.Empty(practising.vocationskilllist);
    }

    [Fact]
    public void A_commanders_talent_works_from_its_own_level_on()
    {
        // The talent must need more than level 1, so that there is a valid level just below it to
        // test.
        var commander = Data.chessPlayerList.First(row => row.talents.Exists(id => Data.GetChessTalent(id)!.activeLevel > 1));
        var talent = commander.talents.Select(Data.GetChessTalent).First(talent => talent!.activeLevel > 1)!;
        var player = new Player();
        player.SetCommander(commander.id, talent.activeLevel);
        Assert.Contains(talent.attributeAdd, player.chessplaeraddlist);
        // The same player is set up a second time, so the talent gained before has to be removed
        // again.
        player.SetCommander(commander.id, talent.activeLevel - 1);
        Assert.DoesNotContain(talent.attributeAdd, player.chessplaeraddlist);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_commander_casts_when_its_time_has_come_and_stops_the_game_only_on_the_screen(bool shown)
    {
        OpenBoard(shown);
        var _ = Own();
        var victim = Rival();
        Field.chess.cdskilllist.Add(new(new()
        {
            usetype = UseType.CD, usevalue = 2, damagetype = DamageType.DAMAGE, damagevalue = [10], targettype = TargetType.ALLENEMY,
            hitfx = "0",
        }));
        StandStill();
        // The fight is not started here, so the clock that the commander's skill waits for is
        // switched on by hand.
        Field.timeCountingSwitch = true;
        Host.Run(1.9f);
        // At 1.9 of 2 seconds nothing may have happened yet.
        Assert.Equal(1, victim.attribute.GetHpPercent());

        Host.Run(.3f);
        // At 2.2 seconds a shown cast has paused the game and not yet hurt anyone, while an unseen
        // one has done its damage without a pause. Both values therefore equal shown.
        Assert.Equal((shown, shown), (TimeScale.IsPaused, victim.attribute.GetHpPercent() == 1));
        Host.RunUntil(() => !TimeScale.IsPaused);
        Assert.True(victim.attribute.GetHpPercent() < 1);
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void A_commander_that_a_magic_card_silences_casts_nothing_all_through_the_fight(bool everybody, bool opponent, bool casts)
    {
        OpenBoard(shown: false);
        Hero[] units = [Own(), Rival()];
        // Stunned units do not strike each other, so lost health can only come from the commander.
        foreach (var unit in units) unit.attribute.Stun = true;
        Field.rival = Other;
        // Either flag on the player is enough to silence the rival's commander. Both are set
        // before the fight begins and must last through it.
        Player.allCantUseSkill = everybody ? 1 : 0;
        Player.rivalPlayerCantUseSkill = opponent ? 1 : 0;
        var commander = Field.ChessPlayerIn(1, TeamType.RIVAL, needStatusUi: false);
        // Its usual skills are taken away, so that the one left, due after 1 second, decides the
        // result.
        commander.driveSkillList.Clear();
        commander.cdskilllist.ReplaceWith([new(new()
        {
            usetype = UseType.CD, usevalue = 1, damagetype = DamageType.DAMAGE, damagevalue = [10], targettype = TargetType.ALLENEMY,
            hitfx = "0",
        })]);
        Fight();
        Host.Run(2);
        Assert.Equal(casts, units[0].attribute.GetHpPercent() < 1);
    }

    [Fact]
    public void A_commander_that_leaves_in_the_middle_of_a_cast_lets_the_game_go_on()
    {
        Own();
        Field.chess.SkillAttack();
        Assert.True(TimeScale.IsPaused);
        // The cast would have ended the pause itself. If leaving did not do so, the game would
        // stand still for good.
        Field.chess.Destroyself();
        Assert.False(TimeScale.IsPaused);
    }

    /// <summary>Buys the card, and lets its hero cast at an enemy who stands before it.</summary>
    float DamageOfOneCast(CardGroup card, bool shown)
    {
        OpenBoard(shown);
        Field.AddCard(new(card), checkupstar: false);
        Field.SetOnFormation(1, Formation.ByRating, inside: false);
        var caster = Assert.Single(Field.myherolist);
        // The formation chooses the caster's place, so the victim can only be put in front of it
        // afterwards.
        var victim = Rival(row: caster.currentgrid.yindex, column: caster.currentgrid.xindex + 1);
        // Enough health to survive the cast; if the victim died, the loss would be capped and the
        // comparison worthless.
        victim.attribute.hp = victim.attribute.maxhp = 1_000_000;
        var treasure = Data.GetPersonalEquipById(card.heroinfo.personal)!;
        // Makes sure the two cards really differ: the treasure's skill is in use only if the card
        // has the treasure.
        Assert.Equal(card.personallv > 0, caster.currentskill!.id == treasure.skill);

        StandStill();
        // Full sp lets the cast come at once, and the long attack pause keeps normal blows from
        // blurring the damage in the 4 seconds that follow.
        caster.attribute.sp = Config.MaxSp;
        caster.attribute.attackcd = 100;
        caster.StartFight();
        caster.StartMove();
        Host.Run(4);
        return victim.attribute.maxhp - victim.attribute.hp;
    }
}

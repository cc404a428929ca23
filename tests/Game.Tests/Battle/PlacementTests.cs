/*
 * Moves heroes between board and bench by formation, by hand, by sale and by remote, and checks
 * who ends up where. Arrange lays out both sides from short strings such as "221*3", a hero with
 * three stars, and the results are read back as strings of the same kind. Where the player would
 * be asked something, Hands takes the place of the screen: it keeps the callbacks, and the test
 * calls them in the order in which the field hands them out.
 */
namespace Lampshore.Tests.Battle;

public sealed class PlacementTests : TradeTest
{
    /// <summary>
    /// No formation has the id 999. SetOnFormation must then give the same result as TwoLines
    /// without a priority.
    /// </summary>
    const int TwoLines = 1, NoSuchFormation = 999;

    readonly Hands hands = new();

    /// <summary>
    /// The cells come in the order of myherolist, so a wrong order of heroes shows here too.
    /// </summary>
    string Places => Names(Field.myherolist.Select(hero => hero.currentgrid));

    /// <summary>
    /// Three of the five heroes find room. By rating 102*3 takes the third place and 331 stays on
    /// the bench; by quality or vocation it is the other way round. In each row, team and bench
    /// together still name all five.
    /// </summary>
    [Theory]
    [InlineData(TwoLines, Formation.ByRating, "221*3 202*3 102*3", "43 23 63", "331 101")]
    [InlineData(TwoLines, Formation.ByQuality, "221*3 202*3 331", "43 23 63", "101 102*3")]
    [InlineData(TwoLines, Formation.ByVocation, "221*3 202*3 331", "43 23 63", "101 102*3")]
    [InlineData(TwoLines, Formation.NoPriority, "101 221*3 202*3", "31 33 43", "331 102*3")]
    [InlineData(NoSuchFormation, Formation.ByRating, "101 221*3 202*3", "31 33 43", "331 102*3")]
    public void A_formation_takes_the_best_and_nobody_is_lost(int formation, int priority, string team, string places, string bench)
    {
        Arrange("101 221*3 202*3", "331 102*3", round: 2);
        Field.SetOnFormation(formation, priority, inside: false);
        Assert.Equal((team, places, bench), (Team, Places, Bench));
        // Counts what the cells themselves hold, which finds a hero that was moved in the list but
        // never left its old cell.
        Assert.Equal(3, Field.UpHeroGrids.Sum(cell => cell.currentlist.Count));
    }

    [Fact]
    public void A_monster_that_no_formation_takes_keeps_a_place()
    {
        Arrange("101");
        // Takes a monster for which there is no hero data, so nothing that ranks heroes can look
        // it up.
        int monster = Data.monsterList.First(monster => Data.GetHeroInfo(monster.id) == null).id;
        Monster(monster, column: 3, side: TeamType.SELF);
        Field.SetOnFormation(NoSuchFormation, Formation.ByRating, inside: false);
        Assert.Equal($"101 {monster}", Team);
    }

    [Fact]
    public void A_formation_with_too_few_cells_or_vocations_still_ends()
    {
        Arrange("221 102 101", "202 302", round: 3);
        var formation = Data.GetFormationByID(TwoLines)!;
        // One cell and one vocation are left for four heroes, so the formation alone cannot seat
        // them. The 4 below counts different cells: no two heroes may share one.
        formation.grids.RemoveRange(1, formation.grids.Count - 1);
        formation.VocationRuler.RemoveAll(vocation => vocation != (int)VocationType.WARRIOR);
        Field.SetOnFormation(TwoLines, Formation.ByVocation, inside: false);
        Assert.Equal(("221 202 102 101", "- 302", 4), (Team, Bench, Places.Split(' ').Distinct().Count()));
    }

    /// <summary>
    /// Two may stay on the board, so 302 and 202*2 have to leave, 202*2 first. When five seats are
    /// taken, it gets the sixth, and 302 turns into 1 coin.
    /// </summary>
    [Theory]
    [InlineData("", "202*2 302", 0)]
    [InlineData("801 811 821 831 611", "801 811 821 831 611 202*2", 1)] // no room for the second: it is paid for
    public void Getting_ready_sends_those_who_are_too_many_to_the_bench(string bench, string benchAfter, int coins)
    {
        Arrange("101 102 302 202*2", bench);
        Field.Ready();
        Assert.Equal(("101 102", benchAfter, coins, RoundProgress.READY), (Team, Bench, Field.coin, Field.progress));
    }

    [Fact]
    public void A_benched_hero_keeps_its_growth_whoever_owns_it()
    {
        Arrange("", shown: false);
        Deck();
        Field.InitHero(131, 2, 9, [1, 1], 3, 1, At(33), TeamType.SELF, personlaEquips: [Data.heroequiplist[0].id]).Down(2);
        var hero = Field.readyherolist[2];
        // Read from the bench and not from what InitHero returned. The 2 and the 1 at the end
        // count the two entries of [1, 1] and the one equip.
        Assert.Equal((2, 9, 3, 2, 1), (hero.star, hero.lv, hero.personallv, hero.AwakenLvList.Count, hero.advancedEquipIds.Count));
    }

    [Theory]
    [InlineData(33, "101 202*2", "302")]
    [InlineData(2, "202*2", "302 101")] // the two change places
    public void Deploying_from_the_bench(int cell, string team, string bench)
    {
        Arrange("101", "302 202*2");
        BattleScreen.Current = hands;
        // A formation is set beforehand to show that placing a hero by hand clears it: the id must
        // be 0 afterwards.
        Field.formationInfoVo = new(TwoLines, Formation.ByRating);
        Field.ReadyHeroOnClick(2);
        // The order matters: the click fills Deploy, and only Deploy makes the field call
        // OpenByHandCard, which fills Drop.
        hands.Deploy!();
        hands.Drop!(At(cell));
        Assert.Equal((team, bench, 0), (Team, Bench, Field.formationInfoVo.id));
        // After a swap the lists could be right while the figure still stands elsewhere, so the
        // cell must hold exactly one unit, at its own position.
        Assert.Equal(At(cell).Position, Assert.Single(At(cell).currentlist).Owner.Position);
    }

    [Fact]
    public void The_benchs_menu_sells_once_that_is_taught_and_asks_before_three_stars_go()
    {
        Arrange("101", "302 202*3");
        BattleScreen.Current = hands;
        // Seats count from 1 here, and the third is empty, so no menu may open.
        Field.ReadyHeroOnClick(3);
        Assert.Null(hands.Deploy);
        foreach (int slot in (int[])[1, 2])
        {
            Field.ReadyHeroOnClick(slot);
            // For 302 this sells at once, for 1 coin. For 202*3 it only asks, so the hero stays
            // and the answer waits in Confirm.
            hands.Sell!();
        }
        Assert.Equal(("- 202*3", 1), (Bench, Field.coin));

        // With this value the menu opens without a sale. Confirm is still the one from the loop,
        // and its yes brings the other 18 coins.
        Account.guide[0] = 10;
        Field.ReadyHeroOnClick(2);
        Assert.Null(hands.Sell);
        hands.Confirm!();
        Assert.Equal(("", 19), (Bench, Field.coin));
    }

    [Theory]
    [InlineData("", 5, "63")]
    [InlineData("52 42", 5, "42")] // only the farther one is in the cone
    [InlineData("53 42", 5, "53")]
    [InlineData("20 51", 6, "51")] // nobody above: the lowest
    public void Where_the_focus_goes_up_from_the_bench(string heroes, int slot, string cell)
    {
        Arrange("");
        foreach (var place in Cells(heroes)) Own(Melee, place.yindex, place.xindex);
        Assert.Equal(cell, Names([Field.GetReadyUpToTeamDefaultGrid(slot)]));
    }

    [Fact]
    public void Where_the_focus_goes_down_to_the_bench()
    {
        Arrange("", "101 102 301 302");
        BattleScreen.Current = hands;
        // Empties the third seat. From column 2 the focus has to land on the fourth, which is
        // taken.
        Field.RemoveCard(Field.readyherolist[2]);
        foreach (var (column, row, slot) in new[] { (1, 3, 1), (2, 3, 4), (2, 2, 4), (4, 2, 1) })
        {
            Field.TeamToReadyControllerSelectGrid(column, row);
            Assert.Equal(slot, hands.Focused);
        }
    }

    [Fact]
    public void The_placements_without_a_formation()
    {
        foreach (var (place, team) in new (Action<BattleField>, string)[]
        {
            (field => field.SetOnOne(), "602*3 602*3 302*2"),
            (field => field.SetOnTwo(), "302*2 101 602*3"),
            (field => field.SetOnThree(), "602*3 602*3 302*2"),
        })
        {
            // Arranged anew for each placement, because the one before has moved the heroes. Three
            // of the four find room, which leaves one on the bench.
            Arrange("101 602*3", "602*3 302*2", round: 2);
            place(Field);
            Assert.Equal((team, 1), (Team, Field.GetReadyHeroCount()));
        }
    }

    [Fact]
    public void The_cell_pickers_go_by_reach_and_vocation()
    {
        const int Assassin = 301;
        OpenBoard();
        Assert.Equal("33 32 31", Names([Field.GridType1(Melee, true), Field.GridType1(Assassin, true), Field.GridType1(Ranged, true)]));
        Assert.Equal("33 32 33", Names([Field.GridType2(Assassin, true), Field.GridType2(Ranged, true), Field.GridType2(Ranged, false)]));
        Assert.Equal("21 31 21", Names([Field.GridType3(Melee, true), Field.GridType3(Ranged, true), Field.GridType3(Ranged, false)]));
        Assert.Equal("03 02", Names([Field.ChooseDefaultGrid(Melee), Field.ChooseDefaultGrid(Ranged)]));
        Assert.Equal("17", Names([Field.ChooseDefaultMonsterGrid()]));
        Assert.Equal("31 33", Names([Field.GetSelfGrip(leftToRight: true, false, false), Field.GetSelfGrip(false, false, false)]));
        Assert.Equal("34", Names([Field.GetSelfGrip(true, needNeutral: true, neutralFirst: true)]));

        // Takes cell 31, which both pickers chose for Ranged above, so they have to move on to 21
        // and 20.
        Own(row: 3, column: 1);
        Assert.Equal("21 20", Names([Field.GridType1(Ranged, true), Field.GridType3(Ranged, true)]));
    }

    /// <summary>Keeps what the player is asked, so that the test can answer.</summary>
    sealed class Hands : BattleScreen
    {
        /// <summary>
        /// Null until the field asks. Each opening of the menu overwrites Deploy and Sell, and Sell
        /// becomes null again if no sale is offered; Confirm keeps its last value.
        /// </summary>
        public Action? Deploy, Sell, Confirm;
        public Action<Grid>? Drop;
        public int Focused;

        public override void OpenBenchMenu(int slot, int price, Action deploy, Action? sell)
        {
            Deploy = deploy;
            Sell = sell;
        }
        public override void OpenByHandCard(Hero hero, Action<Grid> dropped) => Drop = dropped;
        public override void ConfirmSale(Action yes) => Confirm = yes;
        public override void FocusBenchSlot(int slot) => Focused = slot;
    }
}

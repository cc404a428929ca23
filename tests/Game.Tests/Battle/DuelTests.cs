/*
 * Lets two fields fight on the board of Field, with Other as the guest whose heroes appear there
 * as rivals. Begin readies both sides and waits for the fight, Finish waits for both to reach the
 * end, and Duel does both. The match then stands still at the statistics, because Pause keeps the
 * callback that would go on; a test looks at the result there and calls GoOn for another round.
 * Pause also records ratings and phases, so the tests can read what the screen was told.
 */
namespace Lampshore.Tests.Battle;

/// <summary>A ranked round between the player, who hosts it, and a mirrored rival.</summary>
public sealed class DuelTests : BoardTest
{
    const int SoupForOneFight = 10000, Whetstone = 10001, Whistle = 10111, Silence = 10505, LastChance = 10507;

    readonly Pause pause = new();

    public DuelTests()
    {
        // The screen is replaced before the board is opened, so that nothing is shown on another
        // one.
        BattleScreen.Current = pause;
        OpenBoard(type: BattleType.BattleRank);
        Other.rival = Field;
        // Sends Other to fight on its rival's board instead of its own.
        Other.usingSelfField = false;
        Match.round = 6;
        Match.magicCardFightCount = 0;
    }

    [Fact]
    public void Stars_are_doubled_before_the_bonus_is_added_and_only_the_loser_pays()
    {
        for (int star = 1; star <= 3; star++) Own(row: star, star: star);
        Field.player.playerDoubleDamage = true;
        Field.player.addWinDamage = 2;
        Duel();

        // Stars 1, 2 and 3 make 6, doubled 12, and the bonus of 2 gives 14. Were the bonus added
        // first, it would be 16.
        Assert.Equal((Field.maxhp, Other.maxhp - 14), (Field.hp, Other.hp));
        Assert.Equal((1, 0, 0, 1), (Field.serialwincount, Field.seriallosecount, Other.serialwincount, Other.seriallosecount));
    }

    [Fact]
    public void The_winners_magic_cards_kick_after_and_pay()
    {
        const int Boots = 10444, Quit = 10509;
        Own(star: 3);
        foreach (int card in new[] { Boots, Quit }) Field.player.TakeMagicCard(card);
        int coins = Field.coin;
        Duel();
        int Value(int card) => (int)Data.GetMagicCard(card)!.rankValue;
        // The loser pays 3 for the stars and the value of Boots on top. The round's ordinary
        // reward is taken off the winner's coins, so that the value of Quit remains.
        Assert.Equal((Other.maxhp - 3 - Value(Boots), coins + Value(Quit)), (Other.hp, Field.coin - Field.rewardcoin));
    }

    [Fact]
    public void The_guest_gets_its_team_back_on_the_cells_that_it_left()
    {
        Own(star: 3, lv: 30);
        Guest(Melee, 3, 3, star: 2);
        Guest(Ranged, 4, 0);
        Begin();
        Assert.Empty(Other.myherolist);
        // The guest's cells are mirrored on the host's board, and the column depends on the row:
        // column 3 of row 3 becomes 5, column 0 of row 4 becomes 7.
        Assert.Equal(["(3,5)", "(4,7)"], Field.rivalherolist.Select(unit => unit.currentgrid.logPos()).Order());

        Finish();
        // The heroes return when the match goes on, so their cells, stars and full hp are checked
        // after this call.
        pause.GoOn();
        Assert.Equal(
            [(Ranged, 1, "(4,0)", 1f), (Melee, 2, "(3,3)", 1f)],
            Other.myherolist
                .Select(hero => (hero.heroinfo.id, hero.star, hero.currentgrid.logPos(), hero.attribute.GetHpPercent())).Order());
        Assert.All(Other.myherolist, hero => Assert.Same(Other, hero.currentgrid.field));
        // Two heroes on two cells: a hero that was also left behind on another cell would raise
        // the sum.
        Assert.Equal(2, Other.UpHeroGrids.Sum(cell => cell.currentlist.Count));
    }

    [Fact]
    public void A_large_team_against_a_small_one_keeps_its_bonuses_and_gets_them_once()
    {
        Own();
        Other.player.runeaddlist.Add(
            new() { addtype = AttributeAddValueType.ADDHP, targettype = AttributeAddTargetType.ALL, addvalue = 100 });
        // Notes the values before the fight by hero id, which is why six different heroes are
        // needed.
        var team = Enumerable.Range(1, 6).Select(i => Guest(Data.GetHeroInfoCanUse()[i].id, i, 2)).ToList()
            .ToDictionary(hero => hero.heroinfo.id, hero => (hero.attribute.GetFinalAtt(), hero.attribute.GetFinalDef(), Bonus(hero)));
        Other.Ready();
        Field.Ready();
        Host.Run(3);

        // In the fight the bonuses are part of maxhp, so it must equal the sum worked out before.
        // A bonus that was lost or added twice would make the two differ.
        Assert.Equal(team, Field.rivalherolist.ToDictionary(
            hero => hero.heroinfo.id, hero => (hero.attribute.GetFinalAtt(), hero.attribute.GetFinalDef(), hero.attribute.maxhp)));

        // The hp that a hero will have in the fight. With 500 maxhp and hp, 100 added and 10
        // percent, it is 500 + 100 + 50 = 650.
        static float Bonus(Hero hero) => hero.attribute.maxhp + hero.attribute.hpAdd + hero.attribute.hp * hero.attribute.hpAddPer / 100;
    }

    [Fact]
    public void Looking_at_the_guest_shows_the_hosts_board_mirrored_until_the_fight_is_over()
    {
        var own = Own(star: 3);
        Guest(Melee, 3, 3);
        Guest(Ranged, 4, 0);
        Begin();
        var fallen = Field.rivalherolist[1];
        // One more than its hp is sure to fell it. The rating shown afterwards must count the
        // surviving rival alone.
        fallen.LoseHp((int)fallen.attribute.hp + 1, percent: false, own);
        Other.ChangeTo(false);
        // The camera stays at the host's board and is mirrored, so the host's own hero now counts
        // as a rival in its status. After the fight the view moves to the guest's own board.
        Assert.Equal((true, 0f, TeamType.RIVAL), (Camera.Main.Mirrored, Camera.Main.Owner.Position.X, own.status.Side));
        Assert.Equal(Field.rivalherolist[0].rating, pause.Ratings[true]);
        Assert.Equal((true, false, true), (Field.IsCurrent(), Other.IsCurrent(), Other.IsCurrentOrMirror()));

        Finish();
        Assert.Equal((false, BattleField.fieldBetween), (Camera.Main.Mirrored, Camera.Main.Owner.Position.X));
    }

    [Fact]
    public void Who_turns_to_the_guest_while_the_teams_come_in_is_still_told_its_rating()
    {
        Own();
        Guest(Melee, 3, 3, star: 2);
        Other.RefreshRating(isSelf: true, reset: true, ani: false); // as the placing of a hero does
        Other.Ready();
        Field.Ready();
        Host.Step();
        Other.ChangeTo(false);
        // The view was turned one step after the ready calls, before the teams had come in. Once
        // the fight runs, the left side must show the guest's rating and the right the host's.
        Host.RunUntil(() => Field.progress == RoundProgress.FIGHTING2);
        Assert.Equal((Field.rivalherolist[0].rating, Field.myherolist[0].rating), (pause.Ratings[true], pause.Ratings[false]));
    }

    [Fact]
    public void Looking_away_ends_a_cut_in()
    {
        var unit = Own();
        // Gives Other a view of its own board, so that turning to it really leaves the board on
        // which the skill is used.
        Other.usingSelfField = true;
        Field.progress = RoundProgress.FIGHTING2;
        Field.UseSkill(Field.chess);
        // The cut-in stops both the game's time and the unit's animation, and both have to be
        // released when the view changes.
        Assert.Equal((true, 0), (TimeScale.IsPaused, unit.skeleton.Speed));

        Other.ChangeTo(false);
        Assert.Equal((false, 1), (TimeScale.IsPaused, unit.skeleton.Speed));
    }

    [Fact]
    public void A_magic_card_saves_the_commander_once()
    {
        Guest(Melee, 3, 3, star: 3);
        Field.player.AddEquip(LastChance);
        // Three stars against 2 hp would be the end. The card leaves 1 hp and is used up.
        Field.hp = 2;
        Duel();
        Assert.Equal(1, Field.hp);
        Assert.Equal([LastChance], Field.player.usedEquipList);

        pause.GoOn();
        // Sets the same duel up again for round 7, whatever pairing or monsters going on has
        // prepared. Without the card the player now falls to 0 and leaves the match.
        Field.rival = Other;
        Other.rival = Field;
        Field.monsterround = null!;
        Other.monsterround = null!;
        Other.usingSelfField = false;
        Duel();
        Assert.Equal((0, 7), (Field.hp, Field.deadround));
        Assert.Equal([Other], Match.fieldlist);
    }

    [Fact]
    public void Magic_cards_go_when_their_rounds_are_over()
    {
        Own();
        foreach (int card in (int[])[SoupForOneFight, Silence, Whetstone]) Field.player.AddEquip(card);
        // The count drops by one per round: Silence outlasts the first duel and goes with the
        // second, when the count reaches 0.
        Field.player.rivalPlayerCantUseSkill = 2;
        Duel();
        Assert.Equal([Silence, Whetstone], Field.player.GetEquipList());

        pause.GoOn();
        Duel();
        Assert.Equal([Whetstone], Field.player.GetEquipList());
        Assert.Equal([SoupForOneFight, Silence], Field.player.usedEquipList);
        Assert.Equal(0, Field.player.rivalPlayerCantUseSkill);
    }

    [Fact]
    public void A_card_for_one_fight_that_falls_in_a_fight_takes_the_place_of_a_used_one_and_lasts_for_the_next()
    {
        var unit = Own();
        foreach (int card in (int[])[SoupForOneFight, Whetstone, Whetstone]) Field.player.AddEquip(card);
        // Two cards fall while all three places are taken. The soup frees one place after the
        // fight, so one whistle is held, and it is spent in the round after.
        foreach (int card in (int[])[Whistle, Whistle]) Field.DropEquip(card, unit);
        Duel();
        Assert.Equal([Whetstone, Whetstone, Whistle], Field.player.GetEquipList());

        pause.GoOn();
        Duel();
        Assert.Equal([Whetstone, Whetstone], Field.player.GetEquipList());
        Assert.Equal([SoupForOneFight, Whistle], Field.player.usedEquipList);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_streak_pays_its_winner_but_only_the_players_counts_as_a_feat(bool playerWins)
    {
        var winner = playerWins ? Field : Other;
        if (playerWins) Own();
        else Guest(Melee, 3, 3);
        // Four wins before the duel make this the fifth, and with no coins at the start the
        // streak's pay is all that is left to compare.
        winner.serialwincount = 4;
        winner.coin = 0;
        Duel();

        Assert.Equal(Config.GetSerialWinCoin(5), winner.coin);
        Assert.Equal(playerWins, Match.ishave);
        Assert.Equal(playerWins, Match.battleAchievementList.Contains(BattleAchievementType.StreakingTenRounds));
    }

    [Fact]
    public void The_loser_of_a_round_is_not_shown_as_the_winner_that_it_was_before()
    {
        Guest(Melee, 3, 3);
        // An old streak of two must not mark the player as a winner in any status update of the
        // lost round.
        Field.serialwincount = 2;
        Duel();
        Assert.DoesNotContain("won", pause.Phases);
        Assert.Contains("lost", pause.Phases);
    }

    [Fact]
    public void The_preview_follows_the_rivals_team_and_keeps_its_ghosts()
    {
        Guest(Melee, 3, 3);
        Other.TeamHasChanged();
        var ghost = Assert.Single(Field.monsterGhostList);
        Guest(Ranged, 2, 0);
        Other.TeamHasChanged();

        // The first ghost is kept when the team grows, and only the new hero gets a new one.
        // Ghosts stand at the mirrored cells without being entered in them, so the cells stay
        // free.
        Assert.Same(ghost, Field.monsterGhostList[0]);
        Assert.Equal([Field.grids[3, 5].Position, Field.grids[2, 7].Position], Field.monsterGhostList.Select(unit => unit.Owner.Position));
        Assert.All(Field.UpHeroGrids, cell => Assert.Empty(cell.currentlist));

        Other.AIIDs.AddRange([new(ghost), new(ghost)]);
        // Raises one Melee unit of the rival, and the preview has to follow with its first ghost
        // alone.
        Other.UpStarHeroDate(Melee);
        Assert.Equal([2, 1], Field.monsterGhostList.Select(unit => unit.star));
    }

    /// <summary>
    /// Places the hero on Other's own cells as its own side; it becomes a rival when the fight
    /// begins.
    /// </summary>
    Hero Guest(int id, int row, int column, int star = 1) =>
        Other.InitHero(id, star, 1, [], 0, 0, Other.grids[row, column], TeamType.SELF);

    void Begin()
    {
        Other.Ready();
        Field.Ready();
        // Returns when the teams are in place and the fight has passed its first stage, so
        // rivalherolist can be read.
        Host.RunUntil(() => Field.progress > RoundProgress.FIGHTING1);
    }

    void Finish() =>
        Host.RunUntil(() => Field.progress == RoundProgress.FIGHTEND3 && Other.progress == RoundProgress.FIGHTEND3, seconds: 200);

    void Duel()
    {
        Begin();
        Finish();
    }

    /// <summary>Holds the match at the round's statistics.</summary>
    sealed class Pause : BattleScreen
    {
        /// <summary>What the list of participants has said of the player.</summary>
        public readonly List<string> Phases = [];

        /// <summary>
        /// Set when the statistics are due, so it may be called only after a duel has finished.
        /// </summary>
        public Action GoOn { get; private set; } = null!;

        /// <summary>As they are shown for the left side (true) and the right.</summary>
        public Dictionary<bool, int> Ratings { get; } = [];

        public override void RefreshRatingText(bool isSelf, int rating, float seconds) => Ratings[isSelf] = rating;

        public override void RefreshFieldStatus(BattleField field)
        {
            // The rival's updates are left out, or its win would appear among the player's phases.
            if (field.isSelf()) Phases.Add(OtherStatusUI.PhaseOf(field));
        }

        public override void ShowRoundStatistics(Action closed) => GoOn = closed;
    }
}

/*
 * Plays the preparation phase of a battle through simulated keys, mouse and touch, and checks
 * where heroes stand, what has focus and which panels are open. A test first opens a match or an
 * adventure, then deals heroes to board and bench, and often lets time pass before it aims at a
 * cell or a seat. The tests share the current match, the battle panel and the board panel through
 * static or inherited members, so the opening call has to come first. Moves between board and
 * bench are mostly checked by `heroinfo` or its id, moves on the board by the hero's grid.
 */
using System.Numerics;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Battle;

public sealed class PlacingTests : PreparationTest
{
    /// <summary>
    /// Read anew at each use, so a test may open the panel first and then reach it through this
    /// property.
    /// </summary>
    static FormationPanel Formations => FormationPanel.Current;

    /// <summary>
    /// Any phase above zero counts, so a hero who is only partly faded back still fails a test that
    /// wants nobody grey.
    /// </summary>
    static bool IsGrey(Hero hero) => hero.skeleton.Tint.GrayPhase > 0;

    [Fact]
    public void A_toast_keeps_off_the_board_and_the_timer()
    {
        OpenMatch(coins: 0);
        FillTeam(bench: 1);
        Pass(1);
        Keys(Key.Return);
        Pass(.3f);
        Picture("toast-offer");
        Keys(Key.Escape);
        Pass(3);
        Choose(Panel.equipbtn);
        Pass(.3f);
        Picture("toast-board");

        // Taken while there is exactly one toast, so `band` goes on meaning the older one after
        // the second notice below.
        var band = Assert.Single(Ui.simplenoticeList).Child("band");
        // Y grows downwards, so the smallest Y over the rows belongs to the top cell, and the
        // band's lower edge has to end above it.
        float topRow = Enumerable.Range(0, BoardLayout.Rows).Min(row => PointOf(Mine.grids[row, 3]).Y);
        Assert.True(band.RootCenter.Y + band.Height / 2 < topRow);

        // A second notice displaces the first. The upper edge of the older band must still lie
        // below the middle of the timer.
        Ui.Notice("已锁定");
        Pass(.5f);
        Assert.True(band.RootCenter.Y - band.Height / 2 > Panel.timeText.RootCenter.Y, "the older toast has moved onto the timer");
    }

    [Fact]
    public void The_bar_takes_clicks_only_once_it_is_back_as_it_does_keys()
    {
        OpenMatch(coins: 0);
        FillTeam(bench: 0);
        Pass(1);
        Keys(Key.Escape);
        Host.RunUntil(() => !BattleChooseCardPanel.IsOpen);
        var ready = Panel.readybtng.gobj;
        // The offer is closed by now, but its closing effect still runs. The loop advances the
        // game step by step and checks at each one that a pointer on the ready button would hit
        // something else; only after the flag turns true must the click end the preparation.
        for (var pointer = UiRoot.Instance.Pointer; !Mine.ClosePanelEndEffect; Host.Step())
            Assert.NotSame(ready, pointer.TargetAt(ready.RootCenter));
        Click(ready);
        Assert.NotEqual(RoundProgress.PREPARE, Mine.progress);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Down_from_the_board_leads_to_a_hero_of_the_bench_or_else_to_the_bar(int bench)
    {
        OpenMatch(coins: 0);
        FillTeam(bench);
        Pass(1);
        Keys(Key.Escape);
        Settle();
        Choose(Panel.teambtn);
        while (Front is TeamPanel) Keys(Key.Down);
        // The loop above presses Down until the board panel is no longer in front. With nobody on
        // the bench the focus comes back to the button that opened the board; otherwise it lands
        // on the first seat that holds a hero.
        Assert.Same(bench == 0 ? Panel.teambtn : Panel.readyherolist.Find(place => place.hero != null)!.gcom, Focused);
    }

    [Fact]
    public void Back_on_the_bench_closes_the_stall_and_leaves_nobody_grey()
    {
        OpenMatch();
        FillTeam(bench: 2);
        Keys(Key.Down, Key.Left);
        // Proves that choosing from the bench does grey somebody; without it the last assertion
        // would also pass if nothing had ever been greyed.
        Assert.Contains(Mine.GetTeamAndReadyHeroes(), IsGrey);
        Keys(Key.Escape);
        Settle();
        Assert.Same(Panel.readybtng.gobj, Focused);
        Assert.DoesNotContain(Mine.GetTeamAndReadyHeroes(), IsGrey);
    }

    [Fact]
    public void A_click_that_leads_from_the_bench_to_the_bar_leaves_nobody_grey_either()
    {
        OpenMatch(coins: 0);
        FillTeam(bench: 1);
        Keys(Key.Escape);
        Settle();
        MoveTo(Panel.readyherolist[0].gcom);
        // Establishes the grey state before the click, so that the final check shows the click has
        // cleared it.
        Assert.Contains(Mine.GetTeamAndReadyHeroes(), IsGrey);
        Click(Panel.equipbtn);
        Assert.Same(Panel.controlright, UIControlG.NowShowControlUITV);
        Assert.DoesNotContain(Mine.GetTeamAndReadyHeroes(), IsGrey);
    }

    /// <summary>
    /// Return on a hero opens a menu whose arms follow the arrow keys: Left picks him up, Down
    /// sends him to the bench, Right sells him, and for a hero on the bench Up deploys him. The
    /// steps build on one another, since the same hero is swapped, withdrawn, deployed and sold.
    /// </summary>
    [Fact]
    public void The_remote_moves_swaps_withdraws_deploys_and_sells()
    {
        OpenBoard(bench: 1);
        var hero = Team.currentbtn!.Hero!;
        var origin = hero.currentgrid;
        var other = Mine.myherolist.Find(unit => unit != hero)!;
        Pass(2);
        Picture("board-browse");
        Keys(Key.Return);
        Pass(.5f);
        Picture("board-menu");
        Keys(Key.Left, Key.Down, Key.Down);
        Pass(.3f);
        Picture("board-carry");
        // Back while carrying cancels the move, and the cursor returns to the cell where it began,
        // two steps away from where it was.
        Keys(Key.Escape);
        Assert.Same(origin, Team.currentbtn!.grid);

        var target = other.currentgrid;
        Keys(Key.Return, Key.Left);
        // Puts the cursor straight on the other hero's cell, so the swap does not depend on how
        // many arrow presses lie between the two.
        Team.Focus(target);
        Keys(Key.Return);
        // Both grids of both heroes must change over; a swap that updated only `currentgrid` would
        // leave `initgrid` pointing at the old cell.
        Assert.Equal((target, target, origin, origin), (hero.currentgrid, hero.initgrid, other.currentgrid, other.initgrid));

        int id = hero.heroinfo.id;
        Keys(Key.Return, Key.Down);
        // Seat 0 is taken by the hero dealt to the bench, so the withdrawn one lands on seat 1.
        Assert.Equal(id, Mine.readyherolist[1].heroinfo.id);
        while (Team != null) Keys(Key.Down);
        MoveTo(Panel.readyherolist[1].gcom);
        Keys(Key.Return);
        Pass(.5f);
        UiObject[] arms = [DirChoosePanel.Current.up, DirChoosePanel.Current.right];
        Picture("bench-menu");
        // The open menu must not cover the heroes on the bench: a pointer at the centre of any of
        // them may hit neither the upper nor the right arm.
        Assert.All(Panel.readyherolist, seat => Assert.DoesNotContain(UiRoot.Instance.Pointer.TargetAt(seat.HeroCenter), arms));
        Keys(Key.Up, Key.Return);
        Assert.Equal(id, Team!.currentbtn.Hero!.heroinfo.id);
        Assert.Null(Mine.readyherolist[1]);

        // Worked out before the sale, which pays back the hero's cost.
        int coins = Mine.coin + Data.GetHeroInfo(id)!.cost;
        Keys(Key.Return, Key.Right);
        Assert.Equal(coins, Mine.coin);
        Assert.False(Mine.HasSameHeroOnBattle(id));
        Keys(Key.Escape);
        Assert.Same(Panel, Front);
    }

    [Fact]
    public void A_carried_hero_reaches_every_cell_and_never_leaves_the_board()
    {
        OpenBoard(bench: 0);
        Keys(Key.Return, Key.Left);
        Key[] arrows = [Key.Up, Key.Down, Key.Left, Key.Right];
        List<Grid> reached = [Team.currentbtn!.grid];
        // A search outwards from the first cell: newly found cells are appended while the loop
        // runs, so it needs an index, as a foreach over `reached` would throw once the list
        // changed. The cursor is set back to the cell before each arrow, so that the four
        // directions are tried from the same place.
        for (int i = 0; i < reached.Count; i++)
        {
            foreach (var arrow in arrows)
            {
                Team.Focus(reached[i]);
                Keys(arrow);
                if (!reached.Contains(Team.currentbtn!.grid)) reached.Add(Team.currentbtn!.grid);
            }
        }
        // `reached` holds no cell twice, so its length can be compared with the number of cells
        // left of the rival's first column.
        Assert.Equal(BoardLayout.Cells.Count(cell => cell.Column < BoardLayout.FirstRivalColumn), reached.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Heroes_are_dragged_between_cells_and_bench(bool besideOffer)
    {
        OpenMatch();
        FillTeam(bench: 1);
        if (!besideOffer) Click(Offer.closebtn);
        Pass(2);
        var hero = Mine.myherolist.MaxBy(unit => unit.currentgrid.yindex)!;
        var corner = Mine.grids[6, 1];
        var benched = Mine.readyherolist[0].heroinfo;
        int onBoard = Mine.myherolist.Count;
        var seat = Panel.readyherolist[0].gcom.RootCenter;

        DragHero(PointOf(hero.currentgrid), PointOf(corner));
        Assert.Same(corner, hero.currentgrid);
        // Two drops that must change nothing: the hero let go at (1700, 500) stays in his corner,
        // and the benched one is not taken onto a free cell while the board is full.
        DragHero(PointOf(corner), new(1700, 500));
        DragHero(seat, PointOf(Mine.grids[0, 2]));
        Assert.Equal((corner, benched), (hero.currentgrid, Mine.readyherolist[0].heroinfo));

        // On an occupied cell the benched hero replaces the one who stands there, who goes to the
        // bench. With three on the board and one benched the counts stay at 3 and 1; dragging the
        // newcomer to seat 2 then makes them 2 and 2.
        DragHero(seat, PointOf(corner));
        Assert.Same(benched, corner.GetFirstHero().heroinfo);
        DragHero(PointOf(corner), Panel.readyherolist[2].gcom.RootCenter); // beside the offer, the corner's cell reaches as far
        Assert.Equal((onBoard - 1, 2), (Mine.myherolist.Count, Mine.GetReadyHeroCount()));
        Assert.Equal(besideOffer, BattleChooseCardPanel.IsOpen);

        void DragHero(Vector2 from, Vector2 to)
        {
            var eye = Camera.Main.Owner.Position;
            Host.Drag(from, to);
            Assert.Equal(eye, Camera.Main.Owner.Position); // or the next drag would start beside its hero
            Pass(1);
            Assert.Null(Team);
            Assert.False(Panel.IsOnBench); // or the cursor would frame a place that may be empty
            if (!besideOffer) Assert.Equal("ReadyBtn", Focused!.Name);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whom_the_player_has_sent_to_the_bench_stays_there_until_his_place_is_taken(bool onRoad)
    {
        if (onRoad) StartAdventure(stage: 30, fight: 2);
        else OpenMatch(coins: 0);
        // Three heroes leave places free: in the plain match the loop below raises the round until
        // at least six may stand on the board.
        GiveHeroes(3);
        while (!onRoad && Match.GetHeroCountMax(Mine) < 6) Match.round++;
        Pass(2);
        var sent = Mine.myherolist[0].heroinfo;
        Host.Drag(PointOf(Mine.myherolist[0].currentgrid), Panel.readyherolist[2].gcom.RootCenter);
        Pass(1);
        Keys(Key.Escape);
        Assert.False(BattleChooseCardPanel.IsOpen);
        // There is room, yet closing the offer has not called the sent hero back.
        Assert.Equal((2, 1), (Mine.myherolist.Count, Mine.GetReadyHeroCount()));

        Choose(Panel.callbtn);
        while (Mine.BoardHasRoom) Mine.AddCard(new HandCard(Gunner, 1, 1, 0, 0), checkupstar: false);
        // The loop has filled the board, so the place he left is now taken. The sale frees one
        // again, and this time closing the offer brings him up, as the last in the list.
        Mine.SellFromBoard(Mine.myherolist[^1]);
        Keys(Key.Escape);
        Assert.Equal((false, 0), (Mine.BoardHasRoom, Mine.GetReadyHeroCount()));
        Assert.Same(sent, Mine.myherolist[^1].heroinfo);
    }

    [Fact]
    public void A_place_that_a_new_round_adds_is_filled_from_the_bench_and_one_that_the_player_leaves_free_is_not()
    {
        OpenMatch(coins: 0);
        FillTeam(bench: 1);
        Pass(2);
        // The board is full here, so this count equals the limit; the loop below relies on that to
        // stop as soon as the round raises it.
        int places = Mine.myherolist.Count;
        var sent = Mine.myherolist[0].heroinfo;
        Host.Drag(PointOf(Mine.myherolist[0].currentgrid), Panel.readyherolist[2].gcom.RootCenter);
        Pass(1);
        while (Match.GetHeroCountMax(Mine) == places) Match.round++;
        Keys(Key.Escape);
        // Of two free places only the added one is filled. With four places, for example, 4 and 1
        // become 3 and 2 after the drag; the limit rises to 5, one hero comes up, and the counts
        // are 4 and 1 again, with the sent hero still waiting.
        Assert.Equal((places, 1), (Mine.myherolist.Count, Mine.GetReadyHeroCount()));
        Assert.Same(sent, Mine.GetFirstReadyHero()!.heroinfo);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_place_left_free_is_filled_in_the_next_round_unless_the_player_has_said_that_he_fights_without(bool saysSo)
    {
        OpenMatch(coins: 0);
        FillTeam(bench: 0);
        Pass(2);
        Host.Drag(PointOf(Mine.myherolist[0].currentgrid), Panel.readyherolist[2].gcom.RootCenter);
        Pass(1);
        if (saysSo)
        {
            Keys(Key.Escape);
            Choose(Panel.readybtn);
            // Pressing ready with a free place brings up a question first; its `battle` button is
            // how the player says that he fights without the hero.
            Choose(Assert.IsType<BattleTipPanel>(Front).gcom.Child("battle"));
        }
        else
        {
            // Leaves the countdown only a moment to run, so the round starts without the player
            // having answered anything.
            Match.timeCounting = 2;
        }
        Until(() => Mine.progress != RoundProgress.PREPARE);
        // In both cases the first fight begins with the hero still on the bench; the difference
        // shows only once the offer of round 2 has been closed.
        Assert.Equal(1, Mine.GetReadyHeroCount());

        Until(() => Match.round == 2);
        AwaitOffer();
        Keys(Key.Escape);
        Assert.Equal(saysSo ? 1 : 0, Mine.GetReadyHeroCount());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whom_another_has_replaced_comes_up_again_when_there_is_room(bool leavesFirst)
    {
        StartAdventure(stage: 30, fight: 2);
        FillTeam(bench: 1);
        Pass(2);
        int places = Mine.myherolist.Count;
        var replaced = Mine.myherolist[0];
        var cell = PointOf(replaced.currentgrid);
        // Either the hero leaves first and the newcomer takes an empty cell, or the newcomer drops
        // right onto him. Both ways he ends up as the first on the bench.
        if (leavesFirst) Host.Drag(cell, Panel.readyherolist[2].gcom.RootCenter);
        Pass(1);
        Host.Drag(Panel.readyherolist[0].gcom.RootCenter, cell);
        Pass(1);
        Assert.Same(replaced.heroinfo, Mine.GetFirstReadyHero()!.heroinfo);
        // Selling anybody on the board makes the room; closing the offer then brings the replaced
        // hero back, so the board is full and the bench empty.
        Mine.SellFromBoard(Mine.myherolist[0]);
        Keys(Key.Escape);
        Assert.Equal((places, 0), (Mine.myherolist.Count, Mine.GetReadyHeroCount()));
    }

    [Fact]
    public void Resting_on_a_hero_shows_his_sheet_and_the_bench_seats_him_where_he_is_let_go()
    {
        OpenMatch();
        FillTeam(bench: 0);
        Click(Offer.closebtn);
        Pass(2);
        var hero = Mine.myherolist[0];
        var at = PointOf(hero.currentgrid);
        MovePointer(at);
        Assert.True(UiRoot.Instance.Pointer.IsOverButton);
        Assert.True(Panel.IsHeroDetialShown);
        MovePointer(new(1700, 500));
        Assert.False(UiRoot.Instance.Pointer.IsOverButton);
        Assert.False(Panel.IsHeroDetialShown);

        MovePointer(at);
        // The pointer still rests on the hero, yet after two presses of Back his sheet must be
        // gone and the main panel in front.
        Keys(Key.Escape, Key.Escape);
        Assert.Same(Panel, Front);
        Assert.False(Panel.IsHeroDetialShown);

        int id = hero.heroinfo.id;
        Host.Drag(at, Panel.readyherolist[3].gcom.RootCenter);
        // Seat 3 is kept although the seats before it are empty: the bench does not move him up to
        // the first free one.
        Assert.Equal(id, Mine.readyherolist[3].heroinfo.id);

        void MovePointer(Vector2 to)
        {
            Input.Feed.Point(new(PointerAction.Move, to));
            Pass(.5f);
        }
    }

    [Fact]
    public void A_finger_that_stays_on_a_hero_reads_his_sheet_and_one_that_taps_him_opens_his_menu()
    {
        OpenMatch();
        FillTeam(bench: 1);
        Click(Offer.closebtn);
        Pass(2);
        var at = PointOf(Mine.myherolist[0].currentgrid);
        // The same rules hold for a hero on the board and for one on the bench: holding for .6
        // seconds shows the sheet and opens no menu, and a short tap elsewhere hides it.
        foreach (var hero in (Vector2[])[at, Panel.readyherolist[0].gcom.RootCenter])
        {
            Touch(hero, seconds: .6f);
            Assert.Equal((Panel, true), (Front, Panel.IsHeroDetialShown));
            Touch(new(1700, 500), seconds: .1f);
            Assert.False(Panel.IsHeroDetialShown);
        }
        // A drag that starts on empty ground and only ends on the hero is no tap, so no menu may
        // open.
        Host.Drag(new(1700, 500), at);
        Assert.Same(Panel, Front);
        Touch(at, seconds: .1f);
        Assert.IsType<DirChoosePanel>(Front);

        void Touch(Vector2 point, float seconds)
        {
            Input.Feed.Point(new(PointerAction.Move, point));
            Input.Feed.Point(new(PointerAction.Down, point));
            Pass(seconds);
            Input.Feed.Point(new(PointerAction.Up, point));
            Pass(.5f);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_drag_that_is_cut_short_by_back_or_by_the_fight_moves_nobody(bool byBack)
    {
        OpenMatch();
        FillTeam(bench: 0);
        Click(Offer.closebtn);
        Pass(2);
        var hero = Mine.myherolist.MaxBy(unit => unit.currentgrid.yindex)!;
        var origin = hero.currentgrid;
        var target = PointOf(Mine.grids[6, 1]);
        // Pressed and moved but not released, so the hero is still in hand when the interruption
        // comes; `Team.current` confirms it.
        Input.Feed.Point(new(PointerAction.Down, PointOf(origin)));
        Input.Feed.Point(new(PointerAction.Move, target));
        Pass(.5f);
        Assert.Same(hero, Team.current);

        if (byBack) Host.Press(Key.MouseBack);
        else Mine.Ready();
        // The release arrives after the drag has been cut off and must not count as a drop on the
        // target cell.
        Input.Feed.Point(new(PointerAction.Up, target));
        Pass(.5f);
        Assert.Null(Team);
        Assert.Same(origin, hero.initgrid);
    }

    [Fact]
    public void The_mouse_alone_moves_and_replaces_heroes()
    {
        OpenMatch();
        FillTeam(bench: 1);
        Pass(2);
        var hero = Mine.myherolist.MaxBy(unit => unit.currentgrid.yindex)!;
        var corner = Mine.grids[6, 1];
        // Aims 100 above the cell's point, at the figure rather than the ground; the menu has to
        // open for him all the same.
        ClickAt(() => PointOf(hero.currentgrid) - new Vector2(0, 100));
        Pass(.3f);
        Click(DirChoosePanel.Current.left);
        ClickAt(() => PointOf(corner));
        Assert.Same(corner, hero.currentgrid);

        var benched = Mine.readyherolist[0].heroinfo;
        var placed = hero.heroinfo;
        Click(Panel.readyherolist[0].gcom);
        Pass(.3f);
        Click(DirChoosePanel.Current.up);
        // A free cell is refused because the board is full, but the hero stays in hand: the next
        // click, on the occupied corner, still completes the exchange.
        ClickAt(() => PointOf(Mine.grids[0, 2]));
        Assert.Contains("当前上阵英雄已满无法上阵，仅可以替换", Toasts);
        Picture("board-refused");
        ClickAt(() => PointOf(corner));
        Assert.Equal((benched, placed), (corner.GetFirstHero().heroinfo, Mine.readyherolist[0].heroinfo));

        // One click closes both the board panel and the offer.
        Click(Offer.closebtn);
        Assert.Null(Team);
        Assert.False(BattleChooseCardPanel.IsOpen);
    }

    [Fact]
    public void The_last_hero_is_not_sold_and_a_full_bench_takes_nobody()
    {
        OpenMatch();
        GiveHeroes(1);
        Keys(Key.Left, Key.Return, Key.Right);
        Assert.Contains("当前英雄为最后一人，无法售出", Toasts);

        // Five more than the board holds fill the bench as well, so withdrawing is refused and the
        // hero keeps his place.
        GiveHeroes(Match.GetHeroCountMax(Mine) + 5);
        Keys(Key.Return, Key.Down);
        Assert.Contains("当前备战区英雄已满无法下阵", Toasts);
        Assert.False(Mine.BoardHasRoom);
    }

    [Fact]
    public void A_hero_of_three_stars_is_only_sold_after_a_yes()
    {
        const int Patron = 532; // whose third star helps the others
        OpenMatch();
        Mine.AddCard(new HandCard(Patron, 3, 1, 0, 0), checkupstar: false);
        Mine.AddCard(new HandCard(Gunner, 1, 1, 0, 0), checkupstar: false);
        // Right asks for confirmation, and Return at once gives the answer that is focused first,
        // which is no: the coins stay at 12.
        Keys(Key.Left, Key.Return, Key.Right, Key.Return);
        Assert.Equal(12, Mine.coin);

        // Left moves to yes before Return. The sale brings 21 - 12 = 9 coins.
        Keys(Key.Return, Key.Right, Key.Left, Key.Return);
        Assert.Same(Team, Front);
        Assert.Equal(21, Mine.coin);
        Assert.False(Mine.HasSameHeroOnBattle(Patron));
        // The displayed rating must be worked out again for the one hero left, without the help of
        // the one sold.
        Assert.Equal(Mine.myherolist.Single().rating, Panel.selfRating);
    }

    [Fact]
    public void When_time_runs_out_a_hero_in_hand_stays_on_the_bench()
    {
        OpenMatch();
        FillTeam(bench: 1);
        var waiting = Mine.readyherolist[0];
        // Down and Left lead to the bench, Return opens the menu of the hero there and Up takes
        // him in hand.
        Keys(Key.Down, Key.Left, Key.Return, Key.Up);
        Assert.Same(waiting, Team.current);

        Match.timeCounting = 0;
        Until(() => Mine.progress == RoundProgress.FIGHTING1);
        // Time running out neither places nor loses him: he is on the same seat, and the panels
        // opened for the move are closed.
        Assert.Same(waiting, Mine.readyherolist[0]);
        Assert.Equal([Panel], UIControlG.OpenPanels());
    }

    [Fact]
    public void A_click_on_the_arrow_below_the_formations_leads_on_to_the_last_of_them()
    {
        OpenMatch();
        GiveHeroes(3);
        SkipOffer();
        Choose(Panel.autoteambtn);
        Pass(1);
        var last = Formations.items[^1].button;
        Assert.True(ScrollPane.CutsOff(last));
        // Bounded by the number of formations, so an arrow that scrolls nothing ends in a failed
        // assertion and not in an endless loop.
        for (int i = 0; i < Formations.items.Count && ScrollPane.CutsOff(last); i++)
        {
            Click(Formations.gcom.Child("n76.more"));
            Pass(1);
        }
        Picture("formation-last");
        Assert.False(ScrollPane.CutsOff(last));
    }

    [Fact]
    public void A_formation_is_previewed_applied_and_kept_until_a_hero_is_moved()
    {
        OpenMatch();
        Match.round = 5;
        GiveHeroes(3);
        SkipOffer();
        List<Grid> before = [.. Mine.myherolist.Select(hero => hero.currentgrid)];
        Choose(Panel.autoteambtn);
        Keys(Key.Down);
        Pass(2);
        Picture("formation-preview");
        // The preview must leave the real team where it was. The occupied cells come in the
        // board's order, so they are sorted by their position in `before`; a cell not found there
        // gets index -1, comes first and breaks the equality.
        Assert.Equal(before, Mine.UpHeroGrids.Where(cell => cell.currentlist.Count > 0).OrderBy(before.IndexOf));

        var formation = Formations.chooseFormationItem.formation;
        Keys(Key.Return, Key.Return, Key.Right, Key.Right);
        Pass(2.5f);
        Picture("formation-applied");
        Assert.Equal((formation.id, Formation.ByVocation), (Account.formationId, Mine.formationInfoVo.priorityType));
        AssertStandsIn(formation);
        Click(Formations.chooseFormationItem.button.Child("priority1"));
        Assert.Equal(Formation.ByRating, Mine.formationInfoVo.priorityType);

        MoveTo(Formations.items[^1].button);
        Pass(.5f);
        Keys(Key.Escape);
        Choose(Panel.callbtn);
        Keys(Key.Return, Key.Escape);
        // Closing the offer lines the team up with the chosen formation again, without the player
        // opening the formations a second time.
        Assert.Contains(Toasts, toast => toast.StartsWith("阵型同步完成"));
        AssertStandsIn(formation);

        Choose(Panel.teambtn);
        Keys(Key.Return, Key.Left, Key.Left, Key.Return);
        // Moving a hero by hand drops the formation, which shows as id 0.
        Assert.Equal(0, Mine.formationInfoVo.id);

        // The order of the hero list decides who stands where: the first hero on the formation's
        // first cell, and so on, with cells beyond the team's size left out.
        static void AssertStandsIn(Formation formation) => Assert.Equal(
            formation.grids.Take(Mine.myherolist.Count).Select(cell => Mine.GetGrid(cell.X, cell.Y)),
            Mine.myherolist.Select(hero => hero.currentgrid));
    }

    [Fact]
    public void A_team_that_follows_a_formation_fills_a_place_that_a_new_round_adds_from_the_bench()
    {
        OpenMatch();
        FillTeam(bench: 1);
        Keys(Key.Escape);
        Choose(Panel.autoteambtn);
        Keys(Key.Return, Key.Escape);
        // Applying a formation does not count as a change made by the player, so the benched hero
        // may still come up once a later round adds a place.
        Assert.Equal((1, false), (Mine.GetReadyHeroCount(), Mine.teamHasChanged));

        while (!Mine.BoardHasRoom) Match.round++;
        Choose(Panel.callbtn);
        Keys(Key.Escape);
        Assert.Equal(0, Mine.GetReadyHeroCount());
    }

    [Fact]
    public void A_place_that_a_magic_card_adds_is_in_the_preview()
    {
        const int Chair = 10443;
        StartAdventure(stage: 30, fight: 2, prepare: () => Run.equipList = [new() { id = Chair, lv = 1 }]);
        GiveHeroes(7);
        Keys(Key.Escape);
        Choose(Panel.autoteambtn);
        Keys(Key.Down);
        Pass(2);
        Picture("formation-of-seven");
        // Looks at the heroes in the scene and not at the team list, since the preview is what is
        // shown; those with the UI status or an inactive owner are left out.
        var units = World.Roots.SelectMany(root => root.GetAllWithin<Hero>());
        Assert.Equal(7, units.Count(hero => hero is { status: not HeroStatusUI, Owner.ActiveInHierarchy: true }));
    }

    /// <summary>Random keys and clicks, and the round ends in the middle of them, or the battle does.</summary>
    [Theory]
    [InlineData(BattleType.BattleTrain)]
    [InlineData(BattleType.BattleChallenge)]
    [InlineData(BattleType.BOSSCHALLENGE)]
    [InlineData(BattleType.BattleTeamTrain)]
    public void No_input_loses_a_hero_or_the_keys(BattleType type)
    {
        // Repeated entries are weights: of eight, Return has three and Left two.
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Left, Key.Right, Key.Return, Key.Return, Key.Return];
        for (int seed = 1; seed <= 4; seed++)
        {
            // A fixed seed makes a failing run repeatable.
            var dice = new Random(seed);
            if (type == BattleType.BattleChallenge) StartAdventure(stage: 12);
            else if (type == BattleType.BattleTrain) OpenMatch();
            else StartBattle(type, seed);
            if (!Match.HasFixedTeam) FillTeam(bench: 3);

            for (int press = 0; press < 300; press++)
            {
                Until(() => UIControlG.NowShowControlUITV is { TakesKeys: true } || Match.AutoHandle, seconds: 5);
                // When the bar has the keys, a panel is opened from it, so no random press there
                // reaches the ready button. Otherwise the branches are tried in turn, which gives
                // Back about 8% of the presses, clicks in the middle of the screen 23%, clicks
                // near the bottom left 6% and the keys the remaining 63%.
                if (UIControlG.NowShowControlUITV == Panel.controlright) OpenAny(dice);
                else if (dice.Next(12) == 0) Host.Press(Key.Escape);
                else if (dice.Next(4) == 0) Host.Click(new(dice.Next(1920), dice.Next(130, 880)));
                else if (dice.Next(12) == 0) Host.Click(new(dice.Next(700), 1000));
                else Host.Press(keys[dice.Next(keys.Length)]);
                Assert.All(Mine.myherolist, hero => Assert.Same(hero, Assert.Single(hero.currentgrid.currentlist)));
                // With an empty bench at least one hero must be on the board; with one on the
                // bench the lower bound is 0, so the team as a whole never vanishes.
                Assert.InRange(Mine.myherolist.Count, 1 - Mine.GetReadyHeroCount(), Match.GetHeroCountMax(Mine));
            }
            if (seed % 2 == 0)
            {
                // Seeds 2 and 4 end the preparation with whatever panel or carried hero the input
                // has left; only the main panel may stay open, and no hero may stay hidden. Seeds
                // 1 and 3 go straight to the end of the battle.
                BattleScreen.Current.EndPreparation(() => { });
                Assert.Equal([Panel], UIControlG.OpenPanels());
                Assert.All(Mine.myherolist, hero => Assert.True(hero.skeleton.Owner.Active));
            }
            Match.EndBattle();
            Pass(1);
        }

        void OpenAny(Random dice)
        {
            Action[] buttons = [Panel.TeamBtn, Panel.TeamBtn, Panel.AutoTeamBtn, Panel.CallBtn];
            // With a fixed team the last entry, the offer, is left out; the board is listed twice
            // to be opened more often.
            buttons[dice.Next(Match.HasFixedTeam ? 3 : 4)]();
        }
    }

    [Fact]
    public void A_click_on_the_bench_as_it_sinks_before_a_fight_does_not_cost_Back_its_way_to_the_pause_menu()
    {
        StartAdventure(stage: 8, coins: 5);
        FillTeam(bench: 1);
        Keys(Key.Escape);
        Choose(Panel.readybtn);
        // Catches the bench on its way down, when the fight has begun but its seats can still be
        // aimed at.
        Until(() => Mine.progress == RoundProgress.FIGHTING1 && Panel.readyHeroListGroup.Y > 900);
        Host.Click(Panel.readyherolist[0].HeroCenter);
        Pass(1);
        Assert.False(Panel.IsHeroDetialShown);
        // A sheet opened by that click would use up this press of Back, which has to lead to the
        // pause menu.
        Keys(Key.Escape);
        Assert.IsType<PausePanel>(Front);
    }

    void OpenBoard(int bench)
    {
        OpenMatch();
        // Set before the heroes are dealt, because the number of places on the board grows with
        // the round.
        Match.round = 3;
        FillTeam(bench);
        SkipOffer();
        Choose(Panel.teambtn);
    }
}

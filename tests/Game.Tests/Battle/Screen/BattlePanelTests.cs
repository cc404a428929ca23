/*
 * Plays battles on the real battle panel and checks its bar of buttons, the bench, the visits to
 * other fields, the clock and the numbers and words over the board. A test starts a battle, gets
 * past the offer, acts by key, click or direct call, lets time pass, and then looks at focus,
 * texts and open panels. Many tests are about timing: they set Match.timeCounting to a short rest
 * and press keys around the moment at which the preparation ends. AssertBar ties together what is
 * seen, what the remote walks and what has the focus.
 */
using Lampshore.Engine.Audio;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Battle;

public sealed class BattlePanelTests : LiveBattleTest
{
    static string Note => Panel.roundNote.Text;

    /// <summary>
    /// The buttons are named in the order of the remote's walk, and the last argument is the one
    /// that has the focus at the start.
    /// </summary>
    [Theory]
    [InlineData(BattleType.BattleTrain, "CardGroupBtn RuleBtn LookBtn TeamBtn EquipBtn CallBtn AutoTeamBtn ReadyBtn", "ReadyBtn")]
    [InlineData(BattleType.BOSSCHALLENGE, "TeamBtn AutoTeamBtn ReadyBtn", "ReadyBtn")]
    [InlineData(BattleType.BattleTeamTrain, "TeamBtn ReadyBtn", "ReadyBtn")]
    public void Each_battle_shows_exactly_the_buttons_that_the_remote_walks(BattleType type, string buttons, string first)
    {
        StartBattle(type);
        // With a fixed team there is no offer to skip.
        if (!Match.HasFixedTeam) SkipOffer();
        Pass(1);
        Picture($"bar-{type}");
        AssertBar(buttons, first);
    }

    [Fact]
    public void News_that_roll_by_leave_the_names_and_the_buttons_in_sight()
    {
        StartMatch();
        Pass(1);
        NetManager.RollMessageQue.Enqueue("灯亮了");
        Pass(1);
        Picture("rolling");
        var strip = RollMessagePanel.Current.gcom.RootBounds;
        // Compares rectangles on the screen: no words of the panel may overlap the strip on which
        // the news rolls.
        Assert.DoesNotContain(UiText.WordsWithin(Panel.gcom), words => words.IntersectsWith(strip));
    }

    [Fact]
    public void The_list_of_participants_leaves_the_commander_of_a_watched_fight_in_sight()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        GiveHeroes(2);
        Until(() => Mine.progress == RoundProgress.FIGHTING2);
        Choose(Panel.lookbtn);
        // OK takes the entry the list opens with, which is another player's field.
        Keys(Key.Return);
        Pass(2);
        Picture("watching");
        Assert.NotSame(Mine, BattleField.current);
        Assert.All(Panel.statuslist, entry => Assert.True(entry.IsNarrow));

        Until(() => Match.round == 2 && Mine.progress == RoundProgress.PREPARE);
        // One more frame, so that the list can follow the change of round and become wide again.
        Host.Step();
        Assert.All(Panel.statuslist, entry => Assert.False(entry.IsNarrow));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_field_of_a_test_battle_is_arranged_by_hand_or_by_the_computer_but_not_by_both(bool byComputer)
    {
        StartBattle(BattleType.BattleTest);
        SkipOffer();
        var other = Match.fieldlist[1];
        Choose(Panel.lookbtn);
        Settle();
        // Gives the other field a hero on the bench, so there is somebody to arrange.
        other.AddCard(new HandCard(other.player.cardlist[0]), checkupstar: false);
        Match.isAI = byComputer;
        Panel.TeamBtn();
        // If the computer arranges the field, no panel may open; if it is done by hand, the panel
        // must be there.
        Assert.Equal(byComputer, TeamPanel.Current == null);
    }

    [Fact]
    public void A_card_that_pays_for_an_elimination_is_shown_and_then_the_offer_opens_with_its_coins()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        var card = Data.magicCardList.First(card => card.addType == (int)AttributeAddValueType.PLAYERDEADADDCOIN);
        Mine.player.TakeMagicCard(card.id);
        Match.FieldDead(Match.fieldlist[^1]);
        // Worked out before the check below pays the coins, so the text of the offer can be
        // compared with the sum.
        int coins = Mine.coin + (int)card.rankValue;
        Match.CheckPlayerDeadAddCoin(null);
        Until(() => MagicCardSelectPanel.Current != null, seconds: 1);
        AwaitOffer();
        Assert.Equal((1, $"x{coins}"), (Match.round, Front.gcom.Text("coin").Text));
    }

    [Fact]
    public void A_buff_on_a_whole_team_is_named_twice_and_leaves_room_for_other_words()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        // Six equal words and a different one: two of the six may be shown, and the seventh must
        // still find room.
        string[] words = [.. Enumerable.Repeat("攻击上升", 6), "免疫"];
        // The second cast shows that the limit ends with the words: after three seconds the same
        // three appear again.
        for (int cast = 0; cast < 2; cast++)
        {
            foreach (string word in words) Panel.InitAttribteChange(word, up: true, Mine.chess.Owner.Position, Mine, isskill: false);
            Assert.Equal(["攻击上升", "攻击上升", "免疫"], Panel.battleWordLabelList.Cast<UiComponent>().Select(label => label.Title));
            Pass(3);
        }
    }

    [Fact]
    public void The_adventures_bar_grows_with_the_lessons()
    {
        StartAdventureRound();
        (int State, string Buttons, string First)[] bars =
        [
            (3, "CallBtn ReadyBtn", "CallBtn"),
            (4, "CardGroupBtn1 CallBtn ReadyBtn", "CardGroupBtn1"),
            (8, "EquipBtn CardGroupBtn1 CallBtn ReadyBtn", "EquipBtn"),
            (10, "CardGroupBtn RuleBtn EquipBtn CallBtn AutoTeamBtn ReadyBtn", "ReadyBtn"),
            (11, "CardGroupBtn RuleBtn TeamBtn EquipBtn CallBtn AutoTeamBtn ReadyBtn", "CallBtn"),
        ];
        // The bar is built anew only by ChangeFieldBtns, so each lesson is set first. The table
        // goes upwards from lesson to lesson, and the focus moves with what has just been added.
        foreach (var (state, buttons, first) in bars)
        {
            Lessons.Chain.Set(state);
            Panel.ChangeFieldBtns(Mine);
            AssertBar(buttons, first);
            // Only in state 3 is Up tried: the board cannot be entered yet, and a toast puts the
            // player off.
            if (state > 3) continue;
            Keys(Key.Up);
            Assert.Equal(["再过几关，就教你换位"], Toasts);
        }
        Picture("adventure-prepare");
        // In state 11 the focus was on CallBtn. Once the team buttons are enabled, the same bar
        // starts at autoteambtn.
        Panel.EnableTeamButtons();
        Panel.ChangeFieldBtns(Mine);
        Assert.Same(Panel.autoteambtn, Focused);
    }

    [Fact]
    public void The_remote_walks_from_the_bar_over_the_bench_and_back()
    {
        StartMatch();
        GiveHeroes(Match.GetHeroCountMax(Mine) + 3);
        // Leaves the first and the third seat taken, with a gap that the remote has to skip in
        // both directions.
        Mine.SellCard(Mine.readyherolist[1]);
        Keys(Key.Up);
        Assert.Same(Panel.lookbtn, Focused);
        Keys(Key.Down, Key.Left, Key.Left, Key.Left, Key.Left, Key.Left);
        Assert.Same(Panel.readyherolist[2].gcom, Focused);
        Assert.True(Panel.IsHeroDetialShown);
        Pass(1);
        Picture("bench");

        Keys(Key.Left);
        Assert.Same(Panel.readyherolist[0].gcom, Focused);
        // The first step leads over the gap to the third seat, the other four over CardGroupBtn,
        // RuleBtn and LookBtn to TeamBtn.
        Keys(Key.Right, Key.Right, Key.Right, Key.Right, Key.Right);
        Assert.Same(Panel.teambtn, Focused);
        Assert.False(Panel.IsHeroDetialShown);

        // Escape must end on the team button here and not open the pause.
        Keys(Key.Left, Key.Escape);
        Assert.Same(Panel.teambtn, Focused);
        Assert.Null(PausePanel.Current);
    }

    [Fact]
    public void Getting_ready_is_refused_without_heroes_advised_against_once_and_undone_by_Back()
    {
        StartMatch();
        Match.aiCanHandle = false;
        Choose(Panel.readybtn);
        Assert.Contains("当前没有英雄请召唤英雄", Toasts);
        // The refused attempt has brought the offer back, so it is skipped once more.
        SkipOffer();
        Match.aiCanHandle = false;

        GiveHeroes(1);
        Choose(Panel.readybtn);
        Assert.IsType<BattleTipPanel>(Front);
        // The advice is given only once: after it is closed, the same button gets the player ready
        // with the same single hero.
        Keys(Key.Escape);
        Choose(Panel.readybtn);
        Assert.Equal(RoundProgress.READY, Mine.progress);
        Pass(1);
        Picture("ready");
        AssertBar("readycancle LookBtn", "readycancle");

        Keys(Key.Escape);
        Assert.Equal(RoundProgress.PREPARE, Mine.progress);
        Assert.Same(Panel.readybtn, Focused);
    }

    [Fact]
    public void Another_field_is_shown_with_its_own_bench_and_nothing_on_it_can_be_touched()
    {
        StartMatch();
        // One hero more than the board holds, so that both board and bench have bars to check
        // below.
        GiveHeroes(Match.GetHeroCountMax(Mine) + 1);
        Pass(12);
        Choose(Panel.lookbtn);
        Settle();
        Picture("look");
        // Fetched while the list is open; Right and OK then choose this second entry.
        var rival = LookOtherPanel.Current.statuslist[1].battlefield;
        Keys(Key.Right, Key.Return);
        Settle();
        Assert.Same(rival, BattleField.current);
        Assert.Equal("正在查看棋手 " + rival.player.playername, Note);
        Assert.Equal(rival.readyherolist, Panel.readyherolist.Select(cell => cell.hero!));
        // Bars belong to the field in view: the own heroes lose theirs during the visit and get
        // them back afterwards.
        Assert.All(Mine.GetTeamAndReadyHeroes(), hero => Assert.Null(BarOf(hero)));
        AssertBar("CardGroupBtn EquipBtn LookBtn LeaveBtn", "EquipBtn");
        Pass(1);
        Picture("other-field");

        rival.AddCoin(7, true);
        Assert.Equal($"{rival.coin}", Panel.gcom.Text("coin").Text);
        rival.serialwincount = 1;
        Assert.Equal(("fight", "won"), (PhaseAt(RoundProgress.FIGHTEND2), PhaseAt(RoundProgress.FIGHTEND3)));
        // PhaseAt writes the progress into the rival's field, so it is put back to the preparation
        // here; the returned phase is not needed.
        PhaseAt(RoundProgress.PREPARE);

        rival.AddCard(new HandCard(rival.player.cardlist[0]), 0);
        // The click hits a seat that is really taken, so a missing panel means that touching is
        // refused and not that the seat is empty.
        Click(Panel.GetReadyHeroGrid(rival.GetFirstReadyHero()!)!.gcom);
        Assert.Null(DirChoosePanel.Current);
        Choose(Panel.lookbtn);
        Keys(Key.Right, Key.Return);
        Assert.Contains("您已经在当前角色场地", Toasts);

        Keys(Key.Escape, Key.Escape);
        Settle();
        Assert.Same(Mine, BattleField.current);
        Assert.Same(Mine.readyherolist[0], Panel.readyherolist[0].hero);
        Assert.All(Mine.GetTeamAndReadyHeroes(), hero => Assert.NotNull(BarOf(hero)));

        string PhaseAt(RoundProgress progress)
        {
            rival.progress = progress;
            return OtherStatusUI.PhaseOf(rival);
        }
    }

    [Fact]
    public void Nobody_is_left_watching_a_board_on_which_nothing_more_happens()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        GiveHeroes(2);
        // Everybody has to be fighting, so that the watched field can finish while others go on.
        Until(() => Match.fieldlist.TrueForAll(field => field.progress == RoundProgress.FIGHTING2));
        var watched = Match.fieldlist[1];
        Panel.LookAt(watched);
        Until(() => BattleField.current == watched);
        watched.GetAllMyHeroes(checkDead: true).ForEach(unit => unit.LoseHp(99999, percent: true, null));
        Until(() => watched.progress == RoundProgress.FIGHTEND3);
        // A condition for the next line: with another fight still running, the return cannot come
        // from the end of the whole round.
        Assert.Contains(Match.fieldlist, field => field.progress != RoundProgress.FIGHTEND3);
        Until(() => BattleField.current == Mine, seconds: 1);

        // Both the player and the one he watches are out. The new round must still bring him back
        // to his own field.
        foreach (var fallen in new[] { Mine, watched })
        {
            fallen.hp = 0;
            Match.FieldDead(fallen);
        }
        watched.ChangeTo(showTipArrow: false);
        Match.RoundStart();
        Assert.Same(Mine, BattleField.current);
    }

    [Fact]
    public void The_mouse_alone_visits_a_field_returns_and_pauses()
    {
        StartMatch();
        Pass(1);
        Click(Panel.statuslist[2].gcom);
        Settle();
        Assert.Same(Panel.statuslist[2].field, BattleField.current);
        // The same button has two meanings: on another field it leads home, on the own one it
        // pauses.
        Click(Panel.closebtn);
        Settle();
        Assert.Same(Mine, BattleField.current);
        Click(Panel.closebtn);
        Assert.IsType<PausePanel>(Front);
        Assert.False(Sound.Music.IsPlaying);
        Keys(Key.Escape);
        Settle();
        Assert.True(Sound.Music.IsPlaying);
    }

    [Fact]
    public void The_last_wish_for_a_field_wins_and_a_dropped_one_leaves_the_keys_on()
    {
        StartMatch();
        // No frame passes between the two wishes, so the second comes before the first is carried
        // out, and only the second may count.
        Panel.LookAt(Match.fieldlist[1]);
        Panel.LookAt(Match.fieldlist[2]);
        Settle();
        Assert.Same(Match.fieldlist[2], BattleField.current);

        Panel.LookAt(Mine);
        // Drops the change before it happens: the field in view stays, and the keys must work
        // again.
        Panel.StopChangeFieldTrans();
        Settle();
        Assert.Same(Match.fieldlist[2], BattleField.current);

        Panel.LookAt(Mine);
        Match.EndBattle();
        // This switch is reached through the type and not through the panel, so it would stay off
        // after the battle if the broken-off change did not give it back.
        Assert.True(UIControlG.CanResponseKeyControlUITV);
        Assert.Null(BattlePanel.Current);
    }

    [Fact]
    public void The_end_of_the_preparation_closes_what_is_open_and_the_fight_takes_keys_again()
    {
        StartMatch();
        GiveHeroes(2);
        // The clock may only run down when the rival has a team too, so that there is a fight to
        // wait for.
        Until(() => Mine.rival.myherolist.Count > 0);
        Match.timeCounting = 75.2f;
        Host.Step();
        // The clock rounds up: a little under 75.2 seconds counts as 76, which is 1:16.
        Assert.Equal("1:16", Panel.timeText.FilledText);

        Keys(Key.Escape);
        Assert.IsType<PausePanel>(Front);
        // The pause stays open while the clock runs out; it must be closed by the change to the
        // fight and not by a key.
        Match.timeCounting = 1;
        Until(() => Mine.progress == RoundProgress.FIGHTING2, seconds: 20);
        Assert.Same(Panel, Front);
        AssertBar("LookBtn", "LookBtn");
    }

    [Fact]
    public void The_curtain_gives_back_no_keys_that_the_last_second_of_the_preparation_has_taken()
    {
        StartMatch();
        GiveHeroes(2);
        Until(() => Mine.rival.myherolist.Count > 0);
        Match.timeCounting = 1;
        Panel.LookAt(Match.fieldlist[1]);
        Host.Run(.4f);
        // The visit has already changed the field, but the keys stay off, because the last second
        // of the preparation holds them. They come back with the fight.
        Assert.Equal((Match.fieldlist[1], false), (BattleField.current, UIControlG.CanResponseKeyControlUITV));
        Until(() => Mine.progress == RoundProgress.FIGHTING2, seconds: 20);
        Assert.True(UIControlG.CanResponseKeyControlUITV);
    }

    /// <summary>
    /// The pace moves the second OK to different moments after the end of the clock; it was meant
    /// for the offer and must not reach the look button at any of them.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1.5f)]
    [InlineData(2)]
    public void The_next_OK_of_a_player_who_buys_opens_nothing_once_the_clock_has_run_out(float pace)
    {
        StartBattle(BattleType.BattleRank);
        AwaitOffer();
        Match.timeCounting = .3f;
        Host.Press(Key.Return);
        Pass(pace);
        Assert.Equal((true, false), (Mine.progress != RoundProgress.PREPARE, BattleChooseCardPanel.IsOpen));
        Host.Press(Key.Return);
        Pass(.5f);
        Assert.Null(LookOtherPanel.Current);
    }

    [Fact]
    public void Once_the_clock_has_run_out_the_bar_shows_its_focus_as_soon_as_an_OK_counts()
    {
        StartBattle(BattleType.BattleRank);
        AwaitOffer();
        GiveHeroes(2);
        Match.timeCounting = .3f;
        Host.Press(Key.Return);
        Until(() => Mine.progress != RoundProgress.PREPARE);
        // At index 1 the button is drawn as chosen. From then on the player may trust what he
        // sees: half a second later an OK must open the list.
        Until(() => Panel.lookbtn.Controller("tvchoose").Index == 1);
        Pass(.5f);
        Host.Press(Key.Return);
        Assert.IsType<LookOtherPanel>(Front);
    }

    [Fact]
    public void No_button_of_the_bar_is_lit_while_the_rounds_income_is_shown()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        GiveHeroes(2);
        Until(() => Match.round == 2 && BattleScreen.Current.IsCoinIncomeShown);
        Pass(1);
        Picture("bar-income");
        // The first value makes sure that the income is still on the screen after that second;
        // otherwise the unlit button would prove nothing.
        Assert.Equal((true, 0), (BattleScreen.Current.IsCoinIncomeShown, Panel.autoteambtn.Controller("tvchoose").Index));
        SkipOffer();
    }

    [Fact]
    public void Whoever_has_gone_to_watch_another_finds_the_bar_listening()
    {
        StartMatch();
        // Gives the other player a card to look at. On a visited field the focus starts on
        // EquipBtn, so a single OK should open the list of cards.
        Match.fieldlist[1].player.TakeMagicCard(Data.magicCardList[0].id);
        Choose(Panel.lookbtn);
        Keys(Key.Return);
        Pass(1);
        Assert.Same(Match.fieldlist[1], BattleField.current);
        Host.Press(Key.Return);
        Assert.IsType<EquipListPanel>(Front);
    }

    [Fact]
    public void What_is_pressed_for_the_preparation_but_comes_after_its_clock_does_not_cover_the_fight()
    {
        StartMatch();
        GiveHeroes(Match.GetHeroCountMax(Mine) + 1);
        Until(() => Mine.rival.myherolist.Count > 0);
        Match.timeCounting = 1;
        Until(() => Mine.progress != RoundProgress.PREPARE, seconds: 20);
        // Shortly after the end of the clock come clicks and keys that were meant for the
        // preparation. They must be dropped; a second later OK works as usual.
        Pass(.3f);
        Host.Click(Panel.lookbtn.RootCenter);
        Host.Click(Panel.readyherolist[0].gcom.RootCenter);
        for (int i = 0; i < 3; i++) PressOnceTooOften();
        Assert.Same(Panel, Front);
        Assert.False(Panel.IsHeroDetialShown || Panel.IsOnBench);
        Pass(1);
        Keys(Key.Return);
        Assert.IsType<LookOtherPanel>(Front);
    }

    [Fact]
    public void The_side_list_is_ordered_as_the_result_will_be_and_an_eliminated_player_may_settle()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        var fields = Match.fieldlist.ToArray();
        // Health comes first, 5 before 3, then the round of the fall, the later one ahead. The
        // player and the fifth both fell in round 2, and the player stands first. By posid, which
        // counts from 1, that gives 3, 2, 1, 5, 4.
        foreach (var (field, hp) in fields.Zip([0, 3, 5, 0, 0])) field.hp = hp;
        foreach (var (field, round) in (ReadOnlySpan<(BattleField, int)>)[(fields[3], 1), (Mine, 2), (fields[4], 2)])
        {
            field.deadround = round;
            Match.FieldDead(field);
        }
        Panel.BeginRound();

        Assert.Equal([3, 2, 1, 5, 4], Panel.statuslist.Select(entry => entry.field.posid));
        Assert.StartsWith("您已被淘汰", Note);
        AssertBar("CardGroupBtn EquipBtn LookBtn record", "record");
        Panel.HideStatusList(true);
        Pass(1);
        // The list was told to hide, but for an eliminated player it has to stay in its place.
        Assert.Equal(0, Panel.OtherList.X);
        Picture("eliminated");
    }

    [Fact]
    public void Health_trails_after_a_hit_and_numbers_make_room_and_go_back_to_their_pool()
    {
        StartBattle(BattleType.BattleTeamTrain);
        var hero = Mine.myherolist[0];
        var trail = BarOf(hero)!.Child("bar2");
        hero.status.RefreshHp(.4f);
        Pass(.5f);
        Assert.Equal(40, BarOf(hero)!.Progress("hp").Value);
        // The bar itself drops to 40 at once, while the trail is still on its way down from full.
        // When health rises, the trail jumps along without delay.
        Assert.InRange(trail.FillAmount, .6f, .8f);
        hero.status.RefreshHp(.9f);
        Host.Step();
        Assert.Equal(.9f, trail.FillAmount);

        Panel.InitDamage(1, hero, DamageType.DAMAGE, false, false, false);
        var first = Panel.battleWordLabelList[0];
        float start = first.Y;
        Panel.InitDamage(2, hero, DamageType.DAMAGE, false, false, false);
        Pass(.9f);
        // The first number climbs 70 on its own and 25 more to make room for the second; up means
        // a smaller Y.
        Assert.Equal(start - 70 - 25, first.Y, tolerance: 1);

        bool done = false;
        Panel.InitChessDamage(3, Mine.chess.Owner.Position, Mine, () => done = true);
        // Clearing takes the label away before its time, but whoever waits for the callback must
        // still be called.
        Panel.ClearBattleWordLabels();
        Pass(1);
        Assert.True(done);
        Assert.Equal(0, Panel.gcom.Component("numbers").ChildCount + Panel.gcom.Component("words").ChildCount);
    }

    [Fact]
    public void News_takes_a_lane_each_and_gives_it_back()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        int crossed = 0;
        for (int round = 0; round < 2; round++)
        {
            // There are ten lanes, so the eleventh message finds none and its callback never
            // comes. The second ten only get through if the lanes were given back, hence 20.
            for (int i = 0; i < 11; i++) Panel.ShowBulletTip("消息", Mine.player.cardlist[0].heroinfo, 3, false, 1, () => crossed++);
            Pass(.5f);
            Picture("news");
            Pass(.6f);
        }
        Assert.Equal(20, crossed);
    }

    [Fact]
    public void A_fallen_card_is_named_until_it_is_picked_up_and_held_cards_flash_over_those_they_work_on()
    {
        StartBattle(BattleType.BattleTeamTrain);
        var cards = Data.GetMagicCardList(card => card.useType != MagicCardUseType.Immediately);
        var coins = cards.First(card => card.addType == (int)AttributeAddValueType.MORECOINPERROUND);
        var attack = cards.FindAll(card => card.targetType == (int)AttributeAddTargetType.ALL)
            .First(card => card.addType == (int)AttributeAddValueType.ADDATT);
        var layer = Panel.gcom.Component("numbers");
        Mine.DropEquip(attack.id, Mine.rivalherolist[0]);
        Pass(1);
        Assert.Equal(attack.name, Assert.Single(layer.Items).Title);

        Panel.AddMagicCardIconEffect([new() { id = coins.id }, new() { id = attack.id }], 0);
        // One icon over each own hero, because this card works on the whole team.
        Assert.Equal(Mine.myherolist.Count, layer.Items.Count(item => item.Icon == attack.GetIcon()));
        Pass(.3f);
        Picture("icons");

        // Picks up what has fallen. Afterwards the name is gone, and the button of the bag, which
        // now has something to show, is no longer grey.
        Mine.StartSequence(Mine.CheckDrop());
        Pass(3);
        Assert.Empty(layer.Items);
        Assert.False(Panel.equipbtn.Grayed);
    }

    /// <summary>
    /// Null as long as the hero's field is not the one in view.
    /// </summary>
    static UiComponent? BarOf(Hero hero) => ((HeroStatusUI)hero.status).gcom;

    void AssertBar(string buttons, string focused)
    {
        Settle();
        string[] rows = ["n235", "n236"];
        // Takes from both rows what is visible and can be clicked. This is compared sorted, since
        // only the remote's list has to keep the order; that list may name a button more than
        // once, hence Distinct.
        var shown = rows.SelectMany(row => Panel.gcom.Child(row).Shown).Where(thing => thing.HasClickHandler);
        Assert.Equal(buttons.Split(' '), Panel.controlright.buttons.Distinct().Select(button => button.gobj.Name));
        Assert.Equal(buttons.Split(' ').Order(), shown.Select(button => button.Name).Order());
        Assert.Equal(focused, Focused!.Name);
    }

    /// <summary>
    /// The clock is stopped so that the preparation does not end during a test. Setting
    /// Match.timeCounting lets it run again.
    /// </summary>
    void StartMatch()
    {
        StartBattle(BattleType.BattleTrain);
        SkipOffer();
        StopTheClock();
    }

    void StartAdventureRound()
    {
        // The fixed seed makes the draws the same on every run.
        StartBattle(BattleType.BattleChallenge, seed: 3);
        SkipOffer();
    }
}

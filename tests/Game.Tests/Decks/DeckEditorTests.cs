/*
 * Exercises the deck editor and the screens around it: the card chooser, renaming, quick builds,
 * the flight of new heroes into the deck, and the deck switcher. Most tests open the editor, act
 * by keys or mouse, and compare Deck(), which reads the save, with a copy taken earlier, so what
 * is displayed and what is stored are checked separately. A deck is a list of twelve hero ids in
 * slot order, where 0 is a gap: slots 0 to 4 hold cost 1, slots 5 to 9 cost 2, slots 10 and 11
 * cost 3.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Decks;

public class DeckEditorTests : DeckTest
{
    /// <summary>
    /// Several tips can hang under the root at once; they come back in the order of the root's
    /// items.
    /// </summary>
    static string[] Tips => [.. UiRoot.Instance.Items.Where(item => item.Name == "VocationActiveTip").Select(tip => tip.Title)];

    static List<CardItem> Offered => CardChoosePanel.Current.itemlist;

    /// <summary>
    /// Computed from the saved deck, so it can serve as the expected value for the number that the
    /// editor displays.
    /// </summary>
    static int Rating => Deck().Sum(id => CardInfoVo.Own(id).Rating);

    [Fact]
    public void A_slot_takes_another_hero_of_its_cost_but_none_that_the_deck_holds()
    {
        OwnAll();
        var before = Deck();
        OpenEditor();
        Assert.Empty(Unreachable(Front));
        Choose(Editor.gridlist[6].gcom);
        Assert.Equal(before[6], Offered[0].id);
        Assert.All(Offered, card => Assert.Equal(2, Data.GetHeroInfo(card.id)!.cost));
        // The chooser puts the slot's own card first and the other four heroes of the same row
        // last. Both sides are sorted, since the order among those four is not what is tested.
        Assert.Equal(before[5..10].Where(id => id != before[6]).Order(), Offered[^4..].Select(card => card.id).Order());

        int best = Offered[1].id;
        // The last card offered is already in the deck, so choosing it gives a toast and leaves
        // the save alone.
        Choose(Offered[^1].gcom);
        Assert.Equal(["该英雄已在卡组中"], Toasts);
        Picture("chooser-end");
        Assert.Equal(before, Deck());

        Choose(Offered[1].gcom);
        Assert.Same(Editor, Front);
        Assert.Contains("#00CC00", Editor.gcom.Text("ratingText").FilledText);
        // Right after the swap the text carries colour markup; the bare number can be compared
        // only once that has passed.
        Host.Run(1);
        Assert.Equal($"{Rating}", Editor.gcom.Text("ratingText").FilledText);
        Restart();
        // The copy was taken before the swap and is its own list, so changing one entry gives the
        // expected deck: slot 6 differs and nothing else.
        before[6] = best;
        Assert.Equal(before, Deck());
        Assert.True(Account.cardGroupChange);
    }

    [Fact]
    public void The_slots_own_card_takes_its_hero_out_and_left_leaves_the_chooser()
    {
        OpenEditor();
        Keys(Key.Return, Key.Left);
        Assert.Same(Editor, Front);
        Assert.DoesNotContain(Editor.gridlist, slot => slot.gcom.Grayed);
        int first = Deck()[0];
        Keys(Key.Return);
        Host.Run(.7f);
        // This press comes without waiting for the screen and must not count as choosing the
        // slot's own card, which would take the hero out. The next Return, sent through Keys, does
        // take it out.
        Host.Press(Key.Return); // one too many
        Assert.Equal(("CardChoosePanel", first), (FrontName, Deck()[0]));
        Keys(Key.Return);
        Assert.Equal(0, Deck()[0]);
        Assert.False(Account.cardGroupChange);
    }

    [Fact]
    public void Clearing_is_stored_only_with_the_first_card_that_is_placed()
    {
        var before = Deck();
        OpenEditor();
        Press("clearbtn");
        Assert.All(Editor.gridlist, slot => Assert.Null(slot.cardInfoVo.heroInfo));
        Picture("editor-empty");
        // Leaving with all slots cleared drops the clearing: the stored deck is still the one from
        // before.
        Keys(Key.Escape);
        Assert.Null(Editor);
        Assert.Equal(before, Deck());

        OpenEditor();
        Press("clearbtn");
        Click(Editor!.gridlist[11].gcom);
        Click(Offered.Find(card => card.id == 221)!.gcom);
        // Placing one card stores the cleared slots along with it: eleven zeros, then hero 221 in
        // the last slot.
        Assert.Equal([.. new int[11], 221], Deck());
    }

    /// <summary>
    /// Ten characters are cut to eight, markup and braces stay literal, and blank names are refused
    /// with the old name kept. A null stands for the first entry of the forbidden names, which is
    /// loaded data and cannot be written in an attribute.
    /// </summary>
    [Theory]
    [InlineData("先吃面", "先吃面", null)]
    [InlineData("[b]{lv}", "[b]{lv}", null)]
    [InlineData("一二三四五六七八九十", "一二三四五六七八", null)]
    [InlineData("", "旧", "输入不能为空")]
    [InlineData("  ", "旧", "输入不能为空")]
    [InlineData(null, "旧", "包含非法字符!")]
    public void A_typed_name_is_stored_as_it_stands_or_refused(string? typed, string stored, string? refusal)
    {
        Save.UpdateCardGroupName(1, "旧");
        OpenEditor();
        Keys(Key.Up, Key.Return);
        // The old name is one character long, so a single Backspace empties the field; without
        // typing anything more, that is the empty case.
        Host.Press(Key.Backspace);
        Host.Type(typed ?? Data.wrongnamelist[0]);
        Host.Press(Key.Return);
        Assert.Equal(refusal ?? "CardGroupPanel", FrontName);
        Assert.Null(Input.TextTarget);
        Assert.Equal((stored, stored), (Account.cg1name, Editor.gcom.Input("n154.title").Text));
    }

    [Fact]
    public void A_remote_renames_the_deck_on_the_screens_keyboard()
    {
        Save.UpdateCardGroupName(1, "旧");
        OpenEditor();
        // Up reaches the name and Return opens the keyboard; the next Return types A, Right and
        // Return type B, and Escape closes it and stores the name.
        Keys(Key.Up, Key.Return, Key.Return, Key.Right, Key.Return, Key.Escape);
        Assert.Equal(("CardGroupPanel", "旧AB", null), (FrontName, Account.cg1name, Input.TextTarget));
    }

    [Fact]
    public void The_mouse_renames_the_deck_by_a_click_on_its_name()
    {
        Save.UpdateCardGroupName(1, "旧");
        OpenEditor();
        Click(Editor.gcom.Child("n154"));
        Keys(Key.Return, Key.MouseBack);
        Assert.Equal(("CardGroupPanel", "旧A", null), (FrontName, Account.cg1name, Input.TextTarget));
    }

    [Fact]
    public void Whoever_opens_the_keyboard_and_thinks_better_of_it_is_not_told_off()
    {
        OpenEditor();
        Keys(Key.Up, Key.Return, Key.Escape);
        Assert.Equal("CardGroupPanel", FrontName);
    }

    [Fact]
    public void What_an_input_method_is_composing_is_no_name_yet()
    {
        OpenEditor();
        Keys(Key.Up, Key.Return);
        Input.Feed.Compose("xinghui");
        // While text is still being composed, Return must not end the input, so the field keeps
        // its target; the name is stored only after the finished characters arrive.
        Host.Press(Key.Return);
        Assert.NotNull(Input.TextTarget);
        Host.Type("星辉");
        Host.Press(Key.Return);
        Assert.Equal("星辉", Account.cg1name);
    }

    [Fact]
    public void With_the_drawer_open_a_click_on_another_slot_goes_on_with_that_one()
    {
        OpenEditor();
        Click(Editor.gridlist[0].gcom);
        Click(Editor.gridlist[7].gcom);
        // The first card offered is the slot's own, which shows that the chooser has moved on to
        // slot 7.
        Assert.Equal(Deck()[7], Offered[0].id);
        Settle();
        Host.Click(new(30, 1050));
        Settle();
        Assert.Same(Editor, Front);
    }

    [Fact]
    public void Quick_builds_are_locked_for_a_small_collection_and_celebrate_every_synergy()
    {
        OpenEditor();
        Press("quickbtn");
        var before = Deck();
        Choose(QuickGroupPanel.Current.listQuick[5].gcom);
        Assert.Equal(["当前搭配未解锁"], Toasts);
        Assert.Equal(before, Deck());

        Keys(Key.Escape);
        // The collection grows while the editor stays open, so the Return that follows opens the
        // quick builds again and must find the lock gone.
        OwnAll();
        Keys(Key.Return);
        Choose(QuickGroupPanel.Current.listQuick[5].gcom);
        Assert.Equal("现在的卡组会被换掉\n是否继续?", FrontName);
        // The question alone changes nothing; the deck is replaced after the answer.
        Assert.Equal(before, Deck());
        Keys(Key.Return);
        Settle();
        Assert.True(Deck().Count(id => Data.GetHeroInfo(id)!.vocation == VocationType.MAGE) >= 6);
        // One tip is expected for each active synergy, showing its level in the order of
        // DeckRules.Vocations, and the success message comes last.
        var levels = DeckRules.Vocations.Select(vocation => Editor.GetVocationSkillProgress(vocation)!.lv).Where(level => level > 0);
        Assert.Equal([.. levels.Select(level => $"{level}"), "一键组卡成功"], Tips);
        Host.Run(.5f);
        Picture("quick-built");
        Choose(QuickGroupPanel.Current.listQuick[4].gcom);
        Choose(QuickGroupPanel.Current.listQuick[5].gcom); // nobody asks about a deck that one press brings back
        Assert.Equal("QuickGroupPanel", FrontName);
        Keys(Key.Escape);
        Host.Run(3);
        Assert.Empty(Tips);
        Picture("editor-built");
    }

    [Fact]
    public void Every_quick_build_fills_each_row_with_its_cost_and_no_hero_twice()
    {
        OwnAll();
        var decks = Enumerable.Range(0, DeckRules.QuickBuilds).Select(DeckRules.Build).ToList();
        // Distinct comes before the costs are read, so a repeated hero shortens the list and fails
        // the comparison, which also fixes the order of the rows.
        Assert.All(decks, deck =>
            Assert.Equal([1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 3, 3], deck.Distinct().Select(id => Data.GetHeroInfo(id)!.cost)));
        Assert.Equal(decks.Max(RatingOf), RatingOf(decks[DeckRules.ByRating]));
        Assert.Equal(decks.Max(QualityOf), QualityOf(decks[DeckRules.ByQuality]));

        static int RatingOf(List<int> deck) => deck.Sum(id => CardInfoVo.Own(id).Rating);
        static int QualityOf(List<int> deck) => deck.Sum(id => (int)Data.GetHeroInfo(id)!.quality);
    }

    [Fact]
    public void A_quick_build_with_too_few_heroes_leaves_a_gap()
    {
        // Level 0 takes the cost 3 heroes other than 221 out of the collection, so one hero is
        // left for two slots and the build ends in 221, 0.
        foreach (var card in Save.GetCardByCost(3, [221])) card.Level = 0;
        Assert.Equal([221, 0], DeckRules.Build(DeckRules.ByRating)[10..]);
    }

    [Fact]
    public void New_heroes_fly_into_an_empty_slot_and_then_onto_the_weakest_unless_that_is_stronger()
    {
        // With the whole cost 1 row at the highest level, the weak newcomer is no improvement on
        // anyone and has to stay out.
        foreach (int hero in Deck()[..5]) Save.GetCardSave(hero)!.Level = GameConfig.GetInstance().MaxCardLevel;
        int weak = AllHeroes.Where(hero => hero.cost == 1 && !Deck().Contains(hero.id)).MinBy(hero => CardInfoVo.Own(hero.id).Rating)!.id;
        List<int> heroes = [.. AllHeroes.Where(hero => hero is { cost: 2, quality: Quality.Orange }).Select(hero => hero.id).Take(2)];
        Own([weak, .. heroes]);
        // The arguments are hero, page and slot: slot 8 of the first deck becomes a gap.
        Save.UpdateCardGroupInfo(0, 1, 8);
        var expected = Deck();
        // This must be worked out before slot 8 is filled below, or the first newcomer would be
        // among the candidates for the weakest. The gap itself is left out by the test for 0.
        expected[expected.IndexOf(expected[5..10].Where(id => id != 0).MinBy(id => CardInfoVo.Own(id).Rating))] = heroes[1];
        expected[8] = heroes[0];

        // The first orange hero is listed twice, and the repeat must not claim a second slot.
        CardGroupPanel.GetInstance().Open(true, 1, CardGroupPanel.FromMenu, newHeroIds: [weak, .. heroes, heroes[0]]);
        Host.Run(1.6f);
        Picture("flight");
        Assert.Same(Editor, Front);
        Assert.Equal(expected, Deck());
    }

    [Fact]
    public void The_prompt_for_new_heroes_leads_to_the_editor_and_may_be_asked_again_by_its_own_answer()
    {
        List<string> answers = [];
        // Declining the first prompt opens the second from inside the callback, so closing the
        // first must not take the new one down with it. Its refusal adds no answer, which leaves a
        // single "yes".
        Ask([901, 902, 903, 532, 231, 132], no: () => Ask([901], no: () => answers.Add("no")));
        Keys(Key.Escape);
        Assert.Equal([901], Assert.IsType<NewCardToUsePanel>(Front).heroIds);
        Picture("one-new-hero");
        Press("change");
        Assert.Same(Editor, Front);
        Assert.Null(NewCardToUsePanel.Current);
        Assert.Equal(["yes"], answers);

        void Ask(List<int> heroes, Action no) =>
            NewCardToUsePanel.GetInstance().Open(null, heroes, NewCardToUsePanel.NewHeroes, () => answers.Add("yes"), no);
    }

    [Fact]
    public void A_hero_won_as_a_reward_is_placed_at_one_press_and_the_way_back_leads_through_the_collection()
    {
        OpenHub();
        RewardPubPanel.GetInstance().Refresh([new Reward(RewardType.Hero, 901, 1)]);
        while (Front is not NewCardToUsePanel) Keys(Key.Return);
        Keys(Key.Return);
        Assert.Same(Editor, Front);
        // The editor ignores input during the flight; waiting for the end means the presses below
        // really reach it.
        Host.RunUntil(() => !Editor.control.StopReceivingTouch);
        var deck = Deck();
        Assert.Contains(901, deck);
        // Someone still hammering Return after the flight must not change the deck that was just
        // filled.
        for (int press = 0; press < 5; press++)
        {
            Host.Run(.6f);
            Host.Press(Key.Return);
        }
        Assert.Equal(deck, Deck());
        Settle();
        Picture("way-out-after-a-flight");
        // The presses may have ended in the editor or in the screen that Return opens from it, so
        // both are brought to the same point before a different card is picked.
        if (Front == Editor) Keys(Key.Return);
        Keys(Key.Down, Key.Return);
        Assert.NotEqual(deck, Deck());
        BackTo(Editor);
        Keys(Key.Escape);
        Assert.IsType<CardMenuPanel>(Front);
        BackTo(MainMenu.Current);
    }

    [Fact]
    public void A_computer_players_deck_can_only_be_looked_at()
    {
        // Kept as raw text, so that a write to any field of the account would show up in the
        // comparison.
        string stored = Save.GetJsonByName("Account");
        var rival = Data.ailist.Last();
        // With isPlayer false the second argument is the rival's id and not a deck page.
        CardGroupPanel.GetInstance().Open(isPlayer: false, rival.id, CardGroupPanel.ReadOnly);
        Click(Editor.gridlist[0].gcom);
        Assert.Same(Editor, Front);
        Picture("editor-rival");
        Assert.Equal(Data.GetBaseBagCard(rival.cardgroup)!.Select(card => card.id),
            Editor.gridlist.Select(slot => slot.cardInfoVo.heroInfo!.id));
        Assert.Equal(stored, Save.GetJsonByName("Account"));
        Keys(Key.Escape);
        Assert.Null(Editor);
    }

    [Fact]
    public void The_synergys_detail_names_the_step_that_is_reached()
    {
        VocationEffectDetailPanel.GetInstance().Refresh(BattleManager.GetVocationSkillProgress(VocationType.MAGE, 5)!, battleEnter: true);
        Assert.Equal("吵翻屋顶", Front.gcom.Text("nameText").Text);
        Keys(Key.Escape);
        // The panel does not vanish with the key press, so its closing is waited for.
        Host.RunUntil(() => VocationEffectDetailPanel.Current == null);
    }

    [Fact]
    public void The_switcher_follows_what_the_editor_does()
    {
        BecomeMember();
        // Writes a full deck into page 3 slot by slot, directly in the save, before the switcher
        // is shown.
        DeckRules.Build(DeckRules.ByRating).Index().ToList().ForEach(slot => Save.UpdateCardGroupInfo(slot.Item, 3, slot.Index));
        CardChangePanel.GetInstance().Show(true);
        Press("group3");
        Keys(Key.Return);
        Assert.Equal(3, Account.DeckId);
        Assert.Equal("used", Part("group3").Controller("c1").Page);
    }
}

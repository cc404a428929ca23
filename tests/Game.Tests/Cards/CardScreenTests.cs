/*
 * Tests the card screens as a player with a keyboard meets them: the collection, the detail pages
 * of a hero, the deck editor, and the panels that tips, rewards and new heroes bring up. Most
 * tests first shape the save, then open a screen, send keys, and check which panel is in front and
 * which part has the focus. The save has to be ready before the screen opens, since the tests
 * expect the screen to show it from the start. Settle and short runs of the clock let movements
 * finish between steps.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Cards;

public class CardScreenTests : CardTest
{
    /// <summary>
    /// A place exists for every card, but its Item is null until the card is built.
    /// </summary>
    static int CardsBuilt => Collection.cards.Count(place => place.Item != null);

    void OpenCollection()
    {
        Veteran();
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Cards));
        Settle();
    }

    [Fact]
    public void The_collection_builds_only_the_cards_in_view_and_the_arrows_reach_them_all()
    {
        OpenCollection();
        Assert.Same(Collection.cards[0].gcom, Focused);
        Assert.Equal($"{Save.GetCardNum()}/{Save.cardsaves.Count}", TextOf(Collection, "countText"));
        // Every seventh place is enough to scroll through the whole list, and the last is added
        // because the step of 7 may miss it.
        foreach (var place in Collection.cards.Where((_, i) => i % 7 == 0).Append(Collection.cards[^1]))
        {
            MoveTo(place.gcom);
            Host.Run(.4f);
            Assert.Equal(place.id, place.Item!.id);
            // The upper bound shows that cards left behind are released and do not pile up while
            // scrolling.
            Assert.InRange(CardsBuilt, 1, 16);
            if (place == Collection.cards[14]) Still("collection-scrolled");
        }
        Assert.Equal("未拥有", Collection.gcom.Child("n125").Title);
        Click(Collection.cards[^1].gcom);
        Assert.Equal(Collection.cards[^1].id, Detail.heroInfo.id);
        BackTo(MainMenu.Current);
    }

    [Fact]
    public void Tabs_filter_by_vocation_and_the_open_deck_hangs_first()
    {
        Own(Stranger);
        Save.UpdateCardGroupInfo(Starter, 2, 0);
        OpenCollection();
        // Empty deck places hold the id 0 and are left out. The deck's cards come first, so this
        // number is also the index of the first card outside the deck.
        int inFirstDeck = Save.GetCardGroupHeroIdList(1).Count(id => id != 0);
        Assert.Equal(Stranger, Collection.cards[inFirstDeck].id);

        Keys(Key.Left, Key.Down);
        Assert.Equal([Starter, Stranger], Collection.cards.Take(2).Select(place => place.id));
        Still("collection-deck");
        Keys(Key.Return);
        Assert.StartsWith("会员专属卡组", FrontName);
        Keys(Key.Escape, Key.Right);
        Assert.Equal(1, Collection.chooseCardDeckIndex);

        Keys(Key.Up, Key.Right, Key.Down);
        Assert.All(Collection.cards, place => Assert.Equal(VocationType.WARRIOR, place.Card.GetInfo().vocation));
        Assert.Same(Collection.cards[0].gcom, Focused);

        Keys(Key.Left, Key.Return);
        Assert.IsType<CardGroupPanel>(Front);
        BackTo(Collection);
        Assert.Same(Collection.CardGroupBtn1, Focused);
    }

    /// <summary>
    /// A negative id stands for the same hero, but owned. With 7 stages the owned hero's focus
    /// stops above the treasure page with a toast; with 8 it gets there and no toast appears.
    /// </summary>
    [Theory]
    [InlineData(Stranger, 20, "SkillPageBtn", "获得此英雄后可查看更多信息")]
    [InlineData(Starter, 4, "SkillPageBtn", "觉醒将在您通过冒险1-5后解锁")]
    [InlineData(Starter, 5, "AwakePageBtn", "进阶至[color=#FF3DF5]史诗[/color]级别后开启专属宝物")]
    [InlineData(-Stranger, 7, "AwakePageBtn", "专属宝物将在您通过冒险1-8后解锁")]
    [InlineData(-Stranger, 8, "TreasurePageBtn", null)]
    public void The_focus_stops_above_a_locked_page_which_says_why(int hero, int stages, string last, string? toast)
    {
        if (hero < 0) Own(-hero);
        OpenDetail(Math.Abs(hero), stages);
        Still($"detail-{hero}");
        // More presses than there are pages to pass, so the focus ends at the lowest page that is
        // open.
        Keys(Key.Down, Key.Down, Key.Down, Key.Down);
        // SingleOrDefault gives null when there is no toast and throws when there are several, so
        // the reason may be shown only once.
        Assert.Equal((last, toast), (Focused!.Name, Toasts.SingleOrDefault()));
    }

    [Theory]
    [InlineData(Starter, 1)]
    [InlineData(Stranger, 60)]
    public void The_arrows_reach_the_slots_and_buttons_around_the_hero(int hero, int level)
    {
        Save.CardLevelToLevel(hero, level);
        OpenDetail(hero);
        string[] names = ["n186", "UpItem0", "UpItem1", "UpBtn", "UpItem3", "UpItem2"];
        // The filter is evaluated as the loop goes, so each button is tested for being active just
        // before the focus moves to it.
        foreach (var button in names.Select(Part).Where(button => button.ActiveInScene))
        {
            MoveTo(button);
            if (button.Name == "UpBtn") Still($"detail-advance-{hero}");
        }
        Keys(Key.Escape);
        Assert.Equal("AttributePageBtn", Focused!.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_page_of_every_hero_holds_its_texts(bool grown)
    {
        Veteran();
        List<string> flaws = [];
        foreach (var card in Save.cardsaves)
        {
            if (grown) Grow(card);
            CardDetailPanel.GetInstance().Open(card.ID);
            for (int page = 0; page <= CardDetailPanel.TreasurePage; page++)
            {
                Detail.SetControllerState("c3", page);
                flaws.AddRange(Flaws.Of(Detail.gcom));
            }
            Detail.CloseAtOnce();
            Host.Step();
        }
        // Flaws are gathered over all heroes and pages first, so one run reports them all.
        Assert.True(flaws.Count == 0, string.Join('\n', flaws.Distinct()));

        // Advancing comes first: level and treasure are then looked up by the id and info of the
        // final form.
        static void Grow(HeroSave card)
        {
            while (card.GetInfo().GetAdvancedHeroInfo() is { } next) Save.UpdateHeroSaveId(card, next.id, 1);
            Save.CardLevelToLevel(card.ID, Config.MaxCardLevel);
            var treasure = Save.GetPersonalEquipSaveById(card.GetInfo().personal)!;
            Save.UpdatetPersonalEquipLevel(treasure);
            Save.UpdatetPersonalEquipUse(treasure, use: true);
        }
    }

    [Theory]
    [InlineData(CardFeature.Awakening)]
    [InlineData(CardFeature.Treasure)]
    public void A_feature_is_presented_on_the_first_visit_that_can_use_it(CardFeature feature)
    {
        var lesson = feature == CardFeature.Awakening ? Lessons.Awakening : Lessons.Treasure;
        Veteran();
        // Marks the lesson as not yet seen; showing it sets the value to 1.
        lesson.Set(0);
        CardDetailPanel.GetInstance().Open(Stranger);
        // The hero is not owned yet, so the visit must neither show the lesson nor use it up.
        Assert.Same(Detail, Front);
        Own(Stranger);
        GiveNode(Save.GetCardSave(Stranger)!, 0);
        CardDetailPanel.GetInstance().Open(Stranger);
        Assert.Equal(("UnLockPanel", 1), (FrontName, lesson.Value));
        Assert.Equal("normal", Part("TreasurePageBtn").Controller("choose").Page);
    }

    /// <summary>
    /// The need is 5 copies. Going from 2 to 5 meets it, 1 to 4 falls short, and 5 to 8 had met it
    /// before the reward.
    /// </summary>
    [Theory]
    [InlineData(2, 3, true)]
    [InlineData(1, 3, false)]
    [InlineData(5, 3, false)]
    public void The_tip_comes_only_when_a_reward_has_just_met_the_need(int held, int gained, bool tips)
    {
        Save.SaveCardCountToCount(Starter, held + gained);
        int declined = 0;
        CardCanLvUpTipPanel.GetInstance().Refresh([new(RewardType.Card, Starter, gained)], null, () => declined++);
        // Without a tip the declining callback runs at once, so whoever waits for an answer can go
        // on.
        Assert.Equal((tips, tips ? 0 : 1), (CardCanLvUpTipPanel.Current != null, declined));
    }

    [Fact]
    public void A_yes_to_the_tip_leads_to_the_hero_and_not_back_to_the_giver()
    {
        Veteran();
        OpenHub();
        MissionPanel.GetInstance().Open(MissionShowType.Level);
        bool completed = false;
        RewardPubPanel.GetInstance().Refresh([new(RewardType.Card, Starter, Card.CopiesNeeded)], act: () => completed = true);
        while (Front is not CardCanLvUpTipPanel) Keys(Key.Return);
        Keys(Key.Return);
        Assert.Same(Detail, Front);
        // The reward's own callback stays uncalled and the mission panel is closed, so nothing
        // leads back there.
        Assert.Equal((Starter, false, null), (Detail.heroInfo.id, completed, MissionPanel.Current));
        Keys(Key.Return);
        Assert.IsType<CardLevelUpPanel>(Front);
        Keys(Key.Escape, Key.Escape, Key.Escape);
        Assert.Same(Collection.FindCardsItemSameID(Starter)!.gcom, Focused);
    }

    [Fact]
    public void A_showcase_takes_no_key_until_its_prize_shows_and_then_continues_once()
    {
        int closed = 0;
        var rune = Data.GetRuneInfo(Save.runesaves[0].ID)!;
        // Closing the hero opens the rune, and closing the rune counts. A key handled twice would
        // skip the rune or count too often.
        NewHeroPanel.GetInstance().Refresh(Stranger, () => NewHeroPanel.GetInstance().Refresh(rune, () => closed++));
        Host.Run(.3f);
        // Pressed while the prize is still appearing; the page must remain on the hero.
        Host.Press(Key.Return);
        Assert.Equal("hero", NewHeroPanel.Current.GetControllerNowName("c1"));
        Settle();
        Host.Run(.5f);
        Still("new-hero");
        Keys(Key.Return);
        Settle();
        Still("new-rune");
        Keys(Key.Return);
        Assert.Equal((1, null), (closed, NewHeroPanel.Current));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void After_its_editor_the_open_deck_is_still_marked_and_hangs_first_as_it_now_is(int deck)
    {
        Own(Stranger);
        // The second deck is for members, and without this its button leads to the offer instead
        // of the editor.
        Give(RewardType.VIP, 0, 1);
        OpenCollection();
        Choose(Collection.gcom.Child($"n{deck}"));
        Choose(Front.gcom.Child("clearbtn"));
        Choose(CardGroupPanel.Current.gridlist[0].gcom);
        Keys(Key.Return);
        // Single also checks that clearing worked, as it throws unless exactly one place is
        // filled.
        int placed = Save.GetCardGroupHeroIdList(deck).Single(id => id != 0);
        BackTo(Collection);
        Assert.Equal(placed, Collection.cards[0].id);
        // Places without a built card compare as false. Single throws if the mark is missing or
        // shown on two cards.
        Assert.Equal(placed, Collection.cards.Single(place => place.Item?.GetController("hasUp").IsOn == true).id);
    }
}

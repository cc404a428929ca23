/*
 * Checks the bag: its pages and descriptions, the marks on new things, drinking potions, opening
 * gift bags, the way from a material to its sweep, and the lesson of the first visit. Things are
 * mostly given first, then OpenBag sets up a veteran and enters from the hub, so Veteran has to
 * leave the given things alone. Bag is the panel now open and has to be looked up again after a
 * restart.
 */
using Lampshore.Engine.Ui;
using Lampshore.Tests.Cards;

namespace Lampshore.Tests.Bag;

public sealed class BagTests : CardTest
{
    static BagPanel Bag => BagPanel.Current;

    [Fact]
    public void Every_thing_of_every_page_is_described()
    {
        // The count depends on the id, for example 22 for id 3, so a slot that showed another
        // material's count would be caught.
        foreach (var material in Data.materiallist) Give(RewardType.Material, material.id, 1 + material.id * 7);
        foreach (var gift in Data.materialGiftList) Give(RewardType.MaterialGift, gift.id, 2);
        foreach (var gift in Data.runeGiftBagInfoList) Give(RewardType.RuneGiftBag, gift.id, 1);
        Save.cardsaves.ForEach(card => card.Count = 3);
        Give(RewardType.MagicDrug, 0, 2);
        Give(RewardType.RageDrug, 0, 1);
        OpenBag();

        // Right enters the rack, and Escape and Down go on to the next page, so the enum has to
        // keep the order of the page buttons.
        foreach (var page in Enum.GetValues<BagPage>())
        {
            Assert.Equal(page, Bag.pagIndex);
            Keys(Key.Right);
            Still($"bag-{page}");
            var qualities = Bag.Slots.ConvertAll(slot => slot.reward!.GetQuality());
            // Outside the Items page the best quality comes first; Items keeps an order of its
            // own.
            if (page != BagPage.Items) Assert.Equal(qualities.OrderDescending(), qualities);
            foreach (var slot in Bag.Slots)
            {
                Bag.ChangeListControl(slot);
                Assert.Equal((slot.reward!.GetName(), $"{slot.reward.count}"), (TextOf(Bag, "ItemName"), TextOf(Bag, "ItemCount")));
                Assert.NotEqual("", TextOf(Bag, "ItemDes"));
                Assert.InRange(Bag.gcom.List("GainWayList").ItemCount, 1, 8); // the slip has room for no more
                Assert.Empty(Flaws.Of(Bag.gcom));
            }
            Still($"bag-{page}-end");
            Keys(Key.Escape, Key.Down);
        }
        // The loop has looked at each slot, so no mark may be left on any kind.
        Assert.False(GameManager.BagItemNewNotEmpty(BagItemKind.Any));
        Keys(Key.Escape);
        Assert.Same(MainMenu.Current, Front);
        Assert.Same(MainMenu.Current.ButtonOf(MainMenu.Entries.Bag), Focused);
    }

    [Fact]
    public void Potions_are_drunk_one_by_one_until_the_page_is_empty()
    {
        Give(RewardType.MagicDrug, 0, 2);
        OpenBag();
        int power = Account.power;
        Keys(Key.Down, Key.Down, Key.Down, Key.Right, Key.Return);
        Assert.Equal($"{power + 30}", TextOf(Bag, "n30.AfterAddPower"));
        Still("bag-potion");

        Keys(Key.Return);
        ConfirmUntil(Bag);
        // One potion is left and the focus rests on the confirm button, so the next Return drinks
        // again without any steering.
        Assert.Equal(("1", "ConfirmBtn"), (TextOf(Bag, "ItemCount"), Focused!.Name));
        Keys(Key.Return);
        ConfirmUntil(Bag);
        // With the last potion gone there is no slot to hold the focus, and it falls back to the
        // page button.
        Assert.Same(Bag.consumeItemBtn, Focused);
        Assert.Empty(Bag.Slots);
        Still("bag-empty");

        Restart();
        Assert.Equal((0, power + 60), (Account.MagicDrug, Account.power));
    }

    [Theory]
    [InlineData(RewardType.MaterialGift, 12)]
    [InlineData(RewardType.RuneGiftBag, 3)]
    public void A_gift_bag_is_gone_and_its_contents_are_saved_while_they_are_still_shown(RewardType kind, int contents)
    {
        // Materials and runes are added up together, so one sum serves both kinds of gift bag.
        int Owned() => Data.materiallist.Sum(material => EquipMaterialItem.Held(material.id)) + Save.runesaves.Sum(rune => rune.Count);
        Give(kind, 1, 1);
        Give(kind, 1, 1);
        OpenBag();
        int before = Owned();
        Click(Bag.consumeItemBtn);
        Click(Bag.Slots[0].gcom);
        // The first click may only have chosen the slot; a second one follows if the detail is not
        // open yet.
        if (!Bag.GetController("ShowDetail").IsOn) Click(Bag.Slots[0].gcom);
        Click(Bag.gcom.Child("n30.ConfirmBtn"));
        ConfirmUntil(Bag);
        Assert.Equal("1", TextOf(Bag, "ItemCount"));
        Click(Bag.gcom.Child("n30.ConfirmBtn"));

        // The second bag's contents are still on show and unconfirmed when the program closes.
        // Both bags must count all the same: twice 12 materials, or twice 3 runes.
        Restart();
        Assert.Equal(before + 2 * contents, Owned());
        Assert.Empty(BagContents.Of(BagPage.Consumables));
        // The same gift bag, once used up and given anew, must count as new again.
        Give(kind, 1, 1);
        Assert.True(GameManager.BagItemNewNotEmpty(BagItemKind.Any));
    }

    [Fact]
    public void A_mark_goes_when_its_thing_is_looked_at_and_the_pages_mark_with_the_last()
    {
        Give(RewardType.MagicDrug, 0, 1);
        Give(RewardType.MaterialGift, 1, 1);
        OpenBag();
        (bool, bool) Marks() =>
            (Bag.consumeItemBtn.Controller("new").IsOn, MainMenu.Current.ButtonOf(MainMenu.Entries.Bag).Controller("c1").Index != 0);

        Keys(Key.Down, Key.Down, Key.Down);
        // Coming to the page is not enough: the marks stay until a slot is looked at.
        Assert.All(Bag.Slots, slot => Assert.True(slot.gcom.Controller("new").IsOn));
        Keys(Key.Right);
        // The first of two things has been seen. The page and the hub button stay marked for the
        // other one.
        Assert.Equal((true, true), Marks());
        Keys(Key.Right);
        Assert.Equal((false, false), Marks());
    }

    [Fact]
    public void A_click_on_the_lit_page_leads_out_of_the_rack_and_the_OK_key_back_in()
    {
        OpenBag();
        Keys(Key.Right);
        Click(Bag.gcom.Child("itemBtn"));
        Assert.Equal(("itemBtn", null), (Focused!.Name, Bag.Chosen));
        Keys(Key.Return);
        Assert.Same(Bag.Slots[0], Bag.Chosen);
    }

    [Fact]
    public void A_material_that_was_used_up_unseen_leaves_no_mark()
    {
        GiveEquipment(Card);
        Assert.True(GameManager.BagItemNewNotEmpty(BagItemKind.Material));
        // Equipping uses up the pieces before the bag was ever opened, so there is nothing left
        // for a mark to point to.
        CardGrowth.Equip(Card, CardGrowth.MissingPieces(Card));
        Assert.False(GameManager.BagItemNewNotEmpty(BagItemKind.Material));
    }

    [Fact]
    public void A_material_leads_to_its_sweep_and_the_bag_counts_what_that_has_brought()
    {
        // Takes a material whose first source is a normal stage below 20, so that its sweep can be
        // reached.
        var drop = Data.materiallist.First(material => material.gainIDList is [{ id: < 20, ishard: false }, ..]);
        Give(RewardType.Material, drop.id, 1);
        Give(RewardType.Sticket, 0, 50);
        Give(RewardType.Power, 0, 200);
        OpenBag(stars: 3);
        Keys(Key.Down, Key.Right, Key.Return);
        Still("bag-material");
        Keys(Key.Return);
        var ways = Assert.IsType<MaterialGainWayPanel>(Front);

        Choose(ways.items[0].Buttons[1]);
        Choose(Assert.IsType<ChallengeCleanDetailPanel>(Front).gcom.Child("startButtonten"));
        Host.RunUntil(() => StartCleanPanel.Current == null, seconds: 60);
        BackTo(ways);
        int held = EquipMaterialItem.Held(drop.id);
        // One piece was given at the start, so more than one means that the sweep has brought
        // some.
        Assert.True(held > 1);
        Assert.Equal($"{held}", ways.choosedMaterial.countText.FilledText);

        BackTo(Bag);
        // The bag was open underneath all the time and must show the new count on the same chosen
        // slot.
        Assert.Equal((drop.name, $"{held}"), (TextOf(Bag, "ItemName"), TextOf(Bag, "ItemCount")));
        Assert.Same(Bag.Chosen!.gcom, Focused);
    }

    /// <summary>
    /// Whether the lesson is followed to its end or broken off by closing the program, it must not
    /// come back.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_visit_points_out_the_consumables_and_no_later_one_does(bool cutShort)
    {
        Veteran();
        // Set back after Veteran, so that the visit below counts as the first.
        Lessons.Bag.Set(0);
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Bag));
        if (cutShort)
        {
            Assert.NotNull(NextPage());
        }
        else
        {
            Assert.Equal(["以后得了药剂和包袱，都收在这一页。"], FollowLesson());
            Assert.Equal((BagPage.Consumables, true), (Bag.pagIndex, Lessons.Bag.IsOver));
            Assert.Same(Bag.consumeItemBtn, Focused);
        }

        Restart();
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Bag));
        Assert.Empty(FollowLesson());
    }

    void OpenBag(int stars = 1)
    {
        Veteran(stars: stars);
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Bag));
        Assert.IsType<BagPanel>(Front);
    }
}

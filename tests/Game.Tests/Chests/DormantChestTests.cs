/*
 * Tests chest features by calling them directly, since the game offers no way to them: trading
 * stars for a chest, chests by rank and place, the lucky chest's foretaste, the mark on new copies
 * and the shop's chest place. Each test starts from the open hub of a veteran and sets up the
 * values its rule depends on. The stars are checked after a restart, the rest on the panels or in
 * the save.
 */
using Lampshore.Engine.Ui;
using static Lampshore.Game.BoxType;

namespace Lampshore.Tests.Chests;

/// <summary>What is finished, but has no way to it in the game.</summary>
public sealed class DormantChestTests : GameTest
{
    public DormantChestTests()
    {
        Veteran();
        OpenHub();
    }

    /// <summary>
    /// With 13 stars and one chest, ten stars are traded and 3 remain beside 2 chests. Nine are too
    /// few, and with four chests the row is full, so the stars are kept.
    /// </summary>
    [Theory]
    [InlineData(9, 0, 9, 0)]
    [InlineData(13, 1, 3, 2)]
    [InlineData(13, 4, 13, 4)]
    public void Ten_stars_become_a_chest_if_there_is_room(int stars, int chests, int starsAfter, int chestsAfter)
    {
        Save.AddStar(stars - Account.star);
        for (int i = 0; i < chests; i++) Save.GetBox(WoodBox);
        BoxListPanel.Current!.TradeStars();
        Host.Run(3);
        Assert.False(BoxListPanel.Current.gcom.Child("n235").Visible);
        Restart();
        Assert.Equal((starsAfter, chestsAfter), (Account.star, Save.GetBoxCount()));
    }

    /// <summary>
    /// Rank 18 and rank 19 lie on either side of a boundary, and a better chest comes at 19. Third
    /// place earns none, so there is no panel to confirm and the slot stays Null.
    /// </summary>
    [Theory]
    [InlineData(18, 1, SilverBox)]
    [InlineData(19, 1, GoldBox)]
    [InlineData(37, 2, GoldBox)]
    [InlineData(37, 3, Null)]
    public void The_chest_for_a_place_goes_by_the_rank(int rank, int place, BoxType chest)
    {
        Account.rank = rank;
        Account.midQuitPositionInfo = [place, 1];
        RewardBoxPanel.GetInstance().RefreshForPlace();
        if (chest != Null) Keys(Key.Return);
        Assert.Equal(chest, Save.boxsave[0].type);
    }

    [Fact]
    public void The_lucky_chests_foretaste_names_a_hero_of_each_quality_once()
    {
        // Before the foretaste is drawn the answer is 0. Afterwards a hero already among the
        // rewards is passed over, and as there is one for each quality, 0 comes back again.
        Assert.Equal(0, LuckyBoxReward.GetLuckyByQuality(Quality.Purple, []));
        Save.UpdateLuckyBoxReward();
        int hero = LuckyBoxReward.GetLuckyByQuality(Quality.Purple, []);
        Assert.Equal(Quality.Purple, Data.GetHeroInfo(hero)!.quality);
        Assert.Equal(0, LuckyBoxReward.GetLuckyByQuality(Quality.Purple, [new(RewardType.Card, hero, 1)]));
    }

    [Fact]
    public void New_copies_lose_their_mark_when_their_entry_is_looked_at()
    {
        var copies = new HeroPieceSave { id = 101, count = 7, isNew = true };
        var item = new HeroPieceItem(MainMenu.Current.gcom.AddChild(UiPackages.Create("CallHero", "HeroPieceItem")));
        item.Refresh(copies);
        var focus = item.gcom.Get<TVBtnG>()!.tvonchoose;
        focus();
        // Without a handler for choosing, the focus leaves the mark alone. Once one is set, the
        // same focus clears it both in the save and on the item.
        Assert.True(item.GetController("new").IsOn);

        item.onchoose = () => { };
        focus();
        Assert.Equal((false, false), (copies.isNew, item.GetController("new").IsOn));
    }

    [Fact]
    public void The_shops_place_for_a_chest_can_promise_one_or_sell_another_kind()
    {
        ShopPanel.GetInstance().Show(true);
        var place = ShopPanel.Current.memberBoxBtn;
        // Null turns the place into a promise that opens nothing when clicked. Rendering it again
        // with a real chest must replace that behaviour too.
        ShopPanel.RenderBoxItem(place, Null);
        Click(place);
        Assert.Equal(("敬请期待", "ShopPanel"), (place.Text("nameText").Text, FrontName));

        ShopPanel.RenderBoxItem(place, KingBox);
        Click(place);
        Assert.Equal(KingBox.Description(), Front.gcom.Text("body.n2.title").Text);
    }
}

/*
 * Calls directly what no mode reaches: the computer's draws of cards and supplies, a hand of cards
 * on the panel, automatic play and hiding the stall. Each test opens a match without a deadline,
 * so only its own calls change anything. The focus is checked after each step, because these paths
 * have to hand the keys on themselves.
 */
namespace Lampshore.Tests.Battle;

/// <summary>What a battle can do although no mode asks for it.</summary>
public sealed class DormantBattleTests : PreparationTest
{
    [Theory, InlineData(true), InlineData(false)]
    public void A_computer_player_draws_different_cards_or_supplies_until_its_bag_is_full(bool cards)
    {
        OpenMatch();
        Match.round = 10;
        var computer = Match.fieldlist[1];
        Action<BattleField> gain = cards ? MagicCardDraw.RankAiGainEquip : SupplyDraw.RankAiGainEquip;
        // Draws once more than the bag holds. The bag must end up full without doubles, and what
        // no longer fits goes to equipaddlist.
        for (int draw = 0; draw <= Player.BagSize; draw++) gain(computer);

        var held = computer.player.GetEquipList();
        Assert.Equal(Player.BagSize, held.Distinct().Count());
        Assert.NotEmpty(computer.player.equipaddlist);
        Assert.Empty(Mine.player.equipBagList);
        if (cards) Assert.All(held, id => Assert.True(Data.GetMagicCard(id)!.rankFlag));
    }

    [Fact]
    public void A_hand_of_cards_keeps_the_focus_until_its_last_card_is_used()
    {
        OpenMatch();
        SkipOffer();
        Panel.RefreshCard([.. Mine.player.cardlist.Take(3).Select(card => new HandCard(card))]);
        Panel.control.Focus();
        Keys(Key.Left);
        Assert.Same(Panel.cardlist[1].gcom, Focused);
        Pass(.3f);
        Picture("hand");

        var next = Panel.cardlist[2];
        Panel.UseCard(Panel.cardlist[1]);
        // The used card leaves its place, and the focus goes to the one that moves up into it.
        Assert.Same(next.gcom, Focused);

        Panel.RefreshCard(new HandCard(Mine.player.cardlist[4]), index: 1);
        Assert.Equal(Mine.player.cardlist[4].heroinfo.name, Focused!.Title);

        Panel.RemoveCard(1);
        // Removed from the back, so that the index of the other card stays right. With the hand
        // empty, the keys go back to the bar.
        Panel.RemoveCard(0);
        Assert.Same(Panel.controlright, UIControlG.NowShowControlUITV);
    }

    [Fact]
    public void Automatic_play_of_the_bar_opens_the_formations_and_then_gets_ready()
    {
        OpenMatch();
        SkipOffer();
        GiveHeroes(2);
        Panel.AutonHandle(HandleType.AutoTeam);
        Assert.IsType<FormationPanel>(Front);

        // Called while the formations are still open: getting ready has to close them itself.
        Panel.AutonHandle(HandleType.Ready);
        Assert.Null(FormationPanel.Current);
        Assert.NotEqual(RoundProgress.PREPARE, Mine.progress);
    }

    [Fact]
    public void The_stall_can_be_hidden_and_shown_with_its_offer_and_its_keys()
    {
        OpenMatch();
        Offer.ShowPanelWithOutEnter(false);
        Assert.False(BattleChooseCardPanel.IsOpen);

        Offer.ShowPanelWithOutEnter(true);
        // One OK buys from the offer, which proves that both the cards and the keys have come
        // back.
        Keys(Key.Return);
        Assert.Single(Mine.myherolist);
    }
}

/*
 * Tests how a hero grows: levels, equipment, advances to a next form, awakening nodes, talents and
 * treasure. Some tests drive the panels with keys and clicks, others call CardGrowth directly to
 * pin down the order and the price of each step. Refusals are proved by comparing a snapshot of
 * the player's holdings before and after, and several tests restart the game to show that a result
 * was stored. The order of growth matters throughout: equipment comes before an advance, and a
 * node before the one after it.
 */
namespace Lampshore.Tests.Cards;

public class GrowthTests : CardTest
{
    /// <summary>
    /// One string of what growth can spend or raise, so that a single comparison shows whether
    /// anything changed. It has to be read again after each action, as it is computed from the
    /// current save. Its separators are spaces and commas, so a minus sign can come only from a
    /// negative number.
    /// </summary>
    static string Holdings =>
        $"{Account.coin} {Account.diamond} {Card.ID} {Card.Level} {Card.Count} {Card.heroEquipList.Count} {Card.awakenLvs.Sum()} "
        + string.Join(',', Enumerable.Range(1, 90).Select(EquipMaterialItem.Held));

    [Fact]
    public void By_keys_alone_a_hero_is_levelled_equipped_advanced_awakened_and_given_its_treasure()
    {
        Veteran();
        // Enough copies for twelve levels and two to spare, which is why the card is expected at
        // level 13 with 2 copies left.
        Give(RewardType.Card, Starter, LevelPrice.Of(Card, 12).Copies + 2);
        SetCoins(50_000);
        Give(RewardType.Diamond, 0, 80 - Account.diamond);
        GiveEquipment(Card);
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Cards));
        Choose(Collection.FindCardsItemSameID(Starter)!.gcom);
        Still("detail-ready");

        Keys(Key.Return, Key.Return);
        Assert.Equal(("CardLevelUpPanel", "levelUp1"), (FrontName, Focused!.Name)); // one OK too many spends no more than it must
        Keys(Key.Right);
        // Worked out before the key is pressed, because the price depends on the level the card
        // has now.
        int coins = Account.coin - LevelPrice.Of(Card, 12).Coins;
        Keys(Key.Return);
        Assert.Equal((13, 2), (Card.Level, Card.Count));
        Assert.InRange(Account.coin, coins, coins + 2000); // an account level may have brought some
        ConfirmUntil(Detail);
        Assert.Equal("13", TextOf(Detail, "level"));

        Choose(Part("UpItem0"));
        Keys(Key.Return);
        Settle();
        Assert.Single(Card.heroEquipList);
        // The deck's button must already show the rating with the new piece, so the sum is taken
        // over the current deck after equipping.
        int deckRating = Save.GetCardGroupHeroIdList(1).Sum(id => CardInfoVo.Own(id).Rating);
        Assert.Equal($"{deckRating}", Collection.CardGroupBtn1.Text("n865.n887").FilledText);
        MoveTo(Part("UpItem1"));
        Still("detail-slot");
        Advance();
        Assert.Equal(2101, Card.ID);
        // The deck stores hero ids, so an advance that changed only the card would leave the old
        // form in it.
        Assert.Contains(2101, Save.GetCardGroupHeroIdList(1));
        GiveEquipment(Card);
        Advance();
        Assert.Equal((3101, 0), (Card.ID, Card.heroEquipList.Count));

        GiveNode(Card, 0);
        Keys(Key.Escape, Key.Down, Key.Right);
        Still("detail-skills");
        Keys(Key.Left, Key.Down);
        Choose(Detail.Awakelist[0].gcom);
        Still("node-next");
        Keys(Key.Return);
        Still("node-awake");
        Keys(Key.Return);
        Assert.Equal(("CardDetailPanel", "觉醒1阶"), (FrontName, TextOf(Detail, "awaketext")));
        Still("detail-awaken");

        var treasure = Data.GetPersonalEquipById(Starter)!;
        foreach (var (material, count) in treasure.compose.Zip(treasure.GetMaterialCount())) Give(RewardType.Material, material, count);
        // The materials were given while the panel was open, so it is refreshed before its compose
        // button is used.
        Detail.Refresh();
        Keys(Key.Escape, Key.Down);
        MoveTo(Part("ComposeBtn"));
        Still("detail-treasure");
        Keys(Key.Return);
        ConfirmUntil(Detail);
        Assert.Equal("Usebtn", Focused!.Name);
        Assert.True(Part("heroSkill1").Controller("personal").IsOn);
        Still("detail-treasure-worn");

        string before = Holdings;
        Restart();
        Assert.Equal(before, Holdings);
        Assert.True(CardItem.WearsTreasure(Card.GetInfo()));

        // Takes the hero one form further. The first Return accepts composing the whole equipment
        // and leads back to the detail panel, where a press that comes too soon must not start the
        // advance. The next Return opens the advance dialog, and the last one, once agreed to,
        // carries it out.
        void Advance()
        {
            Choose(Part("UpBtn"));
            Assert.Equal("是否一键合成所有装备", FrontName);
            Keys(Key.Return);
            Host.RunUntil(() => UIControlG.Front == Detail);
            PressOnceTooOften();
            Assert.Same(Detail, Front);
            Keys(Key.Return);
            Assert.Equal("CardAdvancedPanel", FrontName);
            Keys(Key.Return);
            Agree();
            ConfirmUntil(Detail);
        }
    }

    /// <summary>
    /// Copies are looked at before coins: coins are one short in each case, yet with a copy missing
    /// too the player is led to the ways of gaining cards. The lack of coins is told only when the
    /// copies suffice.
    /// </summary>
    [Theory]
    [InlineData(0, "n186 levelUp1", "金币不足")]
    [InlineData(1, "n186", "CardGainWayPanel")]
    [InlineData(0, "UpItem0", "MaterialGainWayPanel")]
    [InlineData(0, "UpBtn", "缺少升阶装备，无法进阶")]
    [InlineData(0, "AwakePageBtn n1 lock", "所需材料不足")]
    [InlineData(0, "AwakePageBtn n1 gain", "MaterialGainWayPanel")]
    public void What_is_lacking_is_told_and_nothing_changes(int copiesShort, string buttons, string told)
    {
        Save.SaveCardCountToCount(Starter, Card.CopiesNeeded - copiesShort);
        OpenDetail();
        SetCoins(LevelPrice.Of(Card, 1).Coins - 1);
        AssertRefused(buttons, told);
    }

    /// <summary>
    /// The purse holds 2999 coins and 79 diamonds, one less than the 3000 and 80 that an advance
    /// takes, so these cases stand right at the edge of each price.
    /// </summary>
    [Theory]
    [InlineData(Starter, "UpBtn ConfirmBtn", "金币不足")]
    [InlineData(2101, "UpBtn ConfirmBtn", "钻石不足")]
    [InlineData(3101, "TreasurePageBtn ComposeBtn", "所需材料不足")]
    [InlineData(3101, "TreasurePageBtn TreasureGainWayBtn", "MaterialGainWayPanel")]
    public void An_equipped_hero_is_told_what_its_advance_or_treasure_lacks(int form, string buttons, string told)
    {
        Save.UpdateHeroSaveId(Card, form, 1);
        // The form is set directly and not by an advance, which would also have changed the
        // treasure's lock state, so that is done here.
        Save.UpdatetPersonalEquipLockState(Save.GetPersonalEquipSaveById(Starter)!);
        GiveEquipment(Card);
        CardGrowth.Equip(Card, CardGrowth.MissingPieces(Card));
        OpenDetail();
        SetCoins(2999);
        Save.AddDiamond(79 - Account.diamond);
        AssertRefused(buttons, told);
    }

    /// <summary>
    /// Neither hero can advance, so the button has to give that reason and must not offer ways to
    /// get equipment that would be of no use.
    /// </summary>
    [Theory]
    [InlineData(false, "获取英雄后才能进阶")]
    [InlineData(true, "当前英雄无法进阶")]
    public void Who_lacks_a_hero_or_its_next_form_is_not_sent_for_equipment(bool isOwned, string told)
    {
        if (isOwned) Own(Stranger);
        OpenDetail(Stranger);
        AssertRefused("UpBtn", told);
    }

    /// <param name="told">How the toast, or else what comes to the front, begins.</param>
    void AssertRefused(string buttons, string told)
    {
        string before = Holdings;
        // Each name is looked up in whatever panel is in front at that moment, so "n186 levelUp1"
        // clicks the second button in the dialog that the first one opened.
        foreach (string button in buttons.Split(' ')) Click(Front.gcom.Child(button));
        // A toast takes precedence over the front panel's name. More than one toast makes
        // SingleOrDefault throw, so a refusal that is told twice fails as well.
        Assert.StartsWith(told, Toasts.SingleOrDefault() ?? FrontName);
        BackTo(Detail);
        Assert.Equal(before, Holdings);
    }

    [Fact]
    public void A_level_at_a_time_keeps_the_dialog_open_until_the_copies_run_out()
    {
        // Copies for exactly two levels, but coins for one at a time. The coins are set again
        // after the first level, since the price follows the level.
        Save.SaveCardCountToCount(Starter, LevelPrice.Of(Card, 2).Copies);
        OpenDetail();
        SetCoins(LevelPrice.Of(Card, 1).Coins);
        Choose(Detail.levelUpButton);
        var dialog = Front;
        Assert.Equal(("levelUp1", "等级2"), (Focused!.Name, TextOf(dialog, "newLevel")));
        // Moving right selects the button for several levels, and the preview goes from level 2 to
        // level 3, as far as the copies reach. Moving left again makes the next Return buy a
        // single level.
        Keys(Key.Right);
        Assert.Equal("等级3", TextOf(dialog, "newLevel"));
        Keys(Key.Left, Key.Return);
        ConfirmUntil(dialog);
        // With copies for just one more level the choice of several has nothing to add and
        // disappears. The dialog itself stays until the last copy is spent.
        Assert.False(dialog.gcom.Child("levelUpAuto").ActiveInScene);
        SetCoins(LevelPrice.Of(Card, 1).Coins);
        Keys(Key.Return);
        ConfirmUntil(Detail);
        Assert.Equal((3, 0), (Card.Level, Card.Count));
    }

    [Fact]
    public void Nothing_is_bought_twice_or_out_of_turn()
    {
        Save.CardLevelToLevel(Starter, 24);
        SetCoins(50_000);
        var pieces = CardGrowth.MissingPieces(Card);
        var plan = AdvancePlan.Of(Card)!;
        // Guards the last assert: without returned copies, it could not tell a correct refund from
        // none.
        Assert.True(plan.ReturnedCopies > 0);
        // Everything is given twice, so that the second attempt of each pair is refused because
        // the step is done and not because materials ran out.
        for (int twice = 0; twice < 2; twice++)
        {
            GiveEquipment(Card);
            GiveNode(Card, 0);
        }
        // Both calls are out of turn: the equipment is not worn yet, and node 1 needs node 0
        // first. They must fail although the materials are there.
        Assert.False(CardGrowth.Advance(Card, plan));
        Assert.False(CardGrowth.Awaken(Card, 1));
        // The elements are evaluated from left to right, so this reads as a first call that
        // succeeds and a repeat that is refused.
        Assert.Equal([true, false], [CardGrowth.Awaken(Card, 0), CardGrowth.Awaken(Card, 0)]);
        Assert.Equal([true, false], [CardGrowth.Equip(Card, pieces), CardGrowth.Equip(Card, pieces)]);
        Assert.Equal([true, false], [CardGrowth.Advance(Card, plan), CardGrowth.Advance(Card, plan)]);
        // 50,000 less 3000 leaves 47,000, so the advance was paid for once, and the level and
        // copies are those the plan announced.
        Assert.Equal((47_000, plan.Level, plan.ReturnedCopies), (Account.coin, Card.Level, Card.Count));
    }

    /// <summary>
    /// The currency changes with the level: hero 121 pays 2500 coins at level 0, but 40 diamonds
    /// and no coins at level 5. Both purses are checked, so a price taken from the wrong one fails.
    /// </summary>
    [Theory]
    [InlineData(101, 0, 1000, 0)]
    [InlineData(111, 0, 1500, 0)]
    [InlineData(111, 3, 2610, 0)]
    [InlineData(121, 0, 2500, 0)]
    [InlineData(121, 5, 0, 40)]
    [InlineData(121, 9, 0, 120)]
    public void A_talent_costs_more_with_each_level_and_in_the_end_diamonds(int hero, int level, int coins, int diamonds)
    {
        Own(hero);
        var card = Save.GetCardSave(hero)!;
        card.talentLevels = [level, 0];
        SetCoins(5000);
        Save.AddDiamond(200 - Account.diamond);
        Assert.True(CardGrowth.RaiseTalent(card, 0, free: false));
        Assert.Equal((level + 1, 5000 - coins, 200 - diamonds), (card.talentLevels[0], Account.coin, Account.diamond));
    }

    [Fact]
    public void A_treasure_is_composed_once()
    {
        var treasure = Data.GetPersonalEquipById(Starter)!;
        Save.InsertPersonalEquipSave(treasure.id, lockstate: true);
        Save.UpdatetPersonalEquipLockState(treasure.GetSave()!);
        // Ninety-nine times the need, so the second composition cannot fail for want of materials.
        foreach (var (material, count) in treasure.compose.Zip(treasure.GetMaterialCount())) Give(RewardType.Material, material, 99 * count);
        Assert.Equal([true, false], [CardGrowth.ComposeTreasure(treasure), CardGrowth.ComposeTreasure(treasure)]);
    }

    [Fact]
    public void An_advanced_hero_keeps_its_place_in_the_run_under_way()
    {
        SetCoins(50_000);
        GiveEquipment(Card);
        CardGrowth.Equip(Card, CardGrowth.MissingPieces(Card));
        var plan = AdvancePlan.Of(Card)!;
        // A run keeps its heroes in three places: the list of cards, the challenge team and the
        // fielded team with its stars. All three must name the new form after a restart, while the
        // empty place stays 0 and the two stars remain.
        Save.UpdateLevelPlayerList([Starter, 0]);
        Save.SaveChallengeTeam([Starter], 1, 1);
        Save.levelplayerinfo.teamlist.Add(new() { id = Starter, star = 2 });
        Assert.True(CardGrowth.Advance(Card, plan));

        Restart();
        Assert.Equal([plan.After.id, 0], Save.levelplayerinfo.cardlist);
        Assert.Equal([plan.After.id], Save.levelplayerinfo.getcardgroup().GetValues<int>());
        Assert.Equal((plan.After.id, 2), (Save.levelplayerinfo.teamlist[0].id, Save.levelplayerinfo.teamlist[0].star));
    }

    [Fact]
    public void Two_pieces_of_one_material_need_it_twice()
    {
        var piece = CardGrowth.MissingPieces(Card)[0];
        // The material for exactly one piece is held. Checking each piece by itself would accept
        // the pair, so CanCompose has to add up what the list needs.
        Give(RewardType.Material, piece.compose, piece.composeCount);
        Assert.Equal([true, false], [CardGrowth.CanCompose([piece]), CardGrowth.CanCompose([piece, piece])]);
    }

    [Fact]
    public void An_advance_is_whole_even_if_the_game_ends_during_its_show()
    {
        Save.UpdateHeroSaveId(Card, 2101, 1);
        GiveEquipment(Card);
        CardGrowth.Equip(Card, CardGrowth.MissingPieces(Card));
        Give(RewardType.Diamond, 0, 80);
        OpenDetail();
        Choose(Part("UpBtn"));
        Keys(Key.Return);
        Agree();
        // The restart comes while the animation is showing. The new form and the unlocked treasure
        // must be stored by then, not when the animation ends.
        Host.RunUntil(() => CardUpAnimationPanel.Current != null);
        Restart();
        Assert.Equal((3101, true), (Card.ID, Save.GetPersonalEquipSaveById(Starter)!.unlockstate));
    }

    /// <summary>
    /// Node 0 is awakened beforehand and needs no tip, node 1 waits for level 10, and node 2 waits
    /// for node 1. In each state Return must lead back to the detail panel, so the focus may not be
    /// stuck on a button that does nothing.
    /// </summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(1, "达到10级后开放")]
    [InlineData(2, "需要先觉醒上一阶段")]
    public void A_node_that_cannot_be_awakened_says_why_and_lets_the_player_leave(int node, string? tip)
    {
        GiveNode(Card, 0);
        CardGrowth.Awaken(Card, 0);
        OpenDetail();
        Keys(Key.Down, Key.Down);
        Choose(Detail.Awakelist[node].gcom);
        Assert.Equal(tip, Front.gcom.Child("tip").ActiveInScene ? TextOf(Front, "tip") : null);
        Still($"node-{node}");
        Keys(Key.Return);
        Assert.Same(Detail, Front);
    }

    [Fact]
    public void Who_has_fetched_a_nodes_materials_comes_back_to_the_button_that_awakens_it()
    {
        OpenDetail();
        Keys(Key.Down, Key.Down);
        Choose(Detail.Awakelist[0].gcom);
        Choose(Front.gcom.Child("gain"));
        Assert.IsType<MaterialGainWayPanel>(Front);
        GiveNode(Card, 0);
        Keys(Key.Escape);
        Assert.Equal("lock", Focused!.Name);
        // A press straight after the return must not spend the materials. Once the host has run
        // on, the same key awakens the node.
        PressOnceTooOften();
        Assert.Equal(0, Card.awakenLvs[0]);
        Host.Run(1);
        Keys(Key.Return);
        Assert.Equal(1, Card.awakenLvs[0]);
    }

    [Fact]
    public void Random_keys_and_clicks_never_hang_the_hall_or_overdraw_anything()
    {
        // Right and Return are listed more than once to be drawn more often, which leads the walk
        // into dialogs and purchases. The seed is fixed, so the dice fall the same way in each
        // run.
        Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Right, Key.Return, Key.Return, Key.Return, Key.Escape];
        var dice = new Random(3);
        Give(RewardType.Card, Starter, 900);
        Give(RewardType.Diamond, 0, 300);
        SetCoins(900_000);
        foreach (int material in Enumerable.Range(1, 90).Where(id => Data.GetMaterialInfoById(id) != null))
            Give(RewardType.Material, material, 60);
        OpenDetail();
        for (int step = 0; step < 5000; step++)
        {
            // The walk may close the detail panel, and is then put back on the hero so that the
            // remaining steps still exercise growth.
            if (Detail == null) CardMenuPanel.OpenOnHero(Starter);
            if (dice.Next(5) == 0) Host.Click(new(dice.Next(1920), dice.Next(130, 1080)));
            else Host.Press(keys[dice.Next(keys.Length)]);
        }
        BackTo(MainMenu.Current);
        // Shows that the walk really bought something; otherwise the check for negative holdings
        // could pass on an idle run.
        Assert.True(Card.GetInfo().IsAdvanced && Card.Level > 1);
        Assert.DoesNotContain("-", Holdings);
    }

    [Fact]
    public void The_dormant_talent_dialog_sells_a_level()
    {
        OpenDetail();
        SetCoins(1000);
        TalentUnlockTipPanel.GetInstance().Refresh(Card.GetInfo(), Data.heroTalentList[0], index: 1);
        Keys(Key.Return);
        Restart();
        // The whole 1000 coins go into one level of the second talent, and both facts must survive
        // the restart.
        Assert.Equal((0, 1), (Account.coin, Card.talentLevels[1]));
    }
}

/*
 * Builds a team through the menus by keys and clicks, then starts matches and checks that they use
 * that team. The first test grants the goods to pay with, calls RebuildDeck, BuyAndLevelCommander
 * and DrawMakeAndSet, restarts, and compares the match's player with what the helpers returned.
 * The first two helpers start and end on the hub; the last does not go back to it, so a step that
 * needs the hub cannot simply follow. The other tests cover a deck with a gap and the deck view
 * during preparation.
 */
using Lampshore.Tests.Ranked;
using Lampshore.Tests.Runes;

namespace Lampshore.Tests.Decks;

/// <summary>From the menus, in which a team is put together, into a real match.</summary>
public class TeamInBattleTests : RankedTest
{
    const int Commander = 6, AttackRune = 31;

    void Enter(HubEntry entry) => Choose(MainMenu.Current.ButtonOf(entry));

    [Fact]
    public void A_team_that_is_put_together_by_keys_is_the_one_of_the_next_match_after_a_restart()
    {
        var commander = Data.GetChessPlayerById(Commander)!;
        var rune = Data.GetRuneInfo(AttackRune)!;
        var oldDeck = Save.GetCardGroupHeroIdList(1);
        foreach (var card in Save.cardsaves) Save.CardLevelToLevel(card.ID, 1);
        Save.AddCoin(commander.price);
        Save.AddDiamond(commander.diamondprice);
        Save.AddRunePiece(rune.composecost);
        // These pieces pay for the step from level 1 to 2, which the match later confirms as
        // chessplayerlv 2.
        Grant.Give([new(RewardType.ChessPlayerPiece, Commander, commander.levelUpCount[0])]);
        Account.accountlv = 6;
        // Comes after the level is set, so that the slots are judged by level 6.
        Save.CheckRuneSlotUnlockState();
        OpenHub();

        var deck = RebuildDeck();
        BuyAndLevelCommander();
        var drawn = DrawMakeAndSet(rune);
        Restart();
        Config.skiploading = true;
        OpenLobby();
        Keys(Key.Return);
        Pass(3);
        Press("ready");
        AwaitOffer();

        var side = Mine.player;
        var talent = Data.GetChessTalent(commander.talents[0])!.attributeAdd;
        // Guards the next check: if RebuildDeck had changed nothing, the old deck would pass it
        // too.
        Assert.NotEqual(oldDeck, deck);
        Assert.Equal(deck, side.cardlist.Select(card => card.heroinfo.id));
        Assert.Subset(deck.ToHashSet(), Offer.Select(card => card.info!.id).ToHashSet());
        Assert.Equal((Commander, 2), (side.chessplayer, side.chessplayerlv));
        Assert.Equal([talent], side.chessplaeraddlist);
        Assert.Equal(Values([.. rune.Proprety, .. drawn.Proprety]), Values(side.runeaddlist));

        Choose(Offer[0].gcom);
        Until(() => Mine.myherolist.Count == 1);
        float attack = side.runeaddlist.Append(talent).Where(bonus => bonus.addtype == AttributeAddValueType.ADDATT)
            .Sum(bonus => bonus.addvalue);
        var hero = Mine.myherolist[0];
        float withBonuses = hero.attribute.attPer;
        // The value with bonuses is read before both lists are emptied. The refresh then takes
        // their share away, so attack bonuses of 0.02 and 0.03 must lower attPer by 0.05, give or
        // take rounding.
        side.runeaddlist.Clear();
        side.chessplaeraddlist.Clear();
        side.RefreshHeroAttribute(hero, self: true);
        Assert.Equal(attack, withBonuses - hero.attribute.attPer, tolerance: .001f);

        // Sorting the texts lets the bonuses stand in any order, while duplicates still count.
        static IEnumerable<string> Values(List<AttributeAdd> bonuses) =>
            bonuses.Select(bonus => $"{bonus.addtype} {bonus.addvalue}").Order();
    }

    [Fact]
    public void The_lobby_starts_no_match_for_a_deck_with_a_gap()
    {
        OpenHub();
        Enter(MainMenu.Entries.Cards);
        Keys(Key.Left, Key.Return, Key.Return, Key.Return);
        BackTo(MainMenu.Current);
        Enter(MainMenu.Entries.Ranked);
        Press("startMatchBtn");
        Assert.Equal("卡组未完成，请前往调整卡组", FrontName);
        Keys(Key.Return);
        Assert.Same(Lobby, Front);
    }

    [Fact]
    public void The_deck_is_shown_under_the_preparations_time_and_makes_way_for_the_fight()
    {
        StartBattle(BattleType.BattleTrain);
        SkipOffer();
        GiveHeroes(1);
        Choose(Panel.cardGroupBtn);
        Keys(Key.Escape);
        Assert.Same(Panel, Front);
        Assert.Null(NormalCountdownPanel.Current);

        Choose(Panel.cardGroupBtn);
        Pass(3);
        Assert.IsType<CardGroupPanel>(Front);
        // The remaining time is rounded up to whole seconds: 11.2 is shown as 00:12.
        Assert.Contains($"00:{MathF.Ceiling(Match.timeCounting):00}", NormalCountdownPanel.Current!.gcom.Text("time").Text);
        Picture("deck-in-battle");
        Until(() => Mine.progress == RoundProgress.FIGHTING2);
        Assert.Equal((null, null), (CardGroupPanel.Current, NormalCountdownPanel.Current));
    }

    /// <summary>
    /// Places without card info are dropped, so Offer can be shorter than uilist.
    /// </summary>
    static List<ChooseCardUI> Offer => BattleChooseCardPanel.Current.uilist.FindAll(card => card.info != null);

    List<int> RebuildDeck()
    {
        Enter(MainMenu.Entries.Cards);
        Keys(Key.Left, Key.Return);
        Press("quickbtn");
        Keys(Key.Down, Key.Return, Key.Return, Key.Escape); // yes, it may replace the deck
        Choose(CardGroupPanel.Current.gridlist[0].gcom);
        Keys(Key.Right, Key.Return);
        // Read after the last swap and in slot order, because the match's card list is compared
        // position by position.
        var shown = CardGroupPanel.Current.gridlist.ConvertAll(slot => slot.cardInfoVo.heroInfo!.id);
        BackTo(MainMenu.Current);
        return shown;
    }

    void BuyAndLevelCommander()
    {
        Enter(MainMenu.Entries.Commanders);
        // The list counts from 0, so commander 6 is at index 5.
        MoveTo(Front.gcom.List("chessPlayerList")[Commander - 1]);
        Keys(Key.Left, Key.Return);
        Agree();
        Assert.EndsWith("设置为默认棋手", FrontName);
        Keys(Key.Return, Key.Return);
        Assert.IsType<ChessPlayerUpPanel>(Front);
        BackTo(MainMenu.Current);
    }

    /// <returns>The rune that the machine has given.</returns>
    RuneInfo DrawMakeAndSet(RuneInfo made)
    {
        Enter(MainMenu.Entries.Runes);
        Press("RuneDrawBtn");
        Press("CoinBtn1");
        BackTo(RuneMenuPanel.Current);
        // Single throws unless exactly one rune is held, so this has to run before the composing
        // below adds another.
        var drawn = Data.runelist.Single(rune => RuneStock.Held(rune) > 0);

        Choose(RuneTest.TileOn(Front, made.ID));
        Press("ComposeBtn");
        Keys(Key.Return);
        BackTo(RuneMenuPanel.Current);

        Press("group1");
        Press("red2");
        Choose(RuneTest.TileOn(Front, made.ID));
        // The slot's name is the colour plus a number. A drawn rune whose colour reads "red" goes
        // to red1 and leaves red2 to the made one.
        Press($"{drawn.ColorType}1");
        Keys(Key.Return);
        return drawn;
    }
}

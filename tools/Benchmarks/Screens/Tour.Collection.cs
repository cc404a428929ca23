/*
 * Measures the screens of a player's collection: cards, decks, summoning, runes and the bag. Walk
 * runs each leg through the Legs table, after closing everything but the hub. Within a leg, Screen
 * goes back to the hub before it opens something, Page closes nothing, and Dialog closes what it
 * has brought up. So a Page or Dialog lies over whatever the calls before it left open, and their
 * order matters. Grants go into the shared save and are not taken back, so later legs find them
 * there.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

partial class Tour
{
    const int CopiesForSomeLevels = 50;
    /// <summary>
    /// BallSeconds and the first use of RevealSeconds follow one another over the same reveal, 6.5
    /// seconds in all.
    /// </summary>
    const double BallSeconds = 3.5, RevealSeconds = 3;

    /// <summary>
    /// At most three ids from the front of the hero list, read anew at each use; a shorter list
    /// gives a shorter team and no error.
    /// </summary>
    static List<int> Team => [.. Save.GetMyHerolist().Take(3).Select(card => card.ID)];

    void Cards()
    {
        Screen("collection", Hub.Cards);
        // Needs the collection to be open already, since it scrolls the existing panel and opens
        // none.
        Scrolling(CardMenuPanel.Existing);
        // As a Page it stays open, so the dialogs below are measured with the card's details
        // beneath them.
        Page("card", () => CardDetailPanel.GetInstance().Open(Card.ID));
        Dialog("skill", () => CardSkillDesPanel.GetInstance().Open(1, Card.GetInfo()));
        Dialog("new hero", () => NewHeroPanel.GetInstance().Refresh(Card.ID, closed: null));
        Dialog("question", () => UIManager.GetInstance()!.AddNoticePanel("是否开通?", showno: true, yesact: null));
        Dialog("rewards", () => RewardPubPanel.GetInstance().Refresh(Rewards));
        Dialog<CardUpPanel>(panel => panel.Open(Card, onComplete: null));
        Dialog<CardUpAnimationPanel>(panel => panel.Open(Card.GetInfo(), Card.GetInfo(), onComplete: null));
        Dialog<HeroUpPanel>(panel => panel.Refresh(Card, closed: null));
        Dialog<PieceFullAniPanel>(panel => panel.Refresh(Card.GetInfo(), onClose: null));
        Dialog<CardCanLvUpTipPanel>(panel => panel.Refresh(Card.ID));
        Dialog<AwakeItemDetailPanel>(panel => panel.Open(0, Card.GetInfo()));
        Dialog<PersonalComposePanel>(panel => panel.Open(Card.ID));
        Dialog<CardGainWayPanel>();
        Dialog<AllCardPanel>();
        Dialog<TalentUnlockTipPanel>(panel => panel.Refresh(Card.GetInfo(), Data.heroTalentList[0], index: 0));
        Dialog<UnlockSkAndTaPanel>(panel => panel.Refresh(action: null));

        // Comes after the dialogs above so that they see the card as the veteran has it, and
        // before those below, which deal with levels and advancement.
        Grant.Give([new(RewardType.Card, Card.ID, CopiesForSomeLevels)]);
        Dialog<CardLevelUpPanel>(panel => panel.Open(Card));
        // Heroes for which AdvancePlan.Of gives null are dropped by OfType, and the first plan
        // left is shown. First throws if no hero has one.
        Dialog<CardAdvancedPanel>(panel => panel.Open(Save.GetMyHerolist().Select(AdvancePlan.Of).OfType<AdvancePlan>().First()));
        // Takes the first missing piece by index, so the card must still lack at least one here;
        // an empty list would throw.
        Dialog<MaterialGainWayPanel>(panel => panel.Open(CardGrowth.MissingPieces(Card)[0].id, MaterialNeed.Equipment));
        Dialog<CardUnLockPanel>(panel => panel.Open(CardFeature.Awakening));
    }

    void Decks()
    {
        Screen("deck editor", () => CardGroupPanel.GetInstance().Open(isPlayer: true, 1, CardGroupPanel.FromMenu));
        // Nothing is named here: the key press lets the deck editor open what it will, and Dialog
        // finds the new panel by comparing the open panels before and after.
        Dialog("card choice", () => Press(Key.Return));
        Dialog<QuickGroupPanel>();
        Dialog<TeamDetialPanel>(panel => panel.Open(isbc: false));
        var synergy = BattleManager.GetVocationSkillProgress(VocationType.MAGE, havecount: 3)!;
        Dialog<VocationEffectDetailPanel>(panel => panel.Refresh(synergy, battleEnter: false));
        Screen("new heroes", () => NewCardToUsePanel.GetInstance().Open(null, Team, NewCardToUsePanel.NewHeroes, null, null));
        Screen("three decks", () => CardChangePanel.GetInstance().Show(true));
        Screen("team choice", () => TeamChoosePanel.GetInstance().Open(normal: true, onComplete: null));
        Screen("commanders", Hub.Commanders);
        Dialog("commander draw", () => ChessPlayerDrawPanel.GetInstance().Open(0));
        Dialog<ChessPlayerUpPanel>(panel => panel.Open(1));
        Dialog<ChessPlayerChoosePanel>();
        // The list holds one bonus, the first of commander 1, who must exist in the data and have
        // at least one.
        Dialog<ChessPlayerTalentPanel>(panel => panel.Open([ChessPlayerTalentVo.BonusesOf(Data.GetChessPlayerById(1)!).First()], 1));
        Screen("commander gallery", () => ChessPlayerShowPanel.GetInstance().ShowPanel(mainPanelEnter: true));
    }

    void Summons()
    {
        Screen("summoning hall", Hub.Summon);
        // Both kinds are turned to in the same panel, which stays open under the two dialogs that
        // follow.
        foreach (var kind in (CallHeroSelType[])[CallHeroSelType.NORMALDIA, CallHeroSelType.PIECESHOP])
            Page($"{kind}", () => CallHeroPanel.GetInstance().Open(kind));
        Dialog<CallRulePanel>(panel => panel.Refresh(CallHeroSelType.NORMALDIA));
        Dialog<BuyPiecePanel>(panel => panel.Open(new(Card)));
        var cards = VocationLTDPanel.GetReward(VocationType.MAGE);
        var reveal = CallEffectPanel.GetInstance();
        // The reveal is timed in two rows, so it goes to the table directly; Dialog would close
        // the panel after the first row.
        table.Measure("  ten cards: the ball", () => reveal.Refresh(cards, CallHeroSelType.VOCATIONLTD), BallSeconds);
        // Does nothing itself: the reveal started above simply runs on for another 3 seconds under
        // a name of its own. The next Screen closes it.
        table.Measure("  ten cards: turning", Nothing, RevealSeconds);
        Screen("chest", () => BoxDetailPanel.GetInstance().OpenInShop(BoxType.GoldBox));
        Screen("opening a chest", () => OpenBoxPanel.GetInstance().Open(BoxType.GoldBox));
        Screen("a chest too many", () => BoxOverflowPanel.GetInstance().Open(BoxType.GoldBox, BoxType.GoldBox));
        Screen("a won chest", () => RewardBoxPanel.GetInstance().Refresh(BoxType.GoldBox, otheract: null));
        Screen("a chest for stars", () => RewardChallengeBoxPanel.GetInstance().Refresh(BoxType.LuckyBox, Rewards, star: 9, null, null));
        Screen("the hostess's chest", () => ShopBoxDetailPanel.GetInstance().Open(new() { type = BoxType.GoldBox }, price: 80));
    }

    void Runes()
    {
        var runes = Data.GetLevelRune(1);
        // Gives one of each level 1 rune before any rune screen opens, so that the bag, the
        // composing and the choice of a spare rune below have stock to work with.
        Grant.Give(runes.ConvertAll(rune => new Reward(RewardType.Rune, rune.ID, 1)));
        Screen("runes", Hub.Runes);
        Dialog<RuneDetailPanel>(panel => panel.Open(runes[0]));
        // Takes the first five runes, and the composing below the first three; the slices throw if
        // level 1 has fewer than five.
        Dialog<RewardRunePanel>(panel => panel.Refresh(runes[..5]), RevealSeconds);
        Dialog("rune machine", () => RuneDrawPanel.GetInstance().Open(0));
        Dialog<RuneBagPanel>();
        Dialog<ComposePanel>();
        Dialog<ChooseDetailPanel>();
        Dialog<ComposeActionPanel>(panel => panel.Open([.. runes[..3]]));
        Page("rune page", () => RuneGroupPanel.GetInstance().Open(1, ismainopen: true));
        // Goes through the colours in the order of their values and takes the first with a spare
        // level 1 rune. First throws if there is none, so this must stay after the grant.
        Dialog<RunePanel>(panel => panel.Open(Enum.GetValues<ColorRune>().First(colour => RuneStock.Spare(colour, 1).Count > 0), index: 0));
    }

    void Bag()
    {
        Screen("bag", Hub.Bag);
        Dialog<BagDetailPanel>(panel => panel.Open(Rewards[0]));
        Screen("compendium", Hub.Compendium);
        // The compendium must be in front, as the key goes to whichever screen listens.
        Dialog("its first book", () => Press(Key.Return));
        Dialog<EquipDetailPanel>();
    }
}

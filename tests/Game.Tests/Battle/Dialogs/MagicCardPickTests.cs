/*
 * Covers the adventure's and the tower's magic cards from the draw to the save: which qualities
 * are offered, how a pick is stored, what cards do that work at once and how spent cards are
 * shown. The constructor opens the hub and sets up a fresh run in the save, which the tests then
 * change directly. Restart is used where a result has to come from the stored save and not from
 * memory. Supplies and the bag of equipment are checked on the same run.
 */
namespace Lampshore.Tests.Battle;

public sealed class MagicCardPickTests : LiveBattleTest
{
    const int Purse = 10514, Breather = 10511, ExtraStar = 10517, Soup = 10000, Whetstone = 10101;

    static MagicCardSelectPanel Pick => MagicCardSelectPanel.Current;
    static CurrentLevelPlayerInfo Run => Save.levelplayerinfo;

    /// <summary>
    /// Counts how often a panel reported that it was done. The test framework makes a new instance
    /// for each test, so it starts at 0.
    /// </summary>
    int completions;

    public MagicCardPickTests()
    {
        // The run is built in order: the level is set before its rounds are created, and the first
        // round is unlocked before hp and coins are given.
        OpenHub();
        Save.UpdateLevelPlayerInfoLevelID(12);
        Save.InitCurrentLevelRound(12, ishard: false);
        Save.UnLockRound(1);
        Save.LevlePlayerInfoHpAndCoin();
    }

    [Theory]
    [InlineData(0, false, "Green", "Green")]
    [InlineData(1, false, "Blue Purple", "Blue")]
    [InlineData(2, false, "Purple Orange", "Purple")]
    [InlineData(0, true, "Orange", "Orange")]
    public void OffersGetBetterAndNeverRepeatACard(int used, bool isBoss, string first, string others)
    {
        // Takes 0, 1 or 2 ids as already used. With one used, the first card of an offer was Blue
        // or Purple over the hundred draws and the others were Blue.
        Run.usedEquipList = [.. new[] { 10201, 10301 }.Take(used)];
        var offers = Enumerable.Range(0, 100).Select(_ => MagicCardDraw.ForAdventure(isBoss)).ToList();

        Assert.Equal(first, QualitiesOf(offers.Select(offer => offer[0])));
        Assert.Equal(others, QualitiesOf(offers.SelectMany(offer => offer[1..])));
        // Except works on sets, so a count of 3 proves two things at once: the ids differ from
        // each other and none was used before.
        Assert.All(offers, offer => Assert.Equal(3, offer.Select(card => card.id).Except(Run.usedEquipList).Count()));

        static string QualitiesOf(IEnumerable<MagicCard> cards) => string.Join(' ', cards.Select(card => card.quality).Distinct().Order());
    }

    [Fact]
    public void ALowerQualityStandsInBeforeTheExtraFilterIsDropped()
    {
        int Draw(Predicate<MagicCard> allowed, Predicate<MagicCard> extra) =>
            MagicCardDraw.RandomOneMagicCardByQuality(Quality.Purple, allowed, extra).id;

        // With the extra filter on 10101, that card is taken although 10301 is allowed too. When
        // the extra filter refuses everything it is dropped and 10301 comes. When 10401 is the
        // sole card allowed, the draw falls back to the first card of the catalogue.
        Assert.Equal(10101, Draw(card => card.id is 10101 or 10301, card => card.id == 10101));
        Assert.Equal(10301, Draw(card => card.id is 10101 or 10301, _ => false));
        Assert.Equal(Data.magicCardList[0].id, Draw(card => card.id == 10401, _ => true));
    }

    [Fact]
    public void ATowerCardIsSavedWithItsNodeAtThePressAndOnlyOnce()
    {
        int befores = 0;
        MagicCardSelectPanel.GetInstance().Refresh(true, MagicCardSelectType.BossChallenge, _ => completions++, () => befores++);
        Keys(Key.Escape);
        Assert.Contains("挑选魔法卡后继续战斗", Toasts);
        // Neither Escape nor a long wait may close the pick or choose a card, since the list is
        // read from the open panel next.
        Pass(20);
        Picture("pick");
        int wanted = Pick.magicCardList[2].id;

        // The focus starts on the middle card, so one step to the right reaches index 2.
        Keys(Key.Right, Key.Return);
        // A second choice while the first card is still being taken must change nothing. The save
        // already holds the wanted card before the panel has closed.
        Pick.SelectMagicCardItem(0);
        Assert.Equal([wanted], Save.bosschallengesave.GetEquipList());
        Pass(.7f);
        Picture("pick-taken");
        Until(() => Pick == null);
        Assert.Equal((1, 1), (befores, completions));
    }

    [Fact]
    public void ClosingTheGameDuringThePickKeepsTheCard()
    {
        MagicCardSelectPanel.GetInstance().Refresh(true, MagicCardSelectType.Challenge, _ => completions++);
        int wanted = Pick.magicCardList[1].id;
        Keys(Key.Return);
        // Restarts straight after the press, without waiting for the panel to close or its
        // callback to run.
        Restart();

        // A card that works at once goes to the used list and any other to the held list, so both
        // are joined to find the one card wherever it went.
        Assert.Equal([wanted], Run.GetEquipList().Concat(Run.usedEquipList));
        Assert.True(Save.GetCurrentUnLockRound()!.gainMagicCard);
    }

    [Fact]
    public void AFullBagDoesNotHoldTheRunUp()
    {
        // Fills the bag with ids that follow each other from Whetstone on. With no room left the
        // pick does not open, and its callback runs at once so that the run can go on.
        for (int i = 0; i < Player.BagSize; i++) RunMagicCards.Take(Data.GetMagicCard(Whetstone + i)!, isBoss: false);
        MagicCardSelectPanel.GetInstance().Refresh(true, MagicCardSelectType.Challenge, _ => completions++);

        Assert.Null(Pick);
        Assert.Equal(1, completions);
    }

    [Fact]
    public void CardsThatWorkAtOnceChangeTheRunAndAreNotHeld()
    {
        int hp = Run.Hp;
        int coins = Run.Coin;
        Run.teamlist = [new() { id = 101, star = 3 }, new() { id = 102, star = 2 }];
        // The star is taken twice: the first lifts the hero from 2 to 3, the second finds nobody
        // below 3 and changes nothing.
        foreach (int id in (int[])[Purse, Breather, ExtraStar, ExtraStar]) RunMagicCards.Take(Data.GetMagicCard(id)!, isBoss: false);
        Restart();

        Assert.Equal((hp + 2, hp + 2, coins + 3), (Run.Hp, Run.MaxHp, Run.Coin));
        Assert.Equal([3, 3], Run.teamlist.Select(hero => hero.star));
        Assert.Empty(Run.equipList);
    }

    [Fact]
    public void EverySpentCardCanBeReadBeforeItGoes()
    {
        var panel = MagicCardDetailPanel.GetInstance();
        panel.Open([new() { id = Soup }, new() { id = Whetstone, lv = 2 }], MagicCardSelectType.Challenge, _ => completions++);
        var card = panel.gcom.Button("magicCard");
        Pass(1.5f);
        Picture("spending");
        // The title changes when the second card takes over, so the first has been shown until
        // then. The callback comes once for both cards together.
        Until(() => card.Title == Data.GetMagicCard(Whetstone)!.name);
        Pass(.5f);
        Picture("spent-boss");
        Assert.True(card.Child("effect").ActiveInScene);

        Until(() => MagicCardDetailPanel.Current == null);
        Assert.Equal(1, completions);
    }

    [Theory]
    [InlineData("Lib", "MagicCard")]
    [InlineData("battle", "WideCard")]
    public void EveryCardsTextFitsAndTearsNoWord(string package, string layout)
    {
        var view = Engine.Ui.UiRoot.Open(package, layout);
        var effect = view.Text("effect");
        foreach (var card in Data.magicCardList)
        {
            // The item is made for what its constructor does, which is to write the card into the
            // shared view; the text is measured right after.
            _ = new MagicCardItem(view, card, MagicCardSelectType.Rank, isBoss: false);
            Assert.True(effect.TextSize.Y <= effect.Height && effect.TornWords == 0, card.name);
        }

        // Proves that the counter can find a torn word at all: at the width of one character, a
        // word of two characters has to break once.
        effect.Width = effect.FontSize;
        Assert.Equal(1, effect.SetVar("effect", "英雄").TornWords);
    }

    [Fact]
    public void SuppliesAreThreeDifferentPiecesThatAreNotHeld()
    {
        // Holds every Blue piece but the first, so the one Blue supply has a single candidate
        // left. The set difference then shows that the three pieces differ and that none is held.
        Run.equipList = [.. Data.GetLocalEquipIdListByQuality(Quality.Blue).Skip(1).Select(id => new EquipInfoVo { id = id })];
        SupplySelectPanel.GetInstance().Refresh(BattleSupplyType.Challenge, round: 2, null, null);
        var supplies = Assert.IsType<SupplySelectPanel>(Front);

        Assert.Equal([Quality.Blue, Quality.Green, Quality.Green], supplies.itemList.Select(piece => piece.quality));
        Assert.Equal(3, supplies.itemList.Select(piece => piece.id).Except(Run.GetEquipList()).Count());
    }

    [Fact]
    public void TheBagOfEquipmentShowsAPieceInDetail()
    {
        Run.equipList = [new() { id = 10201 }, new() { id = 10402 }];
        EquipBagPanel.GetInstance().Refresh(isChallengeRoundInfo: true, needShow: true);
        // One step to the right leads from the first piece to the second, whose name the detail
        // panel has to show.
        Keys(Key.Right, Key.Return);

        Assert.Contains(Data.GetLocalEquipById(10402)!.name, Assert.IsType<BagEquipDetailPanel>(Front).gcom.Text("name").Text);
    }
}

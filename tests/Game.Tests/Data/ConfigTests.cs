/*
 * Checks how GameConfig and PlatformConfig read their JSON files and what they answer where a
 * file, a list or an entry is missing. Most of the tests go through the Config helper, which
 * writes a file into the folder that DesignTest has made the resource folder and then loads it. A
 * damaged file ends in an exception instead of defaults.
 */
namespace Lampshore.Tests.Data;

public sealed class ConfigTests : DesignTest
{
    [Fact]
    public void WithoutAFileTheDefaultsGiveAnAnswerToEverything()
    {
        GameConfig.Init("absent");
        var config = GameConfig.GetInstance();
        Assert.Equal((8, 0), (config.GetCurrentCardLockNum(1), config.GetRoundCoinRank(1)));
        Assert.Equal(6, config.GetMaxHeroCount(BattleType.BattleRank, 1));
        Assert.Equal([new(1, 35), new(2, 30), new(3, 20)], config.GetCardPRB(BattleType.BattleRank, 7).ToList());
        Assert.Equal(1, config.recoverPowerSpace);
    }

    [Fact]
    public void AListsLastEntryServesAllLaterRounds()
    {
        var config = Config("""
            { "RoundCardNumRank": [3, 4, 5], "SerialWinList": [1, 2, 3], "spListAtt": [70], "RoundHeroCount": [1], "RoundHeroCount2": [2],
              "callheroProp2": [{ "cost": [1, 2], "prop": [90, 10] }], "recoverPowerSpace": 0 }
            """);
        // Rounds count from 1: round 2 reads the second entry, 4, while round 9 and also round 0
        // get the last one, 5.
        Assert.Equal([5, 4, 5], new[] { 0, 2, 9 }.Select(config.GetCurrentCardLockNum));
        // The reverse search: from a number of cards to the round that first has it, or 0 if none
        // does, as for 6.
        Assert.Equal([1, 2, 0], new[] { 3, 4, 6 }.Select(config.GetRoundOfCard));
        Assert.Equal([0, 1, 3], new[] { 0, 1, 7 }.Select(config.GetSerialWinCoin));
        // This list is the exception, as its last entry does not carry on: 70 belongs to 1 alone,
        // and 2 gets 0.
        Assert.Equal([0, 70, 0], new[] { 0, 1, 2 }.Select(config.GetSpAtt));
        Assert.Equal([1, 2], new[] { BattleType.BattleRank, BattleType.BattleChallenge }.Select(type => config.GetMaxHeroCount(type, 5)));
        Assert.Equal([new(1, 90), new(2, 10)], config.GetCardPRB(BattleType.BattleChallenge, 7).ToList());
        // An interval of 0 is raised to 1, and the maximum that the file leaves out is 1000.
        Assert.Equal((1, 1000), (config.recoverPowerSpace, config.MaxSp));
    }

    [Fact]
    public void OffersThatAreLeftOutCannotBeAfforded()
    {
        var config = Config("""{ "pieceCrystalCountPrice": ["5/40", "20", ""], "shopFixedItems": ["27,0,2,300", "27,0,2"] }""");
        // Counted from 1. An entry without a price costs 999, and a position past the end is
        // treated like an empty entry: one piece for 999.
        Assert.Equal([new(5, 40), new(20, 999), new(1, 999), new(1, 999)], new[] { 1, 2, 3, 5 }.Select(config.GetPieceCrystalCountPrice));
        // The last of four numbers is the price, the rest the reward. The entry with only three is
        // replaced, and the list is filled up to six goods.
        Assert.Equal(
            [("27,0,2", 300), .. Enumerable.Repeat(("22,0,1", 99999), 5)],
            config.GetShopFixedItemList().Select(goods => (goods.reward.ToSaveStr(), goods.price)));
    }

    [Theory]
    [InlineData("""{ "MaxSp": "full" }""", "tuning.json 已损坏（$.MaxSp）")]
    [InlineData("", "tuning.json 为空")]
    public void ADamagedFileStopsTheStart(string json, string said) =>
        Assert.Contains(said, Assert.Throws<DesignDataException>(() => Config(json)).Message);

    [Theory]
    [InlineData("north", true)]
    [InlineData("North", false)]
    public void AChannelSwitchNeedsTheExactName(string channel, bool listed)
    {
        File.WriteAllText(PathOf("channels.json"), """{ "onlykeyupList": ["north"], "weixincodehideList": ["north"] }""");
        PlatformConfig.Init("channels");
        Tavik.Instance.TavikChannelName = channel;
        // Both lists name the same channel but work in opposite ways: one switches a feature on,
        // the other hides one. The list for the payment warning is left out, which means no.
        Assert.Equal((listed, !listed), (PlatformConfig.isOnlyKeyUp(), PlatformConfig.isShowWeixinCode()));
        Assert.False(PlatformConfig.isPayWarning());
    }

    GameConfig Config(string json)
    {
        // The file has to be there before Init, which takes its name without the extension.
        File.WriteAllText(PathOf("tuning.json"), json);
        GameConfig.Init("tuning");
        return GameConfig.GetInstance();
    }
}

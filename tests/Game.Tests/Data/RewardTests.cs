/*
 * Tests Reward, the type, ID and count triple that other tables write as short text. The first
 * test covers parsing and writing back, the second what a reward shows to the player, and the last
 * its JSON form in saves.
 */
namespace Lampshore.Tests.Data;

public sealed class RewardTests : DesignTest
{
    [Theory]
    [InlineData("4,1002,5,9", "4,1002,5")]
    [InlineData(" 2, 0 ,100", "2,0,100")]
    [InlineData("40,1,1", "40,1,1")]
    [InlineData("4,1002", null)]
    [InlineData("4,x,5", null)]
    [InlineData("1,0,99999999999", null)]
    [InlineData("", null)]
    public void ItsTextIsThreeIntegers(string text, string? written)
    {
        // Assert.Throws wants exactly FormatException, so a count too large for an int has to
        // surface as that and not as an overflow. Spaces and a fourth field are dropped, and an
        // unknown type such as 40 still parses.
        if (written == null) Assert.Throws<FormatException>(() => new Reward(text));
        else Assert.Equal(written, new Reward(text).ToSaveStr());
    }

    [Theory]
    [InlineData("1,0,1", "金币", Quality.All, "ui://Lib/shopcoin")]
    [InlineData("5,0,1", "经验值", Quality.Green, "ui://Lib/exp")]
    [InlineData("20,0,2", "会员(30天)", Quality.Rainbow, "ui://Lib/UI_zjm_hy_1")]
    [InlineData("4,101,1", "阿灯碎片", Quality.Purple, "ui://Lib/hero101")]
    [InlineData("7,3,1", "白扇", Quality.Blue, "ui://Lib/chessplayer3")]
    [InlineData("14,1,1", "随机碎片", Quality.Orange, "ui://Lib/UI_Random4")]
    [InlineData("15,1,1", "大礼包", Quality.Orange, "ui://Lib/runepag_02")]
    [InlineData("15,9,1", "未知符文礼包", Quality.Purple, "ui://Lib/runepag_01")]
    [InlineData("9,0,1", "", Quality.Green, "")]
    [InlineData("40,0,1", "未知奖励", Quality.Green, "ui://Lib/UI_Random1")]
    [InlineData("24,9,1", "未知奖励", Quality.Green, "ui://Lib/UI_Random1")]
    public void ItLooksLikeItsKindOrItsRow(string text, string name, Quality quality, string shopIcon)
    {
        Table("Hero", "ID; Name; Quality; Icon", "101; 阿灯; 3; hero101");
        Table("ChessPlayerInfo", "ID; Name; Quality", "3; 白扇; 2");
        // Quality 4 has a weight of 10 against 90, yet the random card shows as Orange; the rune
        // bag below does the same. IDs without a row fall back to a name containing 未知.
        Table("RandomCard", "ID; Type", "1; 4,10,0/1,90,0");
        Table("RuneGiftBagInfo", "Id; Name; LevelAndRate", "1; 大礼包; 4,10|3,90");
        Load();
        var reward = new Reward(text);
        Assert.Equal((name, quality, shopIcon), (reward.GetName(), reward.GetQuality(), reward.GetIconUrl(box: true)));
    }

    [Fact]
    public void SavesHoldItsFieldsInAFixedForm()
    {
        const string Saved =
            """{"type":4,"id":101,"count":5,"quality":2,"desSmall":"","desBig":"","name":"","icon":"","vipReward":true"""
            + ""","extravalue":7,"state":1}""";
        var reward = Json.Read<Reward>(Saved)!;
        Assert.Equal(Saved, Json.Write(reward));
        // The copy constructor keeps the other fields, extravalue and state among them, but resets
        // vipReward and quality.
        Assert.Equal(Saved.Replace("true", "false").Replace("\"quality\":2", "\"quality\":0"), Json.Write(new Reward(reward)));
    }
}

/*
 * Checks the helpers of GameManager that turn numbers, targets, bonuses and names into text for
 * the player. They are called directly with fixed input, so the tests need the engine but no save.
 * The rows stand on both sides of the limits where the form of a text changes.
 */
namespace Lampshore.Tests.Core;

public sealed class TextHelperTests : EngineTest
{
    /// <summary>
    /// In the Chinese form a zero in the middle is left out, so 3605 seconds have no minutes, while
    /// 60 seconds keep their 00. withoutHours drops the hours only when there are none: 3600 still
    /// shows them. A negative time gives no text.
    /// </summary>
    [Theory]
    [InlineData(-1, true, false, "")]
    [InlineData(86400, false, false, "1天")]
    [InlineData(90000, true, false, "1天1小时")]
    [InlineData(3605, true, false, "01小时05秒")]
    [InlineData(60, true, false, "01分00秒")]
    [InlineData(59, false, false, "00:00:59")]
    [InlineData(59, false, true, "00:59")]
    [InlineData(3600, false, true, "01:00:00")]
    public void ACountdownShowsTheUnitsThatMatter(int seconds, bool chinese, bool withoutHours, string text) =>
        Assert.Equal(text, GameManager.TimeShowText(seconds, chinese, needUbb: false, withoutHours));

    /// <summary>
    /// Shortening starts at 100,000, or at 1,000 when early is set. The rest is cut off and not
    /// rounded, so 1,999 becomes 1k.
    /// </summary>
    [Theory]
    [InlineData(99_999, false, "99999")]
    [InlineData(100_000, false, "100k")]
    [InlineData(10_000_000, false, "10m")]
    [InlineData(1_999, true, "1k")]
    [InlineData(1_000_000, true, "1m")]
    public void LargeNumbersAreShortened(int number, bool early, string text) =>
        Assert.Equal(text, GameManager.ConvertNumberToLegalUnit(number, early));

    [Fact]
    public void DigitsBecomePicturesOfTheNumberFont() => Assert.Equal(
        "<img src='ui://Numbers/shuzi_1' width='50%' height='50%'/><img src='ui://Numbers/shuzi_xg' width='50%' height='50%'/>",
        GameManager.ConvertStringToImageHtmlString("1/", isWhite: false, scale: 50, convert: true));

    /// <summary>
    /// A count of 99 means all, and so does 0; other counts are named.
    /// </summary>
    [Theory]
    [InlineData(TargetType.RANGERANDOMENEMY, 2, "2名攻击距离内的敌方英雄")]
    [InlineData(TargetType.RANGERANDOMENEMY, 99, "攻击距离内的所有敌方英雄")]
    [InlineData(TargetType.MELEESELF, 3, "3名我方近战英雄")]
    [InlineData(TargetType.RANGEDENEMY, 0, "全部敌方远程英雄")]
    public void ATargetIsCountedUnlessAllAreMeant(TargetType kind, int count, string text) =>
        Assert.Equal(text, GameManager.GetTargetTypeStr(kind, count, convert: false));

    /// <summary>
    /// Levels count from 1, so level 2 lights the second value, 10. Attack is shown in percent and
    /// health as a plain number; an immunity has no value to show.
    /// </summary>
    [Theory]
    [InlineData(AttributeAddValueType.ADDATT, "我方全员攻击力增加[color=#999999]5%[/color]/[color=#00FF66]10%[/color]")]
    [InlineData(AttributeAddValueType.ADDHP, "我方全员体力增加[color=#999999]5[/color]/[color=#00FF66]10[/color]")]
    [InlineData(AttributeAddValueType.IMMUNEDEBUFF, "我方全员免疫负面状态")]
    public void ABonusShowsItsLevelsWithThePresentOneLit(AttributeAddValueType kind, string text)
    {
        var bonus = new AttributeAdd { addtype = kind, targettype = AttributeAddTargetType.ALL };
        Assert.Equal(text, GameManager.GetAttributeAddAllLevelValueDescribe(bonus, [5, 10], currentLevel: 2));
    }

    /// <summary>
    /// Characters without a known initial stay as they are, and so do brackets and Latin letters.
    /// </summary>
    [Theory]
    [InlineData("魔法水晶", "mfsj")]
    [InlineData("啊座(A)", "az(A)")]
    [InlineData("嗥盦", "嗥盦")]
    public void CommonCharactersHaveAPinyinInitial(string text, string initials) => Assert.Equal(initials, GameManager.GetFirstPy(text));
}

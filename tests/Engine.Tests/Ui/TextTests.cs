/*
 * Checks how the engine's labels measure, break, shrink and draw text. A typical test builds a
 * label through Label, which puts it on the root with letters of size 20, then sets Text and reads
 * Size or TextSize at once, without running a frame. Expected sizes are therefore multiples of 20,
 * and a label of width 80 holds four characters. Where the look matters, pixels or whole drawings
 * are compared instead. The tests of line breaks also depend on the word list that the constructor
 * sets.
 */
using System.Numerics;
using Lampshore.Engine.Ui;
using SkiaSharp;

namespace Lampshore.Tests.Ui;

public class TextTests : UiTest
{
    /// <summary>
    /// The list is shared by the whole program, so it has to be in place before a text is laid out.
    /// 星棋, for one, is a word here, so a line that ends between its two characters tears it.
    /// </summary>
    public TextTests() => WordList.Known = new(
        "灯洲", "星棋", "攻击", "攻击力", "增加", "距离", "敌方", "眩晕", "英雄", "合成", "力气", "棋盘", "不许", "动手", "打人", "全员", "击败", "敌人", "立即",
        "阵亡", "回复");

    /// <summary>Every Chinese character is 20 wide, and every line 20 high.</summary>
    UiText Label(string attributes = "") => Show($"""<text name="t" size="20" lead="1" {attributes}/>""").Text("t");

    /// <summary>
    /// A closing size tag returns to the size around it: 30 + 40 + 20 makes 90, and the tallest
    /// letter gives the height of 40. A backslash followed by n breaks the line just as a real
    /// newline does. A picture takes 2 more than its own width: half of dot's 40 is 20, measured as
    /// 22. An unset variable without a default shows nothing, and an empty text still has the
    /// height of one line.
    /// </summary>
    [Theory]
    [InlineData("灯洲", 40, 20)]
    [InlineData("灯\n洲星\\n棋", 40, 60)]
    [InlineData("[color=#FF0000,#00FF00]灯[/color][/color][u][b]洲[/size]", 40, 20)]
    [InlineData("[color=none][size=big]灯", 20, 20)]
    [InlineData("[size=40]灯[/size]洲", 60, 40)]
    [InlineData("[size=40][size=30][b]灯[/size]洲[/size]星", 90, 40)]
    [InlineData("<img src='ui://T/dot' width='50%' height='150%'/>", 22, 30)]
    [InlineData("<img src=ui://T/dot width=50%/>", 22, 20)]
    [InlineData("<img src = 'ui://T/dot'width='10' height=8 />", 12, 20)]
    [InlineData("{a=灯}{b}", 20, 20)]
    [InlineData("", 0, 20)]
    public void ItIsMeasuredAsSoonAsItIsSet(string text, float width, float height)
    {
        var label = Label();
        label.Text = text;
        Assert.True(Vector2.Distance(new(width, height), label.Size) < .1f, $"{label.Size}");
        // No point is asked for, but the picture is drawn all the same, so broken markup must get
        // through drawing as well as measuring.
        ColorsAt();
    }

    /// <summary>
    /// Four characters fill a line. The comma would be the first of line two, so a character has to
    /// go down with it and three lines are needed. The 21 digits have no place to break and are
    /// split anyway, to stay within the width.
    /// </summary>
    [Theory]
    [InlineData("灯洲星棋灯洲星棋", 2)]
    [InlineData("灯洲星棋，灯洲星", 3)]
    [InlineData("灯洲星 12345 灯洲", 3)]
    [InlineData("123456789012345678901", 3)]
    public void LinesBreakBetweenWordsAndNeverBeforePunctuation(string text, int lines)
    {
        var label = Label("w='80'");
        label.Text = text;
        Assert.Equal(20 * lines, label.Height);
        Assert.InRange(label.TextSize.X, 1, 80.5f);
    }

    /// <summary>
    /// Eight characters fill a line. Nine would leave one over, so they become 5 + 4, and seventeen
    /// become 6 + 6 + 5; twelve may stay 8 + 4. A character after a written newline may stand
    /// alone, while a question mark is not company enough: 灯? draws two more characters down.
    /// </summary>
    [Theory]
    [InlineData("灯洲星棋灯洲星棋灯", 5, 2)]
    [InlineData("灯洲星棋灯洲星棋灯洲星棋灯洲星棋灯", 6, 3)]
    [InlineData("灯洲星棋灯洲星棋灯洲星棋", 8, 2)]
    [InlineData("灯洲星棋灯洲\n棋", 6, 2)]
    [InlineData("灯洲星棋灯洲星棋灯?", 6, 2)]
    public void NoCharacterIsLeftAloneInTheLastLine(string text, int longest, int lines)
    {
        var label = Label("w='160'");
        label.Text = text;
        Assert.Equal(20 * longest, label.TextSize.X, tolerance: .1f);
        Assert.Equal(20 * lines, label.TextSize.Y);
    }

    /// <summary>A slash stands for each break.</summary>
    [Theory]
    [InlineData("攻击力/增加5%", 6)]
    [InlineData("灯洲星棋灯洲/星棋12%", 8)]
    [InlineData("4名攻击距离内的/敌方英雄眩晕0.8秒", 10)]
    [InlineData("三张一样的英雄会合成一位两星的，/力气大一截。", 17)]
    [InlineData("上了棋盘，就不许动手打人。/要打，让它们打。", 15)]
    [InlineData("我方全员/击败1个敌人", 6)]
    [InlineData("立即让一位英雄/升1星", 8)]
    [InlineData("英雄阵亡时/全员回复", 6)]
    [InlineData("拿满三颗星的路，不用再走，/按“扫荡”就行。", 14)]
    public void LinesBreakWhereThatReadsWell(string lines, int charactersInLine)
    {
        // The left side has its breaks written in and no limit to its width; the right side must
        // find the same breaks by itself, for instance within 120 for 6 characters.
        Assert.Equal(Drawn(lines.Replace("/", "\n"), float.PositiveInfinity), Drawn(lines.Replace("/", ""), 20 * charactersInLine));

        static object? Drawn(string text, float widest) =>
            new TextLayout(text, TextStyle.Plain with { Size = 20 }, hasTags: true, widest).ToArtwork(new(400, 400), Ink.UsualTint);
    }

    [Fact]
    public void NothingMovesWhileATextIsTyped()
    {
        // A label of 48 has room for one picture of 40 in a line, so the two points lie on the
        // first and the second picture. Each picture counts as one letter, and the size must
        // include the letters that are still hidden.
        var label = Label("w='48' align='right' text='[img=ui://T/dot][img=ui://T/dot]'");
        var size = label.TextSize;
        SKColor ground = ColorsAt((1900, 1000))[0];
        SKColor[][] steps = [[ground, ground], [SKColors.Lime, ground], [SKColors.Lime, SKColors.Lime]];
        foreach (var (letters, colors) in steps.Index())
        {
            label.LettersShown = letters;
            Assert.Equal((size, string.Join(' ', colors)), (label.TextSize, string.Join(' ', ColorsAt((28, 10), (28, 30)))));
        }
    }

    /// <summary>
    /// Nine characters need three lines at 20, but at 16 five of them take 80 and two lines take
    /// 32. Four written lines would have to go down to 10 to fit, so they stop at the least size
    /// and stand out: 4 × 12 = 48.
    /// </summary>
    [Theory]
    [InlineData("灯洲星棋灯洲星棋", 40)]
    [InlineData("灯洲星棋灯洲星棋灯", 32)]
    [InlineData("灯\n洲\n星\n棋", 48)]
    public void LettersGetSmallerUntilTheLinesFitButNoSmallerThanTheLeast(string text, float height)
    {
        var label = Label("w='81' h='40' least='12'");
        label.Text = text;
        Assert.Equal(height, label.TextSize.Y, tolerance: .1f);
    }

    /// <summary>Three characters fit a line, and four that are a step smaller.</summary>
    [Theory]
    [InlineData(60, 60)]
    [InlineData(40, 36)]
    public void AnotherLineOrElseSlightlySmallerLettersSpareItATornWord(float height, float textHeight)
    {
        var label = Label($"w='74' h='{height}' least='12'");
        label.Text = "灯洲星棋灯洲";
        Assert.Equal((textHeight, 0), (MathF.Round(label.TextSize.Y), label.TornWords));
    }

    /// <summary>If each were sought to the text's end, this would take hours.</summary>
    [Fact]
    public void TagsThatNeverEndHoldNothingUp() =>
        Assert.Empty(Markup.PicturesIn(string.Concat(Enumerable.Repeat("<img src='", 300_000))));

    /// <summary>
    /// Cell and 12 are defaults, which SetVar overrides. The lime pixel shows that the picture was
    /// looked up under the filled-in name; the second text gives n no default, so its 3 can only
    /// come from the earlier SetVar.
    /// </summary>
    [Fact]
    public void VariablesAreFilledInPicturesTooAndOutlastTheText()
    {
        var label = Label("text='[img=ui://T/{kind=Cell}]{n=12}'");
        label.SetVar("kind", "dot").SetVar("n", 3);
        Assert.Equal("[img=ui://T/dot]3", label.FilledText);
        Assert.Equal([SKColors.Lime], ColorsAt((20, 10)));
        label.Text = "{n}关";
        Assert.Equal("3关", label.FilledText);
    }

    /// <summary>
    /// Read as a tag, [b] leaves no letters and no width. Switching HasTags must lay the same text
    /// out again without a new assignment.
    /// </summary>
    [Fact]
    public void WithoutTagsBracketsStandForThemselves()
    {
        var label = Label("text='[b]'");
        Assert.Equal(0, label.Width);
        label.HasTags = false;
        Assert.True(label.Width > 0);
    }

    /// <summary>
    /// Glyph 0 is what a font shows for a missing character. Two of these characters lie beyond 16
    /// bits, hence the runes instead of chars, and U+10FFFD is for private use, so the face needs
    /// an answer even for that.
    /// </summary>
    [Theory]
    [InlineData("body")]
    [InlineData("serif")]
    [InlineData("numbers")]
    public void EveryFaceShowsSomethingForTheRarestCharacter(string face) =>
        Assert.All("7灯垚喆玥犇龘𠮷\U0010FFFD".EnumerateRunes(), rune => Assert.NotEqual(0, FontFace.Named(face).GlyphOf(rune.Value).Id));
}

using System.Text.RegularExpressions;

namespace Lampshore.Game;

// Colours, icons, numbers and phrases as rich text.
public partial class GameManager
{
    /// <summary>The size of digit pictures inside a sentence, in percent.</summary>
    public const int DigitScale = 60;

    /// <summary>As a target count: everybody within reach.</summary>
    const int AllInRange = 99;

    static readonly string[] vocationIcons =
        ["tubiao_kong", "tubiao_zhanshi", "tubiao_cike", "tubiao_sheshou", "tubiao_fashi", "tubiao_zhiyuan"];

    public static string GetQualityColor(Quality quality) => quality switch
    {
        Quality.Blue => "#37E5FF",
        Quality.Purple => "#FF3DF5",
        Quality.Orange => "#FFF314",
        _ => "#00FF66",
    };

    /// <summary>Equipment, magic cards and missions write their blue a shade greener than heroes do.</summary>
    public static string GetItemQualityColor(Quality quality) => quality == Quality.Blue ? "#12FFFB" : GetQualityColor(quality);

    /// <param name="id">A commander's id; empty for a boss, none for a mirror image.</param>
    public static string GetHeadIcon(string? id) => id switch
    {
        null => "ui://battle/mirror",
        "" => "ui://battle/battle_boss_mark",
        _ => "ui://Lib/chessplayer" + id,
    };

    /// <summary>The icon's name in the package "Lib".</summary>
    public static string GetVocationIconUrl(int vocation) =>
        vocationIcons.ElementAtOrDefault(vocation) ?? throw new ArgumentOutOfRangeException(nameof(vocation), vocation, "has no icon");

    /// <summary>A vocation's icon inside a line of text; nothing at scale 0 or for a vocation without one.</summary>
    public static string VocationImage(VocationType vocation, float scale) =>
        scale != 0 && vocationIcons.ElementAtOrDefault((int)vocation) is { } icon ? InlineImage("ui://Lib/" + icon, scale) : "";

    /// <summary>The picture of something to pay with, to stand in a line of text.</summary>
    public static string GetIconUbb(RewardType kind, int scale)
    {
        bool hasOwnIcon = kind is RewardType.Diamond or RewardType.Crystal or RewardType.SilverCoin or RewardType.ChallengeTicket
            or RewardType.MagicDrug or RewardType.RageDrug or (>= RewardType.OneCoinVoucher and <= RewardType.TenDiamondVoucher);
        string url = new Reward(hasOwnIcon ? kind : RewardType.Coin, 0, 1).GetIconUrl(box: false);
        return $"<img src={url} width={scale}% height={scale}% />";
    }

    /// <summary>A picture inside a line of text, at <paramref name="scale"/> percent of its size.</summary>
    public static string InlineImage(string url, float scale) => $"<img src='{url}' width='{scale}%' height='{scale}%'/>";

    /// <summary>Every character as a picture of the number font; the text as it is unless <paramref name="convert"/> is set.</summary>
    public static string ConvertStringToImageHtmlString(string text, bool isWhite, int scale, bool convert)
    {
        if (!convert) return text;
        string font = isWhite ? "ui://Numbers/number_" : "ui://Numbers/shuzi_";
        return string.Concat(text.Select(character => InlineImage(character == '/' ? font + "xg" : font + character, scale)));
    }

    public static string ConvertNumberToImageHtmlString(int number, bool isWhite, int scale, bool convert) =>
        ConvertStringToImageHtmlString(number.ToString(), isWhite, scale, convert);

    /// <summary>A number, sign or label in the number font, at the size for sentences.</summary>
    public static string Digits(object number, bool isWhite = true, bool convert = true) =>
        ConvertStringToImageHtmlString($"{number}", isWhite, DigitScale, convert);

    /// <summary>A sentence without tags, with its numbers in that font.</summary>
    public static string NumbersInDigits(string sentence, bool isWhite) =>
        PlainNumber().Replace(sentence, number => Digits(number.Value, isWhite));

    /// <summary>Shortens a large number with "k" or "m"; <paramref name="bottom"/> does so as early as possible.</summary>
    public static string ConvertNumberToLegalUnit(int number, bool bottom) =>
        number < (bottom ? 1_000 : 100_000) ? $"{number}"
        : number < (bottom ? 1_000_000 : 10_000_000) ? $"{number / 1_000}k"
        : $"{number / 1_000_000}m";

    /// <summary>A countdown that counts no days: "49:05:03".</summary>
    public static string ClockText(TimeSpan time) => $"{(int)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}";

    /// <summary>A countdown: "1天1小时", "01小时05秒" or "01:00:05". Nothing for a negative time.</summary>
    /// <param name="needUbb">The numbers are pictures.</param>
    /// <param name="dontshowh">The form with colons leaves out zero hours.</param>
    public static string TimeShowText(int seconds, bool showChinese, bool needUbb, bool dontshowh)
    {
        if (seconds < 0) return "";
        var time = TimeSpan.FromSeconds(seconds);
        if (time.Days > 0) return Number(time.Days, "0") + "天" + (time.Hours > 0 ? Number(time.Hours, "0") + "小时" : "");

        string h = Number(time.Hours), m = Number(time.Minutes), s = Number(time.Seconds);
        if (showChinese) return (time.Hours > 0 ? h + "小时" : "") + (time.Minutes > 0 ? m + "分" : "") + s + "秒";
        return dontshowh && time.Hours == 0 ? $"{m}:{s}" : $"{h}:{m}:{s}";

        string Number(int number, string format = "00") => Digits(number.ToString(format), convert: needUbb);
    }

    /// <summary>Whom a skill or buff picks.</summary>
    /// <param name="value">How many; for <see cref="TargetType.VOCATIONSELF"/> the vocation.</param>
    public static string GetTargetTypeStr(TargetType targettype, int value, bool convert)
    {
        string count = Digits(value, convert: convert) + "名", countOrAll = value < 1 ? "全部" : count;
        return targettype switch
        {
            TargetType.RANGERANDOMSELF => count + "攻击距离内的我方英雄",
            TargetType.RANGERANDOMENEMY => value == AllInRange ? "攻击距离内的所有敌方英雄" : count + "攻击距离内的敌方英雄",
            TargetType.RANDOMSELF => count + "随机我方英雄",
            TargetType.RANDOMENEMY => count + "随机敌方英雄",
            TargetType.LOWHPSELF => count + "体力较少的我方英雄",
            TargetType.LINEENEMY => "同一行的所有敌方英雄",
            TargetType.LOWSPSELF => count + "技能值较少的我方英雄",
            TargetType.HIGHSPENEMY => count + "技能值较高的敌方英雄",
            TargetType.ALLSELF => "所有我方英雄",
            TargetType.ALLENEMY => "所有敌方英雄",
            TargetType.SELF => "自身",
            TargetType.VOCATIONSELF => "所有我方" + ((VocationType)value).Description(),
            TargetType.TARGETHERO => "交战敌方",
            TargetType.LINEENEMYFOWARD => "前方同一行的所有敌方英雄",
            TargetType.MELEESELF => countOrAll + "我方近战英雄",
            TargetType.RANGEDSELF => countOrAll + "我方远程英雄",
            TargetType.MELEEENEMY => countOrAll + "敌方近战英雄",
            TargetType.RANGEDENEMY => countOrAll + "敌方远程英雄",
            TargetType.HIGHESTATTACKENEMY => "攻击最高的敌方英雄",
            TargetType.HIGHESTHPPERENEMY => "体力百分比最高的敌方英雄",
            TargetType.LOWESTHPPERENEMY => "体力百分比最低的敌方英雄",
            TargetType.LINERETURNENEMY => "向前直线移动并返回时的敌方英雄",
            TargetType.BOSS => "BOSS",
            _ => "",
        };
    }

    /// <summary>A bonus's title, then its value at every level with the current one lit: "攻击力增加5%/10%/15%".</summary>
    public static string GetAttributeAddAllLevelValueDescribe(AttributeAdd attributeAdd, IReadOnlyList<float> values, int currentLevel)
    {
        string title = attributeAdd.GetDescribe(ishave: false);
        if (attributeAdd.LevelValueUnit is not { } unit) return title;
        return title + string.Join('/', values.Select((value, i) => $"[color={Colour(i + 1)}]{value}{unit}[/color]"));

        string Colour(int level) => level == currentLevel ? "#00FF66" : "#999999";
    }

    /// <summary>For what a player wrote, where it is put into a text that has tags or variables.</summary>
    public static string WithoutMarkup(string text) =>
        string.Concat(text.Select(sign => "[]{}<>".IndexOf(sign) is >= 0 and var place ? "［］｛｝＜＞"[place] : sign));

    /// <summary>The first pinyin letter of every common Chinese character, to order names by: "金币" gives "jb".</summary>
    public static string GetFirstPy(string text) => string.Concat(text.Select(Pinyin.Initial));

    [GeneratedRegex(@"\d+(\.\d+)?%?")]
    private static partial Regex PlainNumber();
}

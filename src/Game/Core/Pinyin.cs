using System.Text;

namespace Lampshore.Game;

/// <summary>GB2312 lists the common characters in pinyin order, so a character's code tells its first letter.</summary>
static class Pinyin
{
    const string Letters = "abcdefghjklmnopqrstwxyz";
    const int LastCode = 0xD7F9;

    static readonly int[] firstCodes =
    [
        0xB0A1, 0xB0C5, 0xB2C1, 0xB4EE, 0xB6EA, 0xB7A2, 0xB8C1, 0xB9FE, 0xBBF7, 0xBFA6, 0xC0AC, 0xC2E8,
        0xC4C3, 0xC5B6, 0xC5BE, 0xC6DA, 0xC8BB, 0xC8F6, 0xCBFA, 0xCDDA, 0xCEF4, 0xD1B9, 0xD4D1,
    ];

    static readonly Encoding gb2312 = CodePagesEncodingProvider.Instance.GetEncoding("gb2312")!;

    /// <summary>Any other character stays as it is.</summary>
    public static char Initial(char character)
    {
        // The encoding also knows a later extension, which fills the gaps below 0xA1 in no pinyin order.
        if (gb2312.GetBytes([character]) is not [var high, >= 0xA1 and var low]) return character;
        int code = high << 8 | low;
        return code < firstCodes[0] || code > LastCode ? character : Letters[Array.FindLastIndex(firstCodes, first => first <= code)];
    }
}

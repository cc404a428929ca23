/*
 * Parses, orders and prints release numbers of one to three parts. Parse and Current both go
 * through TryParse: on bad text Parse throws, while Current falls back to 0.0, which no parsed
 * release is below. The operators all rest on CompareTo.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Lampshore.Game;

/// <summary>The number of a release, compared part by part: 1.10 comes after 1.9, and 1.3 is the same as 1.3.0.</summary>
public readonly record struct Release(int Major, int Minor = 0, int Patch = 0) : IComparable<Release>, IParsable<Release>
{
    const int MostParts = 3;

    /// <summary>This game's own.</summary>
    public static Release Current => TryParse(GameConfig.GetInstance().releaseVer, null, out var release) ? release : default;

    public static bool operator <(Release left, Release right) => left.CompareTo(right) < 0;

    public static bool operator >(Release left, Release right) => left.CompareTo(right) > 0;

    public static bool operator <=(Release left, Release right) => left.CompareTo(right) <= 0;

    public static bool operator >=(Release left, Release right) => left.CompareTo(right) >= 0;

    public static Release Parse(string text, IFormatProvider? provider) =>
        TryParse(text, provider, out var release) ? release : throw new FormatException($"'{text}' is no release");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Release release)
    {
        // Parts left unwritten stay 0, so "1.3" gives 1, 3, 0.
        int[] parts = new int[MostParts];
        string[] written = text?.Split('.') ?? [];
        bool isRelease = written.Length is > 0 and <= MostParts;
        // NumberStyles.None admits digits only, so "1.-2", "1. 2" and "1..2" fail, and the first
        // bad part ends the loop.
        for (int i = 0; isRelease && i < written.Length; i++)
            isRelease = int.TryParse(written[i], NumberStyles.None, CultureInfo.InvariantCulture, out parts[i]);
        release = isRelease ? new(parts[0], parts[1], parts[2]) : default;
        return isRelease;
    }

    /// <summary>
    /// Tuples compare from the left as numbers: 1.10 against 1.9 ties on 1, then 10 beats 9.
    /// </summary>
    public int CompareTo(Release other) => (Major, Minor, Patch).CompareTo((other.Major, other.Minor, other.Patch));

    /// <summary>
    /// A zero patch is dropped, yet the text parses back to an equal value.
    /// </summary>
    public override string ToString() => Patch > 0 ? $"{Major}.{Minor}.{Patch}" : $"{Major}.{Minor}";
}

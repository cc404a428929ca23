namespace Lampshore.Game;

/// <summary>An offer of <paramref name="count"/> hero pieces for <paramref name="price"/> crystals.</summary>
public sealed record PieceCrystalCountPrice(int count = 1, int price = 999)
{
    public static string ToDefaultString() => "1/999";
}

namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class BattleManager
{
    /// <summary>The places of the bench.</summary>
    public const int HandCardMax = 8;

    /// <summary>What a hero of that quality costs.</summary>
    public int GetCallheroCoin(Quality quality) => quality is >= Quality.Blue and <= Quality.Orange ? (int)quality : 1;

    /// <summary>A line of a unit's log of changes.</summary>
    /// <param name="type">1 for skill points, otherwise health.</param>
    public static string HpChangeRecordString(Hero? attacker, string attackName, int changeValue, bool damage, int type)
    {
        string source = attacker == null
            ? "[color=#50FC24]未知攻击者[/color]"
            : $"{attacker.heroinfo.GetUbbColorNameByQuality()} ({attacker.star}星)";
        var (colour, sign) = damage ? ("#CC0000", '-') : ("#00CC00", '+');
        return $"{source} [color={colour}]{attackName}[/color] {(type == 1 ? "SP" : "HP")} {sign}{changeValue}";
    }
}

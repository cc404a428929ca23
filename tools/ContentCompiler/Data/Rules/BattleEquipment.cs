/*
 * Adds an Equip row with the same id for every MagicCard row, renaming some columns and copying
 * the rest.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>Every magic card's twin among the battle equipment.</summary>
sealed class BattleEquipment : Rule
{
    /// <summary>
    /// Only columns with the same name in both tables belong here; Apply maps the renamed ones
    /// itself.
    /// </summary>
    static readonly string[] Shared = ["Name", "Icon", "Quality", "AddType", "TargetType", "ExtraValue"];

    public override string[] Makes => ["Equip"];

    public override void Apply(Tables tables)
    {
        foreach (var card in tables["MagicCard"])
        {
            var twin = tables["Equip"].Add(card,
                ("ID", card["Id"]), ("TargetID", card["TargetId"]), ("Introduce", card["Des"]), ("value", card["ChallengeValue"]),
                ("DifId", card["group"]), ("Pool", card["pools"]));
            foreach (string column in Shared) twin.Set(column, card[column]);
        }
    }
}

/*
 * Turns one talent row into read-only fields, with its effect gathered in one AttributeAdd.
 */
namespace Lampshore.Game;

/// <summary>A commander's talent.</summary>
public sealed class ChessTalent(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name"), des = row.Text("Des"), icon = row.Text("Icon");

    /// <summary>
    /// The casts keep the row's numbers as they are, so the values of both enums must match the
    /// table's.
    /// </summary>
    public readonly AttributeAdd attributeAdd = new()
    {
        addtype = (AttributeAddValueType)row.Int("AddType"),
        targettype = (AttributeAddTargetType)row.Int("TargetType"),
        addvalue = row.Int("AddValue"),
    };

    /// <summary>The commander's level from which it works.</summary>
    public readonly int activeLevel = row.Int("ActiveLv");
}

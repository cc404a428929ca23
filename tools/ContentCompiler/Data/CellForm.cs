using System.Globalization;
using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>SQLite's storage classes. The game's readers accept only the one they expect.</summary>
public enum StorageClass { Integer, Real, Text }

/// <summary>A figure, picture, effect or sound that a row names, by the address under which the game asks for it.</summary>
public readonly record struct Asset(string Kind, string Address)
{
    public const string Figure = "figure", Picture = "picture", Effect = "effect", Sound = "sound";
}

/// <summary>What the cells of a column look like.</summary>
public abstract class CellForm
{
    public virtual StorageClass Storage => StorageClass.Text;

    /// <summary>What is wrong with a cell; none when it has this form.</summary>
    public abstract string? Fault(string cell, Tables tables);

    /// <summary>The pictures, effects or sounds that a well-formed cell names.</summary>
    public virtual IEnumerable<Asset> Assets(string cell, Tables tables) => [];

    /// <summary>Whether a faulty cell was meant to have this form, so that this form's complaint is the one that helps.</summary>
    public virtual bool WasMeant(string cell, Tables tables) => true;
}

sealed class WholeForm(int least, int most) : CellForm
{
    public override StorageClass Storage => StorageClass.Integer;

    public override string? Fault(string cell, Tables tables) =>
        !int.TryParse(cell, NumberStyles.AllowLeadingSign, null, out int number) ? $"expected a whole number, found '{cell}'"
        : number < least || number > most ? $"expected {least} to {most}, found {cell}"
        : null;

    public override bool WasMeant(string cell, Tables tables) => least < most;
}

/// <summary>
/// A value of one of the game's enums, or of a part of it ("Quality.Green~Orange"). One called NULL stands for none, so a column that may be
/// without has to say so (";0").
/// </summary>
sealed class KindForm(string written, Type kinds, int least, int most) : CellForm
{
    static readonly Dictionary<string, Type> known = typeof(GameManager).Assembly.GetTypes()
        .Where(type => type is { IsEnum: true, IsNested: false }).ToDictionary(type => type.Name);

    public override StorageClass Storage => StorageClass.Integer;

    /// <summary>None when that names no enum, or not its values.</summary>
    public static KindForm? Parse(string word)
    {
        string[] parts = word.Split('.', '~');
        if (!known.TryGetValue(parts[0], out var kinds)) return null;
        if (parts.Length == 1) return new(word, kinds, int.MinValue, int.MaxValue);
        return Enum.TryParse(kinds, parts[1], out object? first) && Enum.TryParse(kinds, parts[^1], out object? last)
            ? new(word, kinds, (int)first, (int)last)
            : null;
    }

    public override string? Fault(string cell, Tables tables) =>
        int.TryParse(cell, out int value) && value >= least && value <= most
            && Enum.GetName(kinds, value) is { } name && !name.Equals("null", StringComparison.OrdinalIgnoreCase)
        ? null
        : $"{written} has no value '{cell}'";

    public override bool WasMeant(string cell, Tables tables) => least < most;
}

sealed class RealForm : CellForm
{
    public override StorageClass Storage => StorageClass.Real;

    public override string? Fault(string cell, Tables tables) =>
        Formula.IsNumber(cell, out _) ? null : $"expected a number, found '{cell}'";
}

sealed class TextForm(int shortest, int longest) : CellForm
{
    public override string? Fault(string cell, Tables tables) =>
        cell.Length < shortest ? "must not be empty"
        : cell.Length > longest ? $"'{cell}' has {cell.Length} characters, its place holds {longest}"
        : null;

    public override bool WasMeant(string cell, Tables tables) => longest > 0;
}

/// <summary>The name of a picture, effect or sound within its folders. That it exists is checked later, when those are compiled.</summary>
sealed class AssetForm(string kind, string[] folders) : CellForm
{
    public override string? Fault(string cell, Tables tables) => cell is "" or "0" ? $"no {kind} is named" : null;

    public override IEnumerable<Asset> Assets(string cell, Tables tables) => [new(kind, string.Join('/', [.. folders, cell]))];
}

sealed class ReferenceForm(string table) : CellForm
{
    public override StorageClass Storage => StorageClass.Integer;

    public override string? Fault(string cell, Tables tables) =>
        int.TryParse(cell, out int id) && tables[table].Find(id) != null ? null : $"{table} has no row '{cell}'";
}

/// <summary>A number that the game reads as text.</summary>
sealed class AsTextForm(CellForm number) : CellForm
{
    public override string? Fault(string cell, Tables tables) => number.Fault(cell, tables);
}

sealed class ListForm(char separator, CellForm item) : CellForm
{
    public override string? Fault(string cell, Tables tables) =>
        cell.Split(separator).Select(piece => item.Fault(piece, tables)).FirstOrDefault(fault => fault != null);

    public override IEnumerable<Asset> Assets(string cell, Tables tables) =>
        cell.Split(separator).SelectMany(piece => item.Assets(piece, tables));
}

sealed class TupleForm(string written, char separator, CellForm[] parts) : CellForm
{
    public override string? Fault(string cell, Tables tables) => cell.Split(separator) is var pieces && pieces.Length == parts.Length
        ? parts.Zip(pieces, (part, piece) => part.Fault(piece, tables)).FirstOrDefault(fault => fault != null)
        : $"expected {written}, found '{cell}'";

    /// <summary>Tuples are told apart by their plain numbers: the kind of a reward, the hero flag of a unit.</summary>
    public override bool WasMeant(string cell, Tables tables) =>
        parts.Zip(cell.Split(separator), (part, piece) => part.WasMeant(piece, tables) || part.Fault(piece, tables) == null)
            .All(fits => fits);
}

sealed class ChoiceForm(string written, CellForm[] choices) : CellForm
{
    public override StorageClass Storage => choices.Max(choice => choice.Storage);

    public override string? Fault(string cell, Tables tables) => Matching(cell, tables) != null
        ? null
        : Meant(cell, tables)?.Fault(cell, tables) ?? $"expected {written}, found '{cell}'";

    public override IEnumerable<Asset> Assets(string cell, Tables tables) =>
        Matching(cell, tables)?.Assets(cell, tables) ?? [];

    public override bool WasMeant(string cell, Tables tables) => Meant(cell, tables) != null;

    CellForm? Matching(string cell, Tables tables) => Array.Find(choices, choice => choice.Fault(cell, tables) == null);

    CellForm? Meant(string cell, Tables tables) =>
        choices.Where(choice => choice.WasMeant(cell, tables)).ToArray() is [var one] ? one : null;
}

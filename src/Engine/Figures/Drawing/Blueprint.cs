using System.Numerics;

namespace Lampshore.Engine.Figures;

/// <summary>The edge of a weapon that leaves a ribbon of light while the slot "trail" shows.</summary>
readonly record struct Blade(int Bone, Vector2 Outer, Vector2 Inner)
{
    public static Blade Read(DataLine line, Rig rig) =>
        new(rig.Bone(line.Word(0), line), line.Point(line.Word(1)), line.Point(line.Word(2)));
}

/// <summary>An outfit's parts taken apart into pieces, in drawing order.</summary>
sealed class Blueprint
{
    /// <param name="large">With the fine detail that only large pictures have room for.</param>
    public Blueprint(Outfit outfit, bool large)
    {
        Outfit = outfit;
        var parts = outfit.Parts.Select(use => (Use: use, Lines: outfit.Skin.Select(use.Part.Children, large).ToList())).ToList();
        var hidden = parts.SelectMany(part => HiddenBy(part.Lines)).ToHashSet();
        List<string> groups = [.. outfit.Rig.Groups];
        List<Piece> pieces = [];
        foreach (var (use, lines) in parts)
        {
            foreach (var line in lines)
            {
                switch (line.Key)
                {
                    // A helmet hides the hair, but not a lock of hair that it brings itself.
                    case "piece" when hidden.Contains(line.Word(0)) && !HiddenBy(lines).Contains(line.Word(0)): break;
                    case "piece": pieces.Add(new(line, outfit, use, large)); break;
                    case "trail": Blades.Add(Blade.Read(line, outfit.Rig)); break;
                    case "order": MoveGroup(groups, line); break;
                    case "hides" or "hold" or "style" or "anim": break;
                    default:
                        if (!Rig.Takes(line)) throw line.Error($"a recipe or part has no line '{line.Key}'");
                        break;
                }
            }
        }
        Pieces = [.. pieces.OrderBy(piece => groups.IndexOf(piece.Slot.Group)).ThenBy(piece => piece.SlotIndex)];
    }

    public Outfit Outfit { get; }
    public List<Piece> Pieces { get; }
    public List<Blade> Blades { get; } = [];

    static IEnumerable<string> HiddenBy(List<DataLine> part) => part.Where(line => line.Key == "hides").SelectMany(line => line.Words);

    /// <summary>"order armF head" draws the group armF right after the group head.</summary>
    static void MoveGroup(List<string> groups, DataLine line)
    {
        if (!groups.Remove(line.Word(0)) || !groups.Contains(line.Word(1)))
            throw line.Error("expected 'order GROUP GROUP' with two groups of the rig");
        groups.Insert(groups.IndexOf(line.Word(1)) + 1, line.Word(0));
    }
}

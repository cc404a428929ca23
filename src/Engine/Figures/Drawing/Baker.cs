using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>Makes a <see cref="Look"/>: gives the pieces their cells in one picture, paints it, and ties the cells to the bones.</summary>
sealed class Baker
{
    const string TrailColor = "glow";

    readonly Outfit outfit;
    readonly Atlas atlas;
    readonly List<Painted> cells = [];
    readonly List<Area> ownAreas = [];

    readonly record struct Painted(Piece Piece, Atlas.Cell Cell, Cord? Cord = null);

    Baker(Outfit outfit, float scale)
    {
        this.outfit = outfit;
        atlas = new(scale);
    }

    /// <summary>Uses up the pieces, which are in drawing order.</summary>
    /// <param name="scale">Pixels per unit of the pieces.</param>
    public static Look Bake(Blueprint blueprint, List<PieceArt> pieces, float scale)
    {
        var baker = new Baker(blueprint.Outfit, scale);
        foreach (var group in pieces.GroupBy(art => art.Piece.Slot.Group)) baker.AddGroup([.. group]);
        var trail = baker.AddTrail(blueprint.Blades);
        var picture = baker.atlas.Paint();
        pieces.ForEach(art => art.Dispose());
        baker.ownAreas.ForEach(area => area.Dispose());
        return new(picture, [.. baker.cells.Select(cell => baker.PatchOf(cell, picture))], trail);
    }

    void AddGroup(List<PieceArt> group)
    {
        // The outlines lie behind the whole group and have one colour, so their order is free. This one lets most of them share a cell.
        foreach (var art in group.GroupBy(art => string.Join(',', art.Piece.Bones)).Reverse().SelectMany(alike => alike))
            AddSheet(art.Piece, art.Ink);
        foreach (var art in group)
        {
            foreach (var cord in art.Piece.Cords) cells.Add(new(art.Piece, AddOwn([CordPatch.Dot(cord)]), cord));
            AddSheet(art.Piece, art.Paint);
        }
    }

    /// <summary>
    /// Neighbours that move as one share a cell: a head is a dozen pieces, and every cell's pixels are drawn in every picture.
    /// </summary>
    void AddSheet(Piece piece, List<Area> areas)
    {
        if (areas.Count == 0) return;
        var matrix = piece.ToBone.ToSkia();
        if (cells is [.., { Cord: null } last] && last.Piece.MovesWith(piece) && last.Cell.GainsBy(areas, matrix))
            last.Cell.Add(areas, matrix);
        else
            cells.Add(new(piece, atlas.Add(areas, matrix)));
    }

    Trail? AddTrail(List<Blade> blades) => blades.Count > 0 && outfit.Rig.FindSlot(Rig.TrailSlot) is >= 0 and var slot
        ? new(blades, slot, AddOwn(Trail.Ribbon(outfit.ColorOf(TrailColor) ?? SKColors.White)))
        : null;

    Atlas.Cell AddOwn(Area[] areas)
    {
        ownAreas.AddRange(areas);
        return atlas.Add(areas, SKMatrix.Identity);
    }

    Patch PatchOf(Painted painted, SKBitmap picture) => painted.Cord is { } cord
        ? new CordPatch(painted.Piece, cord, painted.Cell)
        : new SheetPatch(painted.Piece, painted.Cell, outfit, picture);
}

using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>
/// An outfit painted once, piece by piece, into one picture for one size. Any pose of it is then a single textured mesh, which
/// costs a small fraction of drawing its shapes. Made on any thread, shared by all figures that wear it.
/// </summary>
sealed class Look : IDisposable
{
    const string TrailColor = "glow";

    readonly Patch[] patches;

    /// <param name="scale">Pixels per unit of the pieces.</param>
    public Look(Blueprint blueprint, List<PieceArt> pieces, float scale)
    {
        var outfit = blueprint.Outfit;
        var atlas = new Atlas(scale);
        var plans = new List<Func<Patch>>();
        var extras = new List<Area>();
        foreach (var group in pieces.GroupBy(art => art.Piece.Slot.Group))
        {
            foreach (var art in group) PlanSheet(art.Piece, art.Ink);
            foreach (var art in group)
            {
                foreach (var cord in art.Piece.Cords) PlanCord(art.Piece, cord);
                PlanSheet(art.Piece, art.Paint);
            }
        }
        if (blueprint.Blades.Count > 0 && outfit.Rig.FindSlot(Rig.TrailSlot) is >= 0 and var slot)
        {
            var glow = outfit.Color(new(TrailColor, "", byte.MaxValue), new("trail", [], outfit.Skeleton.Place));
            Trail = new(blueprint.Blades, slot, AddExtra(Trail.Ribbon(glow)));
        }

        Picture = atlas.Paint();
        extras.ForEach(area => area.Dispose());
        patches = [.. plans.Select(plan => plan())];
        using var image = SKImage.FromBitmap(Picture);
        Shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));

        // A patch can be made only when its cell has a place, and that is after all cells are known.
        void PlanSheet(Piece piece, List<Area> areas)
        {
            if (areas.Count == 0) return;
            var cell = atlas.Add(areas, piece.ToBone.ToSkia());
            plans.Add(() => new SheetPatch(piece, cell, outfit));
        }

        void PlanCord(Piece piece, Cord cord)
        {
            var cell = AddExtra([CordPatch.Dot(cord)]);
            plans.Add(() => new CordPatch(piece, cord, cell));
        }

        Atlas.Cell AddExtra(Area[] areas)
        {
            extras.AddRange(areas);
            return atlas.Add(areas, SKMatrix.Identity);
        }
    }

    public SKBitmap Picture { get; }
    public SKShader Shader { get; }
    public Trail? Trail { get; }

    /// <param name="scale">Pixels per figure unit.</param>
    /// <exception cref="ContentException">A part is damaged.</exception>
    public static Look Of(Outfit outfit, float scale)
    {
        scale *= outfit.Size;
        var blueprint = new Blueprint(outfit, large: scale >= 1);
        var pieces = PieceArt.Of(blueprint.Pieces, outfit.Rig, scale);
        var look = new Look(blueprint, pieces, scale);
        pieces.ForEach(art => art.Dispose());
        return look;
    }

    /// <summary>Adds what the pose shows, either of what lies on the ground or of all the rest.</summary>
    public void AddTo(Mesh mesh, Pose pose, bool ground)
    {
        foreach (var patch in patches)
        {
            if (patch.Piece.LiesOnGround == ground && patch.Piece.OpacityIn(pose) is > 0 and var opacity) patch.AddTo(mesh, pose, opacity);
        }
    }

    public void Dispose()
    {
        Shader.Dispose();
        Picture.Dispose();
    }
}

using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>
/// Still pictures of figures on a clear ground: head icons ("hero101", "monster1001", "chessplayer1") and, with "card_" before
/// such a name, the whole figure. One takes some hundredths of a second, so keep what you draw. Safe on any thread.
/// </summary>
public static class Portraits
{
    const string CardPrefix = "card_", Standing = "idle";

    /// <summary>The pieces are painted this much finer than they are shown, so that turning them blurs nothing.</summary>
    const float Oversampling = 2;

    /// <summary>Figure units that a whole figure is about high, and that are left free around it for its outline.</summary>
    const float UsualHeight = 200, Margin = 6;

    /// <summary>The share of a head icon by which a bare head reaches above its middle.</summary>
    const float CrownInPortrait = .3f;

    static readonly (string Prefix, string Kind)[] kinds = [("hero", "hero"), ("monster", "monster"), ("chessplayer", "commander")];

    public static bool Has(string name) => FigureOf(name) != null;

    /// <summary>The name of a figure's head icon or card picture; none for the kinds of figures that have none.</summary>
    public static string? NameOf(string figure, bool card = false) => kinds
        .Where(kind => figure.StartsWith($"{kind.Kind}/", StringComparison.Ordinal))
        .Select(kind => $"{(card ? CardPrefix : "")}{kind.Prefix}{figure[(kind.Kind.Length + 1)..]}").FirstOrDefault();

    /// <summary>As large as fits, in the middle of the box and cut off at its edges. An unknown name draws nothing.</summary>
    public static void Draw(SKCanvas canvas, string name, SKRect box)
    {
        if (FigureOf(name) is not { } figure || box.Width <= 0 || box.Height <= 0) return;
        try
        {
            var skeleton = FigureLibrary.Shared.Load(figure);
            var pose = StandingPose(skeleton, skeleton.Skins[0]);
            var frame = skeleton.Rig.Head ?? throw new ContentException(skeleton.Place, "it has no line 'portrait'");
            Draw(canvas, pose, HeadOf(pose, frame), whole: name.StartsWith(CardPrefix, StringComparison.Ordinal), box);
        }
        catch (ContentException fault)
        {
            Log.Once(LogLevel.Error, $"Picture '{name}' stays empty. {fault.Message}");
        }
    }

    /// <summary>What a standing figure covers, in figure units from its feet with y down; without shadow and glows.</summary>
    /// <exception cref="ContentException">It is damaged.</exception>
    public static SKRect Measure(Skeleton skeleton, string skin)
    {
        var pose = StandingPose(skeleton, skin);
        var pieces = ShownPieces(new(pose.Outfit, large: false), pose, scale: 1);
        var bounds = BoundsOf(pieces, pose);
        pieces.ForEach(art => art.Dispose());
        return bounds;
    }

    /// <summary>How high one of a standing figure's bones and the top of its bare head are, in figure units above its feet.</summary>
    /// <exception cref="ContentException">It is damaged, or has no such bone or no portrait.</exception>
    public static (float Bone, float Crown) Heights(Skeleton skeleton, string bone)
    {
        if (skeleton.Rig.Head is not { } head || !skeleton.HasBone(bone))
            throw new ContentException(skeleton.Place, $"{skeleton.Name} needs a portrait and the bone '{bone}'");
        var pose = StandingPose(skeleton, skeleton.Skins[0]);
        var crown = (head.Middle - new Vector2(0, head.Size * CrownInPortrait)) * pose.Outfit.Proportions[head.Bone];
        return (-pose.Bones[skeleton.Rig.FindBone(bone)].Translation.Y, -Vector2.Transform(crown, pose.Bones[head.Bone]).Y);
    }

    static string? FigureOf(string name)
    {
        if (name.StartsWith(CardPrefix, StringComparison.Ordinal)) name = name[CardPrefix.Length..];
        return kinds.Where(kind => name.StartsWith(kind.Prefix, StringComparison.Ordinal))
            .Select(kind => $"{kind.Kind}/{name[kind.Prefix.Length..]}").FirstOrDefault(Figure.IsDefined);
    }

    static Pose StandingPose(Skeleton skeleton, string skin)
    {
        var pose = new Pose(skeleton.Outfit(skin));
        var standing = skeleton.FindAnimation(Standing) ?? skeleton.Animations.FirstOrDefault(animation => animation.IsCycle);
        pose.Take(standing == null ? default : Playhead.Of(new(standing, loop: false)));
        return pose;
    }

    static void Draw(SKCanvas canvas, Pose pose, SKRect head, bool whole, SKRect box)
    {
        var outfit = pose.Outfit;
        float pixels = new Painter(canvas).PixelsPerUnit, roughScale = pixels * box.Height / (whole ? UsualHeight : head.Height);
        if (roughScale <= 0) return;
        var blueprint = new Blueprint(outfit, large: roughScale >= 1);
        var pieces = ShownPieces(blueprint, pose, roughScale);
        var framing = Fit(whole ? CardOf(BoundsOf(pieces, pose), head, box) : head, box);
        using var look = Baker.Bake(blueprint, pieces, framing.ScaleX * pixels * outfit.Size * Oversampling);

        var mesh = new Mesh();
        look.AddTo(mesh, pose, ground: false);
        using var paint = new SKPaint { Shader = look.Shader };
        canvas.Save();
        canvas.ClipRect(box);
        canvas.Concat(framing);
        mesh.Draw(canvas, paint);
        canvas.Restore();
    }

    static List<PieceArt> ShownPieces(Blueprint blueprint, Pose pose, float scale) =>
        PieceArt.Of(blueprint.Pieces.Where(piece => !piece.LiesOnGround && piece.OpacityIn(pose) > 0), pose.Outfit.Rig, scale);

    static SKRect BoundsOf(List<PieceArt> pieces, Pose pose) =>
        pieces.Select(art => art.BoundsIn(pose)).Where(bounds => !bounds.IsEmpty).DefaultIfEmpty().Aggregate(SKRect.Union);

    /// <summary>The head's square in figure units.</summary>
    static SKRect HeadOf(Pose pose, HeadFrame head)
    {
        var proportions = pose.Outfit.Proportions[head.Bone];
        var middle = Vector2.Transform(head.Middle * proportions, pose.Bones[head.Bone]);
        float half = head.Size * proportions.Y * pose.Outfit.Size / 2;
        return new(middle.X - half, middle.Y - half, middle.X + half, middle.Y + half);
    }

    /// <summary>
    /// All of the figure. One that is too wide to fill the card loses the tips of its tail, wings or weapon rather than shrink to
    /// nothing; its head stays in.
    /// </summary>
    static SKRect CardOf(SKRect bounds, SKRect head, SKRect box)
    {
        const float WantedHeight = 0.82f, LeastWidth = 0.72f;
        bounds.Inflate(Margin, Margin);
        float width = Math.Clamp(bounds.Height / WantedHeight * box.Width / box.Height, bounds.Width * LeastWidth, bounds.Width);
        float left = Math.Clamp(head.MidX - width / 2, bounds.Left, Math.Max(bounds.Right - width, bounds.Left));
        return bounds with { Left = left, Right = left + width };
    }

    static SKMatrix Fit(SKRect shown, SKRect box)
    {
        float scale = Math.Min(box.Width / shown.Width, box.Height / shown.Height);
        return SKMatrix.CreateScaleTranslation(scale, scale, box.MidX - shown.MidX * scale, box.MidY - shown.MidY * scale);
    }
}

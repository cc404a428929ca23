using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>
/// An outfit painted once, piece by piece, into one picture for one size. Any pose of it is then a single textured mesh, which
/// costs a small fraction of drawing its shapes. Made on any thread, shared by all figures that wear it.
/// </summary>
sealed class Look(SKBitmap picture, Patch[] patches, Trail? trail) : IDisposable
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly IDisposable? room = TextureRoom.For(picture);

    /// <summary>None once the graphics card has it.</summary>
    public SKBitmap? Picture { get; private set; } = picture;

    public SKShader Shader { get; private set; } = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, smooth);
    public long Bytes { get; } = picture.ByteCount;
    public Trail? Trail { get; } = trail;

    /// <param name="scale">Pixels per figure unit.</param>
    /// <exception cref="ContentException">A part is damaged.</exception>
    public static Look Of(Outfit outfit, float scale)
    {
        scale *= outfit.Size;
        var blueprint = new Blueprint(outfit, large: scale >= 1);
        var pieces = PieceArt.Of(blueprint.Pieces.Where(piece => !piece.Slot.Hidden || piece.Fades), outfit.Rig, scale);
        return Baker.Bake(blueprint, pieces, scale);
    }

    /// <summary>Adds what the pose shows, either of what lies on the ground or of all the rest.</summary>
    public void AddTo(Mesh mesh, Pose pose, bool ground)
    {
        foreach (var patch in patches)
        {
            if (patch.Piece.LiesOnGround == ground && patch.Piece.OpacityIn(pose) is > 0 and var opacity) patch.AddTo(mesh, pose, opacity);
        }
    }

    /// <summary>Hands the picture to the graphics card and lets it go. Software GL would hold it twice in the same memory.</summary>
    public void MoveTo(GRContext gpu)
    {
        if (Picture == null) return;
        using var timing = Uploads.Begin();
        room?.Dispose();
        using var image = SKImage.FromBitmap(Picture);
        using var texture = image.ToTextureImage(gpu, mipmapped: false, budgeted: false);
        if (texture == null) return;
        Dispose();
        Picture = null;
        Shader = texture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, smooth);
    }

    public void Dispose()
    {
        room?.Dispose();
        Shader.Dispose();
        Picture?.Dispose();
    }
}

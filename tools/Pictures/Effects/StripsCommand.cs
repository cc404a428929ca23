/*
 * Draws effects as rows of eight frames on one sheet. Run turns the words into effect addresses
 * and gives each row a host of its own; DrawRow builds a stage, steps the clock to each frame's
 * moment and lets DrawFrame paint the cell. Run moves the canvas down after each row, so the other
 * two draw as if theirs were the top one.
 */
using System.Numerics;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Pictures;

/// <summary>Film strips, the way to judge an effect: one row each, time running to the right, on what it happens to.</summary>
sealed class StripsCommand : Command
{
    const int Frames = 8, FrameWidth = 240, FrameHeight = 290;
    const float PixelsOnBoard = 170, MenuScale = .36f, ScreenScale = .22f;
    const float EndlessShownFor = 1.8f, StoppedAtShare = .75f, FlightSeconds = .5f;

    static readonly SKColor plate = new(0x4a, 0x9c, 0xb6), night = new(0x1e, 0x2c, 0x69);
    static readonly string[] cast = ["hero/102", "hero/301", "hero/702", "hero/202", "hero/302", "hero/501"];

    public override string Usage => "strips OUT.png FILE|ADDRESS ... [--from N] [--rows N] [--zoom N]";
    public override string Summary => "Film strips of effects: those of a file in content/effects/particles, or by address.";

    public override void Run(Arguments arguments)
    {
        // The cut by --from and --rows comes after the words are resolved, so both count effects,
        // not words.
        var rows = arguments.Words.Skip(1).SelectMany(Named)
            .Skip((int)arguments.Number("from", 0)).Take((int)arguments.Number("rows", 99)).ToList();
        if (rows.Count == 0) throw new UsageException("No such effects");

        using var sheet = new SKBitmap(Frames * FrameWidth, rows.Count * FrameHeight);
        using var canvas = new SKCanvas(sheet);
        foreach (var (row, address) in rows.Index())
        {
            using var host = new HeadlessHost();
            DrawRow(canvas, host, address, cast[row % cast.Length], arguments.Number("zoom", 1));
            canvas.Translate(0, FrameHeight);
        }
        sheet.SavePng(arguments.Word(0));
    }

    /// <summary>
    /// An exact address gives that one effect. Otherwise the word is taken as a file name without
    /// extension, and addresses whose recipes share a head give one row together.
    /// </summary>
    static IEnumerable<EffectAddress> Named(string word) => EffectLibrary.Shared.Find(word) is { } one
        ? [one]
        : EffectLibrary.Shared.Addresses.DistinctBy(address => address.Recipe.Head)
            .Where(address => Path.GetFileNameWithoutExtension(address.Recipe.Head.Place.File) == word);

    static void DrawRow(SKCanvas canvas, HeadlessHost host, EffectAddress address, string figure, float zoom)
    {
        var recipe = address.Recipe;
        var stage = new SceneObject();
        var effect = Effect.Create(address.Name, stage)!;
        // Cancels the 170 pixels per unit that the canvas scale below brings in, which leaves such
        // an effect at its own size times the zoom.
        if (recipe.IsOnBoard && address.Scale != Vector2.One) effect.Owner.LocalScale /= PixelsOnBoard; // flies in the UI
        effect.SortingOrder = 1;
        effect.DestroysItself = false;
        effect.Owner.LocalPosition = Stage.AnchorOf(recipe.On);
        // Relies on the order of EffectPlace: places before Flight get a figure to happen to,
        // Flight and those after it get none.
        if (recipe.On < EffectPlace.Flight) Stage.Unit(figure, stage).Play("idle", loop: true);

        bool endless = float.IsInfinity(recipe.Duration);
        float length = recipe.On == EffectPlace.Flight ? FlightSeconds : endless ? EndlessShownFor : recipe.Duration;
        float scale = zoom * (recipe.IsOnBoard ? PixelsOnBoard : recipe.On == EffectPlace.Screen ? ScreenScale : MenuScale);
        for (int i = 0; i < Frames; i++)
        {
            // The power draws the frames together near the start: the first falls at about 2% of
            // the length, the last at about 90%.
            float time = length * MathF.Pow((i + .3f) / Frames, 1.2f);
            // The clock only runs forward, from one frame's moment to the next. An endless effect
            // on the board stops emitting after 1.35 of its 1.8 seconds, so the end of the strip
            // shows it dying away.
            while (Time.Game < time)
            {
                if (recipe.On == EffectPlace.Flight) Fly(effect.Owner, (float)Time.Game / length);
                else if (endless && recipe.IsOnBoard && Time.Game > length * StoppedAtShare) effect.StopEmission();
                host.Step();
            }
            // Whole steps overshoot the wanted moment. If the clock is a quarter of a step past
            // it, Blend becomes .75.
            Time.Blend = 1 - ((float)Time.Game - time) / Time.FrameLength;
            DrawFrame(canvas, stage, i, recipe.IsOnBoard, scale);
        }
        using var font = new SKFont(SKTypeface.Default, 18);
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawText(address.Name, 6, 20, SKTextAlign.Left, font, white);
    }

    /// <summary>
    /// Leads from (-.6, .1) at share 0 to (.4, .9) at share 1, with the shot turned along its way.
    /// </summary>
    static void Fly(SceneObject shot, float share)
    {
        var way = new Vector3(1, .8f, 0);
        shot.LocalPosition = new Vector3(-.6f, .1f, 0) + way * share;
        shot.LocalRotation = Effect.Heading(way);
    }

    static void DrawFrame(SKCanvas canvas, SceneObject stage, int frame, bool onBoard, float scale)
    {
        canvas.Save();
        // Clear fills just the clip, so the two pixels left out stay as a gap between cells.
        canvas.ClipRect(SKRect.Create(frame * FrameWidth, 0, FrameWidth - 2, FrameHeight - 2));
        canvas.Clear(onBoard ? plate : night);
        canvas.Translate((frame + .5f) * FrameWidth, FrameHeight * (onBoard ? .86f : .5f));
        canvas.Scale(scale);
        SceneDrawing.DrawHosted(stage, new(canvas));
        canvas.Restore();
    }
}

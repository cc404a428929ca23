/*
 * Draws each wanted animation of the chosen figures as a strip of twelve cells that stay on one
 * row. Run pairs figures with animations and makes a new figure for each strip, so nothing carries
 * over from the one before. AddStrip brings the figure to its starting pose, then takes turns
 * between drawing a cell and letting time pass.
 */
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Pictures;

sealed class FilmCommand : FigureCommand
{
    const int Frames = 12;
    const float LeadIn = 0.5f;

    public override string Usage => "film OUT.png FIGURES [ANIMATION,...] [--scale N] [--skin NAME]";
    public override string Summary => "A strip of 12 frames for each animation (all, when none is named), with its events marked.";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost();
        float scale = arguments.Number("scale", BoardScale);
        string[] wanted = arguments.Word(2, "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        var figures = Chosen(arguments.Word(1)).Select(skeleton => (Skeleton: skeleton, Skin: SkinOf(skeleton, arguments))).ToList();
        var strips = figures.SelectMany(figure => figure.Skeleton.Animations
            .Where(animation => wanted.Length == 0 || wanted.Contains(animation.Name)).Select(animation => (figure, animation))).ToList();
        if (strips.Count == 0) throw new UsageException("None of these figures has such an animation");

        var room = Room(figures, scale, margin: new(45, 60));
        using var sheet = new ContactSheet(strips.Count * Frames, room.Size, ContactSheet.Board, together: Frames);
        foreach (var ((skeleton, skin), animation) in strips) AddStrip(sheet, Make(skeleton, skin, scale), animation, room);
        sheet.Save(arguments.Word(0));
    }

    /// <summary>
    /// A figure that lacks the named skin falls back on its first one, so a list may mix figures
    /// with different skins.
    /// </summary>
    static string SkinOf(Skeleton skeleton, Arguments arguments) =>
        arguments.Text("skin") is { } skin && skeleton.HasSkin(skin) ? skin : skeleton.Skins[0];

    static void AddStrip(ContactSheet sheet, Figure figure, Animation animation, SKRect room)
    {
        // A cycle is shown in its second pass; anything else starts from standing.
        if (animation.IsCycle || figure.HasAnimation("idle")) figure.Play(animation.IsCycle ? animation.Name : "idle", loop: true);
        Run(figure, animation.IsCycle ? animation.Length : LeadIn);
        if (!animation.IsCycle) figure.Play(animation.Name);

        string label = animation.Name;
        // Attached after the lead-in, so that events from it are not marked. The label for the
        // next cell is set before time runs on, so an event appears under the first frame drawn
        // after it.
        figure.Event += (_, happening) => label += $" [{happening.Name}]";
        // The end of a cycle is its start again, so it is cut into 12 steps. Others are cut into
        // 11, so the last cell shows the end: 1.1 seconds give steps of 0.1 and a last label of
        // 1.10.
        float stride = animation.Length / (animation.IsCycle ? Frames : Frames - 1);
        for (int frame = 1; frame <= Frames; frame++)
        {
            sheet.Add(label, (canvas, cell) => Draw(figure, canvas, cell, room));
            label = $"{frame * stride:0.00}";
            Run(figure, stride);
        }
    }
}

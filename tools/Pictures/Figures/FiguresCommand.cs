/*
 * Draws one labelled cell for each pairing of a chosen figure with a skin. Run measures one room
 * for all the pairs, so that every cell has the same size and footing. Then it makes each figure,
 * lets its animation run to the wanted moment and has the sheet draw it.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Pictures;

sealed class FiguresCommand : FigureCommand
{
    const float MenuScale = 1.4f, Moment = 0.4f;

    public override string Usage => "figures OUT.png FIGURES [--board] [--scale N] [--skins lv1,lv3|all] [--anim NAME] [--at SECONDS]";
    public override string Summary => "A contact sheet of figures (\"hero/*,1001,chest\"), large or at board size, in one skin or several.";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost();
        bool onBoard = arguments.Has("board");
        float scale = arguments.Number("scale", onBoard ? BoardScale : MenuScale);
        var skeletons = Chosen(arguments.Word(1));
        // Without --skins a figure gives its first skin. Listed skins that it lacks are dropped,
        // so a figure may give no cell at all.
        var cells = skeletons.SelectMany(skeleton => Skins(skeleton, arguments.Text("skins")).Select(skin => (skeleton, skin))).ToList();
        if (cells.Count == 0) throw new UsageException("None of these figures has such a skin");

        var room = Room(cells, scale, margin: new(8, 12));
        // Twelve cells from three figures make groups of four, kept on one row. The whole division
        // can give 0, which is raised to 1; above six, cells wrap freely.
        int together = cells.Count / skeletons.Length is <= 6 and var skins ? Math.Max(skins, 1) : 1;
        using var sheet = new ContactSheet(cells.Count, room.Size, onBoard ? ContactSheet.Board : ContactSheet.Paper, together);
        foreach (var (skeleton, skin) in cells)
        {
            var figure = Make(skeleton, skin, scale);
            // A figure with no animation, when none is asked for, is drawn without playing any.
            var standing = skeleton.FindAnimation("idle") ?? skeleton.Animations.FirstOrDefault();
            if ((arguments.Text("anim") ?? standing?.Name) is { } animation) figure.Play(animation);
            Run(figure, arguments.Number("at", Moment));
            sheet.Add($"{skeleton.Name} {skin}", (canvas, cell) => Draw(figure, canvas, cell, room));
        }
        sheet.Save(arguments.Word(0));
    }

    /// <summary>"all" are the named skins of a figure that has some, else its six levels.</summary>
    static IEnumerable<string> Skins(Skeleton skeleton, string? list) => list switch
    {
        null => [skeleton.Skins[0]],
        "all" => skeleton.Skins.TakeWhile(skin => skin != "lv1").ToList() is { Count: > 0 } named ? named : skeleton.Skins,
        _ => list.Split(',').Where(skeleton.HasSkin),
    };
}

using System.Numerics;
using Lampshore.Game;

namespace Lampshore.Pictures;

sealed class BackdropCommand : Command
{
    static readonly Dictionary<string, (float X, float Y, float FieldOfView)> cameras = new()
    {
        ["fight"] = (0, .1f, 50),
        ["prepare"] = (-.8f, .15f, 55),
        ["cards"] = (.74f, 0, 48),
        ["close"] = (-2.8f, 1.5f, 40),
    };

    public override string Usage => "backdrop OUT.png NAME [fight|prepare|cards|close] [--mirror] [--dark] [--scale N]";
    public override string Summary => "A battle backdrop in one of the camera's views; \"prepare\" shows every look of a cell.";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost();
        string view = arguments.Word(2, "fight");
        var (scenery, board) = Stage(arguments.Word(1), view);
        (scenery.Dark, Camera.Main.Mirrored) = (arguments.Has("dark"), arguments.Has("mirror"));
        if (view == "prepare")
        {
            foreach (var (look, (row, column)) in Enum.GetValues<CellLook>().Zip(BoardLayout.Cells)) board[row, column] = look;
        }
        host.Run(5);
        host.SavePicture(arguments.Word(0), arguments.Number("scale", 1));
    }

    /// <summary>The first field with its scenery, and the camera on it.</summary>
    public static (Scenery Scenery, BoardView Board) Stage(string backdrop, string view)
    {
        if (!cameras.TryGetValue(view, out var camera)) throw new UsageException($"There is no view '{view}'");
        var field = new SceneObject("1") { Position = BoardLayout.FieldOrigin(1) };
        Camera.Main.Owner.Position += field.Position + new Vector3(camera.X, camera.Y, 0);
        Camera.Main.FieldOfView = camera.FieldOfView;

        var (scenery, board) = (Scenery.Create(backdrop), BoardView.Create(field));
        scenery.Fighting = board.Fighting = view is "fight" or "close";
        (scenery.SignsShowCount, scenery.Dimmed) = (!scenery.Fighting, view == "cards");
        return (scenery, board);
    }
}

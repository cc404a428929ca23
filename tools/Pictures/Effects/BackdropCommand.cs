/*
 * Sets up a battlefield without units, runs the host for a little and saves a picture. Darkness,
 * mirroring and the looks of the cells are set before the host runs, so that the picture is taken
 * with them in place.
 */
using Lampshore.Game;

namespace Lampshore.Pictures;

sealed class BackdropCommand : Command
{
    public override string Usage => "backdrop OUT.png NAME [fight|prepare|cards|close] [--mirror] [--dark] [--scale N]";
    public override string Summary => "A battle backdrop in one of the camera's views; \"prepare\" shows every look of a cell.";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost();
        string view = arguments.Word(2, "fight");
        var (scenery, board) = Stage.Field(arguments.Word(1), view);
        scenery.Dark = arguments.Has("dark");
        Camera.Main.Mirrored = arguments.Has("mirror");
        if (view == "prepare")
        {
            // Gives each look a cell of its own, in the order of the cells. Zip ends with the
            // shorter list, so the cells left over keep the look they had.
            foreach (var (look, (row, column)) in Enum.GetValues<CellLook>().Zip(BoardLayout.Cells)) board[row, column] = look;
        }
        host.Run(5);
        host.SavePicture(arguments.Word(0), arguments.Number("scale", 1));
    }
}

using System.Numerics;
using Lampshore.Game;

namespace Lampshore.Pictures;

sealed class GamePicture : Command
{
    const float SecondsAfterKey = .6f;

    public override string Usage => "game OUT.png [STEP...] [--user FOLDER] [--scale N] [--seed N]";

    public override string Summary =>
        "The real game after a script. A step is a key (Return, Escape, Up...), seconds to wait, a click at X,Y, or another .png to draw.";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost(arguments.Text("user"), (int)arguments.Number("seed", 1));
        Startup.Run();
        Startup.ShowFirstScreen();
        host.Run(1);
        foreach (string step in arguments.Words.Skip(1).Append(arguments.Word(0)))
        {
            if (step.EndsWith(".png", StringComparison.Ordinal)) host.SavePicture(step, arguments.Number("scale", 1));
            else if (!step.Contains(',') && float.TryParse(step, out float seconds)) host.Run(seconds);
            else Act(host, step);
        }
    }

    static void Act(HeadlessHost host, string step)
    {
        if (step.Split(',') is [var left, var top] && float.TryParse(left, out float x) && float.TryParse(top, out float y))
            host.Click(new Vector2(x, y));
        else if (Enum.TryParse(step, ignoreCase: true, out Key key)) host.Press(key);
        else throw new UsageException($"'{step}' is no step");
        host.Run(SecondsAfterKey);
    }
}

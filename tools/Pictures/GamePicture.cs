/*
 * Plays the game without a window, step by step after a script, and draws it where the script says
 * so. Run sets the clock and the server file before Startup, opens the hub or the first screen,
 * then takes the steps in order, leaving clicks and keys to Act. OUT.png comes first on the
 * command line but is drawn last, when all other steps are done.
 */
using System.Numerics;
using Lampshore.Game;

namespace Lampshore.Pictures;

sealed class GamePicture : Command
{
    const float SecondsAfterKey = .6f;

    public override string Usage =>
        "game OUT.png [STEP...] [--stage N [--new]] [--hour N] [--user FOLDER] [--server FILE] [--scale N] [--seed N]";

    public override string Summary =>
        "The real game after a script. A step is a key (Return, Escape, Up...), seconds to wait, a click at X,Y, or another .png to draw."
        + " With --stage it begins on the hub of a player past the lessons; with --new, before what is unlocked has been presented.";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost(arguments.Text("user"), (int)arguments.Number("seed", 1));
        // The clock starts at the given hour of today and moves on with the host's time.
        if (arguments.Has("hour")) TimeUtil.DeviceClock = () => DateTime.Today.AddHours(arguments.Number("hour", 0)).AddSeconds(Time.Real);
        if (arguments.Text("server") is { } file) ServerFile.Use(file);
        Startup.Run();
        if (arguments.Has("stage")) BeginOnHub((int)arguments.Number("stage", 0), presented: !arguments.Has("new"));
        else Startup.ShowFirstScreen();
        host.Run(1);
        foreach (string step in arguments.Words.Skip(1).Append(arguments.Word(0)))
        {
            // The comma is tested first because parsing would take "100,200" for the number 100200
            // where commas group digits.
            if (step.EndsWith(".png", StringComparison.Ordinal)) host.SavePicture(step, arguments.Number("scale", 1));
            else if (!step.Contains(',') && float.TryParse(step, out float seconds)) host.Run(seconds);
            else Act(host, step);
        }
    }

    static void BeginOnHub(int stages, bool presented)
    {
        Staging.Veteran(stages, stars: 3, presented);
        MainMenu.GetInstance().Show(true);
    }

    static void Act(HeadlessHost host, string step)
    {
        if (step.Split(',') is [var left, var top] && float.TryParse(left, out float x) && float.TryParse(top, out float y))
            host.Click(new Vector2(x, y));
        else if (Enum.TryParse(step, ignoreCase: true, out Key key)) host.Press(key);
        else throw new UsageException($"'{step}' is no step");
        // Gives the game time to answer before the next step or picture.
        host.Run(SecondsAfterKey);
    }
}

/*
 * Draws the main menu as it looks with the chosen features and stages, after a row of key presses.
 * The clock is set before Startup and the player's state staged before the menu is shown. Each key
 * gets 1.5 seconds to take effect.
 */
using Lampshore.Game;

namespace Lampshore.Pictures;

sealed class HubPicture : Command
{
    public override string Usage => "hub OUT.png [KEY...] [--with all|BUTTON,...] [--stage N] [--hour N] [--new]";

    public override string Summary =>
        "The main menu as if those features existed and so many stages were cleared; with --new, before their unlocking is presented.";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost(seed: 1);
        TimeUtil.DeviceClock = () => DateTime.Today.AddHours(arguments.Number("hour", 12)).AddSeconds(Time.Real);
        Startup.Run();
        HubStaging.Stage(arguments.Text("with") ?? "", (int)arguments.Number("stage", 0), presented: !arguments.Has("new"));
        MainMenu.GetInstance().Show(true);
        host.Run(1.5f);
        foreach (string key in arguments.Words.Skip(1))
        {
            // Keys are read one by one as they are pressed, so an unknown one ends the run before
            // the picture is saved.
            host.Press(Enum.TryParse(key, ignoreCase: true, out Key known) ? known : throw new UsageException($"'{key}' is no key"));
            host.Run(1.5f);
        }
        host.SavePicture(arguments.Word(0));
    }
}

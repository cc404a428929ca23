/*
 * Shows a battle that a Spectator plays, in a window with a temporary user folder. The battle is
 * started before host.Run takes over; from then on the relay calls Attend at its updates and quits
 * 3 seconds after the battle is over.
 */
using Lampshore.Desktop;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class WatchCommand : Command
{
    const float SecondsAfterResult = 3;

    public override string Usage => $"watch {Spectator.Kinds} [--seed N] [--units N] [--cpu]";
    public override string Summary => "A random battle in the window that plays itself. The screen's buttons work as ever.";

    public override void Run(Arguments arguments)
    {
        var userFolder = Directory.CreateTempSubdirectory("lampshore-");
        try
        {
            using var host = new WindowHost(new WindowOptions { Cpu = arguments.Has("cpu") }, userFolder.FullName);
            Startup.Run();
            var spectator = new Spectator(() => Runtime.RunFrame());
            spectator.Start(arguments.Word(0), arguments);

            var relay = new SceneObject(nameof(Spectator)).Add(new MonoComponent { OnUpdate = spectator.Attend });
            relay.After(Wait.Until(() => spectator.IsOver), () => relay.RunDelayedReal(SecondsAfterResult, Runtime.Quit));
            host.Run();
        }
        finally
        {
            // The host is disposed of as the try block is left, so the folder goes after it, even
            // when the run fails.
            userFolder.Delete(recursive: true);
        }
    }
}

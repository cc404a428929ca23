using Lampshore.Desktop;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class WatchCommand : Command
{
    const float SecondsAfterResult = 3;

    public override string Usage => $"watch {Spectator.Kinds} [--seed N] [--units N] [--cpu]";
    public override string Summary => "A random battle in the window. Left and Right change the field, Return the speed, Escape leaves.";

    public override void Run(Arguments arguments)
    {
        var userFolder = Directory.CreateTempSubdirectory("lampshore-");
        try
        {
            using var host = new WindowHost(new WindowOptions { Cpu = arguments.Has("cpu") }, userFolder.FullName);
            Startup.Run();
            var spectator = new Spectator(() => Runtime.RunFrame());
            spectator.Start(arguments.Word(0), arguments);

            var relay = new SceneObject(nameof(Spectator)).Add(new MonoComponent { OnUpdate = spectator.Attend, OnGUIAct = ReadKeys });
            relay.After(Wait.Until(() => spectator.IsOver), () => relay.RunDelayedReal(SecondsAfterResult, Runtime.Quit));
            host.Run();
        }
        finally
        {
            userFolder.Delete(recursive: true);
        }
    }

    static void ReadKeys()
    {
        var match = BattleManager.GetInstance();
        var fields = match.fieldlist;
        foreach (var key in Input.PressedKeys)
        {
            int step = key == Key.Right ? 1 : key == Key.Left ? fields.Count - 1 : 0;
            if (key == Key.Escape) Runtime.Quit();
            else if (key == Key.Return) match.ChangeSpeed();
            else if (step > 0 && fields.Count > 1) fields[(fields.IndexOf(BattleField.current) + step) % fields.Count].ChangeTo(false);
        }
    }
}

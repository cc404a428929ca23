using System.Reflection;

namespace Lampshore.Tools;

/// <summary>One thing that a tool can be asked for by its first argument. Every class derived from this one is found.</summary>
abstract class Command
{
    /// <summary>Its name, then its arguments: "sheet OUT.png [IDS] [--scale N]".</summary>
    public abstract string Usage { get; }

    public abstract string Summary { get; }

    public string Name => Usage.Split(' ')[0];

    public abstract void Run(Arguments arguments);

    /// <summary>A tool's whole main function.</summary>
    public static int Dispatch(string[] args)
    {
        var commands = Discovery.All<Command>(Assembly.GetEntryAssembly()!).OrderBy(c => c.Name).ToList();
        if (commands.Find(c => c.Name == args.FirstOrDefault()) is not { } command)
        {
            foreach (var known in commands) Console.WriteLine($"{known.Usage}\n    {known.Summary}");
            return args.Length == 0 ? 0 : 2;
        }

        bool failed = false;
        Log.Written += line => failed |= line.Level == LogLevel.Error;
        try
        {
            command.Run(new Arguments(args[1..]));
            return failed ? 1 : 0;
        }
        catch (Exception fault) when (fault is UsageException or ContentException)
        {
            Console.Error.WriteLine(fault is UsageException ? $"{fault.Message}. Usage: {command.Usage}" : fault.Message);
            return 2;
        }
    }
}

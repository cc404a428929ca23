using System.Text.Json;

namespace Lampshore.Server;

static class Program
{
    static int Main(string[] args)
    {
        if (args is not [var folder])
        {
            Console.Error.WriteLine("Usage: server FOLDER");
            return 2;
        }

        try
        {
            using var server = new StandInServer(Path.Join(folder, "state.json"));
            string file = Path.GetFullPath(Path.Join(folder, "server.json"));
            server.Describe().Write(file);
            Console.WriteLine($"Listening on this machine only; Ctrl+C ends it. To play on it:\n\n    ./play --server \"{file}\"");
            Thread.Sleep(Timeout.Infinite); // every change is in the file before it is confirmed, so there is nothing to do at the end
            return 0;
        }
        catch (Exception fault) when (fault is JsonException || Files.IsFault(fault))
        {
            Console.Error.WriteLine($"The state in {folder} cannot be used: {fault.Message}");
            return 1;
        }
    }
}

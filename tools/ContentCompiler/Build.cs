using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;

namespace Lampshore.ContentCompiler;

/// <summary>What a step reads from, writes to and complains to. Safe on any thread.</summary>
public sealed class Build(string repository, string resources)
{
    readonly ConcurrentQueue<ContentException> errors = new();

    public string Repository { get; } = repository;

    /// <summary>The authored files, "content/".</summary>
    public ContentFolder Content { get; init; } = new(Path.Join(repository, "content"));

    /// <summary>What the game loads; holds the output of the steps that ran before.</summary>
    public ContentFolder Output { get; } = new(resources);

    public IReadOnlyCollection<ContentException> Errors => errors;

    /// <summary>The folder that holds the solution, seen from a program built in it.</summary>
    public static string FindRepository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder != null && !File.Exists(Path.Join(folder.FullName, "Lampshore.slnx"))) folder = folder.Parent;
        return folder?.FullName ?? Environment.CurrentDirectory;
    }

    /// <param name="place">Its file is a path below "content/".</param>
    public void Error(Place place, string problem) => errors.Enqueue(new(place, problem));

    /// <summary>Runs one piece of work; a fault of the content is noted and the step goes on with the next.</summary>
    public void Try(Action work)
    {
        try { work(); }
        catch (ContentException fault) { errors.Enqueue(fault); }
    }

    /// <summary>Where to write an output file; its folder is made.</summary>
    public string OutputPath(string path)
    {
        string full = Path.Join(Output.Root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        return full;
    }

    public void Write(string path, byte[] bytes) => File.WriteAllBytes(OutputPath(path), bytes);

    public void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Hands a folder of content to the game as it is.</summary>
    public void Copy(string folder)
    {
        foreach (string path in Content.List(folder)) Write(path, Content.ReadBytes(path)!);
    }

    /// <summary>Runs npm or node in the repository's root.</summary>
    public void RunNode(string program, params string[] arguments)
    {
        var start = OperatingSystem.IsWindows() ? new ProcessStartInfo("cmd", ["/c", program, .. arguments]) : new(program, arguments);
        start.WorkingDirectory = Repository;
        string problem;
        try
        {
            using var process = Process.Start(start)!;
            process.WaitForExit();
            if (process.ExitCode == 0) return;
            problem = $"'{program} {string.Join(' ', arguments)}' failed; is Node.js installed and the network up?";
        }
        catch (System.ComponentModel.Win32Exception)
        {
            problem = $"'{program}' was not found; fonts and icons need Node.js, please install it.";
        }
        throw new ContentException(new("../package.json"), problem);
    }
}

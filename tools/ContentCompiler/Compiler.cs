using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Lampshore.ContentCompiler;

/// <summary>Turns "content/" into "artifacts/resources/", running only the steps whose inputs have changed.</summary>
public sealed class Compiler(string repository)
{
    readonly string resources = Path.Join(repository, "artifacts", "resources");
    readonly Dictionary<string, Step> steps = Discovery.All<Step>(typeof(Step).Assembly).ToDictionary(s => s.Name);
    readonly Dictionary<string, Task<string?>> started = [];

    /// <summary>Runs the named steps (all, when none is named) with those they need, side by side. False when one failed.</summary>
    public bool Run(params string[] names)
    {
        if (names.FirstOrDefault(n => !steps.ContainsKey(n)) is { } unknown)
        {
            Console.Error.WriteLine($"content : error : there is no step '{unknown}'; there are: {string.Join(' ', steps.Keys)}");
            return false;
        }
        Directory.CreateDirectory(resources);
        Resources.Folder = new(resources);
        started.Clear();
        var stamps = Task.WhenAll([.. (names.Length > 0 ? names : [.. steps.Keys]).Select(Start)]).GetAwaiter().GetResult();
        return stamps.All(stamp => stamp != null);
    }

    /// <summary>The step's stamp once it is up to date; none when it or a step before it failed.</summary>
    Task<string?> Start(string name)
    {
        if (started.TryGetValue(name, out var task)) return task;
        var before = steps[name].After.Select(Start).ToArray();
        return started[name] = Task.Run(async () =>
        {
            string?[] stamps = await Task.WhenAll(before);
            return stamps.Contains(null) ? null : Update(steps[name], string.Concat(stamps));
        });
    }

    string? Update(Step step, string stampsBefore)
    {
        var build = new Build(repository, resources);
        string stamp = Stamp(step, stampsBefore), stampFile = build.OutputPath($".stamps/{step.Name}");
        string[] outputs = [.. step.Outputs.Select(o => Path.Join(resources, o))];
        if (File.Exists(stampFile) && File.ReadAllText(stampFile) == stamp && outputs.All(Path.Exists)) return stamp;

        var watch = Stopwatch.StartNew();
        foreach (string path in outputs.Prepend(stampFile))
        {
            if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
            else if (File.Exists(path)) File.Delete(path);
        }
        try
        {
            build.Try(() => step.Run(build));
        }
        catch (Exception fault) when (Files.IsFault(fault) || fault is DatabaseException)
        {
            Console.Error.WriteLine($"content : error : the step '{step.Name}' could not read or write its files: {fault.Message}");
            return null;
        }
        catch (Exception fault)
        {
            // A mistake in the step itself. A quiet build shows only lines of this form.
            var frame = new StackTrace(fault, fNeedFileInfo: true).GetFrames().FirstOrDefault(f => f.GetFileName() != null);
            Console.Error.WriteLine($"{frame?.GetFileName() ?? "content"}({frame?.GetFileLineNumber() ?? 1}): error : " +
                $"the step '{step.Name}' broke: {fault.Message}");
            return null;
        }

        // In this form the build, and every editor, knows the line as an error and leads to its place.
        foreach (var error in build.Errors.DistinctBy(e => e.Message))
            Console.Error.WriteLine($"content/{error.Place.File}({Math.Max(error.Place.Line, 1)}): error : {error.Problem}");
        if (build.Errors.Count > 0) return null;

        File.WriteAllText(stampFile, stamp);
        Console.WriteLine($"content: {step.Name} ({watch.Elapsed.TotalSeconds:0.0} s)");
        return stamp;
    }

    string Stamp(Step step, string stampsBefore)
    {
        var root = new ContentFolder(repository);
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(stampsBefore));
        foreach (string file in step.Inputs.SelectMany(input => root.Exists(input) ? [input] : root.List(input)))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(file));
            hash.AppendData(step.Relevant(file, root.ReadBytes(file) ?? []));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}

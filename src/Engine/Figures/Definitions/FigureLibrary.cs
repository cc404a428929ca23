using System.Collections.Concurrent;

namespace Lampshore.Engine.Figures;

/// <summary>
/// All that a folder's "figures/" holds: style, rigs, parts and recipes (docs/figures.md). The files are only split into lines
/// at first; a rig or figure is built when it is asked for. Safe on any thread.
/// </summary>
public sealed class FigureLibrary
{
    public const string Root = "figures";

    static readonly Lock gate = new();
    static FigureLibrary? shared;

    readonly ContentFolder folder;
    readonly Dictionary<string, DataLine> parts = [], recipes = [];
    readonly List<ContentException> faults = [];
    readonly ConcurrentDictionary<string, Rig> rigs = [];
    readonly ConcurrentDictionary<string, Skeleton> skeletons = [];
    readonly Lazy<Style> style;

    public FigureLibrary(ContentFolder folder)
    {
        this.folder = folder;
        style = new(() => new Style(folder.ReadLines($"{Root}/style.txt")));
        Index("parts", parts, line => line is { Key: "part", Words: [var name] } ? name : throw line.Error("expected 'part KIND/NAME'"));
        Index("units", recipes, line => line.Words is [var id, ..] ? $"{line.Key}/{id}" : line.Key);
    }

    /// <summary>The library of the game's resources.</summary>
    public static FigureLibrary Shared
    {
        get
        {
            lock (gate)
            {
                if (shared?.folder == Resources.Folder) return shared;
                shared = new(Resources.Folder);
                foreach (var fault in shared.faults) Log.Error(fault.Message);
                return shared;
            }
        }
    }

    /// <summary>The figures' names, in the order of their files.</summary>
    public IEnumerable<string> Names => recipes.Keys;

    /// <summary>Recipes and parts that had to be left out, because their first line is wrong or their name is taken.</summary>
    public IReadOnlyList<ContentException> Faults => faults;

    internal Style Style => style.Value;

    public bool Has(string name) => recipes.ContainsKey(name);

    /// <exception cref="ContentException">The figure is missing or damaged.</exception>
    public Skeleton Load(string name) => skeletons.GetOrAdd(name, static (name, library) => new(library, name, library.Recipe(name)), this);

    /// <summary>A figure that is missing or damaged is logged once and gives the empty skeleton.</summary>
    public Skeleton LoadOrEmpty(string name)
    {
        try
        {
            return Load(name);
        }
        catch (ContentException fault)
        {
            Log.Once(LogLevel.Error, $"Figure '{name}' stays empty. {fault.Message}");
            return Skeleton.Empty;
        }
    }

    internal DataLine Recipe(string name, DataLine? askedBy = null) =>
        recipes.GetValueOrDefault(name)
        ?? throw new ContentException(askedBy?.Place ?? new($"{Root}/units"), $"there is no figure '{name}'");

    internal DataLine Part(string name, DataLine askedBy) =>
        parts.GetValueOrDefault(name) ?? throw askedBy.Error($"there is no part '{name}'");

    /// <param name="heirs">The rigs that are being built on this one.</param>
    internal Rig Rig(string name, DataLine askedBy, params string[] heirs) => rigs.GetOrAdd(name, _ =>
    {
        string file = $"{Root}/rigs/{name}.txt";
        if (!folder.Exists(file)) throw askedBy.Error($"there is no rig '{name}'");
        if (heirs.Contains(name)) throw askedBy.Error($"rig '{name}' is like itself");
        var lines = folder.ReadLines(file);
        return lines is [{ Key: "like" } like, .. var own] ? new(Rig(like.Word(0), like, [.. heirs, name]), own) : new(null, lines);
    });

    void Index(string subfolder, Dictionary<string, DataLine> index, Func<DataLine, string> nameOf)
    {
        foreach (var line in folder.List($"{Root}/{subfolder}", "*.txt").SelectMany(folder.ReadLines))
        {
            try
            {
                string name = nameOf(line);
                if (!index.TryAdd(name, line)) throw line.Error($"'{name}' exists already, at {index[name].Place}");
            }
            catch (ContentException fault)
            {
                faults.Add(fault);
            }
        }
    }
}

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>All that is written in the folders of sounds and music, read and checked but not yet played.</summary>
sealed class SoundBook
{
    public static readonly string[] Folders = ["sounds", "music"];

    readonly Dictionary<string, SoundClass> classes = [];
    readonly Dictionary<string, DataLine> recipes = [];

    // Some systems do not tell file names apart by their case.
    readonly Dictionary<string, Piece> pieces = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Faults go to the build; what is faulty is left out.</summary>
    public SoundBook(Build build)
    {
        // In the order in which they rest on each other.
        (string Key, Action<DataLine> Read)[] readers =
        [
            ("class", AddClass),
            ("instrument", Band.Add),
            ("kit", Band.Add),
            ("recipe", line => AddNew(recipes, line.Word(0), line, line)),
            ("track", line => Add(new Track(line, Band))),
            ("ambience", line => Add(new Ambience(line, Band))),
            ("sound", line => Add(new Effect(line, this))),
            ("asked", Asked.Add),
        ];
        var files = Folders.SelectMany(folder => build.Content.List(folder, "*.txt"));
        var lines = files.SelectMany(build.Content.ReadLines).ToLookup(line => line.Key);
        foreach (var (key, read) in readers)
        {
            foreach (var line in lines[key]) build.Try(() => read(line));
        }
        string[] keys = [.. readers.Select(reader => reader.Key)];
        foreach (var line in lines.Where(group => !keys.Contains(group.Key)).SelectMany(group => group))
            build.Error(line.Place, $"'{line.Key}' starts nothing; there are: {string.Join(' ', keys)}");
    }

    public Band Band { get; } = new();

    public IReadOnlyDictionary<string, SoundClass> Classes => classes;

    public IReadOnlyDictionary<string, DataLine> Recipes => recipes;

    /// <summary>By address; tracks first, then ambiences, then effects.</summary>
    public IReadOnlyDictionary<string, Piece> Pieces => pieces;

    /// <summary>Lines "asked PREFIX NAME NAME ...": the addresses that the game's code names.</summary>
    public List<DataLine> Asked { get; } = [];

    static void AddNew<T>(Dictionary<string, T> all, string name, T value, DataLine line)
    {
        if (!all.TryAdd(name, value)) throw line.Error($"there is a {line.Key} '{line.Word(0)}' already");
    }

    void Add(Piece piece) => AddNew(pieces, piece.Address, piece, piece.Line);

    void AddClass(DataLine line)
    {
        var options = new Options(line, 1);
        double Needed(string word) => options.Number(word) ?? throw line.Error($"a class needs '{word}'");
        AddNew(classes, line.Word(0), new(line.Word(0), Needed("loud"), Needed("longest")), line);
        options.RefuseOthers();
    }
}

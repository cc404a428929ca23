namespace Lampshore.Engine.Ui;

/// <summary>
/// The files below "ui/" of one folder: the styles, and the components of each package, read when they are first asked for.
/// </summary>
sealed class UiLibrary(ContentFolder folder)
{
    public const string Root = "ui", StylesFolder = "styles", SharedPackage = "Kit";

    const string IdsFile = "package.xml";

    static UiLibrary? current;

    readonly Dictionary<string, Dictionary<string, LayoutNode>> packages = [];

    /// <summary>That of the compiled content, unless a tool has put another in its place. None returns to the first.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public static UiLibrary Current
    {
        get => current ??= new(Resources.Folder);
        set => current = value;
    }

    public Theme Theme => field ??= new Theme(Read(StylesFolder));

    public HashSet<string> PackageNames => field ??=
        [.. folder.List(Root, "*.xml").Select(PackageOf).Where(name => name != StylesFolder)];

    /// <summary>Package id and item id, joined, to "Package/Item".</summary>
    public Dictionary<string, string> Ids => field ??= ReadIds();

    public IReadOnlyDictionary<string, LayoutNode> Components(string package)
    {
        if (!packages.ContainsKey(package)) Add(package, PackageNames.Contains(package) ? Read(package) : []);
        return packages[package];
    }

    /// <summary>A worker reads the packages that nobody has asked for yet. Whoever asks meanwhile does not wait for it.</summary>
    public void ReadAhead()
    {
        var files = PackageNames.Except(packages.Keys).ToDictionary(package => package, _ => new List<LayoutNode>());
        Resources.InBackground(ReadAll, done: AddAll);

        void ReadAll()
        {
            Workers.GiveWay();
            foreach (var (package, read) in files) read.AddRange(Read(package));
        }

        void AddAll()
        {
            foreach (var (package, read) in files)
            {
                if (read.Count > 0 && !packages.ContainsKey(package)) Add(package, read);
            }
        }
    }

    /// <summary>
    /// By "ui://Package/Item", by "ui://" and ids, or by "Package/Item"; a bare "Item" is looked for here, then in the kit.
    /// </summary>
    public LayoutNode? Find(string address, string here = SharedPackage)
    {
        string path = address.StartsWith(UiPackages.Scheme, StringComparison.Ordinal) ? address[UiPackages.Scheme.Length..] : address;
        return Ids.GetValueOrDefault(path, path).Split('/') switch
        {
            [var package, var item] => Components(package).GetValueOrDefault(item),
            [var item] => Components(here).GetValueOrDefault(item) ?? Components(SharedPackage).GetValueOrDefault(item),
            _ => null,
        };
    }

    /// <summary>Adds the components of a text to a package, as if it were one of its files.</summary>
    public void Define(string package, string xml)
    {
        Components(package);
        PackageNames.Add(package);
        if (LayoutNode.Parse(xml, $"{Root}/{package}/defined.xml", package) is { } file) Take(file);
    }

    static string PackageOf(string file) => file.Split('/')[1];

    IEnumerable<LayoutNode> Read(string package) => folder.List($"{Root}/{package}", "*.xml").Select(Parse).OfType<LayoutNode>();

    LayoutNode? Parse(string file) => LayoutNode.Parse(folder.ReadText(file) ?? "", file, PackageOf(file));

    void Add(string package, IEnumerable<LayoutNode> files)
    {
        packages[package] = [];
        foreach (var file in files) Take(file);
    }

    void Take(LayoutNode file)
    {
        if (file.Tag == "package") return;
        foreach (var component in file.Tag == "widgets" ? file.Children : [file])
        {
            if (component.Tag != "component" || component.Name == "") component.Fault("expected a <component> with a name");
            else if (!packages[file.Package].TryAdd(component.Name, component))
                component.Fault($"'{component.Name}' is already defined at {packages[file.Package][component.Name].Place}");
        }
    }

    Dictionary<string, string> ReadIds()
    {
        var ids = new Dictionary<string, string>();
        foreach (var package in folder.List(Root, IdsFile).Select(Parse).OfType<LayoutNode>())
        {
            foreach (var item in package.Children)
                item.Try(() => ids[package.Need("id") + item.Need("id")] = $"{package.Package}/{item.Need("name")}");
        }
        return ids;
    }
}

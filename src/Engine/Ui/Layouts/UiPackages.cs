namespace Lampshore.Engine.Ui;

/// <summary>
/// Makes components from the layouts of packages. Whether a package counts as added changes nothing else: what is on screen never
/// breaks, and making a component adds its package again.
/// </summary>
public static class UiPackages
{
    public const string Scheme = "ui://";

    static readonly HashSet<string> added = [];

    static UiPackages() => Runtime.Stopped += added.Clear;

    /// <summary>By path ("ui/Card") or name ("Card"). Reads its layouts now, so that the first screen opens sooner.</summary>
    public static void Add(string package)
    {
        string name = NameOf(package);
        if (!UiLibrary.Current.PackageNames.Contains(name)) Log.Once(LogLevel.Warning, $"There is no UI package '{name}'");
        UiLibrary.Current.Components(name);
        added.Add(name);
    }

    /// <summary>Reads the layouts of all packages in the background. That adds none of them.</summary>
    public static void ReadAhead() => UiLibrary.Current.ReadAhead();

    public static void Remove(string package) => added.Remove(NameOf(package));

    public static bool IsAdded(string package) => added.Contains(NameOf(package));

    /// <summary>Does the address name a component or a picture?</summary>
    public static bool Exists(string? address) => !string.IsNullOrEmpty(address) && PictureSource.Find(address) != null;

    /// <summary>A new component that carries the item's name and has no parent yet. A missing one is logged and comes back empty.</summary>
    public static UiComponent Create(string package, string item) => Create($"{Scheme}{package}/{item}");

    /// <summary>By "ui://Package/Item" or by fixed ids. The address of a picture gives a component that shows it.</summary>
    public static UiComponent Create(string address)
    {
        switch (PictureSource.Find(address))
        {
            case { Component: { } definition }:
                added.Add(definition.Package);
                return LayoutBuilder.Build(definition);
            case { } picture:
                var holder = new UiComponent { Name = picture.Name, Size = picture.NaturalSize };
                holder.AddChild(new UiLoader { Name = "icon", Source = address, Size = picture.NaturalSize });
                return holder;
            default:
                Log.Once(LogLevel.Error, $"There is no component '{address}'");
                return new UiComponent { Name = NameOf(address), IsForgiving = true };
        }
    }

    static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];
}

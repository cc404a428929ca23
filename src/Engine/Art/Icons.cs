using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>The pictures of items, skills, runes and equipment, by name: the lines of all files in "icons/". Safe on any thread.</summary>
public static class Icons
{
    public const string Root = "icons";

    static readonly Lock gate = new();
    static (ContentFolder? Folder, OrderedDictionary<string, Icon> Icons) known;

    /// <summary>In the order of their files.</summary>
    public static IReadOnlyList<Icon> All => Known.Values;

    static OrderedDictionary<string, Icon> Known
    {
        get
        {
            lock (gate)
            {
                if (known.Folder != Resources.Folder) known = (Resources.Folder, Read(Resources.Folder, fault => Log.Error(fault.Message)));
                return known.Icons;
            }
        }
    }

    public static bool Has(string name) => Known.ContainsKey(name);

    /// <summary>
    /// As large as fits, in the middle of the box. One takes some thousandths of a second; an unknown name draws nothing.
    /// </summary>
    public static void Draw(SKCanvas canvas, string name, SKRect box)
    {
        if (Known.TryGetValue(name, out var icon)) icon.Draw(canvas, box);
    }

    /// <summary>A folder's icons, without those that are damaged or have a name that is taken.</summary>
    public static OrderedDictionary<string, Icon> Read(ContentFolder folder, Action<ContentException> report)
    {
        var icons = new OrderedDictionary<string, Icon>();
        foreach (var line in folder.List(Root, "*.txt").SelectMany(folder.ReadLines))
        {
            try
            {
                var icon = new Icon(line);
                if (!icons.TryAdd(icon.Name, icon)) throw line.Error($"the icon '{icon.Name}' exists already, at {icons[icon.Name].Place}");
            }
            catch (ContentException fault)
            {
                report(fault);
            }
        }
        return icons;
    }
}

using System.Collections.Concurrent;

namespace Lampshore.Engine.Ui;

/// <summary>What the style files name: paints, sets of attributes, looks and shared motions. Once read it is safe on any thread.</summary>
sealed class Theme
{
    /// <summary>A colour that is tweened passes through any number of them.</summary>
    const int MostInks = 4096;

    readonly Dictionary<string, string> paints = [];
    readonly Dictionary<string, LayoutNode> styles = [], lookNodes = [], motions = [];
    readonly Dictionary<string, Look?> looks = [];
    readonly ConcurrentDictionary<(string Words, string Tint), Ink> inks = new();

    public Theme(IEnumerable<LayoutNode> files)
    {
        var all = files.SelectMany(file => file.Children).ToList();
        foreach (var node in all) node.Try(() => Take(node));
        foreach (var node in all.Where(node => node.Tag == "paint")) node.Try(() => InkOf(node.Need("p")));
        foreach (var node in styles.Values) node.Try(() => _ = StyleNamed(node.Name).Count());
        foreach (string name in lookNodes.Keys) LookNamed(name);
    }

    public static Theme Current => UiLibrary.Current.Theme;

    /// <summary>A paint may be named like a colour: in the tags of texts it then stands for that colour.</summary>
    public string PaintForTag(string words) => words.StartsWith('#') ? paints.GetValueOrDefault(words, words) : words;

    public string PaintNamed(string name) => paints.GetValueOrDefault(name) ?? throw new FormatException($"there is no paint '{name}'");

    public Ink InkOf(string words, string tint = Ink.UsualTint)
    {
        if (inks.TryGetValue((words, tint), out var known)) return known;
        if (inks.Count >= MostInks) inks.Clear();
        return inks[(words, tint)] = Ink.Parse(words, tint, this);
    }

    public bool HasStyle(string name) => styles.ContainsKey(name);

    /// <summary>The attributes of a style, those of its base first.</summary>
    public IEnumerable<(string Name, string Value)> StyleNamed(string name) => StyleNamed(name, depth: 0);

    public Look LookNamed(string name)
    {
        if (looks.TryGetValue(name, out var look)) return look ?? throw new FormatException($"the look '{name}' uses itself");
        if (!lookNodes.TryGetValue(name, out var node)) throw new FormatException($"there is no look '{name}'");
        looks[name] = null;
        return looks[name] = new Look(node, this);
    }

    /// <summary>The transitions that a motion gives: "pop" has "pop.open" and "pop.close".</summary>
    public IEnumerable<(string Name, LayoutNode Node)> MotionNamed(string motion)
    {
        var found = motions.Values.Where(node => node.Name.StartsWith(motion + '.', StringComparison.Ordinal)).ToList();
        if (found.Count == 0) throw new FormatException($"there is no motion '{motion}'");
        return found.Select(node => (node.Name[(motion.Length + 1)..], node));
    }

    IEnumerable<(string Name, string Value)> StyleNamed(string name, int depth)
    {
        if (!styles.TryGetValue(name, out var style)) throw new FormatException($"there is no style '{name}'");
        if (depth > styles.Count) throw new FormatException($"the style '{name}' is its own base");
        var own = style.Attributes.Where(attribute => attribute.Name is not ("name" or "base"));
        return style["base"] is { } parent ? StyleNamed(parent, depth + 1).Concat(own) : own;
    }

    void Take(LayoutNode node)
    {
        string name = node.Need("name");
        bool isNew = node.Tag switch
        {
            "paint" => paints.TryAdd(name, node.Need("p")),
            "style" => styles.TryAdd(name, node),
            "look" => lookNodes.TryAdd(name, node),
            "transition" => motions.TryAdd(name, node),
            _ => throw new FormatException("expected <paint>, <style>, <look> or <transition>"),
        };
        if (!isNew) node.Fault($"the {node.Tag} '{name}' is defined twice");
    }
}

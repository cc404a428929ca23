namespace Lampshore.Engine.Ui;

/// <summary>One thing that happens in a transition.</summary>
/// <param name="Attribute">What a "move" sets; none for the other kinds.</param>
/// <param name="Keys">The numbers that a move passes at even times; none for one that sets its value at once.</param>
sealed record Cue(LayoutNode Node, float At, float Length = 0, string? Attribute = null, float[]? Keys = null, Ease Ease = default)
{
    public float End => At + Length;

    public float ValueAt(float time)
    {
        float way = (Length > 0 ? Math.Clamp((time - At) / Length, 0, 1) : 1) * (Keys!.Length - 1);
        int stretch = Math.Min((int)way, Keys.Length - 2);
        return float.Lerp(Keys[stretch], Keys[stretch + 1], Ease.At(way - stretch));
    }
}

/// <summary>What a "transition" element says, shared by all components that have it.</summary>
sealed class Timeline
{
    static readonly Dictionary<string, Ease> eases = new()
    {
        ["out"] = Ease.QuadOut, ["linear"] = Ease.Linear, ["in"] = Ease.QuadIn, ["inout"] = Ease.QuadInOut,
        ["sine"] = Ease.SineInOut, ["expo"] = Ease.ExpoOut, ["back"] = Ease.BackOut,
    };

    public Timeline(LayoutNode node)
    {
        Node = node;
        node.AllowOnly("name", "for", "auto", "on", "times", "delay", "speed", "time");
        var cues = new List<Cue>();
        foreach (var child in node.Children) child.Try(() => cues.AddRange(Read(child)));
        Cues = [.. cues.OrderBy(cue => cue.At)];
        Length = cues.Select(cue => cue.End).DefaultIfEmpty().Max();
        node.Try(() =>
        {
            Length = Math.Max(Length, node.Number("for", 0));
            Speed = node.Number("speed", 1);
            Times = (int)node.Number("times", 1);
            Delay = node.Number("delay", 0);
            StartsByItself = Words.Flag(node["auto"] ?? "0");
            InGameTime = Words.Choice<Clock>(node["time"] ?? "real") == Clock.Game;
        });
    }

    enum Clock { Real, Game }

    public LayoutNode Node { get; }

    /// <summary>By the time at which they begin.</summary>
    public Cue[] Cues { get; }

    public float Length { get; private set; }
    public float Speed { get; private set; } = 1;
    public bool InGameTime { get; private set; }
    public bool StartsByItself { get; private set; }

    /// <summary>With <see cref="Delay"/>: how it plays when it starts by itself or by a page.</summary>
    public int Times { get; private set; } = 1;

    public float Delay { get; private set; }

    static List<Cue> Read(LayoutNode node)
    {
        var cue = new Cue(node, node.Number("at", 0));
        if (node.Tag is "label" or "play" or "sound")
        {
            node.AllowOnly(node.Tag == "play" ? ["name", "at", "of", "times"] : ["name", "at"]);
            node.Need("name");
            node.Number("times", 1);
            return [cue];
        }
        if (node.Tag != "move") throw new FormatException("expected <move>, <label>, <play> or <sound>");

        float length = node.Number("for", 0);
        var ease = Words.Choice(node["ease"] ?? "out", eases);
        return [.. node.Attributes.Where(attribute => attribute.Name is not ("of" or "at" or "for" or "ease")).Select(attribute =>
            length > 0 && Words.Split(attribute.Value) is { Length: > 1 } words && words.All(word => Words.IsNumber(word, out _))
                ? cue with { Attribute = attribute.Name, Keys = Words.Numbers(attribute.Value), Length = length, Ease = ease }
                : cue with { Attribute = attribute.Name })];
    }
}

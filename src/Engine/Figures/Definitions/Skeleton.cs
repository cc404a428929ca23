using System.Collections.Concurrent;

namespace Lampshore.Engine.Figures;

/// <summary>
/// What all figures of one name share: bones, animations and skins. Bones and animations are the same in every skin, so that a
/// change of skin never moves a hit. Safe on any thread.
/// </summary>
public sealed class Skeleton
{
    const string DefaultRig = "biped", NoRig = "none";

    readonly FigureLibrary? library;
    readonly List<DataLine> recipe = [];
    readonly OrderedDictionary<string, Skin> skins = [];
    readonly OrderedDictionary<string, Animation> animations = [];
    readonly ConcurrentDictionary<string, Outfit> outfits = [];

    internal Skeleton(FigureLibrary library, string name, DataLine heading)
    {
        this.library = library;
        Name = name;
        Place = heading.Place;
        var own = Inherited(heading, []);
        var rigLine = own.FindLast(line => line.Key == "rig");
        string rigName = rigLine?.Word(0) ?? DefaultRig;
        var basis = rigName == NoRig ? null : library.Rig(rigName, rigLine ?? heading);
        recipe = [.. basis?.Defaults ?? [], .. own];
        foreach (var skin in Skin.NamedIn(recipe).Concat(Skin.Levels)) skins.TryAdd(skin.Name, skin);

        // Any skin's parts may bring bones, but the weapon's hold and the animations are those of the first skin.
        var parts = skins.Values.SelectMany(PartsOf).Distinct();
        var changes = parts.SelectMany(part => part.Children).Concat(recipe).Where(Rig.Takes).ToList();
        Rig = basis != null && changes.Count == 0 ? basis : new(basis, changes);
        if (Rig.Bones.Count == 0) throw heading.Error("a figure needs at least one bone");
        var first = skins.GetAt(0).Value;
        List<DataLine> lines = [.. PartsOf(first).SelectMany(part => part.Children), .. first.Select(recipe)];
        var hold = lines.FindLast(line => line is { Key: "hold", Children: [] });
        Rest = ReadRest(hold);
        ReadAnimations(lines, style: (lines.FindLast(line => line.Key == "style") ?? hold)?.Word(0));
    }

    Skeleton()
    {
        Name = "";
        Rig = new(null, [new("bone", ["root", "-", "0,0"], default)]);
        Rest = ReadRest(null);
        skins.Add(Skin.Levels[0].Name, Skin.Levels[0]);
    }

    /// <summary>Stands in for what is missing or damaged: a root bone and nothing else.</summary>
    public static Skeleton Empty { get; } = new();

    /// <summary>"hero/101".</summary>
    public string Name { get; }

    public Place Place { get; }

    /// <summary>The named ones, then "lv1" to "lv6". A new figure wears the first.</summary>
    public IReadOnlyList<string> Skins => skins.Keys;

    public IReadOnlyList<Animation> Animations => animations.Values;

    /// <summary>Does it say which square of it a head icon shows?</summary>
    public bool HasPortrait => Rig.Head != null;

    internal Rig Rig { get; }

    /// <summary>The bones' values while no animation changes them.</summary>
    internal float[] Rest { get; }

    public bool HasSkin(string name) => skins.ContainsKey(name);

    public bool HasBone(string name) => Rig.FindBone(name) >= 0;

    public Animation? FindAnimation(string name) => animations.TryGetValue(name, out var animation) ? animation : null;

    /// <summary>Reads every skin down to its shapes, to find what is wrong with them before a player does.</summary>
    /// <exception cref="ContentException">The first fault.</exception>
    public void Check()
    {
        var layers = Skins.SelectMany(skin => new Blueprint(Outfit(skin), large: true).Pieces).SelectMany(piece => piece.Layers);
        foreach (var layer in layers.DistinctBy(layer => layer.Line.Place)) layer.BuildShape().Dispose();
    }

    /// <exception cref="ContentException">The skin's lines are damaged.</exception>
    internal Outfit Outfit(string skin) =>
        outfits.GetOrAdd(skin, static (skin, self) => new(self, self.skins[skin], self.recipe, self.library), this);

    /// <summary>Does any animation change the slot's opacity?</summary>
    internal bool Fades(int slot) => Animations.Any(animation => animation.OpacityAt(slot, 0) != null);

    IEnumerable<DataLine> PartsOf(Skin skin) => PartUse.Worn(skin.Select(recipe), library!).Select(use => use.Part);

    /// <summary>A recipe's lines, with those of the figure that it is "like" in that line's place.</summary>
    List<DataLine> Inherited(DataLine heading, DataLine[] heirs)
    {
        if (heirs.Contains(heading)) throw heading.Error("this figure is like itself");
        return [.. heading.Children.SelectMany(line =>
            line.Key == "like" ? Inherited(library!.Recipe(line.Word(0), line), [.. heirs, heading]) : [line])];
    }

    float[] ReadRest(DataLine? hold)
    {
        float[] rest = new float[Rig.Bones.Count * Channel.ValuesPerBone];
        if (hold == null) return rest;
        foreach (var channel in Rig.Holds.GetValueOrDefault(hold.Word(0)) ?? throw hold.Error($"the rig has no hold '{hold.Word(0)}'"))
        {
            if (channel.Property != Property.Opacity) rest[channel.Index] = channel.At(0);
        }
        return rest;
    }

    /// <summary>
    /// The rig's plain animations, then its variants for the style, then the parts' and the recipe's own: the later wins.
    /// </summary>
    void ReadAnimations(List<DataLine> lines, string? style)
    {
        foreach (var (key, animation) in Rig.Animations)
        {
            if (key == animation.Name) animations.TryAdd(key, animation);
            else if (key == $"{animation.Name}/{style}") animations[animation.Name] = animation;
        }
        foreach (var line in lines.Where(line => line.Key == "anim"))
        {
            var animation = Animation.Read(line, Rig, name => FindAnimation(name) ?? Rig.Animations.GetValueOrDefault(name));
            animations[animation.Name] = animation;
        }
    }
}

using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>A recipe read for one skin: its colours, parts and proportions. No shape is built for it yet.</summary>
sealed class Outfit
{
    readonly Dictionary<string, SKColor> colors = [];
    readonly Style? style;

    /// <param name="library">None for the empty skeleton.</param>
    public Outfit(Skeleton skeleton, Skin skin, List<DataLine> recipe, FigureLibrary? library)
    {
        Skeleton = skeleton;
        Skin = skin;
        Proportions = [.. Rig.Bones.Select(_ => Vector2.One)];
        if (library == null) return;

        style = library.Style;
        colors = style.ColorsAt(Skin.Level);
        var lines = skin.Select(recipe).ToList();
        // What a recipe draws by itself is one more part.
        var own = new DataLine("part", [], skeleton.Place);
        foreach (var line in lines) Read(line, own);
        Parts = [.. PartUse.Worn(lines, library), new(own, [], 1)];
    }

    public Skeleton Skeleton { get; }
    public Rig Rig => Skeleton.Rig;
    public Skin Skin { get; }
    public List<PartUse> Parts { get; } = [];
    public float Size { get; private set; } = 1;

    /// <summary>For each bone, how much wider and higher the art on it is; the joints that hang on it follow.</summary>
    public Vector2[] Proportions { get; }

    /// <summary>The colour of a role or hex value; none when the name is neither.</summary>
    public SKColor? ColorOf(string name) => colors.TryGetValue(name, out var color) || Tone.TryParse(name, out color) ? color : null;

    /// <summary>That colour with the word's steps and opacity.</summary>
    public SKColor Color(ColorWord word, DataLine askedBy) =>
        word.Apply(ColorOf(word.Name) ?? throw askedBy.Error($"{Skeleton.Name} has no colour '{word.Name}'"));

    public Finish Finish(ColorWord word) => style!.FinishOf(word.Name);

    /// <summary>Where a bone's joint lies on its parent.</summary>
    public Vector2 Joint(int bone) =>
        Rig.Bones[bone] is { Parent: >= 0 } child ? child.Place * Proportions[child.Parent] : Rig.Bones[bone].Place;

    void Read(DataLine line, DataLine own)
    {
        switch (line.Key)
        {
            case "colors":
                foreach (var (role, hex) in line.Pairs(0)) colors[role] = Tone.Parse(hex, line);
                break;
            case "prop":
                foreach (var (bone, size) in line.Pairs(0)) Proportions[Rig.Bone(bone, line)] = line.Point(size);
                break;
            case "size": Size = line.Number(0) is > 0 and var factor ? factor : throw line.Error("a size must be above 0"); break;
            case "rig" or "parts" or "level" or "style": break;
            default: own.Children.Add(line); break;
        }
    }
}

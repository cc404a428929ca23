using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>What an address answers with.</summary>
/// <param name="Scale">The scale that the effect's object is made with, and at which it has the size that was written.</param>
public sealed record EffectAddress(string Name, EffectRecipe Recipe, Vector2 Scale);

/// <summary>All effects of a content folder by their addresses. What is damaged is reported and left out. Safe on any thread.</summary>
public sealed class EffectLibrary
{
    public const string Folder = "effects";

    static readonly Lock gate = new();
    static EffectLibrary? shared;

    readonly Dictionary<string, EffectAddress> addresses = [];
    readonly Dictionary<string, DataLine[]> linesByName = [];
    readonly ConcurrentDictionary<(EffectRecipe, SKColor), EffectRecipe> recolored = [];
    readonly Action<ContentException> report;

    public EffectLibrary(ContentFolder content, Action<ContentException> report)
    {
        Content = content;
        this.report = report;
        var palette = new Palette();
        Read(content.ReadLines($"{Folder}/colors.txt"), palette.Add);
        Atlas = new(palette, report);
        Read(LinesIn("shapes"), Atlas.AddShape);
        Read(LinesIn("particles"), AddEffect);
    }

    /// <summary>The game's own, read when it is first asked for.</summary>
    public static EffectLibrary Shared
    {
        get
        {
            lock (gate)
                return shared?.Content == Resources.Folder ? shared : shared = new(Resources.Folder, fault => Log.Error(fault.Message));
        }
    }

    public ContentFolder Content { get; }
    public Atlas Atlas { get; }

    /// <summary>In the order in which they were written.</summary>
    public IEnumerable<EffectAddress> Addresses => addresses.Values;

    internal HashSet<string> PlaceNames => field ??= [.. BackdropArt.Names(this, Places.Folder)];

    public EffectAddress? Find(string address) => addresses.GetValueOrDefault(address);

    /// <summary>Paints the shapes of all that a fight may show.</summary>
    public void PaintForBoard()
    {
        foreach (var address in Addresses.Where(address => address.Recipe.IsOnBoard)) address.Recipe.PaintShapes();
    }

    /// <summary>Otherwise the picture in which one of them is first seen waits for its shapes.</summary>
    public void PaintForMenus()
    {
        Workers.GiveWay();
        foreach (var address in Addresses.Where(address => !address.Recipe.IsOnBoard)) address.Recipe.PaintShapes();
    }

    internal EffectRecipe Recolor(EffectRecipe recipe, SKColor tint) => recolored.GetOrAdd((recipe, tint), key => key.Item1.In(key.Item2));

    internal IEnumerable<DataLine> LinesIn(string folder) => Content.List($"{Folder}/{folder}", "*.txt").SelectMany(Content.ReadLines);

    internal void Read(IEnumerable<DataLine> lines, Action<DataLine> read)
    {
        foreach (var line in lines)
        {
            try { read(line); }
            catch (ContentException fault) { report(fault); }
        }
    }

    /// <summary>"effect NAME on PLACE [tint COLOUR ...] [as ADDRESS ...]"; without addresses it answers to its name.</summary>
    void AddEffect(DataLine head)
    {
        if (head.Key != "effect" || head.Word(1) != "on" || !Enum.TryParse(head.Word(2), ignoreCase: true, out EffectPlace on))
            throw head.Error($"expected 'effect NAME on PLACE' with one of: {string.Join(' ', Enum.GetNames<EffectPlace>()).ToLower()}");

        DataLine[] lines = [.. head.Children.SelectMany(line => line.Key == "like" ? Borrowed(line) : [line])];
        if (!linesByName.TryAdd(head.Word(0), lines)) throw head.Error($"effect '{head.Word(0)}' exists twice");

        string[] tints = [.. After("tint").TakeWhile(word => word != "as").DefaultIfEmpty("white")];
        for (int i = 0; i < tints.Length; i++)
        {
            var recipe = new EffectRecipe(head, on, lines, Atlas.Palette.Read(tints[i], [SKColors.White], head), Atlas);
            foreach (string address in After("as").DefaultIfEmpty(head.Word(0)).Where(address => i == 0 || address.Contains('*')))
                AddAddress(address.Replace("*", $"{i + 1}"), recipe);
        }

        IEnumerable<string> After(string word) => head.Words.Skip(3).SkipWhile(other => other != word).Skip(1);
    }

    DataLine[] Borrowed(DataLine like) =>
        linesByName.GetValueOrDefault(like.Word(0)) ?? throw like.Error($"no effect '{like.Word(0)}' stands before this line");

    /// <summary>"ui/CFX4+Stars@150": a plus is a blank, and the scale follows the "@".</summary>
    void AddAddress(string word, EffectRecipe recipe)
    {
        string[] parts = word.Replace('+', ' ').Split('@', 2);
        var scale = parts.Length > 1 ? recipe.Head.Point(parts[1]) : new(recipe.IsOnBoard ? 1 : Renderer.UnitsPerSceneUnit);
        if (scale.X <= 0 || scale.Y <= 0) throw recipe.Head.Error($"the scale of '{word}' must be above 0");
        if (!addresses.TryAdd(parts[0], new(parts[0], recipe, scale))) throw recipe.Head.Error($"address '{parts[0]}' exists twice");
    }
}

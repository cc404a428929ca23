namespace Lampshore.Engine.Figures;

/// <summary>One look of a figure. Levels 1 to 3 are the stars, 4 to 6 the stars of the advanced form.</summary>
readonly record struct Skin(string Name, int Level = 1)
{
    public const int Stars = 3;

    /// <summary>"lv1" to "lv6", which every figure has.</summary>
    public static readonly Skin[] Levels = [.. Enumerable.Range(1, 2 * Stars).Select(level => new Skin($"lv{level}", level))];

    public int Star => (Level - 1) % Stars + 1;

    /// <summary>
    /// The lines that count for this skin, without the conditions before them. A condition that stands alone on its line holds
    /// for the lines below it.
    /// </summary>
    /// <param name="large">Drawn at menu size, where there is room for fine detail.</param>
    public IEnumerable<DataLine> Select(IEnumerable<DataLine> lines, bool large = true)
    {
        var skin = this;
        return lines.SelectMany(line => skin.Meets(line, large) switch
        {
            null => [line],
            true => skin.Select(Conditioned(line), large),
            false => [],
        });
    }

    /// <summary>The skins that a recipe names in "skin" conditions, each at the level that its line "level" gives it.</summary>
    public static IEnumerable<Skin> NamedIn(List<DataLine> recipe) =>
        from name in recipe.Where(line => line.Key == "skin").SelectMany(NamesIn)
        let level = new Skin(name).Select(recipe).LastOrDefault(line => line.Key == "level")?.Number(0) ?? 1
        select new Skin(name, Math.Clamp((int)level, 1, Levels.Length));

    static string[] NamesIn(DataLine condition) => condition.Word(0).Split(',');

    static List<DataLine> Conditioned(DataLine condition)
    {
        int ownWords = condition.Key == "skin" ? 1 : 0;
        var lines = condition.Words.Length > ownWords ? [condition.From(ownWords)] : condition.Children;
        return lines.Find(line => line.Key == "anim" || Rig.Takes(line)) is { } shared
            ? throw shared.Error($"'{shared.Key}' takes no condition: bones and animations are the same in all skins")
            : lines;
    }

    /// <summary>None when the line starts with no condition.</summary>
    bool? Meets(DataLine line, bool large) => line.Key switch
    {
        "lv1" => Star == 1,
        "lv2" => Star >= 2,
        "lv3" => Star >= 3,
        "form" => Level > Stars,
        "skin" => NamesIn(line).Contains(Name),
        "big" => large,
        _ => null,
    };
}

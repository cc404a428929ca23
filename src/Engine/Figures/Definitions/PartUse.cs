using Lampshore.Engine.Art;

namespace Lampshore.Engine.Figures;

/// <summary>A part as a recipe asks for it: "cape/long(cloth=hair)*0.8" takes the colour of another role and is smaller.</summary>
sealed record PartUse(DataLine Part, Dictionary<string, string> Swaps, float Size)
{
    /// <summary>The parts that the recipe lines leave, one of each kind: the last wins, and "KIND/none" removes it.</summary>
    public static List<PartUse> Worn(IEnumerable<DataLine> recipe, FigureLibrary library)
    {
        var kinds = new OrderedDictionary<string, PartUse?>();
        foreach (var (word, line) in Words(recipe)) kinds[word.Split('/')[0]] = Read(word, line, library);
        return [.. kinds.Values.OfType<PartUse>()];
    }

    /// <summary>A colour of the part, with the role that the recipe has put in the place of its own.</summary>
    public ColorWord ColorWord(string text, DataLine line)
    {
        var word = Art.ColorWord.Parse(text, line);
        if (!Swaps.TryGetValue(word.Name, out string? swapped)) return word;
        var other = Art.ColorWord.Parse(swapped, line);
        return word with { Name = other.Name, Steps = other.Steps + word.Steps };
    }

    static IEnumerable<(string Word, DataLine Line)> Words(IEnumerable<DataLine> recipe) =>
        recipe.Where(line => line.Key == "parts").SelectMany(line => line.Words.Select(word => (word, line)));

    static PartUse? Read(string word, DataLine line, FigureLibrary library)
    {
        string[] sized = word.Split('*', 2), colored = sized[0].TrimEnd(')').Split('(', 2);
        if (colored[0].EndsWith("/none", StringComparison.Ordinal)) return null;
        var swaps = new Dictionary<string, string>();
        foreach (string swap in colored.Skip(1).SelectMany(list => list.Split(',')))
        {
            if (swap.Split('=') is not [var role, var other]) throw line.Error($"expected ROLE=ROLE, found '{swap}'");
            swaps[role] = other;
        }
        return new(library.Part(colored[0], line), swaps, sized.Length > 1 ? line.Number(sized[1]) : 1);
    }
}

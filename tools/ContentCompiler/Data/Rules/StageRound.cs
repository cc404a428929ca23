namespace Lampshore.ContentCompiler.Data;

/// <summary>The words of a stage's route.</summary>
enum RoundKind { Fight, Boss, Find, Trader }

/// <summary>One step of a stage.</summary>
/// <param name="Number">Its place on the road, from 1.</param>
/// <param name="Fight">Which fight of the stage it is, from 1; 0 when it is none.</param>
sealed record StageRound(RoundKind Kind, int Number, int Fight)
{
    public bool IsFight => Fight > 0;

    public static List<StageRound> Of(TableRow stage)
    {
        List<StageRound> rounds = [];
        int fights = 0;
        foreach (string word in stage.Words("route"))
        {
            if (!Enum.TryParse(word, out RoundKind kind)) throw stage.Error($"'{word}' in the scene's route is no kind of round");
            rounds.Add(new(kind, rounds.Count + 1, kind is RoundKind.Fight or RoundKind.Boss ? ++fights : 0));
        }
        return rounds;
    }

    /// <summary>The row of "rules/fights" that holds for a stage, ready to answer its formulas for it.</summary>
    public static TableRow Band(TableRow stage, Tables tables)
    {
        var band = tables.Sheet("fights").FirstOrDefault(band => stage.Int("ID") <= band.Int("upTo"))
            ?? throw stage.Error("rules/fights.txt ends before this stage");
        int fights = Of(stage).Count(round => round.IsFight);
        if (Array.Find(["allowed", "income", "stars", "offer"], list => band.Words(list).Length < fights) is { } tooShort)
            throw band.Error($"{tooShort} needs {fights} numbers");
        return band.Copy().Set("stage", stage["ID"]).Set("hard", stage["IsHard"]);
    }
}

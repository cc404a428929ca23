using Lampshore.Game;

namespace Lampshore.ContentCompiler.Save;

/// <summary>Writes the file from which every save starts, and the gift codes that work without a server.</summary>
sealed class SaveStep : Step
{
    const string Codes = "save/" + SaveData.GiftCodeFile;

    public override string Name => "save";

    /// <summary>Records also hold what other folders define, such as rewards.</summary>
    public override string[] Inputs => ["content/save", "tools/ContentCompiler/Save", "src/Game"];

    public override string[] Outputs => [SaveData.FileName, SaveData.GiftCodeFile];

    public override void Run(Build build)
    {
        build.Write(SaveData.FileName, SaveSchema.Template());

        // A code's line decides what it gives, so no line may be missing.
        string[] codes = (build.Content.ReadText(Codes) ?? "").TrimEnd().Split('\n', StringSplitOptions.TrimEntries);
        if (codes.Length != SaveData.GiftCodeLines)
            build.Error(new(Codes), $"expected {SaveData.GiftCodeLines} codes, found {codes.Length}");
        var seen = new HashSet<string> { "" };
        foreach (var (index, code) in codes.Index())
        {
            if (!seen.Add(code)) build.Error(new(Codes, index + 1), "expected a code that no other line has");
        }
        build.Write(SaveData.GiftCodeFile, string.Join('\n', codes));
    }
}

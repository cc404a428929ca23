using System.Text.Json;
using Lampshore.Engine.Ui;

namespace Lampshore.ContentCompiler;

/// <summary>
/// Packs the game's faces. The Chinese ones arrive as some hundred small web fonts each, sorted by how common their characters are;
/// they stay apart, so that the game opens only those it needs and no character that a player may type has to be left out.
/// </summary>
sealed class FontsStep : Step
{
    const string Script = "tools/ContentCompiler/Ui/cut-fonts.mjs";

    /// <summary>The weight is what a variable font is fixed at.</summary>
    static readonly (string Face, string Package, string Files, int? Weight)[] faces =
    [
        ("body", "@fontsource-variable/noto-sans-sc", "*.woff2", 500),
        ("bold", "@fontsource-variable/noto-sans-sc", "*.woff2", 700),
        ("serif", "@fontsource-variable/noto-serif-sc", "*.woff2", 900),
        ("numbers", "@fontsource/barlow-condensed", "*-latin-600-italic.woff2", null),
    ];

    public override string Name => "fonts";
    public override string[] Inputs => ["tools/ContentCompiler/Ui/FontsStep.cs", Script, "src/Engine/Ui/Text/FontPack.cs"];
    public override string[] Outputs => ["fonts"];
    public override string[] After => ["packages"];

    public override void Run(Build build)
    {
        PackagesStep.Folder(build, "subset-font");
        var work = Directory.CreateTempSubdirectory("lampshore-fonts-");
        try
        {
            var jobs = faces.SelectMany(face => Directory.GetFiles(Path.Join(PackagesStep.Folder(build, face.Package), "files"), face.Files)
                .Order(StringComparer.Ordinal)
                .Select((source, i) =>
                    new { face = face.Face, source, target = Path.Join(work.FullName, $"{face.Face}{i}"), weight = face.Weight }))
                .ToList();
            string list = Path.Join(work.FullName, "jobs.json");
            File.WriteAllText(list, JsonSerializer.Serialize(jobs));
            build.RunNode("node", Script, list);
            foreach (var face in jobs.GroupBy(job => job.face))
                build.Write(FontPack.PathOf(face.Key), FontPack.Pack([.. face.Select(job => File.ReadAllBytes(job.target))]));
        }
        finally
        {
            work.Delete(recursive: true);
        }
    }
}

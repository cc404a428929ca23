using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lampshore.ContentCompiler;

/// <summary>Packs the outlines of the icon set for <see cref="IconPack"/>.</summary>
sealed partial class IconsStep : Step
{
    public override string Name => "icons";
    public override string[] Inputs => ["tools/ContentCompiler/IconsStep.cs", "src/Engine/Content/IconPack.cs"];
    public override string[] Outputs => [IconPack.File];
    public override string[] After => ["packages"];

    public override void Run(Build build)
    {
        string glyphFile = Path.Join(PackagesStep.Folder(build, "@iconify-json/game-icons"), "icons.json");
        using var set = JsonDocument.Parse(File.ReadAllBytes(glyphFile));
        var icons = set.RootElement.GetProperty("icons").EnumerateObject()
            .Select(icon => (icon.Name, Outline(icon.Value.GetProperty("body").GetString()!)));
        build.Write(IconPack.File, IconPack.Pack(icons));
    }

    /// <summary>Joins an icon's paths; each starts from the origin, as it would on its own.</summary>
    static string Outline(string svg) => string.Join("M0 0", PathData().Matches(svg).Select(path => path.Groups[1].Value));

    [GeneratedRegex(" d=\"([^\"]+)\"")]
    private static partial Regex PathData();
}

using Lampshore.Engine.Art;

namespace Lampshore.ContentCompiler;

/// <summary>Hands the icons' lines to the game after checking their kinds, glyphs, colours and names.</summary>
sealed class IconLinesStep : Step
{
    public override string Name => "iconlines";
    public override string[] Inputs => ["content/icons", "src/Engine/Art", "tools/ContentCompiler/Figures"];
    public override string[] Outputs => [Icons.Root];
    public override string[] After => ["icons"];

    public override void Run(Build build)
    {
        Icons.Read(build.Content, fault => build.Error(fault.Place, fault.Problem));
        build.Copy(Icons.Root);
    }
}

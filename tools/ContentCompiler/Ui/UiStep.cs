using Lampshore.Engine.Ui;

namespace Lampshore.ContentCompiler;

/// <summary>Checks the layouts and styles by making every component the way the game will, and hands them to the game.</summary>
sealed class UiStep : Step
{
    public override string Name => "ui";
    public override string[] Inputs => ["content/ui", "src/Engine/Ui"];
    public override string[] Outputs => ["ui"];
    public override string[] After => ["fonts", "iconlines", "figures", "effects"];

    public override void Run(Build build)
    {
        LayoutTools.FaultCollector = build.Error;
        LayoutTools.WithSamples = true;
        LayoutTools.ReadFrom(build.Content);
        try
        {
            LayoutTools.CheckShared();
            foreach (string address in LayoutTools.Addresses.ToList()) LayoutTools.Check(address);
        }
        finally
        {
            LayoutTools.FaultCollector = null;
            LayoutTools.WithSamples = false;
            LayoutTools.ReadFrom(null);
        }
        build.Copy("ui");
    }
}

namespace Lampshore.Game;

/// <summary>A start of the test kind, as the command line asks for it (docs/test-tools.md). A player's start has none.</summary>
public sealed partial record TestBuild
{
    public const string Usage = "[--test] [--open hub|effects|load|lines|empty] [--guide N|skip] [--guide-step N]";

    /// <summary>Beside the player's folder, which a start of this kind never touches.</summary>
    public const string FolderName = "lampshore-test";

    const string Hub = "hub";

    static TestBuild() => Runtime.Stopped += () => Current = null;

    /// <summary>It must be set before the start-up.</summary>
    public static TestBuild? Current { get; set; }

    /// <summary>Test screens and cheats may be reached.</summary>
    public static bool IsOn => GameConfig.GetInstance().testType == TestType.Kaldor;

    /// <summary>What comes in the title's place: the hub or a tool.</summary>
    public string? Opens { get; init; }

    /// <inheritdoc cref="GameManager.Guide"/>
    public int Guide { get; init; }

    /// <inheritdoc cref="GameManager.Guide"/>
    public int GuideStep { get; init; }

    public bool SkipsGuides { get; init; }

    internal void ApplyTo(GameManager game)
    {
        game.Guide = Guide;
        game.GuideStep = GuideStep;
        if (SkipsGuides) GameConfig.GetInstance().skipguide = true;
        if (Opens == Hub) GameConfig.GetInstance().openstartpanel = false;
    }
}

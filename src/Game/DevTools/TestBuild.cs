namespace Lampshore.Game;

/// <summary>A start of the test kind, as the command line asks for it (docs/test-tools.md). A player's start has none.</summary>
public sealed record TestBuild
{
    public const string Usage = "[--test] [--open hub|effects|load|lines|empty] [--guide N|skip] [--guide-step N]";

    /// <summary>Beside the player's folder, which a start of this kind never touches.</summary>
    public const string FolderName = "lampshore-test";

    const string Hub = "hub";

    static readonly Dictionary<string, Func<GPanelBase>> tools = new()
    {
        ["effects"] = EffectsTestPanel.GetInstance,
        ["load"] = PhpTestPanel.Instance,
        ["lines"] = LineEditorPanel.Instance,
        ["empty"] = MyTestPanel.Instance,
    };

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

    /// <summary>With one more option of the command line; none when that is not understood.</summary>
    public TestBuild? With(string option, string value) => option switch
    {
        "--open" when value == Hub || tools.ContainsKey(value) => this with { Opens = value },
        "--guide" when value == "skip" => this with { SkipsGuides = true },
        "--guide" when byte.TryParse(value, out byte state) => this with { Guide = state },
        "--guide-step" when byte.TryParse(value, out byte step) => this with { GuideStep = step },
        _ => null,
    };

    internal void ApplyTo(GameManager game)
    {
        game.Guide = Guide;
        game.GuideStep = GuideStep;
        if (SkipsGuides) GameConfig.GetInstance().skipguide = true;
        if (Opens == Hub) GameConfig.GetInstance().openstartpanel = false;
    }

    /// <summary>False when the title is to come, as for a player.</summary>
    internal bool ShowInPlaceOfTitle()
    {
        if (tools.TryGetValue(Opens ?? "", out var tool)) ShowTool(tool());
        else if (!GameConfig.GetInstance().openstartpanel) ShowHub();
        else return false;
        return true;
    }

    static void ShowTool(GPanelBase tool)
    {
        tool.closeAct = () => StartPanel.GetInstance().Show(true);
        tool.Show(true);
    }

    static void ShowHub()
    {
        GameManager.GetInstance().CheckSkip();
        MainMenu.SetSign();
        MainMenu.GetInstance().Show(true);
    }
}

namespace Lampshore.Game;

// What it can open.
public sealed partial record TestBuild
{
    static readonly Dictionary<string, Func<GPanelBase>> tools = new()
    {
        ["effects"] = EffectsTestPanel.GetInstance,
        ["load"] = PhpTestPanel.Instance,
        ["lines"] = LineEditorPanel.Instance,
        ["empty"] = MyTestPanel.Instance,
    };

    /// <summary>With one more option of the command line; none when that is not understood.</summary>
    public TestBuild? With(string option, string value) => option switch
    {
        "--open" when value == Hub || tools.ContainsKey(value) => this with { Opens = value },
        "--guide" when value == "skip" => this with { SkipsGuides = true },
        "--guide" when byte.TryParse(value, out byte state) => this with { Guide = state },
        "--guide-step" when byte.TryParse(value, out byte step) => this with { GuideStep = step },
        _ => null,
    };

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
        App.CheckSkip();
        MainMenu.SetSign();
        MainMenu.GetInstance().Show(true);
    }
}

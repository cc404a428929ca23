using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

/// <summary>A screen of buttons from a drawing: a letter is a button, "." an empty cell, and a blank begins the next row.</summary>
sealed class GridPanel(string rows, bool full = false) : ScreenPanel("Kit", "Backdrop")
{
    readonly Dictionary<char, UiComponent> made = [];

    public List<char> Clicked { get; } = [];

    public UiComponent this[char name] => made[name];

    public static GridPanel Open(string rows, bool full = false)
    {
        var panel = new GridPanel(rows, full);
        panel.Show(true);
        return panel;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(full, canbeHiden: true);
        Lay(component, rows);
    }

    /// <summary>Another area of this screen, with a table of its own.</summary>
    public ControlUITVG AddArea(string areaRows)
    {
        var table = Lay(gcom.AddChild(new UiComponent()), areaRows);
        table.fromUI = control;
        return table;
    }

    ControlUITVG Lay(UiComponent area, string drawing) =>
        ControlUITVG.On(area).Fill(drawing.Split(' ')[0].Length,
            drawing.Replace(" ", "").Select(name => name == '.' ? null : Button(area, name)));

    UiComponent Button(UiComponent area, char name)
    {
        if (made.TryGetValue(name, out var known)) return known;
        var button = made[name] = area.AddChild(UiPackages.Create("Kit", "Button"));
        button.Name = name.ToString();
        button.XY = new(60, 120 * (name - 'a'));
        button.OnClick(() => Clicked.Add(name));
        return button;
    }
}

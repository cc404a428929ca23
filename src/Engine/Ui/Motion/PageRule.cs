namespace Lampshore.Engine.Ui;

/// <summary>An attribute "property-controller": the property's value on each page.</summary>
sealed class PageRule
{
    const string Shown = "1";

    readonly Dictionary<int, string> values = [];

    /// <param name="text">"a|b||d" by index, or "5:a|7,8:b" for some pages; for "show", the pages on which it shows: "0 4 9".</param>
    public PageRule(Property property, Controller controller, string text, LayoutNode origin)
    {
        Property = property;
        Controller = controller;
        Origin = origin;
        if (IsShow)
        {
            foreach (string page in Words.Split(text)) values[controller.IndexOf(page)] = Shown;
            return;
        }
        string[] parts = text.Split('|');
        bool namesPages = Array.TrueForAll(parts, part => part.Split(':', 2) is [var pages, _] && pages.Split(',').All(controller.Knows));
        foreach (var (index, part) in parts.Index())
        {
            if (!namesPages)
            {
                controller.Mention(index);
                if (part != "") values[index] = part;
                continue;
            }
            string[] halves = part.Split(':', 2);
            foreach (string page in halves[0].Split(',')) values[controller.IndexOf(page)] = halves[1];
        }
    }

    public Property Property { get; }
    public Controller Controller { get; }
    public LayoutNode Origin { get; }

    public bool IsShow => Property.Name == "show";

    public IEnumerable<string> Values => values.Values;

    /// <summary>None on a page that it says nothing about.</summary>
    public string? Value => values.GetValueOrDefault(Controller.Index);
}

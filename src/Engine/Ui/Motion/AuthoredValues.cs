namespace Lampshore.Engine.Ui;

/// <summary>
/// What layouts say about one object: plain values, and values by page. A property is set only when the value that it should have
/// changes, so what code has set holds until a page says something else.
/// </summary>
sealed class AuthoredValues(UiObject target)
{
    readonly List<(Property Property, string Value)> plain = [];
    List<PageRule>? rules;
    Dictionary<string, string>? applied;

    public bool HasPages => rules is { Count: > 0 };

    /// <summary>A plain value that a component's user gives wins over the component's own pages.</summary>
    public void Write(Property property, string value, LayoutNode origin)
    {
        rules?.RemoveAll(rule => rule.Property == property && !rule.IsShow && rule.Origin != origin);
        property.Set(target, value);
        plain.Add((property, value));
        applied?.Remove(property.Name);
        if (rules?.Find(rule => rule.Property == property) is { } paged) Apply(paged);
    }

    public void Add(PageRule rule)
    {
        (rules ??= []).Add(rule);
        rule.Controller.Turned += () =>
        {
            if (target.Exists() && rules.Contains(rule)) Apply(rule);
        };
        Apply(rule);
    }

    /// <summary>
    /// Sets every value of every page once, so that those which cannot be read are reported. The object is of no use afterwards.
    /// </summary>
    public void TryAllPages()
    {
        foreach (var rule in rules?.Where(rule => !rule.IsShow).ToList() ?? [])
        {
            foreach (string value in rule.Values) Set(rule, value);
        }
    }

    void Apply(PageRule changed)
    {
        if (changed.IsShow)
        {
            target.IsHiddenByPage = rules!.Exists(rule => rule.IsShow && rule.Value == null);
            return;
        }
        var property = changed.Property;
        string value = rules!.FindLast(rule => rule.Property == property && rule.Value != null)?.Value
            ?? plain.FindLast(one => one.Property == property).Value ?? property.Usual;
        if ((applied ??= []).GetValueOrDefault(property.Name) == value) return;
        applied[property.Name] = value;
        Set(changed, value);
    }

    void Set(PageRule rule, string value) =>
        LayoutFaults.Try(rule.Origin.Place, $"{rule.Property.Name}-{rule.Controller.Name}", () => rule.Property.Set(target, value));
}

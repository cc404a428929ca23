namespace Lampshore.Engine.Ui;

/// <summary>An attribute of layouts, for the objects of one kind.</summary>
/// <param name="Usual">Its value where nothing gives one.</param>
/// <param name="Set">Raises a <see cref="FormatException"/> for a value that it cannot read.</param>
/// <param name="SetNumber">For those that transitions can move smoothly.</param>
sealed record Property(string Name, Type Kind, string Usual, Action<UiObject, string> Set, Action<UiObject, float>? SetNumber = null);

/// <summary>One property of one object: what an attribute's name leads to.</summary>
readonly record struct Slot(UiObject Target, Property Property)
{
    /// <summary>
    /// The name is tried as a controller ("c5"), as a path to something deeper ("reward.count"), as a property of the object, and as a
    /// child, which stands for its content ("title").
    /// </summary>
    public static Slot Of(UiObject target, string name)
    {
        var component = target as UiComponent;
        if (component?.FindController(name) is { } controller) return new(target, controller.PageProperty);
        if (name.IndexOf('.') is > 0 and var dot)
        {
            var holder = component ?? (target as UiLoader)?.Inner;
            return Of(holder?.Find(name[..dot]) ?? throw new FormatException($"there is no child '{name[..dot]}'"), name[(dot + 1)..]);
        }
        if (Properties.Find(target, name) is { } property) return new(target, property);
        return component?.Find(name == "text" ? "title" : name) is { } child
            ? ContentOf(child)
            : throw new FormatException("there is no such attribute, child or controller");
    }

    public void Set(string value) => Property.Set(Target, value);

    static Slot ContentOf(UiObject thing) => thing switch
    {
        UiText => Of(thing, "text"),
        UiLoader => Of(thing, "src"),
        UiProgressBar => Of(thing, "value"),
        UiList => Of(thing, "count"),
        UiGraph => Of(thing, "figure"),
        UiComponent label when (label.Find("title") ?? label.Find("icon")) is { } content => ContentOf(content),
        _ => throw new FormatException($"the child '{thing.Name}' has no content to set"),
    };
}

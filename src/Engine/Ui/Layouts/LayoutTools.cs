namespace Lampshore.Engine.Ui;

/// <summary>What tools need of the toolkit and the game does not.</summary>
public static class LayoutTools
{
    /// <summary>Make what is written only for pictures: "sample" elements and attributes.</summary>
    public static bool WithSamples
    {
        get => LayoutBuilder.WithSamples;
        set => LayoutBuilder.WithSamples = value;
    }

    /// <summary>Takes this thread's faults of layouts, which otherwise go to the log.</summary>
    public static Action<Place, string>? FaultCollector
    {
        get => LayoutFaults.Collector;
        set => LayoutFaults.Collector = value;
    }

    /// <summary>The addresses of all components of all packages.</summary>
    public static IEnumerable<string> Addresses => UiLibrary.Current.PackageNames.Order()
        .SelectMany(package => UiLibrary.Current.Components(package).Values).Select(node => node.Address);

    /// <summary>Forgets all that was read, and reads from "ui/" in that folder from now on; none returns to the compiled content.</summary>
    public static void ReadFrom(ContentFolder? folder) => UiLibrary.Current = folder == null ? null : new(folder);

    /// <summary>Adds a "component", or "widgets" with several, to a package, until the layouts are read anew.</summary>
    public static void Define(string package, string xml) => UiLibrary.Current.Define(package, xml);

    /// <summary>An attribute of the element that defines a component, such as "over" or "focus".</summary>
    public static string? AttributeOf(string address, string name) => UiLibrary.Current.Find(address)?[name];

    /// <summary>Reports what is wrong in the styles and the packages' ids.</summary>
    public static void CheckShared()
    {
        _ = Theme.Current;
        foreach (string path in UiLibrary.Current.Ids.Values.Where(path => UiLibrary.Current.Find(path) == null))
            LayoutFaults.Report(new($"{UiLibrary.Root}/{path.Split('/')[0]}/package.xml"), $"there is no component '{path}'");
    }

    /// <summary>Makes the component and tries the values of all its pages and transitions, so that all its faults are reported.</summary>
    public static void Check(string address)
    {
        var component = UiPackages.Create(address);
        var definition = component.Origin!;
        if (definition["over"] is { } under && UiLibrary.Current.Find(under) == null)
            definition.Fault($"over: there is no component '{under}'");
        if (definition["focus"] is { } focus && component.Find(focus) == null) definition.Fault($"focus: there is no child '{focus}'");
        Check(component);
        component.Destroy();
    }

    static void Check(UiObject thing)
    {
        if (thing is UiComponent component and not (UiGroup or UiList))
        {
            var named = component.Reachable().Where(child => child.Name != "");
            foreach (var twin in named.GroupBy(child => child.Name).SelectMany(same => same.Skip(1)))
                twin.Origin?.Fault($"the name '{twin.Name}' is there twice");
            foreach (var transition in component.Transitions) transition.TryAllValues();
        }
        if (thing is UiText { HasTags: true } text)
        {
            foreach (string missing in Markup.PicturesIn(text.FilledText).Where(address => !UiPackages.Exists(address)))
                thing.Origin?.Fault($"there is no picture '{missing}'");
        }
        thing.Authored.TryAllPages();
        foreach (var member in thing.Members) Check(member);
    }
}

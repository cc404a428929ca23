namespace Lampshore.Engine.Ui;

// Finding things by name. A name covers direct children, seen through groups; "notice.YesBtn" and "list#2" go deeper. What is missing is
// logged once and a harmless stand-in comes back; the Find forms are for optional things and answer none in silence.
public partial class UiComponent
{
    Dictionary<string, Controller>? controllers;
    Dictionary<string, Transition>? transitions;
    Dictionary<(string Name, Type Kind), object>? standIns;

    public IEnumerable<Transition> Transitions => transitions?.Values ?? Enumerable.Empty<Transition>();

    bool HasTransitions => transitions != null;

    /// <summary>A child of any kind.</summary>
    public UiObject Child(string name) => Find(name) ?? Missing<UiComponent>(name, "child");

    public UiComponent Component(string name) => Need<UiComponent>(name, "component");

    /// <summary>A component that is going to be clicked.</summary>
    public UiComponent Button(string name) => Need<UiComponent>(name, "button");

    public UiText Text(string name) => Need<UiText>(name, "text");

    /// <summary>An input, or the one in a component that frames it.</summary>
    public UiTextInput Input(string name) =>
        (Find(name) as UiComponent)?.Find("title") as UiTextInput ?? Need<UiTextInput>(name, "input");

    public UiLoader Loader(string name) => Need<UiLoader>(name, "loader");

    public UiGraph Graph(string name) => Need<UiGraph>(name, "graph");

    public UiList List(string name) => Need<UiList>(name, "list");

    public UiGroup Group(string name) => Need<UiGroup>(name, "group");

    public UiProgressBar Progress(string name) => Need<UiProgressBar>(name, "progress bar");

    public UiSlider Slider(string name) => Need<UiSlider>(name, "slider");

    public UiObject ChildAt(int index) => Members.ElementAtOrDefault(index) ?? Missing<UiComponent>($"#{index}", "child");

    public Controller Controller(string name) =>
        FindController(name) ?? StandIn(name, "controller", () => new Controller(name, this, isStandIn: true));

    /// <summary>A missing one never plays, so its completion never runs.</summary>
    public Transition Transition(string name) => FindTransition(name) ?? StandIn(name, "transition", () => new Transition(name, this));

    public new UiObject? Find(string name)
    {
        if (FindDirect(name) is { } direct) return direct;
        int split = name.AsSpan().LastIndexOfAny('.', '#');
        if (split < 0) return null;
        var outer = split == 0 ? this : Find(name[..split]);
        var holder = outer as UiComponent ?? (outer as UiLoader)?.Inner;
        return name[split] == '.' ? holder?.FindDirect(name[(split + 1)..])
            : int.TryParse(name.AsSpan(split + 1), out int index) ? holder?.Members.ElementAtOrDefault(index) : null;
    }

    public T? Find<T>(string name) where T : UiObject => Find(name) as T;

    public Controller? FindController(string name) => controllers?.GetValueOrDefault(name);

    public Transition? FindTransition(string name) => transitions?.GetValueOrDefault(name);

    internal bool AddController(string name, Controller controller) => (controllers ??= []).TryAdd(name, controller);

    internal void AddTransition(Transition transition) => (transitions ??= [])[transition.Name] = transition;

    /// <summary>Its children and those of the groups among them.</summary>
    internal IEnumerable<UiObject> Reachable() =>
        Members.SelectMany(member => member is UiGroup group ? group.Reachable().Prepend(member) : [member]);

    protected override void OnDestroyed()
    {
        foreach (var standIn in standIns?.Values.OfType<UiObject>() ?? []) standIn.Destroy();
    }

    UiObject? FindDirect(string name)
    {
        if (name == "") return null;
        foreach (var member in Members)
        {
            if (member.Name == name || member.FormerName == name) return member;
            if ((member as UiGroup)?.FindDirect(name) is { } within) return within;
        }
        return null;
    }

    T Need<T>(string name, string kind) where T : UiObject, new() => Find(name) as T ?? Missing<T>(name, kind);

    /// <summary>A missing one is logged, but no stand-in comes back: that would ask its own child in turn, without end.</summary>
    UiObject? RealChild(string name) => Child(name) is { IsStandIn: false } child ? child : null;

    T Missing<T>(string name, string kind) where T : UiObject, new() => StandIn(name, kind, () =>
    {
        var standIn = new T { Name = name, IsStandIn = true, IsForgiving = true };
        if (!IsAlive) standIn.Destroy();
        return standIn;
    });

    T StandIn<T>(string name, string kind, Func<T> make) where T : class
    {
        ReportMissing($"{kind} '{name}'");
        standIns ??= [];
        if (!standIns.TryGetValue((name, typeof(T)), out object? standIn)) standIns[(name, typeof(T))] = standIn = make();
        return (T)standIn;
    }
}

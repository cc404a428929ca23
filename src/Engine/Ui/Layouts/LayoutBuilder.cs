/*
 * Turns a component's definition into a tree of UI objects. Build makes the root, and Fill then
 * works down the elements: Repeat and Add make each child through Make, hang it on its parent and
 * fill it in turn. An element that names another component goes through Build again with a builder
 * of its own, and is then filled a second time from the element that uses it. Transitions are
 * gathered on the way and bound at the end. Format faults are mostly caught per element or
 * attribute, so the rest is still made.
 */
namespace Lampshore.Engine.Ui;

/// <summary>Makes the objects of one component from its layout. What is wrong in it is reported and left out.</summary>
sealed class LayoutBuilder
{
    const string SamplePrefix = "sample.";

    /// <summary>
    /// A row and a grid start alike, with Columns at 0 and so on a single line; a column starts
    /// with 1.
    /// </summary>
    static readonly Dictionary<string, Func<UiObject>> kinds = new()
    {
        ["text"] = () => new UiText(),
        ["input"] = () => new UiTextInput(),
        ["loader"] = () => new UiLoader(),
        ["graph"] = () => new UiGraph(),
        ["list"] = () => new UiList(),
        ["progress"] = () => new UiProgressBar(),
        ["slider"] = () => new UiSlider(),
        ["group"] = () => new UiGroup(),
        ["row"] = () => new UiGroup { Flow = new() },
        ["grid"] = () => new UiGroup { Flow = new() },
        ["column"] = () => new UiGroup { Flow = new() { Columns = 1 } },
    };

    /// <summary>
    /// Definitions whose Build is still running. It is static because nested components have
    /// separate builders, which must all see the same set.
    /// </summary>
    static readonly HashSet<LayoutNode> underWay = [];

    /// <summary>Transitions are read last, when all that they move is there.</summary>
    readonly List<(UiComponent Host, string Name, LayoutNode Node)> transitions = [];

    /// <summary>The components whose controllers an element sees, from the innermost outwards.</summary>
    sealed record Scope(UiComponent Component, Scope? Outer)
    {
        /// <summary>
        /// The innermost component that knows the name wins, so an inner controller hides an outer
        /// one of the same name.
        /// </summary>
        public Controller Controller(string name) =>
            Component.FindController(name) ?? Outer?.Controller(name) ?? throw new FormatException($"there is no controller '{name}'");
    }

    /// <summary>Also make what is written only for pictures of a layout.</summary>
    public static bool WithSamples { get; set; }

    public static LayoutNode Definition(string address, string? package) =>
        UiLibrary.Current.Find(address, package ?? UiLibrary.SharedPackage)
            ?? throw new FormatException($"there is no component '{address}'");

    /// <summary>
    /// A definition met again inside itself is reported and yields an empty component, which ends
    /// the recursion. No outer scope is passed, so a definition cannot see the controllers of the
    /// layout that uses it.
    /// </summary>
    public static UiComponent Build(LayoutNode definition)
    {
        var component = new UiComponent { Name = definition.Name, Address = definition.Address, Origin = definition };
        if (!underWay.Add(definition))
        {
            definition.Fault($"'{definition.Name}' contains itself");
            return component;
        }
        try
        {
            var builder = new LayoutBuilder();
            builder.Fill(component, definition, outer: null, number: 0);
            builder.AddTransitions();
        }
        finally
        {
            // Only nesting is forbidden: once removed, the same definition can be built again
            // beside the first, even after an exception.
            underWay.Remove(definition);
        }
        return component;
    }

    /// <summary>
    /// The count starts at 1 for {#} and at 0 for {#0}: the third repeat, number 2, turns "card{#}"
    /// into "card3" and "card{#0}" into "card2".
    /// </summary>
    static string Numbered(string text, int number) =>
        text.Contains("{#", StringComparison.Ordinal) ? text.Replace("{#}", $"{number + 1}").Replace("{#0}", $"{number}") : text;

    /// <summary>
    /// The order of the tests matters: "item" and "sample" in a list become the list's item
    /// component, and only elsewhere is a "sample" a box. Null means that the element is left out.
    /// </summary>
    static UiObject? Make(LayoutNode node, UiObject parent)
    {
        if (node.Tag == "sample" && !WithSamples) return null;
        if (node.Tag is "item" or "sample" && parent is UiList) return Build(Definition(parent.Origin!.Need("item"), node.Package));
        // "cards.Small" looks up "cards/Small". The definition's name is cleared, so only a "name"
        // on the using element names the child.
        if (char.IsUpper(node.Tag[0]) || node.Tag.Contains('.'))
            return Unnamed(Build(Definition(node.Tag.Replace('.', '/'), node.Package)));
        if (node.Tag is "box" or "sample") return node["name"] == null && node["ctl"] == null ? new UiGroup() : new UiComponent();
        if (Scenery.Kinds.TryGetValue(node.Tag, out var scenery)) return new UiScenery(scenery);
        return kinds.TryGetValue(node.Tag, out var make) ? make() : throw new FormatException("there is no such element");

        static UiComponent Unnamed(UiComponent component)
        {
            component.Name = "";
            return component;
        }
    }

    /// <summary>
    /// Origin must be set before Fill, since a list's children read the item's address from their
    /// parent's Origin.
    /// </summary>
    void Add(LayoutNode node, UiObject parent, Scope? scope, int number)
    {
        if (Make(node, parent) is not { } made) return;
        made.Origin = node;
        if (node["name"] is { } name) made.Name = Numbered(name, number);
        made.SetParent(parent);
        Fill(made, node, scope, number);
    }

    /// <summary>
    /// Runs twice on a used component, first with its definition and then with the using element.
    /// Controllers come first because children and attributes look them up through the scope;
    /// renaming waits for the children.
    /// </summary>
    void Fill(UiObject made, LayoutNode node, Scope? outer, int number)
    {
        var scope = outer;
        if (node["ctl"] is { } declarations) node.Try(() => scope = new(AddControllers(made, declarations), outer));
        made.OwnLook = node.OwnLook ?? made.OwnLook;
        if (node["motion"] is { } motion)
            node.Try(() => transitions.AddRange(Theme.Current.MotionNamed(motion).Select(one => (HostOf(made), one.Name, one.Node))));

        foreach (var child in node.Children)
        {
            if (child.Tag == "transition") child.Try(() => transitions.Add((HostOf(made), child.Need("name"), child)));
            else if (!Layer.IsTag(child.Tag)) child.Try(() => Repeat(child, made, scope));
        }
        if (node["rename"] is { } pairs) node.Try(() => Rename(made, pairs));
        SetAttributes(made, node, scope, number);
    }

    /// <summary>
    /// Without "repeat" there is one, with 0 none, and a fraction is cut off. The number reaches
    /// only this element's name and attributes; its children count from 0 again.
    /// </summary>
    void Repeat(LayoutNode node, UiObject parent, Scope? scope)
    {
        for (int number = 0, count = (int)node.Number("repeat", 1); number < count; number++) Add(node, parent, scope, number);
    }

    /// <summary>
    /// Writes from the general to the particular: the element's own style, the styles listed, then
    /// its attributes. A list's "item" is written ahead of its other attributes.
    /// </summary>
    static void SetAttributes(UiObject made, LayoutNode node, Scope? scope, int number)
    {
        // A style named like the element gives its defaults.
        var theme = Theme.Current;
        if (theme.HasStyle(node.Tag)) node.Try(() => SetAll(theme.StyleNamed(node.Tag)));
        foreach (string style in Words.Split(node["style"] ?? "")) node.Try(() => SetAll(theme.StyleNamed(style)));
        if (made is UiList && node["item"] is { } item) Set("item", item);
        SetAll(node.Attributes);

        void SetAll(IEnumerable<(string Name, string Value)> attributes)
        {
            foreach (var (name, value) in attributes)
            {
                // These are not properties; building reads most of them elsewhere, and they are
                // skipped in styles too.
                if (name is "name" or "ctl" or "style" or "repeat" or "rename" or "motion" or "focus" or "over") continue;
                if (!name.StartsWith(SamplePrefix, StringComparison.Ordinal)) Set(name, Numbered(value, number));
                else if (WithSamples) Set(name[SamplePrefix.Length..], Numbered(value, number));
            }
        }

        void Set(string name, string value)
        {
            try
            {
                // "text-state" gives the property "text" a rule for the controller "state". Only
                // the first dash divides, so a controller's name may hold more.
                int dash = name.IndexOf('-');
                var (target, property) = Slot.Of(made, dash < 0 ? name : name[..dash]);
                if (dash < 0) target.Authored.Write(property, value, node);
                else target.Authored.Add(new PageRule(property, ControllerIn(scope, name[(dash + 1)..]), value, node));
            }
            catch (FormatException fault)
            {
                node.Fault($"<{node.Tag}> {name}: {fault.Message}");
            }
        }
    }

    static Controller ControllerIn(Scope? scope, string name) =>
        scope?.Controller(name) ?? throw new FormatException($"there is no controller '{name}'");

    /// <summary>
    /// A group does not count as a host, even though it can be a component; its container is taken
    /// instead.
    /// </summary>
    static UiComponent HostOf(UiObject thing) =>
        thing is UiComponent component and not UiGroup
            ? component
            : thing.Container ?? throw new FormatException("this is in no component");

    static UiComponent AddControllers(UiObject made, string declarations)
    {
        if (made is not UiComponent component) throw new FormatException("only components, boxes and lists have controllers");
        foreach (var controller in Words.Split(declarations).Select(declaration => Controller.Declare(declaration, component)))
        {
            if (!component.AddController(controller.Name, controller))
                throw new FormatException($"the controller '{controller.Name}' is there twice");
        }
        return component;
    }

    /// <summary>
    /// "state:c3 title:n2": a shared component's controllers and children also answer to the names that the code asks for.
    /// </summary>
    static void Rename(UiObject made, string pairs)
    {
        foreach (string pair in Words.Split(pairs))
        {
            if (made is not UiComponent component || pair.Split(':') is not [var old, var name])
                throw new FormatException($"expected old:new on a component, found '{pair}'");
            // Controllers are tried before children. A controller gains the second name and keeps
            // the first, while a child's Name is replaced and the old one stays in FormerName.
            if (component.FindController(old) is { } controller) component.AddController(name, controller);
            else if (component.Find(old) is { } child)
            {
                child.FormerName = old;
                child.Name = name;
            }
            else throw new FormatException($"there is no child or controller '{old}' to rename");
        }
    }

    /// <summary>
    /// Works in separate passes, so that every transition is on its host before the first one is
    /// bound.
    /// </summary>
    void AddTransitions()
    {
        var made = transitions.ConvertAll(one => new Transition(one.Name, one.Host, one.Node.Timeline));
        foreach (var transition in made) transition.Host.AddTransition(transition);
        foreach (var transition in made) transition.Bind();
    }
}

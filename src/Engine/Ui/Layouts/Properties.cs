/*
 * Maps the name of a layout attribute to a Property that reads its text and writes it to an
 * object. The table is built once, when the class is first used, from six families of entries, and
 * stays unchanged after that. Slot.Of asks Find for the entry that fits a target, and its Set then
 * parses the word through Words or Length and assigns it. The small factories at the end build on
 * Text, adding parsing, a smooth numeric setter, or the copying of a nested style. Entries that
 * touch the placement go through Placing or Sizing, which also invalidate the layout.
 */
using System.Globalization;
using System.Numerics;

namespace Lampshore.Engine.Ui;

/// <summary>Every attribute that layouts, pages, transitions and <see cref="UiObject.Set"/> know.</summary>
static class Properties
{
    /// <summary>
    /// Shares of the free room, x then y, with y growing downwards. With "r", an object 100 wide in
    /// a room of 400 starts at (400 - 100) * 1 = 300 and is centred vertically. The keys are also
    /// what the error message offers for an unknown word.
    /// </summary>
    static readonly Dictionary<string, Vector2> anchors = new()
    {
        ["tl"] = new(0, 0), ["t"] = new(.5f, 0), ["tr"] = new(1, 0),
        ["l"] = new(0, .5f), ["c"] = new(.5f, .5f), ["r"] = new(1, .5f),
        ["bl"] = new(0, 1), ["b"] = new(.5f, 1), ["br"] = new(1, 1),
    };

    /// <summary>
    /// One table serves both axes, so "left" and "top" are the same value and either is accepted
    /// across or down. Unlike the enumeration words, these are matched with their case: "Left" is
    /// refused.
    /// </summary>
    static readonly Dictionary<string, Alignment> alignments = new()
    {
        ["start"] = Alignment.Start, ["left"] = Alignment.Start, ["top"] = Alignment.Start, ["center"] = Alignment.Center,
        ["end"] = Alignment.End, ["right"] = Alignment.End, ["bottom"] = Alignment.End,
    };

    /// <summary>Where several kinds have a name, the more particular comes first.</summary>
    static readonly Dictionary<string, Property[]> all =
        ((Property[])[.. OfTexts(), .. OfPictures(), .. OfBars(), .. OfLists(), .. OfPlaces(), .. OfLooks()])
        .GroupBy(property => property.Name).ToDictionary(same => same.Key, same => same.ToArray());

    /// <summary>
    /// Takes the first entry of that name whose kind the target belongs to, so the order of the
    /// families decides. "size" on a UiText is its font size, because the texts come before the
    /// places; on a plain UiObject it is the usual width and height.
    /// </summary>
    public static Property? Find(UiObject target, string name)
    {
        foreach (var property in all.GetValueOrDefault(name, []))
        {
            // Derived kinds match too, which is how an entry for UiObject serves every object.
            if (property.Kind.IsInstanceOfType(target)) return property;
        }
        // No match is not yet an error: Slot.Of goes on to look for a child of that name. A
        // property therefore hides a child that is called the same.
        return null;
    }

    /// <summary>
    /// In the paired assignments the left side runs first, so Placing or Sizing has done its work
    /// before the values are stored. "inset" takes the vertical distance first: "10 20" keeps 10
    /// above and below and 20 at the sides, leaving 360 of a width of 400. For "at", Words.Choice
    /// refuses an unknown word before anchors[at] is reached. "flip" and "turn" write the same
    /// angle, so the later one wins. "dx" and "dy" change Shift and bypass the placement.
    /// </summary>
    static Property[] OfPlaces() =>
    [
        Number<UiObject>("x", 0, (o, x) => Placing(o, putX: true).Across.Offset = x),
        Number<UiObject>("y", 0, (o, y) => Placing(o, putY: true).Down.Offset = y),
        Side("w", (o, length) => Sizing(o, width: true).Across.Own = length),
        Side("h", (o, length) => Sizing(o, height: true).Down.Own = length),
        Side("left", (o, length) => Placing(o, putX: true).Across.Before = length),
        Side("right", (o, length) => Placing(o, putX: true).Across.After = length),
        Side("top", (o, length) => Placing(o, putY: true).Down.Before = length),
        Side("bottom", (o, length) => Placing(o, putY: true).Down.After = length),
        Pair("size", (o, size) => (Sizing(o, true, true).Across.Usual, o.Placement.Down.Usual) = (size?.X, size?.Y)),
        Pair("inset", (o, inset) => (Placing(o).Down.Inset, o.Placement.Across.Inset) = (inset?.X, inset?.Y)),
        Text<UiObject>("at", "tl", (o, at) =>
            (Placing(o, true, true).Across.Anchor, o.Placement.Down.Anchor) = (Words.Choice(at, anchors).X, anchors[at].Y)),
        Number<UiObject>("grow", 0, (o, share) => Placing(o).Grow = share),
        Text<UiObject>("self", "", (o, word) => Placing(o).Self = AlignmentOrNone(word)),
        Number<UiObject>("dx", 0, (o, x) => o.Shift = o.Shift with { X = x }),
        Number<UiObject>("dy", 0, (o, y) => o.Shift = o.Shift with { Y = y }),
        Number<UiObject>("scale", 1, (o, scale) => o.SetScale(scale)),
        Number<UiObject>("scaleX", 1, (o, x) => o.ScaleXY = o.ScaleXY with { X = x }),
        Number<UiObject>("scaleY", 1, (o, y) => o.ScaleXY = o.ScaleXY with { Y = y }),
        Number<UiObject>("rotate", 0, (o, degrees) => o.Angle = degrees),
        Number<UiObject>("turn", 0, (o, degrees) => o.AngleY = degrees),
        Flag<UiObject>("flip", (o, flipped) => o.AngleY = flipped ? 180 : 0),
        Text<UiObject>("pivot", ".5", (o, words) => o.Pivot = Words.Pair(words)),
        Flag<UiObject>("anchor", (o, on) => o.PivotIsAnchor = on),
        Number<UiObject>("z", 0, (o, order) => o.SortingOrder = (int)order),
    ];

    /// <summary>
    /// An empty word takes "shape" and "tint" back to null, and gives "look" an empty array. "look"
    /// accepts several names, parted by spaces, and keeps their order.
    /// </summary>
    static Property[] OfLooks() =>
    [
        Text<UiObject>("look", "", (o, names) => o.Looks = Array.ConvertAll(Words.Split(names), Theme.Current.LookNamed)),
        Text<UiObject>("shape", "", (o, shape) => o.Shape = shape == "" ? null : Outlines.Checked(shape)),
        Text<UiObject>("tint", "", (o, paint) => o.Tint = paint == "" ? null : Ink.Checked(paint)),
        Text<UiObject>("shade", "white", (o, paint) => o.Shade = Ink.Of(paint).First),
        Number<UiObject>("nine", 0, (o, corner) => o.NineCorner = corner),
        Number<UiObject>("alpha", 1, (o, alpha) => o.Alpha = alpha),
        Number<UiObject>("blur", 0, (o, pixels) => o.Blur = pixels),
        Number<UiObject>("amount", 1, (o, share) => o.FillAmount = share),
        Choice<UiObject, FillWay>("way", (o, way) => o.FillWay = way),
        Choice<UiObject, Blend>("blend", (o, blend) => o.Blend = blend),
        Flag<UiObject>("show", (o, on) => o.Visible = on, usual: true),
        Flag<UiObject>("gray", (o, on) => o.Grayed = on),
        Flag<UiObject>("clip", (o, on) => o.Clips = on),
        Flag<UiObject>("body", (o, on) => o.IsBody = on),
        Flag<UiObject>("touch", (o, on) => o.Touchable = on, usual: true),
        Number<UiObject>("touchAbove", 0, (o, pixels) => o.TouchAbove = pixels),
        Number<UiObject>("touchAround", 0, (o, pixels) => o.TouchAround = pixels),
        Flag<UiObject>("opaque", (o, on) => o.Opaque = on),
        Text<UiObject>("sound", "", (o, name) => o.Sound = name),
    ];

    /// <summary>
    /// "lead" and "spacing" change the style as the Styled entries do, but are made by Number so
    /// that they also get a SetNumber. A "wrap" of 0 or less becomes an infinite width, so the
    /// usual value sets no limit.
    /// </summary>
    static Property[] OfTexts() =>
    [
        Text<UiText>("text", "", (o, text) => o.Text = text),
        Number<UiText>("size", TextStyle.Plain.Size, (o, size) => o.FontSize = size),
        Styled("font", "body", (style, name) => style with { Face = FontFace.Named(name) }),
        Styled("color", TextStyle.Plain.Paint, (style, paint) => style with { Paint = Ink.Checked(paint) }),
        Styled("align", "left", (style, word) => style with { Across = Words.Choice(word, alignments) }),
        Styled("valign", "center", (style, word) => style with { Down = Words.Choice(word, alignments) }),
        Styled("outline", "0", (style, words) => style with { Halo = style.Halo.WithOutline(words) }),
        Styled("shadow", "0", (style, drop) => style with { Halo = style.Halo with { Shadow = Words.Number(drop) } }),
        Styled("glow", "", (style, paint) => style with { Halo = style.Halo with { Glow = paint == "" ? null : Ink.Checked(paint) } }),
        Number<UiText>("lead", TextStyle.Plain.Leading, (o, leading) => o.Style = o.Style with { Leading = leading }),
        Number<UiText>("spacing", 0, (o, spacing) => o.Style = o.Style with { Spacing = spacing }),
        Number<UiText>("wrap", 0, (o, width) => o.WrapWidth = width > 0 ? width : float.PositiveInfinity),
        Flag<UiText>("underline", (o, on) => o.Underlined = on),
        Flag<UiText>("shrink", (o, on) => o.Shrinks = on),
        Number<UiText>("least", 0, (o, size) => o.LeastSize = size),
        Flag<UiText>("tags", (o, on) => o.HasTags = on, usual: true),
        Text<UiTextInput>("prompt", "", (o, text) => o.Prompt = text),
        Number<UiTextInput>("max", 200, (o, length) => o.MaxLength = (int)length),
        Flag<UiTextInput>("password", (o, on) => o.IsPassword = on),
    ];

    /// <summary>
    /// "src" looks the address up before assigning it, so an unknown one raises an error and the
    /// old source stays; an empty one is let through. The scenery entries come from the words that
    /// its kinds declare, and Distinct leaves one entry for a word that several kinds share.
    /// </summary>
    static Property[] OfPictures() =>
    [
        Text<UiLoader>("src", "", (o, address) =>
            o.Source = address == "" || UiPackages.Exists(address)
                ? address
                : throw new FormatException($"there is no picture '{address}'")),
        Text<UiLoader>("color", "ivory", (o, paint) => o.GlyphStyle = o.GlyphStyle with { Paint = Ink.Checked(paint) }),
        Text<UiLoader>("bevel", "", (o, width) => o.GlyphStyle = o.GlyphStyle with { Bevel = width == "" ? null : Words.Number(width) }),
        Haloed("outline", "0", (halo, words) => halo.WithOutline(words)),
        Haloed("edge", "ink", (halo, paint) => halo with { Edge = Ink.Checked(paint) }),
        Haloed("shadow", "0", (halo, drop) => halo with { Shadow = Words.Number(drop) }),
        Haloed("glow", "", (halo, paint) => halo with { Glow = paint == "" ? null : Ink.Checked(paint) }),
        Choice<UiLoader, LoaderFit>("fit", (o, fit) => o.Fit = fit),
        Flag<UiLoader>("keep", (o, on) => o.KeepsRoom = on),
        Text<UiGraph>("figure", "", (o, name) => o.Cast = o.Cast with { Figure = name }),
        Text<UiGraph>("effect", "", (o, address) => o.Cast = o.Cast with { Effect = address }),
        Text<UiGraph>("skin", "", (o, name) => o.Cast = o.Cast with { Skin = name }),
        Text<UiGraph>("animation", "idle", (o, name) => o.Cast = o.Cast with { Animation = name }),
        Number<UiGraph>("zoom", Renderer.UnitsPerSceneUnit, (o, zoom) => o.Cast = o.Cast with { Zoom = zoom }),
        .. Scenery.Kinds.Values.SelectMany(kind => Words.Split(kind.Words)).Distinct()
            .Select(word => Text<UiScenery>(word, "", (o, value) => o.SetWord(word, value))),
    ];

    /// <summary>
    /// "max" and "edge" also exist for other kinds; they share a name in the table, and Find tells
    /// them apart by the target.
    /// </summary>
    static Property[] OfBars() =>
    [
        Number<UiProgressBar>("value", 0, (o, value) => o.Value = value),
        Number<UiProgressBar>("max", 100, (o, max) => o.Max = max),
        Number<UiProgressBar>("edge", 4, (o, margin) => o.Margin = margin),
        Text<UiProgressBar>("fill", "bar.fill", (o, look) => o.FillLook = Theme.Current.LookNamed(look)),
        Choice<UiProgressBar, BarCaption>("caption", (o, caption) => o.Caption = caption),
        Text<UiSlider>("grip", "stone", (o, look) => o.GripLook = Theme.Current.LookNamed(look)),
    ];

    /// <summary>
    /// "count" only ever raises the number of items: 3 on a list of 5 leaves 5, and so does the
    /// usual 0. "item" is looked up from the package of the list's origin, and the address of the
    /// definition found is what gets stored. Negative "columns" become 0.
    /// </summary>
    static Property[] OfLists() =>
    [
        Text<UiList>("item", "", (o, address) => o.DefaultItem = LayoutBuilder.Definition(address, o.Origin?.Package).Address),
        Number<UiList>("count", 0, (o, count) => o.ItemCount = Math.Max((int)count, o.ItemCount)),
        Flowing("columns", "0", (flow, count) => flow.Columns = Math.Max((int)Words.Number(count), 0)),
        Flowing("gap", "0", (flow, words) => flow.Gap = Words.Pair(words)),
        Flowing("pad", "0", (flow, words) => flow.SetPadding(words)),
        Flowing("justify", "start", (flow, word) => flow.Justify = Words.Choice<Justification>(word)),
        Flowing("align", "", (flow, word) => flow.Align = AlignmentOrNone(word)),
        Choice<UiComponent, ScrollWays>("scroll", (o, ways) => o.Scroll.Ways = ways),
        Flag<UiComponent>("scrollbar", (o, on) => o.Scroll.ShowsBar = on, usual: true),
        Number<UiComponent>("step", 25, (o, pixels) => o.Scroll.Step = pixels),
    ];

    /// <summary>
    /// The empty word needs its own case, since the table has no such key and would refuse it. It
    /// stands for no alignment of one's own.
    /// </summary>
    static Alignment? AlignmentOrNone(string word) => word == "" ? null : Words.Choice(word, alignments);

    /// <summary>
    /// Returns the placement so that an entry can invalidate the layout and write in one
    /// expression. The flags name the axes whose position the entry sets; those such as "grow" pass
    /// neither.
    /// </summary>
    static Placement Placing(UiObject thing, bool putX = false, bool putY = false)
    {
        thing.ForgetPut(putX, putY);
        thing.InvalidateLayout();
        return thing.Placement;
    }

    /// <summary>
    /// For entries that set a size. It passes no position flags on to Placing, which still
    /// invalidates the layout.
    /// </summary>
    static Placement Sizing(UiObject thing, bool width = false, bool height = false)
    {
        thing.ForgetGiven(width, height);
        return Placing(thing);
    }

    /// <summary>
    /// The base of all the other factories. The cast holds because Find has checked the target
    /// against the same type, kept as Kind; calling Set on another kind of object would throw.
    /// </summary>
    static Property Text<T>(string name, string usual, Action<T, string> set) where T : UiObject =>
        new(name, typeof(T), usual, (thing, value) => set((T)thing, value));

    /// <summary>
    /// The usual value is written in the invariant culture because Words.Number reads it that way;
    /// a decimal comma would not come through.
    /// </summary>
    static Property Number<T>(string name, float usual, Action<T, float> set) where T : UiObject =>
        Text<T>(name, usual.ToString(CultureInfo.InvariantCulture), (thing, word) => set(thing, Words.Number(word))) with
        {
            // Transitions hand over the float itself, with no detour through text. Entries that
            // cast to int, such as "z", cut it off: 1.9 gives 1.
            SetNumber = (thing, number) => set((T)thing, number),
        };

    /// <summary>
    /// Only "0" and "1" are read; "true" raises a FormatException.
    /// </summary>
    static Property Flag<T>(string name, Action<T, bool> set, bool usual = false) where T : UiObject =>
        Text<T>(name, usual ? "1" : "0", (thing, word) => set(thing, Words.Flag(word)));

    /// <summary>
    /// The usual value is the name of the member that equals zero, "Both" for ScrollWays. An
    /// enumeration used here needs such a member, since Words.Choice refuses digits, and giving
    /// zero to another member changes the default.
    /// </summary>
    static Property Choice<T, TChoice>(string name, Action<T, TChoice> set) where T : UiObject where TChoice : struct, Enum =>
        Text<T>(name, default(TChoice).ToString(), (thing, word) => set(thing, Words.Choice<TChoice>(word)));

    /// <summary>
    /// An empty word gives null, which lifts the constraint; "50%" becomes a share, 200 in a room
    /// of 400. SetNumber writes pixels, even where a percentage stood before.
    /// </summary>
    static Property Side(string name, Action<UiObject, Length?> set) =>
        Text<UiObject>(name, "", (thing, word) => set(thing, Length.Parse(word))) with
        {
            SetNumber = (thing, pixels) => set(thing, new(pixels)),
        };

    /// <summary>
    /// An empty word clears both axes, and a single number fills both. There is no SetNumber, so
    /// transitions cannot move a pair smoothly.
    /// </summary>
    static Property Pair(string name, Action<UiObject, Vector2?> set) =>
        Text<UiObject>(name, "", (thing, words) => set(thing, words == "" ? null : Words.Pair(words)));

    /// <summary>
    /// Derives a new style from the present one and assigns it whole, so attributes set earlier are
    /// kept.
    /// </summary>
    static Property Styled(string name, string usual, Func<TextStyle, string, TextStyle> change) =>
        Text<UiText>(name, usual, (text, value) => text.Style = change(text.Style, value));

    /// <summary>
    /// The halo sits inside the glyph style, so both are copied to change one part of it.
    /// </summary>
    static Property Haloed(string name, string usual, Func<Halo, string, Halo> change) =>
        Text<UiLoader>(name, usual, (loader, value) =>
            loader.GlyphStyle = loader.GlyphStyle with { Halo = change(loader.GlyphStyle.Halo, value) });

    /// <summary>
    /// Raises a FormatException for a component without a flow, before the value is even read.
    /// </summary>
    static Property Flowing(string name, string usual, Action<Flow, string> set) => Text<UiComponent>(name, usual, (component, value) =>
    {
        set(component.Flow ?? throw new FormatException("only rows, columns, grids and lists have this attribute"), value);
        // The flow is changed in place, without an assignment to the component, so the layout has
        // to be invalidated here. A value that cannot be read throws before this point.
        component.InvalidateLayout();
    });
}

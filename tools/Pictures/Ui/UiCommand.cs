/*
 * Renders named layouts without the game's window and saves the picture as a PNG, once or again
 * after each change when watching. Draw reads the layouts, opens a backdrop, creates the
 * components through Variants and lets Arrange place them on the UI root. It then plays a
 * transition or puts a cursor on a child, and Save cuts out the part in use. UiRoot and
 * LayoutTools are shared static state, so the steps of Draw depend on their order.
 */
using System.Numerics;
using Lampshore.ContentCompiler;
using Lampshore.Engine.Ui;
using SkiaSharp;

namespace Lampshore.Pictures;

/// <summary>Draws layouts straight from "content/ui", with their samples.</summary>
sealed class UiCommand : Command
{
    const float CursorMargin = 20, SheetMargin = 60;

    readonly ContentFolder content = new(Path.Join(Build.FindRepository(), "content"));

    public override string Usage =>
        "ui PACKAGE/ITEM... [ATTRIBUTE=VALUE...] [--out FILE.png] [--pages CONTROLLER] [--play TRANSITION:SECONDS] [--focus CHILD] "
        + "[--crop X,Y,W,H] [--zoom N] [--bare] [--watch]";

    public override string Summary =>
        "Layouts with their samples. 'c1=2' turns a page, 'notice.title=Hi' sets a child; "
        + "--pages shows all pages side by side, --bare no samples.";

    public override void Run(Arguments arguments)
    {
        Draw(arguments);
        if (!arguments.Has("watch")) return;
        using var watcher = new FileSystemWatcher(Path.Join(content.Root, "ui")) { IncludeSubdirectories = true };
        while (true)
        {
            // This listens only while it waits, so the further writes of one save fall into the
            // pause below and cause no second drawing.
            watcher.WaitForChanged(WatcherChangeTypes.All);
            Thread.Sleep(100); // editors save in several steps
            Draw(arguments);
        }
    }

    void Draw(Arguments arguments)
    {
        // Reading the layouts anew on each drawing is what lets --watch show an edit.
        LayoutTools.ReadFrom(content);
        LayoutTools.WithSamples = !arguments.Has("bare");
        using var host = new HeadlessHost();
        WordList.Known = WordList.Read();
        LayoutTools.Define("Backdrop", """<component name="Backdrop" size="1920 1080"><box inset="0"><fill p="#1B2766"/></box></component>""");
        UiRoot.Open("Backdrop", "Backdrop");
        // Words with '=' are settings for Variants, the others addresses. The list is needed
        // because Variants is lazy: going through it again would create new components, not the
        // ones on the root.
        var shown = arguments.Words.Where(word => !word.Contains('=')).SelectMany(address => Variants(address, arguments)).ToList();
        if (shown.Count == 0) throw new UsageException("No layout is named");
        foreach (var component in shown) UiRoot.Instance.AddChild(component);
        var used = Arrange(shown);

        // "--play open:0.5" stops the picture half a second into "open". Without exactly one colon
        // the option is passed over, and a cursor may be drawn instead.
        if (arguments.Text("play")?.Split(':') is [var transition, var seconds])
        {
            foreach (var component in shown) component.Transition(transition).Play();
            host.Run(float.Parse(seconds));
        }
        else if (shown is [var only] && (arguments.Text("focus") ?? LayoutTools.AttributeOf(only.Address ?? "", "focus")) is { } focus)
        {
            if (only.Find(focus) is { ActiveInScene: true } target) ShowCursor(target);
        }
        Save(host, arguments.Text("crop") is { } crop ? Area(crop) : used, arguments);
    }

    /// <summary>The component as the arguments set it up: once, or once for each page.</summary>
    static IEnumerable<UiComponent> Variants(string address, Arguments arguments)
    {
        // The page count is known only once a component exists, so the loop starts with one page
        // and raises the limit inside. Three pages give three separate components; without --pages
        // there is one.
        for (int page = 0, pages = 1; page < pages; page++)
        {
            var component = UiPackages.Create(address);
            // Split at the first '=' only, so "title=a=b" sets "a=b". The page is chosen
            // afterwards and wins over a setting of the same controller.
            foreach (string[] pair in arguments.Words.Select(word => word.Split('=', 2)).Where(pair => pair.Length == 2))
                component.Set(pair[0], pair[1]);
            if (arguments.Text("pages") is { } name)
            {
                component.Controller(name).Index = page;
                pages = component.Controller(name).PageCount;
            }
            yield return component;
        }
    }

    /// <summary>
    /// A screen stands over what it names as lying below it; all else is set out in lines. Tells the part of the picture in use.
    /// </summary>
    static SKRectI Arrange(List<UiComponent> shown)
    {
        var whole = SKRectI.Round(Screen.Bounds);
        if (shown is [{ Width: >= Screen.Width } screen])
        {
            // Index 1 puts each layout above the backdrop and beneath those already there. The
            // limit of six children leaves room for four, and ends the loop when layouts name each
            // other in a circle.
            for (var upper = screen; LayoutTools.AttributeOf(upper.Address ?? "", "over") is { } under && UiRoot.Instance.ChildCount < 6;)
                upper = UiRoot.Instance.AddChild(UiPackages.Create(under), index: 1);
            return whole;
        }

        bool areScreens = shown[0].Width >= Screen.Width;
        float margin = areScreens ? 0 : SheetMargin;
        var cell = shown.Select(component => component.Size + new Vector2(margin)).Aggregate(Vector2.Max);
        // Takes the column count that shrinks least. Four 1920 by 1080 components on a screen of
        // that size get scale 0.25 in four columns, 0.33 in three and 0.5 in two, so two win.
        // MaxBy keeps the first of equals, and the counts run downwards, so a tie goes to more
        // columns.
        var (columns, scale) =
            Enumerable.Range(1, shown.Count).Reverse().Select(count => (count, ScaleFor(count))).MaxBy(option => option.Item2);
        foreach (var (i, component) in shown.Index())
        {
            component.Clips = component.Clips || areScreens;
            // With the pivot at the top left, XY is the corner of the cell.
            component.Pivot = default;
            component.XY = (new Vector2(i % columns, i / columns) * cell + new Vector2(margin)) * scale;
            component.ScaleXY *= scale;
        }
        var size = SizeFor(columns) * scale;
        return SKRectI.Intersect(whole, new(0, 0, (int)size.X, (int)size.Y));

        // Rows are rounded up, and one more margin closes the right and bottom edges.
        Vector2 SizeFor(int count) => new Vector2(count, (shown.Count + count - 1) / count) * cell + new Vector2(margin);
        float ScaleFor(int count) => Math.Min(1, Math.Min(Screen.Width / SizeFor(count).X, Screen.Height / SizeFor(count).Y));
    }

    static void ShowCursor(UiObject target)
    {
        var around = SKRect.Inflate(target.RootBounds, CursorMargin, CursorMargin);
        var cursor = UiRoot.Open("Lib", "choose");
        cursor.Child("pic").Size = new(around.Width, around.Height);
        cursor.Center = target.RootCenter;
    }

    static SKRectI Area(string words) => words.Split(',').Select(int.Parse).ToList() is [var x, var y, var width, var height]
        ? SKRectI.Create(x, y, width, height)
        : throw new UsageException("--crop needs four numbers");

    static void Save(HeadlessHost host, SKRectI area, Arguments arguments)
    {
        float zoom = arguments.Number("zoom", 1);
        string file = arguments.Text("out") ?? Path.Join(Path.GetTempPath(), arguments.Words[0].Replace('/', '-') + ".png");
        using var whole = host.Draw(zoom);
        using var part = new SKBitmap();
        // The area is in unzoomed units: "10,20,100,50" at zoom 2 cuts 200 by 100 pixels at 20,40.
        // The part shares the pixels of the whole, and an area that overlaps it partly is trimmed,
        // not refused.
        if (!whole.ExtractSubset(part, SKRectI.Round(SKMatrix.CreateScale(zoom, zoom).MapRect(area))))
            throw new UsageException("--crop is outside");
        part.SavePng(file);
        Console.WriteLine(file);
    }
}

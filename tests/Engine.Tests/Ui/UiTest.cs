using Lampshore.Engine.Ui;
using SkiaSharp;

namespace Lampshore.Tests.Ui;

/// <summary>Shows layouts that are written in the test itself, as components of the package "T".</summary>
public abstract class UiTest : EngineTest
{
    const string Widgets = """
        <widgets>
          <component name="Cell" size="100 50" ctl="state:off,on" alpha-state="1|.5"><text name="title"/><loader name="icon"/></component>
          <component name="dot" size="40 20"><fill p="#00FF00"/></component>
        </widgets>
        """;

    int defined;

    protected UiTest() => LayoutTools.Define("T", Widgets);

    /// <summary>A screen with these attributes and children, on the root.</summary>
    protected UiComponent Show(string children, string attributes = "") =>
        UiRoot.Instance.AddChild(UiPackages.Create(Define(children, attributes)));

    protected string Define(string children, string attributes = "")
    {
        string name = $"Screen{++defined}";
        LayoutTools.Define("T", $"""<component name="{name}" size="1920 1080" {attributes}>{children}</component>""");
        return $"ui://T/{name}";
    }

    /// <summary>The colours of the picture at these points.</summary>
    protected SKColor[] ColorsAt(params (int X, int Y)[] points)
    {
        const int Shrink = 4;
        using var picture = Host.Draw(1f / Shrink);
        return [.. points.Select(point => picture.GetPixel(point.X / Shrink, point.Y / Shrink))];
    }

    public override void Dispose()
    {
        LayoutTools.ReadFrom(null);
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}

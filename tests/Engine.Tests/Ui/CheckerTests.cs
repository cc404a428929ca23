/*
 * Runs the layout checker over small faulty layouts and expects one fault with the right text and
 * line. Define turns a layout into a component of package T, LayoutTools.Check walks it, and the
 * static FaultCollector hands the faults to the test. The last test covers text that fails as XML
 * before any check can run.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class CheckerTests : UiTest
{
    /// <summary>
    /// The component has one controller, c1, with pages a and b, so c2 and page c are unknown. In
    /// the crown|gone case the first page's picture exists and the second page's is the fault.
    /// </summary>
    [Theory]
    [InlineData("""<box colour="gold"/>""", "colour: there is no such attribute")]
    [InlineData("""<boxx/>""", "no such element")]
    [InlineData("""<box x="far"/>""", "expected a number")]
    [InlineData("""<box gap="4"/>""", "only rows")]
    [InlineData("""<text style="t.gone"/>""", "no style 't.gone'")]
    [InlineData("""<box look="gone"/>""", "no look 'gone'")]
    [InlineData("""<box><fill p="gold gone"/></box>""", "no paint 'gone'")]
    [InlineData("""<box><line shape="trefoil"/></box>""", "no shape")]
    [InlineData("""<loader src="gone"/>""", "no picture 'gone'")]
    [InlineData("""<loader src-c1="crown|gone"/>""", "no picture 'gone'")]
    [InlineData("""<text text="[img=ui://T/gone]"/>""", "no picture")]
    [InlineData("""<graph figure="hero/0"/>""", "no figure")]
    [InlineData("""<stars rough="1"/>""", "reads only")]
    [InlineData("""<Gone/>""", "no component 'Gone'")]
    [InlineData("""<list item="ui://T/Gone"/>""", "no component")]
    [InlineData("""<Screen1/>""", "contains itself")]
    [InlineData("""<box show-c2="1"/>""", "no controller 'c2'")]
    [InlineData("""<box show-c1="c"/>""", "no page 'c'")]
    [InlineData("""<Cell name="a"/><row><Cell name="a"/></row>""", "'a' is there twice")]
    [InlineData("""<transition name="t"><move of="gone" x="0 1" for="1"/></transition>""", "no child 'gone'")]
    [InlineData("""<transition name="t"><move look="gone" at="1"/></transition>""", "no look 'gone'")]
    [InlineData("""<transition name="t"><play name="gone"/></transition>""", "no other transition")]
    public void AFaultIsReportedWithItsLine(string layout, string problem)
    {
        // A set merges a fault that is reported twice at the same place with the same text, so
        // Single counts distinct faults.
        var faults = new HashSet<(Place Place, string Problem)>();
        LayoutTools.FaultCollector = (place, text) => faults.Add((place, text));
        try { LayoutTools.Check(Define($"\n<box/>\n{layout}", "ctl='c1:a,b'")); }
        finally { LayoutTools.FaultCollector = null; }

        var fault = Assert.Single(faults);
        Assert.Contains(problem, fault.Problem);
        Assert.Equal(new Place("ui/T/defined.xml", problem == "contains itself" ? 1 : 3), fault.Place);
    }

    [Fact]
    public void AFileThatIsNoXmlIsReportedAndLeavesTheRestOfItsPackage()
    {
        LayoutTools.Define("T", "<component name='Broken'>\n<box></component>");
        Assert.StartsWith("ui/T/defined.xml:2:", Assert.Single(TakeLog()));
        Assert.True(UiPackages.Exists("ui://T/Cell"));
    }
}

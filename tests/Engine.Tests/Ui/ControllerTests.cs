/*
 * Tests how a controller's pages change the attributes of a component's children. Paged gives a
 * text and a nested Cell page-dependent values, and the tests switch pages by index or name and
 * read the children straight afterwards, without stepping the host. The later tests settle who
 * wins when code, an outer layout or a page sets the same value.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class ControllerTests : UiTest
{
    /// <summary>
    /// Values stand either in page order, as in a|b, or behind page numbers, as in 2,3:200. An
    /// empty entry, as for page 0 in text-c1, leaves the plain value. The highest page named is 5,
    /// which makes six pages.
    /// </summary>
    const string Paged = """
        <text name="t" x="1" x-c1="5:120|2,3:200" text="plain" text-c1="|one" show-c1="0 1 2 5"/>
        <Cell name="cell" state-c1="off|on" title-c1="a|b"/>
        """;

    [Theory]
    [InlineData(0, 1, "plain", true)]
    [InlineData(1, 1, "one", true)]
    [InlineData(3, 200, "plain", false)]
    [InlineData(5, 120, "plain", true)]
    [InlineData(-1, 1, "plain", false)]
    [InlineData(99, 1, "plain", false)]
    public void APageTakesEffectAtOnceWhateverCameBefore(int page, float x, string text, bool shows)
    {
        var view = Show(Paged, "ctl='c1'");
        // Pages 1 and 5 come first so that a leftover would show: page 1 sets the text one and
        // page 5 sets x to 120, and page 3 must end with plain and 200.
        foreach (int index in (int[])[1, 5, page]) view.Controller("c1").Index = index;
        var label = view.Text("t");
        Assert.Equal((x, text, shows, 6), (label.X, label.Text, label.Visible, view.Controller("c1").PageCount));
    }

    [Fact]
    public void TheEventComesAfterThePageHasTakenEffectAndOnlyForAChange()
    {
        var view = Show(Paged, "ctl='c1:first,second'");
        var controller = view.Controller("c1");
        var seen = new List<string>();
        controller.Changed += () => seen.Add($"{view.Child("cell").Title} {view.Component("cell").Controller("state").Page}");
        controller.Page = "second";
        // The controller is already on page 1, so this raises no event, and the quiet change after
        // it raises none either.
        controller.Index = 1;
        controller.SetQuietly(0);
        Assert.Equal(["b on"], seen);
        Assert.Equal("a", view.Child("cell").Title);
    }

    [Fact]
    public void WhatCodeSetHoldsUntilAPageSaysSomethingElse()
    {
        var view = Show(Paged, "ctl='c1'");
        var label = view.Text("t");
        label.Text = "mine";
        label.Visible = false;
        // Page 2 has the same text and visibility as page 0, so what code set stays. Page 1 brings
        // a text of its own and replaces it.
        view.Controller("c1").Index = 2;
        Assert.Equal(("mine", false), (label.Text, label.Visible));
        view.Controller("c1").Index = 1;
        Assert.Equal("one", label.Text);
    }

    [Fact]
    public void APlainValueFromOutsideWinsOverAComponentsOwnPages()
    {
        var cell = Show("""<Cell name="a" alpha=".2"/>""").Component("a");
        // This page gives a Cell an alpha of .5 where nothing outside sets one.
        cell.Controller("state").Index = 1;
        Assert.Equal(.2f, cell.Alpha);
    }

    [Fact]
    public void APageCanSwitchTheComponentInALoader()
    {
        var view = Show("""<loader name="l" src-c1="ui://T/dot|ui://T/Cell"/>""", "ctl='c1'");
        var first = view.Loader("l").Inner;
        view.Controller("c1").Index = 1;
        // The replaced component is destroyed, so a reference to Inner must not be kept across a
        // page change.
        Assert.False(first.Exists());
        Assert.IsType<UiText>(view.Find("l.title"));
    }
}

/*
 * Edits rune pages as a player does: opens a page, picks a socket, chooses a rune and checks what
 * the page, its bonuses and the save then hold. OpenEditor leads to the first page, while Offers
 * and Summary turn the chooser and the bonus list into short texts to compare. Sockets are
 * numbered from zero in the order red, blue, green, so red2 is index 3 and green1 index 2. A copy
 * is spare only while the page does not use it, and that decides what the chooser offers. The last
 * tests cover naming by keyboard, remote, mouse and input method.
 */
namespace Lampshore.Tests.Runes;

public class RunePageTests : RuneTest
{
    /// <summary>
    /// An entry joins the id and the count shown, so "41x2" means two spare copies of rune 41.
    /// </summary>
    static string[] Offers => [.. Chooser.alllist.Select(item => $"{item.info.ID}{item.gcom.Text("count").Text}")];

    static string[] Summary =>
        [.. Editor.gcom.List("n151.n161").Items.OfType<Engine.Ui.UiComponent>().Select(line => line.Text("n2").Text)];

    void OpenEditor()
    {
        OpenMenu();
        Press("group1");
    }

    [Fact]
    public void Runes_drawn_made_and_set_by_keys_are_the_bonuses_of_the_next_battle_after_a_restart()
    {
        const int Made = 47;
        Stage(level: 6);
        // Gives exactly the price of the rune, so that the pieces must be at 0 after it is made.
        Save.AddRunePiece(Data.GetRuneInfo(Made)!.composecost - Account.runepiece);
        OpenMenu();
        Press("RuneDrawBtn");
        Press("CoinBtn1");
        BackTo(Menu);
        // Must be read before the other rune is made, since Single allows only one held kind.
        var drawn = Data.GetRuneInfo(Save.runesaves.Single(rune => rune.Count > 0).ID)!;

        Choose(Tile(Made));
        Press("ComposeBtn");
        Assert.Equal("是否要制作符文?", FrontName);
        Keys(Key.Return);
        Assert.IsType<NewHeroPanel>(Front);
        BackTo(Menu);

        Press("group1");
        // The made rune takes the second green socket because the drawn one may be green and needs
        // the first.
        Place("green2", Made);
        Place($"{drawn.ColorType}1", drawn.ID);
        Restart();
        Assert.Equal(0, Account.runepiece);
        // The expected order is that of the sockets, not of placing: green2 is index 5 and comes
        // after the first socket of any colour, although it was filled first.
        Assert.Equal([.. drawn.Proprety, .. Data.GetRuneInfo(Made)!.Proprety], GameManager.SelfPlayer().runeaddlist,
            (a, b) => a.addtype == b.addtype && a.addvalue == b.addvalue);
    }

    [Fact]
    public void Replacing_opens_the_chooser_only_while_a_rune_of_the_colour_is_left()
    {
        Stage(level: 12, 11);
        OpenEditor();
        Editor.runelist[0].Replace();
        Choose(Tile(11));
        // The only red copy now sits in this very socket, so nothing is left to swap in.
        Editor.runelist[0].Replace();
        Assert.Equal("没有更多可装配的红色符文", FrontName);
    }

    [Fact]
    public void What_a_rune_gives_is_not_told_over_the_choice_of_the_next()
    {
        Stage(level: 12, 11, 41);
        OpenEditor();
        // Placing the rune would soon announce its bonus; the click on the next socket follows at
        // once.
        Editor.RefushRunes(0, Data.GetRuneInfo(11)!);
        Click(Editor.gcom.Child("red2"));
        Assert.Equal("RunePanel", FrontName);
        // Gives a late message time to appear, so that the empty list means something.
        Host.Run(.6f);
        Assert.Empty(Toasts);
    }

    [Fact]
    public void The_chooser_offers_spare_copies_best_first_and_the_slots_own_rune_to_be_taken_out()
    {
        Stage(level: 12, 11, 41, 41, 34);
        OpenEditor();
        Picture("page-empty");
        Press("red1");
        Assert.Equal("RunePanel", FrontName);
        // Blue rune 34 is held but not offered for a red socket, and the higher level comes first.
        Assert.Equal(["41x2", "11x1"], Offers);
        Choose(Tile(11));
        Place("red2", 41);
        Press("red1");
        Host.Run(.7f);
        // The chooser must swallow this press; had it chosen the focused rune, the offers below
        // would not be on screen.
        Host.Press(Key.Return); // one too many
        // The socket's own rune leads the list with no spare copy, and one of the two copies of 41
        // is already in red2.
        Assert.Equal(["11x0", "41x1"], Offers);
        Assert.Empty(Unreachable(Chooser));
        Picture("chooser");
        Choose(Tile(41));
        Host.RunUntil(() => Toasts.Length == 2);
        // The message tells the difference: rune 41 gives 1.2% and the replaced 11 gave 0.3%, so
        // 0.9% is gained. The summary has both copies of 41, 2.4%.
        Assert.Equal(["装配成功", "攻击力[color=#00FF66]+0.9%[/color] "], Toasts);
        Assert.Equal(["+2.4%"], Summary);
        Picture("page-placed");

        Place("red3", 11);
        // With both copies of 41 and the 11 placed, no red rune is spare and red4 has no mark;
        // blue 34 is still free, so blue1 has one.
        Assert.False(Editor.gcom.Component("red4").Controller("redPoint").IsOn);
        Assert.True(Editor.gcom.Component("blue1").Controller("redPoint").IsOn);
        Press("red4");
        Assert.Equal("placed", Front.GetController("c1").Page);
        Keys(Key.Escape);
        // Choosing the rune that the socket already holds takes it out.
        Place("red1", 41);
        Host.RunUntil(() => Toasts.Length == 2);
        Assert.Equal(["下阵成功", "攻击力[color=#FF0000]-1.2%[/color] "], Toasts);
        // Index 0 is empty again, while red2 and red3, indexes 3 and 6, keep their runes.
        Assert.Equal([0, 0, 0, 41, 0, 0, 11], Page(1)[..7]);

        // The lookup is asked for 23 because blue8, index 22 from zero, is the 23rd socket.
        Press("blue8");
        Assert.Equal($"该符文槽将在{Data.GetUnlockLevelByIndex(23)}级解锁", Toasts[^1]);
    }

    [Fact]
    public void An_empty_chooser_leads_to_the_machine_and_then_offers_what_was_drawn()
    {
        Stage(level: 5);
        OpenEditor();
        Click(Front.gcom.Child("green1"));
        Assert.Equal("none", Front.GetController("c1").Page);
        Click(Front.gcom.Child("all.draw"));
        // Grants a known green rune in place of a draw, so the chooser has to reload when it comes
        // back.
        Save.UpdateRuneSaveCount(28, 1);
        Click(Front.gcom.Child("closeBtn"));
        Click(Tile(28));
        Assert.Equal(28, Page(1)[2]);
    }

    [Fact]
    public void A_long_chooser_scrolls_to_every_rune_and_stays_on_the_screen()
    {
        Stage(level: 40, [.. Data.GetColorRune(ColorRune.blue).Select(rune => rune.ID)]);
        OpenEditor();
        Press("blue4");
        Assert.Empty(Unreachable(Chooser));
        Assert.InRange(Chooser.gcom.Child("all.CloseBtn").RootBounds.Right, 0, 1920);
        // Rune 44 can lie outside the visible part, so reaching it by focus makes the list scroll.
        MoveTo(Tile(44));
        Picture("chooser-long");
    }

    [Fact]
    public void A_full_page_sums_each_kind_and_every_socket_is_in_reach()
    {
        // Builds a rune of fitting colour for each socket and runs through all levels and kinds.
        // Slot 4 gives 10 * 5 + 1 + 3 + 1 = 55, a blue rune of level 5; slot 23 gives 48, a green
        // one of level 4.
        int[] runes = [.. Enumerable.Range(0, 24).Select(slot => 10 * (1 + slot % 5) + 1 + slot % 3 * 3 + slot / 3 % 3)];
        Stage(level: 40, runes);
        foreach (var (slot, rune) in runes.Index()) Save.UpdatePageInfo(rune, 1, slot);
        OpenMenu();
        Assert.Equal("RuneMenuPanel", FrontName);
        Picture("menu-full");
        Press("group1");
        Assert.Empty(Unreachable(Editor));
        Assert.Equal(9, Summary.Length);
        Assert.All(Summary, sum => Assert.Matches(@"^\+\d+(\.\d)?%?$", sum));
        // Dividing an id by 10 leaves its level, so the label shows the sum of the levels, here
        // 70.
        Assert.Equal($"{runes.Sum(rune => rune / 10)}", Editor.gcom.Text("n151.n99").Text);
        Picture("page-full");
    }

    /// <summary>
    /// Markup and braces must be kept as plain text. Null stands for the first forbidden name in
    /// the data, and a refused name leaves the old one in place.
    /// </summary>
    [Theory]
    [InlineData("[b]{lv}", "[b]{lv}", "RuneGroupPanel")]
    [InlineData("", "旧", "输入不能为空")]
    [InlineData(null, "旧", "包含非法字符!")]
    public void A_typed_name_is_stored_as_it_stands_or_refused(string? typed, string stored, string front)
    {
        Stage(level: 5);
        Save.UpdateRuneGroupName(1, "旧");
        OpenEditor();
        Press("n157");
        // One Backspace is enough because the old name has a single character.
        Host.Press(Key.Backspace);
        Host.Type(typed ?? Data.wrongnamelist[0]);
        Host.Press(Key.Return);
        Assert.Equal(front, FrontName);
        BackTo(Menu);
        Assert.Equal((stored, stored), (Account.rg1name, Menu.RuneBtnList[0].Title));
    }

    [Fact]
    public void From_the_team_choice_another_page_can_be_taken_into_battle()
    {
        Stage(level: 5);
        // A pass that still runs opens the second page, which is otherwise kept for members.
        Account.monPassExpTime = Clock.AddDays(3);
        OpenHub();
        TeamChoosePanel.GetInstance().Open(normal: true, onComplete: null);
        Press("runeSelectBtn");
        Press("runeList#1");
        Assert.Equal(("RuneGroupPanel", "n48"), (FrontName, Focused!.Name));
        Picture("page-use");
        Keys(Key.Return);
        Assert.Equal("TeamChoosePanel", FrontName);
        Restart();
        Assert.Equal(2, Account.RuneId);
    }

    [Fact]
    public void An_opponents_page_can_only_be_looked_at()
    {
        Stage(level: 5, 11);
        OpenHub();
        var rival = Data.ailist.First(ai => ai.runepage == 3);
        RuneGroupPanel.GetInstance().Open(rival.runepage, ismainopen: true, caneditor: false, rival.id);
        Click(Front.gcom.Child("red1"));
        // Tries to reach and activate the name by keys; no text field may open on a rival's page.
        Keys(Key.Up, Key.Return);
        Assert.Null(Input.TextTarget);
        Assert.Equal(rival.name + "的符文", Front.gcom.Text("ainame").Text);
        // A rival shows only as many runes of the base page as its level has unlocked sockets.
        var shown = Data.GetBaseRunePage(rival.runepage)!.RuneID.Take(Data.GetRuneSlotUnlockCountByLevel(rival.lv));
        Assert.Equal(shown, Editor.runelist.Where(socket => socket.Rune != null).Select(socket => socket.Rune!.ID));
        Picture("page-rival");
    }

    [Fact]
    public void A_remote_renames_the_page_on_the_screens_keyboard()
    {
        Stage(level: 5);
        Save.UpdateRuneGroupName(1, "旧");
        OpenEditor();
        Press("n157");
        // Return types the focused A on the screen keyboard, after the existing name, and Escape
        // closes it and keeps the result.
        Keys(Key.Return, Key.Escape);
        Assert.Equal(("RuneGroupPanel", "旧A"), (FrontName, Account.rg1name));
    }

    [Fact]
    public void The_mouse_renames_the_page_by_a_click_on_its_name()
    {
        Stage(level: 5);
        Save.UpdateRuneGroupName(1, "旧");
        OpenEditor();
        Click(Editor.gcom.Child("n156"));
        Keys(Key.Return, Key.MouseBack);
        Assert.Equal(("RuneGroupPanel", "旧A"), (FrontName, Account.rg1name));
    }

    [Fact]
    public void What_an_input_method_is_composing_is_no_name_yet()
    {
        Stage(level: 5);
        OpenEditor();
        Press("n157");
        Input.Feed.Compose("xinghui");
        // While the input method is composing, Return belongs to it and must not end the entry, so
        // the field still has the input afterwards.
        Host.Press(Key.Return);
        Assert.NotNull(Input.TextTarget);
        Host.Type("星辉");
        Host.Press(Key.Return);
        BackTo(Menu);
        Assert.Equal("星辉", Menu.RuneBtnList[0].Title);
        Restart();
        Assert.Equal("星辉", Account.rg1name);
    }
}

/*
 * Drives the rune menu and the panels reached from it: detail, bag, fusion and the machine. Most
 * tests stage a level and held runes, act through keys and button presses, and compare the front
 * panel or message with the save. Runes are held in one place and pages only refer to them by id,
 * so breaking a copy may have to empty sockets. A restart before the last assertions shows that
 * the change was stored.
 */
namespace Lampshore.Tests.Runes;

public class RuneMenuTests : RuneTest
{
    [Fact]
    public void Held_runes_come_first_a_tab_filters_by_level_and_further_pages_are_for_members()
    {
        Stage(level: 9, 34, 11, 11, 52);
        OpenMenu();
        Assert.Same(Tile(11), Focused);
        Picture("menu");
        Keys(Key.Down, Key.Return);
        Assert.Equal("RuneDrawPanel", FrontName);
        BackTo(Menu);

        MoveTo(Menu.gcom.Child("runegroup3"));
        Keys(Key.Down);
        Assert.Same(Tile(34), Focused);
        // Rune 34 is the one held rune of level 3, and the second list has nine entries.
        Assert.Equal((1, 9), (Menu.gcom.List("n257.n2").ItemCount, Menu.gcom.List("n257.n3").ItemCount));
        Keys(Key.Up, Key.Right, Key.Down);
        Assert.Same(Menu.gcom.Child("n257.n3#0"), Focused);

        Press("group2");
        Assert.Equal("会员专属符文页\n是否开通获取?", FrontName);
        BackTo(Menu);
        Picture("menu-locked");
        // Going right and back left lands on the first page's tab, not on the locked one.
        Keys(Key.Right, Key.Left);
        Assert.Equal("group1", Focused!.Name);
        Keys(Key.Escape);
        Assert.Null(Menu);
    }

    /// <summary>
    /// Page 1 uses two copies and page 2 one. Breaking one of three leaves two, enough for both
    /// pages, so the plain question is asked. Breaking one of two leaves one: the question warns,
    /// page 1 loses a socket, and page 2 keeps its own, since pages may share a copy.
    /// </summary>
    [Theory]
    [InlineData(3, "是否要分解符文?", 2)]
    [InlineData(2, "该符文已在符文页配置\n是否继续分解?", 1)]
    public void Breaking_gives_pieces_and_no_page_keeps_more_copies_than_are_left(int copies, string question, int onFirstPage)
    {
        const int Broken = 31;
        Stage(level: 9, [.. Enumerable.Repeat(Broken, copies)]);
        Save.UpdatePageInfo(Broken, 1, 0);
        Save.UpdatePageInfo(Broken, 1, 3);
        Save.UpdatePageInfo(Broken, 2, 0);
        int pieces = Account.runepiece + Data.GetRuneInfo(Broken)!.resolveget;
        OpenMenu();
        Keys(Key.Return, Key.Return);
        Assert.Equal(question, FrontName);
        // The answer focused at first is no, so a bare Return breaks nothing; Left moves to yes
        // when the question is asked again.
        Keys(Key.Return);
        Assert.Equal(copies, Held(Broken));
        Keys(Key.Return, Key.Left, Key.Return);
        Host.RunUntil(() => RuneDetailPanel.Current.gcom.Child("RuneNum").Title == $"{pieces}");
        Picture("detail");
        Restart();
        Assert.Equal((copies - 1, pieces), (Held(Broken), Account.runepiece));
        Assert.Equal((onFirstPage, 1), (Page(1).Count(id => id == Broken), Page(2).Count(id => id == Broken)));
    }

    [Fact]
    public void Without_a_copy_or_the_pieces_nothing_is_broken_or_made()
    {
        Stage(level: 5);
        // Leaves the player one piece short of the price.
        Save.AddRunePiece(Data.GetRuneInfo(11)!.composecost - 1 - Account.runepiece);
        OpenMenu();
        Choose(Tile(11));
        Press("ResolveBtn");
        Press("ComposeBtn");
        Assert.Equal(["符文数量不足,无法继续分解", "所需符文碎片不足"], Toasts);
        Assert.Equal(("RuneDetailPanel", 0), (FrontName, Held(11)));
    }

    [Fact]
    public void The_bag_lists_a_level_and_back_leaves_the_list_first()
    {
        Stage(level: 5, 21, 21);
        OpenHub();
        RuneBagPanel.GetInstance().Show(true);
        // Down reaches the tab of level 2 and Return enters its list, so the first Escape goes
        // back to the tab and only the second closes the bag.
        Keys(Key.Down, Key.Return);
        Assert.Equal("拥有：2", ((Engine.Ui.UiComponent)Focused!).Text("count").Text);
        Keys(Key.Escape);
        Assert.Equal("group2", Focused!.Name);
        Keys(Key.Escape);
        Assert.Null(RuneBagPanel.Current);
    }

    /// <summary>
    /// Id 0 leaves the places empty. The other rows are two different runes, three of the top
    /// level, and three alike that can be fused.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "三个才能合成")]
    [InlineData(21, 31, "相同且等级也相同的符文才能合成")]
    [InlineData(51, 51, "五级最高等级不可升级")]
    [InlineData(21, 21, "ComposeActionPanel")]
    public void Fusing_takes_three_of_a_kind(int two, int third, string front)
    {
        Stage(level: 5);
        OpenHub();
        ChooseDetailPanel.GetInstance().Open([]);
        Press("SureBtn");
        // Fills the panel's list directly, so the rules are tested without any rune being held.
        new[] { two, two, third }.Select(Data.GetRuneInfo).ToArray().CopyTo(ComposePanel.Current.list, 0);
        Keys(Key.Return);
        Assert.Equal(front, FrontName);
        BackTo(MainMenu.Current);
    }

    [Fact]
    public void Making_breaking_and_drawing_each_count_once_for_the_tasks()
    {
        const int Made = 31;
        Stage(level: 5);
        Save.AddRunePiece(Data.GetRuneInfo(Made)!.composecost);
        Save.AddCrystal(Config.NewCoinFive);
        OpenMenu();
        Choose(Tile(Made));
        Press("ComposeBtn");
        Keys(Key.Return);
        BackTo(RuneDetailPanel.Current);
        Assert.Equal([1, 1, 1], new[] { TaskType.ComposeRune, TaskType.HaveRune, TaskType.RuneTypeGain }.Select(Achieved));
        Assert.Equal(1, Save.GetTaskStateByID(Data.tasklist.First(row => row.type == TaskType.RuneComposeLevelOver).TaskID)!.progress);

        Press("ResolveBtn");
        Keys(Key.Left, Key.Return);
        BackTo(Menu);
        Press("RuneDrawBtn");
        Press("NewCoinBtn5");
        Restart();
        // HaveRune is 5 and not 6: the made rune was broken again before five were drawn, so it
        // follows the runes held instead of adding up gains.
        Assert.Equal([1, 5, 5], new[] { TaskType.RuneDecompose, TaskType.RuneDrawCrystal, TaskType.HaveRune }.Select(Achieved));

        // Reads the first achievement of the type; a type without one would throw.
        static int Achieved(TaskType type) => Save.GetAchievementSave(Data.achievementlist.First(row => row.type == type).ID)!.finishcount;
    }
}

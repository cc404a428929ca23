/*
 * Checks that scroll positions and focus survive what happens around them: passing time, finished
 * tasks, closing dialogs and changed tabs. Wheel feeds the pointer input that scrolls a pane, and
 * the tests compare the pane's Y before and after the event. Most of these comparisons would prove
 * nothing on a pane that never moved, so the tests also check that scrolling took place. The
 * constructor stages a veteran's account before a test opens its screens.
 */
using System.Numerics;
using Lampshore.Engine.Ui;
using Lampshore.Tests.Tasks;

namespace Lampshore.Tests.Ui;

/// <summary>A list stays where the player has left it, and a page opens at its top.</summary>
public sealed class ScrollingTests : TaskScreenTest
{
    /// <summary>
    /// Where the wheel turns when a test names no point of its own.
    /// </summary>
    static readonly Vector2 middle = new(900, 760);

    public ScrollingTests() => Staging.Veteran();

    [Theory]
    [InlineData("dailyButton", "dailyCom")]
    [InlineData("boxButton", "boxCom")]
    [InlineData("levelButton", "levelCom")]
    [InlineData("achvCompButton", "achvCompBattleCom")]
    public void The_minutes_that_pass_scroll_no_list_of_tasks_under_the_wheel(string tab, string page)
    {
        Enter(MainMenu.Entries.Missions);
        Click(Missions.gcom.Button(tab));
        Host.Run(1);
        var pane = Missions.gcom.Component(page).List("list.list").Scroll;
        Wheel(4);
        float place = pane.Y;
        // At 0 the list would stay in place whatever the refresh did, so it must have moved first.
        Assert.NotEqual(0, place);
        Save.CheckTaskByType(TaskType.OnlineTime, 1);
        Host.Run(1);
        Assert.Equal(place, pane.Y);
    }

    [Fact]
    public void A_dialog_that_closes_moves_no_list_below()
    {
        OpenHub();
        Action[] screens =
        [
            .. MainMenu.Entries.All.Where(entry => entry.IsShown).Select(entry => entry.Open),
            () => MonsterDicPanel.GetInstance().Show(true),
            () => EquipDetailPanel.GetInstance().Show(true),
            () => BigRankRewardPanel.GetInstance().Show(true),
            () => TrainCardChoosePanel.GetInstance().Open(_ => { }),
        ];
        // Holds names of screen types, so a screen with several scrolling panes counts once.
        var scrolled = new HashSet<string>();
        foreach (var open in screens)
        {
            open();
            Host.Run(1);
            Settle();
            var screen = Front!;
            // A pane whose range is 0 fits its content and has nothing to lose, so it is passed
            // over.
            foreach (var pane in screen.gcom.Shown.OfType<UiComponent>().Where(thing => thing.Scrolls && thing.Scroll.Range.Y > 0))
            {
                Wheel(3, pane.RootCenter);
                float place = pane.Scroll.Y;
                Ui.AddNoticePanel("away", showno: false, yesact: null);
                Settle();
                Click(Front!.control!.backBtn);
                Host.Run(.5f);
                // Comparing the screen as well shows that the dialog gave way to the same one. The
                // pane's name stands in the text so that a failure tells which pane moved.
                Assert.Equal((screen, $"{pane.Name} {place}"), (Front, $"{pane.Name} {pane.Scroll.Y}"));
                if (place > 0) scrolled.Add(screen.GetType().Name);
            }
            BackTo(MainMenu.Current);
        }
        // Guards against a loop that compares nothing but zeros: at least eight screens must have
        // had a pane that really scrolled.
        Assert.InRange(scrolled.Count, 8, screens.Length);
    }

    [Theory]
    [InlineData(MissionShowType.Daily)]
    [InlineData(MissionShowType.Box)]
    public void A_task_that_is_done_meanwhile_takes_neither_the_focus_nor_the_place_of_another(MissionShowType tab)
    {
        OpenMissions(tab);
        Keys(Key.Down, Key.Down, Key.Left);
        // Taken before the tasks change, as the focused object and the row order are compared with
        // these afterwards.
        var (focus, before) = (Focused!, Texts());
        Save.Atomically(() =>
        {
            // Setting the count to the task's own condition makes the task done, whatever number
            // it asks for.
            foreach (var task in Data.boxtasklist) Save.SetSaveBoxTaskByType(task.type, task.GetCondition());
            foreach (var task in Data.dailytasklist) Save.SetSaveDailyTaskByType(task.type, task.GetCondition());
        });
        Host.Run(.2f);
        Assert.Same(focus, Focused);
        Assert.Equal(before.Select(row => row.Name), Texts().Select(row => row.Name));
        // The names kept their order, yet the pairs must differ: a state has changed, so the list
        // did take in the finished tasks.
        Assert.NotEqual(before, Texts());

        List<(string Name, int State)> Texts()
        {
            var list = Missions.gcom.List(tab == MissionShowType.Box ? "boxCom.list.list" : "dailyCom.list.list");
            return [.. list.Items.OfType<UiComponent>().Select(row => (row.Text("name").Text, row.Controller("state").Index))];
        }
    }

    [Theory]
    [InlineData("heroes", "all", "zhan", "n732")]
    [InlineData("runes", "all", "runegroup1", "n257")]
    [InlineData("trainees", "all", "zhan", "n732.n2")]
    [InlineData("bag", "matierialBtn", "heroPieceBtn", "itemList")]
    public void A_tab_opens_at_its_top_wherever_the_pointer_has_been(string screen, string tab, string other, string page)
    {
        GameManager.ToGetReward(
        [
            .. Save.cardsaves.Select(card => new Reward(RewardType.Card, card.ID, 3)),
            .. Data.materiallist.Select(material => new Reward(RewardType.Material, material.id, 1)),
        ], false, false);
        OpenHub();
        if (screen == "heroes") CardMenuPanel.GetInstance().Open();
        else if (screen == "runes") RuneMenuPanel.GetInstance().Open();
        else if (screen == "bag") BagPanel.GetInstance().Show(true);
        else TrainCardChoosePanel.GetInstance().Open(_ => { });
        Host.Run(1);
        Settle();
        // The first tab comes twice. On its second visit it was scrolled before and another tab
        // was shown between, and still it has to open at 0.
        foreach (string next in (string[])[tab, other, tab])
        {
            Click(Front!.gcom.Button(next));
            Host.Run(1);
            var pane = Front!.gcom.Component(page).Scroll;
            Assert.Equal(0, pane.Y);
            // A page that fits its pane cannot leave the top, so the check that the wheel moves it
            // is left out.
            if (pane.Range.Y == 0) continue;
            Wheel(20);
            Assert.NotEqual(0, pane.Y);
            // Moves from (900, 760) to (870, 700), so the pointer passes over the scrolled content
            // before the next tab is clicked.
            Input.Feed.Point(new(PointerAction.Move, middle + new Vector2(-30, -60))); // onto whatever has come there
            Host.Run(.3f);
        }
    }

    [Fact]
    public void The_rack_of_the_bag_stands_still_while_all_its_things_can_be_seen()
    {
        OpenHub();
        BagPanel.GetInstance().Show(true);
        Settle();
        Wheel(6);
        // Six notches would move a pane with anything out of sight; here Y has to stay 0.
        Assert.Equal(0, BagPanel.Current!.gcom.List("itemList").Scroll.Y);
    }

    void Wheel(float notches, Vector2? point = null)
    {
        var at = point ?? middle;
        // The pointer moves first and a step passes, so that what lies under it is known before
        // the wheel turns. The second afterwards lets the scrolling come to rest before a test
        // reads Y.
        Input.Feed.Point(new(PointerAction.Move, at));
        Host.Step();
        Input.Feed.Point(new(PointerAction.Wheel, at, Wheel: notches));
        Host.Run(1);
    }
}

namespace Lampshore.Game;

/// <summary>
/// From the master's notice over the first task to the first slot of the chest row, whose chest it unlocks and opens for nothing.
/// No screen knows of it, so it opens them and comes back by itself.
/// </summary>
public sealed class BoxGuide() : Lesson<BoxGuide>(Lessons.Chests, block: 1900)
{
    const int TaskClaimed = 4, ChestShown = 7, OpenNowStep = 11, Over = 13;
    const float OpeningSeconds = .8f;

    /// <summary>Its last step stays saved, so that no second showing opens another chest.</summary>
    protected override int? DoneValue => null;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => MasterNoticePanel.Current?.gcom.Child("YesBtn")) { Round = true },
        new Say(0) { Then = OpenTasks },
        new Spot(() => TaskTestPanel.Current?.taskbtn) { Delay = OpeningSeconds },
        new Say(1) { HandOver = HandOver.ToPlayer, Then = ClaimTask },

        new Spot(() => BoxListPanel.Current?.gcom.Child("slots.box0"), grow: 1) { Mark = TaskClaimed, Checkpoint = true },
        new Say(2) { Then = OpenDetail },
        new Spot(() => Spot.Over(Detail?.gcom.List("body.list").Children.OfType<UiObject>())) { Delay = OpeningSeconds },
        new Say(3) { Mark = ChestShown, Checkpoint = true, Before = OpenDetail, Then = SkipNeedlessUnlocking },
        new Spot(() => Detail?.gcom.Child("body.n25"), grow: 1),
        new Say(4) { Then = StartUnlocking },
        new Say(5),
        new Spot(() => Detail?.gcom.Child("body.n23"), grow: 1) { Mark = OpenNowStep },
        new Say(6) { Then = OpenChest },
        new Do { Mark = Over },
    ];

    static BoxDetailPanel? Detail => BoxDetailPanel.Current;
    static BoxSave Chest => Save.boxsave[0];

    protected override void Record() => Lessons.Chests.Set(1);

    static void OpenTasks()
    {
        MasterNoticePanel.Current?.Yes();
        TaskWay.LeaveFor(() => TaskTestPanel.GetInstance().Show(true));
    }

    void ClaimTask()
    {
        if (TaskTestPanel.Current is { } tasks && !tasks.ClaimFirstTask()) tasks.Close();
        ResumeWhen(() => MainMenu.Current is { IsInFront: true });
    }

    /// <summary>Without a chest that is still shut there is nothing more to show.</summary>
    void OpenDetail()
    {
        if (Chest.IsEmpty || Chest.IsReady)
        {
            SkipTo(Over);
            Show(true);
        }
        else if (Detail == null)
        {
            BoxDetailPanel.GetInstance().Open(Chest);
        }
    }

    /// <summary>Only one chest unlocks at a time.</summary>
    void SkipNeedlessUnlocking()
    {
        if (Save.IsOpening() != null) SkipTo(OpenNowStep);
    }

    static void StartUnlocking()
    {
        Save.UpdateBoxStartTime(TimeUtil.GetNowTime(), Chest.ID);
        BoxListPanel.Current?.RefushBoxUi();
    }

    void OpenChest()
    {
        Detail?.CloseAtOnce();
        BoxItem.Open(Chest.type, () =>
        {
            BoxItem.TakeEarly(Chest);
            SaveStep(Over);
        });
    }
}

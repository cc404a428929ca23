namespace Lampshore.Game;

/// <summary>Shows a player who opens the bag for the first time where the potions are.</summary>
public sealed class BagGuide() : Lesson<BagGuide>(Lessons.Bag, block: 2300)
{
    const int FirstStepInBag = 2, ConsumablesButton = 4;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Bag), grow: 1),
        new Say(0) { HandOver = HandOver.ToScreen, Then = () => BagPanel.GetInstance().Show(true) },
        new Spot(() => BagPanel.Current?.consumeItemBtn) { Mark = FirstStepInBag },
        new Say(1),
    ];

    /// <summary>The bag has opened. The lesson comes once, even if it is cut short.</summary>
    public static void Offer()
    {
        if (!IsRunning)
        {
            if (!Lessons.Bag.IsUntouched) return;
            Lessons.Bag.SetStep(FirstStepInBag);
        }
        Start();
    }

    protected override void Finished()
    {
        LockedButtonController.GetInstance().RefreshAllButtonLockState();
        MainMenu.Current?.RefreshRedPoint();
        BagPanel.Current?.control.ChangeChooseBtn(ConsumablesButton);
    }
}

namespace Lampshore.Game;

/// <summary>Opens the yard, gives the first slot away and lets one training be finished for nothing.</summary>
public sealed class TrainHeroGuide() : Lesson<TrainHeroGuide>(Lessons.Training, block: 6100)
{
    /// <summary>Where it begins in the hub.</summary>
    public const int FirstLine = 1;

    /// <summary>The first steps that need the yard, the slot, and the detail of a hero at work.</summary>
    const int InYard = 2, SlotGiven = 4, AtWork = 7;

    protected override int? Feature => MainMenu.Entries.Training.Lock.id;

    protected override LessonStep[] Steps =>
    [
        new Do(),
        new Say(0) { Mark = FirstLine, HandOver = HandOver.ToScreen, Then = OpenYard },
        new Spot(() => Slot?.gcom, grow: 1.05f) { Mark = InYard },
        new Say(1) { Then = GiveSlot },
        new Spot(() => Slot?.Button, grow: 1.05f) { Mark = SlotGiven },
        new Say(2) { HandOver = HandOver.ToScreen, Then = () => TrainCardChoosePanel.GetInstance().Open(GivenSlot.Train) },
        new Press(() => FirstCard?.gcom) { HandOver = HandOver.ToScreen, Then = ChooseFirstCard },
        new Spot(() => Detail?.gcom.Child("timeSlider")) { Mark = AtWork },
        new Say(3),
        new Spot(() => Spot.Over(Detail, "QuickBtn", "FinishBtn")),
        new Say(4) { Then = FinishForFree },
        new Say(5) { Delay = 1, About = new(() => RewardPubPanel.Current?.gcom.List("rewardlist")[0]) },
    ];

    static TrainPosUI? Slot => TrainHeroPanel.Current?.posList[0];

    static TrainPosUI GivenSlot => TrainHeroPanel.Existing.posList[0];

    static CardItem? FirstCard => TrainCardChoosePanel.Current?.cards.FirstOrDefault();

    static TrainDetailPanel? Detail => TrainDetailPanel.Current;

    /// <summary>The yard has opened. Who comes before the hub sends him learns now: a later lesson would drop his training.</summary>
    public static void StartInYard()
    {
        if (!IsRunning && Lessons.Training.IsOver) return;
        var training = GivenSlot.trainsave is { heroid: > 0 } cutShort ? cutShort : null; // another hero there would lose its copies
        GetInstance().ShowFrom(training != null ? AtWork : InYard);
        if (training != null) TrainDetailPanel.GetInstance().Refresh(training);
    }

    protected override void Finished()
    {
        LockedButtonController.GetInstance().RefreshAllButtonLockState();
        MainMenu.Current?.RefreshRedPoint();
    }

    static void OpenYard()
    {
        TrainHeroPanel.GetInstance().Show(true);
        GivenSlot.Lock();
    }

    static void ChooseFirstCard()
    {
        var choice = TrainCardChoosePanel.Existing;
        choice.Choose(choice.cards[0].id);
    }

    void GiveSlot() => Save.Atomically(() =>
    {
        GivenSlot.Unlock();
        SaveStep(SlotGiven);
    });

    /// <summary>It counts as over from here on, or a restart would give the copies again.</summary>
    void FinishForFree() => Save.Atomically(() =>
    {
        TrainDetailPanel.Existing.Finish(isGuide: true);
        Lessons.Training.RaiseTo(Lessons.Training.End);
        Save.UpdateGuideSaveFinish(MainMenu.Entries.Training.Lock.id);
    });
}

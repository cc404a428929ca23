namespace Lampshore.Game;

/// <summary>Two free draws, then both runes onto the first page. Cut short, it takes back the half that it will do again.</summary>
public sealed class RuneGuide() : Lesson<RuneGuide>(Lessons.Runes, block: 1100)
{
    /// <summary>The steps at which it resumes.</summary>
    const int Greeted = 1, AtMachine = 4, AfterDraws = 8, AtPage = 11, PageFilled = 19;

    /// <summary>The slot's value once both runes are the player's to keep.</summary>
    const int DrawsDone = 1;

    const int RedSlot = 0, BlueSlot = 1;
    const float SummarySeconds = .8f;

    /// <summary>The buttons slide in as the machine opens, and the speaker would stand on the hand at the first.</summary>
    const float MachineSeconds = .45f;

    /// <summary>The first that is still locked.</summary>
    static int NextSlot => Math.Min(Data.GetRuneSlotUnlockCountByLevel(), ButtonItem.Count - 1);

    static LessonSlot Slot => Lessons.Runes;
    static RuneDrawPanel? Machine => RuneDrawPanel.Current;

    protected override LessonStep[] Steps =>
    [
        new Say(0) { Then = () => SaveStep(Greeted) },
        new Say(1) { Mark = Greeted },
        new Spot(() => RuneMenuPanel.Current?.RuneDrawBtn, grow: 1.1f),
        new Say(2) { HandOver = HandOver.ToScreen, Then = () => RuneDrawPanel.GetInstance().Show(true) },

        new Say(3) { Mark = AtMachine, Delay = MachineSeconds, About = new(() => Machine?.CoinBtn1, grow: 1.1f) },
        new Press(() => Machine?.CoinBtn1)
        {
            Before = () => RunePanel.Current?.CloseAtOnce(),
            HandOver = HandOver.ToPlayer, Then = () => RuneDrawPanel.Existing.RuneDrawCoin(1, guide: true),
        },
        new Say(4),
        new Press(() => Machine?.NewCoinBtn1)
        {
            Before = () => RuneDrawPanel.Existing.ShowCrystalDrawFree(true),
            HandOver = HandOver.ToPlayer, Then = () => RuneDrawPanel.Existing.RuneDrawNewCoin(1, guide: true),
        },

        new Say(5)
        {
            Mark = AfterDraws, Checkpoint = true,
            About = new(() => RuneMenuPanel.Current?.HeldTiles.LastOrDefault(), grow: 1.1f),
        },
        new Spot(() => RuneMenuPanel.Current?.RuneBtnList[0], grow: 1),
        new Say(6) { HandOver = HandOver.ToScreen, Then = OpenPage },

        new Say(7) { Mark = AtPage, About = new(() => Socket(RedSlot)) },
        .. FillSlot(ColorRune.red, RedSlot, line: 8),
        new Say(9) { About = new(() => Socket(BlueSlot)) },
        .. FillSlot(ColorRune.blue, BlueSlot, line: 10),

        new Say(11) { Mark = PageFilled, Checkpoint = true, About = new(() => Socket(NextSlot)) },
        new Spot(() => RuneGroupPanel.Current?.gcom.Child("n151"), grow: 1),
        new Say(12) { Delay = SummarySeconds },
    ];

    /// <summary>The main screen has opened: starts the lesson, on the screen at which it was left.</summary>
    public static void StartAtMenu()
    {
        if (Slot.Value == DrawsDone && Slot.Step >= PageFilled)
        {
            OpenPage();
        }
        else if (Slot.Value == DrawsDone)
        {
            TakeBackPage();
        }
        else if (Slot.Step >= AtMachine)
        {
            TakeBackDraws();
            RuneDrawPanel.GetInstance().Show(true);
        }
        Start();
    }

    /// <summary>The machine has opened, maybe on the way to a battle, which then has to wait.</summary>
    public static void StartAtMachine()
    {
        if (Slot.IsOver) return;
        TeamChoosePanel.Current?.CallOff();
        BattleMatchPanel.Current?.Close();
        Slot.SetStep(AtMachine);
        Start();
    }

    public static void MarkDrawsDone()
    {
        Slot.Set(DrawsDone);
        Slot.SetStep(AfterDraws);
    }

    /// <summary>The second rune has been seen. A player who did not come by the main screen goes straight on to the page.</summary>
    public static void LeaveMachine()
    {
        if (Current is not { } lesson) return;
        lesson.HoldKeys(true); // or the hub, if it lies below, would come with its prompts
        RuneDrawPanel.Existing.CloseAtOnce();
        if (RuneMenuPanel.Current == null)
        {
            lesson.SkipTo(AtPage);
            lesson.SaveStep(AtPage);
            if (RuneGroupPanel.Current == null) OpenPage();
        }
        Resume();
    }

    protected override void Finished() => MainMenu.Current?.RefreshRedPoint();

    static LessonStep[] FillSlot(ColorRune colour, int slot, int line) =>
    [
        new Press(() => Socket(slot), grow: 1.3f)
            { HandOver = HandOver.ToScreen, Then = () => RunePanel.GetInstance().Open(colour, slot) },
        new Spot(FirstOffer, grow: 1.1f),
        new Say(line) { Then = () => (FirstOffer() ?? RunePanel.Existing.control.backBtn).Click() },
    ];

    static UiObject? Socket(int slot) => RuneGroupPanel.Current?.runelist[slot].gcom;

    static UiObject? FirstOffer() => RunePanel.Current?.alllist.FirstOrDefault()?.gcom;

    static void OpenPage() => RuneGroupPanel.GetInstance().Open(1, ismainopen: true);

    /// <summary>The player has no runes but the lesson's: one from anywhere else would have ended it.</summary>
    static void TakeBackDraws() => Save.Atomically(() =>
    {
        Save.ClearRuneCount();
        Save.ClearBuyTimes();
        Save.UpdateBuyFreeCoin(DateTime.MinValue);
    });

    static void TakeBackPage() => Save.Atomically(() =>
    {
        Slot.SetStep(AfterDraws);
        Save.ClearRunePage(1);
    });
}

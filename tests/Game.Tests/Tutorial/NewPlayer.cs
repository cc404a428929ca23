using Lampshore.Engine.Ui;
using static Lampshore.Game.AdventureRun;

namespace Lampshore.Game.Tests;

/// <summary>
/// Somebody who has never played: starts at the title with no save, knows only what is on the screen, and has only one
/// <see cref="Device"/>. They do what a lesson says, go on with the adventure, and back out of everything else.
/// </summary>
public abstract class NewPlayer : GameTest
{
    /// <summary>Of the game's time. No fight and no story takes longer, so a player who waits for more has dead keys.</summary>
    const float Patience = 150;

    const int EpicGuest = 221;
    const string Begun = "Lesson: ", Over = "Lesson over: ";

    static readonly Key[] remote = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Return, Key.Escape];

    readonly Queue<string> lastScreens = new();
    readonly Dictionary<UiObject, int> visits = [];

    /// <param name="atTheTitle">Off, the test itself brings the player into the game.</param>
    protected NewPlayer(bool atTheTitle = true)
    {
        Log.Written += NoteLesson;
        if (atTheTitle) Launch();
    }

    public enum Device { Remote, Mouse, Pad }

    protected Device Holds { get; set; }

    /// <summary>The lessons that have begun, in that order; one that came again is there twice.</summary>
    protected List<string> Taught { get; } = [];

    /// <summary>Those that were followed to their end.</summary>
    protected List<string> Learnt { get; } = [];

    /// <summary>Those that began again after their end.</summary>
    protected List<string> Repeated { get; } = [];

    /// <summary>The stage and round of each fight that was lost.</summary>
    protected List<string> Defeats { get; } = [];

    /// <summary>Off, only the cards that a lesson or the stall insists on are bought.</summary>
    protected bool Shops { get; set; } = true;

    /// <summary>With one, any key is pressed, or any place clicked, now and then.</summary>
    protected Random? Fidgets { get; set; }

    static GPanelBase? Listener => UIControlG.Listening is { TakesKeys: true } table ? (table.fromUI ?? table).Gpanel : null;

    /// <summary>The screen that waits for a key; none while there is only something to watch.</summary>
    protected static GPanelBase? Waiting => Listener switch
    {
        GuideCom { canDo: false } or Guide00 or LoadingPanel => null,
        BattlePanel when !BattlePanel.CanArrange => null,
        var screen => screen,
    };

    /// <summary>The hub's doors that are worth a look, because a lesson waits behind them.</summary>
    static IEnumerable<HubEntry> Curiosities()
    {
        var doors = MainMenu.Entries;
        if (Lessons.Bag.IsUntouched) yield return doors.Bag;
        if (!Lessons.Commander.IsOver) yield return doors.Commanders;
        if (!Lessons.Runes.IsOver) yield return doors.Runes;
        if (WantsTreasure) yield return doors.Cards;
        if (Lessons.Dispatch.IsUntouched) yield return doors.Challenges;
    }

    static bool WantsTreasure => !Lessons.Treasure.IsOver && Save.GetLastedClearLevelId() >= CardGrowth.TreasureStage;

    public override void Dispose()
    {
        Log.Written -= NoteLesson;
        base.Dispose();
    }

    /// <summary>Closes the program wherever it is, and starts it again.</summary>
    protected void Relaunch()
    {
        Restart();
        Launch();
    }

    /// <param name="goal">Is asked before each move, when a screen waits for it.</param>
    protected void PlayUntil(Func<bool> goal, int mostMoves = 2000)
    {
        for (int moves = 0; moves < mostMoves; moves++)
        {
            AwaitTurn();
            if (goal()) return;
            Note(Waiting!);
            if (Fidgets?.Next(3) == 0) Fidget();
            else Move(Waiting!);
        }
        Assert.Fail($"The player goes round in circles. {Whereabouts()}");
    }

    void Launch()
    {
        Config.skiploading = true;
        Startup.ShowFirstScreen();
    }

    void AwaitTurn()
    {
        for (double until = Time.Real + Patience; Waiting == null; Host.Step())
        {
            if (Time.Real > until) Assert.Fail($"The keys are dead. {Whereabouts()}");
            if (Fidgets?.Next(20) == 0) Fidget();
        }
    }

    void Fidget()
    {
        if (Holds == Device.Mouse) Host.Click(new(Fidgets!.Next(Screen.Width), Fidgets.Next(Screen.Height)));
        else Press(remote[Fidgets!.Next(remote.Length)]);
    }

    void NoteLesson(LogLine line)
    {
        if (line.Text.StartsWith(Over)) Learnt.Add(line.Text[Over.Length..]);
        if (!line.Text.StartsWith(Begun)) return;
        Taught.Add(line.Text[Begun.Length..]);
        if (Learnt.Contains(Taught[^1])) Repeated.Add(Taught[^1]);
    }

    void Note(GPanelBase screen)
    {
        lastScreens.Enqueue(screen is NoticePanel notice ? notice.Content : screen.GetType().Name);
        if (lastScreens.Count > 12) lastScreens.Dequeue();
        if (screen is RoundOverPanel && screen.GetController("c1").Page == "lost") Defeats.Add($"{Run.BigLevel}-{Run.RoundLevel / 10}");
        if (screen is GuideCom) Assert.Null(RollMessagePanel.Current);
        if (screen is GuideCom page) ScreenReview.LookAtLesson(Host, page);
        else ScreenReview.Look(Host);
    }

    string Whereabouts()
    {
        Picture("stuck");
        var lessons = GuideBase.Running.Select(lesson => $"{lesson.GetType().Name} at {lesson.pageindex}");
        return $"State {Lessons.Chain.Value}, stage {Run.BigLevel}, node {Run.RoundLevel}. "
            + $"Lessons: {string.Join(", ", lessons)}. Last screens: {string.Join(", ", lastScreens)}.\n{string.Join('\n', TakeLog())}";
    }

    void Move(GPanelBase screen)
    {
        switch (screen)
        {
            case NamePanel: Aim(screen.gcom.Child("SureBtn")); break;
            case MainMenu hub: Aim(hub.ButtonOf(Curiosities()
            .FirstOrDefault(door => door.IsUnlocked) ?? MainMenu.Entries.Adventure)); break;
            case MapScenePanel map: Aim(map.items.Find(item => item.LevelID == NewestStage)?.gcom, otherwise: Key.Down); break;
            case ChallengeLevelDetailPanel: Aim(screen.gcom.Child("startChallengeBtn")); break;
            case CardMenuPanel heroes: Aim(WantsTreasure ? heroes.FindCardsItemSameID(EpicGuest)?.gcom : null); break;
            case ChallengeEntrancePanel doors: Aim(Lessons.Dispatch.IsUntouched ? doors.sendBtn : null); break;
            case TeamChoosePanel team: Aim(team.confirmBtn); break;
            case RoundDetailPanel road: Aim(road.forwardBtn); break;
            case BattleChooseCardPanel stall: Aim(WorthBuying(stall)?.gcom, otherwise: Key.Escape); break;
            case BattlePanel hud: Aim(BattleField.mine.myherolist.Count > 0 ? hud.readybtn : hud.callbtn); break;
            case BattleTipPanel when Focused!.Name is not ("yes" or "no"): Aim(screen.gcom.Child("battle")); break;
            case StartPanel or GuideCom or DialogPanel or MagicCardSelectPanel or NoticeNpcPanel or CardLevelUpPanel:
            case SendCardChoosePanel:
                Press(Key.Return);
                break;
            default: Press(Key.Escape); break;
        }
    }

    /// <summary>One key: OK on the button, or else an arrow towards it. Anything may come in between, so no plan is kept.</summary>
    void Aim(UiObject? button, Key otherwise = Key.Escape)
    {
        if (button == null) Press(otherwise);
        else if (Holds == Device.Mouse) Host.Click(button.RootCenter);
        else if (Focused == button) Press(Key.Return);
        else Press(ArrowTowards(button, visits));
        if (button == null || Focused == button) visits.Clear();
    }

    /// <summary>Does what that key of a remote means, with the device at hand.</summary>
    void Press(Key key)
    {
        switch (Holds, key)
        {
            case (Device.Pad, Key.Return): Host.Press(Key.Joystick0); break;
            case (Device.Pad, Key.Escape): Host.Press(Key.Joystick1); break;
            case (Device.Pad, Key.Left or Key.Right): Host.Push(Axis.Axis5, key == Key.Left ? -1 : 1); break;
            case (Device.Pad, _): Host.Push(Axis.Axis6, key == Key.Up ? -1 : 1); break;
            case (Device.Mouse, Key.Return): Host.Click(UIControlG.Listening.nowBtn.gobj.RootCenter); break;
            case (Device.Mouse, _): Host.Click(WayOut(UIControlG.Listening).RootCenter); break;
            default: Host.Press(key); break;
        }
    }

    /// <summary>The button for Back, or else the one with the focus. A screen that shows neither is clicked anywhere.</summary>
    static UiObject WayOut(ControlUITVG table) => new[] { table.backBtn, table.fromUI?.backBtn, table.nowBtn?.gobj }
        .FirstOrDefault(button => button is { ActiveInScene: true, Width: > 0 }) ?? Listener!.gcom;

    /// <summary>A copy of a hero whom the player has; or, while the board has room, the dearest card.</summary>
    ChooseCardUI? WorthBuying(BattleChooseCardPanel stall)
    {
        var field = BattleField.mine;
        var cards = stall.uilist.FindAll(card => card.IsAvailable && card.info!.cost <= field.coin && field.HasRoomFor(card.info.id));
        if (stall.IsBinding || field.myherolist.Count == 0) return cards.FirstOrDefault();
        if (!Shops) return null;
        if (field.BoardHasRoom) return cards.MaxBy(card => card.info!.cost);
        return cards.Find(card => field.myherolist.Exists(hero => hero.heroinfo.id == card.info!.id));
    }
}

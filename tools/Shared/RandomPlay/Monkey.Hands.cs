/*
 * Makes one random turn of play: Act picks an input by the screen in front and the current mood,
 * then lets frames pass and has Look search for faults. The mood's method chooses keys, clicks or
 * stick moves, and these go through Feed, which counts them, puts them on the trail and keeps them
 * for a repeat. Draws come from the seeded random, so adding, dropping or reordering one changes
 * the rest of a seed's run.
 */
using System.Numerics;
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools;

// What is pressed. Evenly drawn inputs would stay near the hub, so the hands have moods that last a while.
sealed partial class Monkey
{
    const int InputsPerMood = 60, LongestHold = 2 * Time.FramesPerSecond;

    /// <summary>
    /// A mood's share of the draws is its number of entries: Curious has three of six. A draw may
    /// also give the mood that already holds.
    /// </summary>
    static readonly Mood[] moods = [Mood.Curious, Mood.Curious, Mood.Curious, Mood.Remote, Mood.Mouse, Mood.Frantic];
    static readonly Key[] oddKeys = [Key.Space, Key.Tab, Key.Backspace, Key.Delete, Key.Home, Key.Other, Key.Joystick0, Key.Joystick1];
    static readonly string[] typed = ["a", "1", "灯", " ", "'", "[b]", "{x}", "旅人小灯", "abcdefghijklmnopqrstuvwxyz"];

    /// <summary>How often each button of each screen has been chosen.</summary>
    readonly Dictionary<string, int> chosen = [];

    Mood mood;
    /// <summary>
    /// The last input that went through Feed, null before the first. It keeps what the input
    /// captured: a click returns to the same spot even if the button has moved, while a drag draws
    /// new places.
    /// </summary>
    Action? repeat;
    BattleManager? battle;

    /// <summary>This battle is played to its end: no way back and no restart cuts it short.</summary>
    bool seesItThrough;

    enum Mood
    {
        /// <summary>Presses what it has pressed least, by mouse or by OK, and waits for the screen.</summary>
        Curious,
        Remote,
        Mouse,

        /// <summary>Anything, also several things in one frame, and waits for nothing.</summary>
        Frantic,
    }

    static bool IsInBattle => BattlePanel.Current != null;

    void Act()
    {
        if (random.OneIn(InputsPerMood)) mood = random.AnyOf(moods);
        if (IsInBattle && battle != BattleManager.GetInstance())
        {
            battle = BattleManager.GetInstance();
            // Drawn once per battle, as the instance is compared first. A ranked battle is seen
            // through one time in four, another two times in three.
            seesItThrough = battle.IsRanked ? random.OneIn(4) : !random.OneIn(3);
        }
        seesItThrough &= IsInBattle;

        // The order matters: a text field and the pause menu come before the mood. In a battle to
        // be seen through, Escape is the answer to the pause menu whenever no text is typed, so
        // its other buttons stay unpressed.
        if (Input.TextTarget != null && random.OneIn(2)) Type();
        else if (Onlooker.Front is PausePanel && (seesItThrough || random.OneIn(2))) Press(Key.Escape);
        else if (IsAskedToQuit && !random.OneIn(8)) Press(Key.Escape);
        else if (mood == Mood.Curious) Explore();
        else if (mood == Mood.Remote) Press(random.AnyKey(), frames: random.OneIn(20) ? random.Next(LongestHold) : 1);
        else if (mood == Mood.Mouse) UseMouse();
        else Hammer();
        Pause();
        Look();
    }

    static bool IsAskedToQuit => Onlooker.Front is WarnNoticePanel || Onlooker.Front is NoticePanel { Content: "是否退出游戏？" };

    /// <summary>
    /// Outside the frantic mood, five times in six, it waits up to 45 more frames until the game
    /// wants input. The sixth time the next input may fall into a transition or a show.
    /// </summary>
    void Pause()
    {
        const int LongestWait = 45;
        Step(mood == Mood.Frantic ? random.Next(1, 4) : 2);
        if (mood == Mood.Frantic || random.OneIn(6)) return;
        for (int left = LongestWait; left > 0 && !IsOver && !IsAwaited; left--) Step();
        if (random.OneIn(50)) Step(random.Next(4 * Time.FramesPerSecond));
    }

    /// <summary>There is more to do than to watch.</summary>
    static bool IsAwaited => Onlooker.Listening != null && Onlooker.Front switch
    {
        GuideCom page => page.canDo,
        BattlePanel => BattlePanel.CanArrange,
        MagicCardFightPanel draft => draft.round == draft.myturn,
        var screen => screen is not (Guide00 or LoadingPanel),
    };

    void Explore()
    {
        if (Onlooker.Front is BattlePanel hud && BattlePanel.CanArrange && random.OneIn(4)) Click(hud.readybtn.RootCenter, "ready");
        else if (random.OneIn(5)) Press(random.OneIn(2) ? Key.Return : random.AnyKey());
        else if (LeastChosen() is not { } button) Press(random.AnyKey());
        else if (random.OneIn(2) && button.Get<TVBtnG>() != null) PointAndPress(button);
        else Click(button.RootCenter, button.Name);
        if (random.OneIn(10)) Again();
    }

    /// <summary>The better of a few draws. The rows of a list count as one button, or a long list would hold the hands for ever.</summary>
    UiObject? LeastChosen()
    {
        const int Draws = 3, WayOutHandicap = 3;
        var buttons = Onlooker.Buttons();
        if (buttons.Count == 0) return null;
        string NameOf(UiObject button) => $"{Onlooker.Front?.GetType().Name}.{button.Name}";
        var kinds = buttons.GroupBy(NameOf).ToList();
        // Of three draws the least chosen wins, the first one on a tie: counts of 5, 0 and 2 give
        // the second. Drawing a few instead of taking the overall minimum keeps the choice random.
        var kind = Enumerable.Range(0, Draws).Select(_ => random.AnyOf(kinds)).MinBy(kind => chosen.GetValueOrDefault(kind.Key))!;
        var button = random.AnyOf([.. kind]);
        // The way out counts threefold, so after one use it loses to a button chosen twice. This
        // keeps the hands on a screen for longer.
        chosen[kind.Key] = chosen.GetValueOrDefault(kind.Key) + (button == Onlooker.Front?.control?.backBtn ? WayOutHandicap : 1);
        return button;
    }

    /// <summary>
    /// The pointer's move bypasses Feed, so it is not counted, and a repeat presses Return alone.
    /// The step between them gives the game a frame to take in the move.
    /// </summary>
    void PointAndPress(UiObject button)
    {
        Remember($"point at {button.Name}");
        Input.Feed.Point(new(PointerAction.Move, button.RootCenter));
        Step();
        Press(Key.Return);
    }

    /// <summary>The second half of a double press.</summary>
    void Again()
    {
        Step(random.Next(6));
        repeat?.Invoke();
    }

    void UseMouse()
    {
        switch (random.Next(10))
        {
            case 0: Feed("wheel", () => Input.Feed.Point(new(PointerAction.Wheel, random.AnyPlace(), random.Next(-5, 6)))); break;
            case 1: Drag(); break;
            case 2: Press(Key.MouseBack); break;
            case < 5: Click(random.AnyPlace(), "anywhere"); break;
            default: ClickAnyButton(); break;
        }
    }

    /// <summary>
    /// Keys, clicks and the stick run no frame of their own in this mood, so up to three inputs can
    /// land in the same frame. A repeated drag still takes its four frames.
    /// </summary>
    void Hammer()
    {
        for (int left = random.Next(1, 4); left > 0; left--)
        {
            switch (random.Next(12))
            {
                case 0: Press(random.AnyOf(oddKeys)); break;
                case 1: Flick(); break;
                case 2: Click(random.AnyPlace(), "anywhere"); break;
                case < 5: repeat?.Invoke(); break;
                case < 8: ClickAnyButton(); break;
                default: Press(random.AnyKey()); break;
            }
        }
    }

    void ClickAnyButton()
    {
        var button = Onlooker.Buttons() is [_, ..] buttons ? random.AnyOf(buttons) : null;
        Click(button?.RootCenter ?? random.AnyPlace(), button?.Name ?? "anywhere");
    }

    /// <summary>
    /// In the frantic mood the hold is ignored, and the key goes down and up within one frame. If
    /// the run ends during a hold, Step returns early and the key is still released.
    /// </summary>
    void Press(Key key, int frames = 1) => Feed($"{key}", () =>
    {
        Input.Feed.Press(key);
        if (mood != Mood.Frantic) Step(frames);
        Input.Feed.Release(key);
    });

    void Click(Vector2 at, string what) => Feed($"click {what} at {at.X:0},{at.Y:0}", () =>
    {
        Input.Feed.Point(new(PointerAction.Down, at));
        if (mood != Mood.Frantic) Step();
        Input.Feed.Point(new(PointerAction.Up, at));
    });

    void Drag() => Feed("drag", () =>
    {
        foreach (var action in (PointerAction[])[PointerAction.Down, PointerAction.Move, PointerAction.Move, PointerAction.Up])
        {
            Input.Feed.Point(new(action, random.AnyPlace()));
            Step();
        }
    });

    void Flick() => Feed("stick", () =>
    {
        var axis = random.AnyOf(Enum.GetValues<Axis>());
        Input.Feed.SetAxis(axis, random.OneIn(2) ? 1 : -1);
        Input.Feed.SetAxis(axis, 0);
    });

    void Type()
    {
        string text = random.AnyOf(typed);
        Feed($"type {text}", () => Input.Feed.Type(text));
    }

    /// <summary>
    /// Once the run is over, input is dropped without being counted. The count and the trail are
    /// written before the input runs, so a fault it causes is reported with it. A repeat comes back
    /// through here and counts as a new input.
    /// </summary>
    void Feed(string name, Action input)
    {
        if (IsOver) return;
        inputs++;
        tally.Input(Onlooker.Front?.GetType().Name ?? "nothing");
        Remember(name);
        repeat = () => Feed(name, input);
        input();
    }
}

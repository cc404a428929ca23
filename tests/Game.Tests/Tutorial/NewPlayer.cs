using Lampshore.Tools.Players;
using static Lampshore.Game.AdventureRun;

namespace Lampshore.Tests.Tutorial;

/// <summary>
/// A <see cref="Beginner"/> who starts at the title with no save and has only one <see cref="Device"/>, and what they were taught.
/// </summary>
public abstract class NewPlayer : GameTest
{
    const string Begun = "Lesson: ", Over = "Lesson over: ";

    static readonly Key[] remote = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Return, Key.Escape];

    readonly Queue<string> lastScreens = new();
    readonly Hands hands;
    readonly Beginner beginner;

    /// <param name="atTheTitle">Off, the test itself brings the player into the game.</param>
    protected NewPlayer(bool atTheTitle = true)
    {
        hands = new(Host);
        beginner = new(hands);
        Log.Written += NoteLesson;
        if (atTheTitle) Launch();
    }

    protected Device Holds { get => hands.Holds; set => hands.Holds = value; }

    /// <summary>The lessons that have begun, in that order; one that came again is there twice.</summary>
    protected List<string> Taught { get; } = [];

    /// <summary>Those that were followed to their end.</summary>
    protected List<string> Learnt { get; } = [];

    /// <summary>Those that began again after their end.</summary>
    protected List<string> Repeated { get; } = [];

    /// <summary>The stage and round of each fight that was lost.</summary>
    protected List<string> Defeats { get; } = [];

    protected bool Shops { get => beginner.Shops; set => beginner.Shops = value; }

    protected bool Chooses { get => beginner.Chooses; set => beginner.Chooses = value; }

    /// <summary>With one, any key is pressed, or any place clicked, now and then.</summary>
    protected Random? Fidgets { get; set; }

    protected static GPanelBase? Waiting => Hands.Waiting;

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
            else beginner.Move(Waiting!);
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
        if (hands.AwaitTurn(FidgetNowAndThen) == null) Assert.Fail($"The keys are dead. {Whereabouts()}");

        void FidgetNowAndThen()
        {
            if (Fidgets?.Next(20) == 0) Fidget();
        }
    }

    void Fidget()
    {
        if (Holds == Device.Mouse) Host.Click(new(Fidgets!.Next(Screen.Width), Fidgets.Next(Screen.Height)));
        else hands.Press(remote[Fidgets!.Next(remote.Length)]);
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
}

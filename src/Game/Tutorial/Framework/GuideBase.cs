using System.Collections;
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>
/// Runs a lesson's table of steps over whatever screens are open (docs/lessons.md). While a page shows, the lesson holds keys and
/// pointer. A step runs once, however often the lesson is shown.
/// </summary>
/// <param name="block">Its lines are the hundred rows from this id on, in the table "Guide".</param>
public abstract class GuideBase(LessonSlot slot, int block) : GPanelBase
{
    const int FramesBeforeFirstStep = 8;

    /// <summary>Real seconds that a step waits for its target, and that a hidden lesson may leave the game without keys.</summary>
    const float TargetPatience = 4, HandOverPatience = 20;

    static readonly List<GuideBase> running = [];

    /// <summary>It is not running.</summary>
    public bool guideOver = true;

    /// <summary>The step that shows, or comes next, by its place in the table.</summary>
    public int pageindex;

    /// <summary>What its caller goes on with when it is over.</summary>
    public Action? act;

    LessonStep[] myGuide;
    MonoComponent relay;
    int startedStep = -1;
    bool holdsKeys;
    float deafSeconds;

    /// <summary>Where a click has left a line in its light. If the next step asks for a press there, that was it.</summary>
    Vector2? pressedAhead;

    static GuideBase() => Runtime.Stopped += running.Clear;

    public static IReadOnlyList<GuideBase> Running => running;

    /// <summary>A lesson holds the keys, or has lent them to a question.</summary>
    public static bool IsTeaching => running.Exists(lesson => lesson.holdsKeys);

    /// <summary>The speakers, the lines and the lights on screen.</summary>
    public static IEnumerable<SKRect> InView => running.FindAll(lesson => lesson.IsShow())
        .SelectMany(lesson => lesson.Light is { } light ? [light.Taken, .. lesson.Spoken] : lesson.Spoken);

    /// <summary>The page on screen.</summary>
    public GuideCom? current { get; private set; }

    public GuideLight? Light { get; private set; }

    protected abstract LessonStep[] Steps { get; }

    /// <summary>What its end writes into its slot; none for a lesson that leaves that to another.</summary>
    protected virtual int? DoneValue => slot.End;

    /// <summary>The row among the lockable features that its end marks as taught.</summary>
    protected virtual int? Feature => null;

    /// <summary>Game time stands still while it shows.</summary>
    protected virtual bool Pauses => false;

    /// <summary>It cannot go on outside the battle in which it began.</summary>
    protected virtual bool BelongsToBattle => false;

    /// <summary>Whether the saved step of its slot is its own. The first lessons share a slot, and most of them save none.</summary>
    protected virtual bool Resumes => slot != Lessons.Chain;

    string Name => GetType().Name;

    SKRect[] Spoken => current?.Covered ?? [];

    /// <summary>Ends them unwritten, so that they come again in the next try.</summary>
    public static void DropBattleLessons() => running.FindAll(lesson => lesson.BelongsToBattle).ForEach(lesson => lesson.Dispose());

    /// <summary>For the return to the title screen.</summary>
    public static void DropAll() => running.ToList().ForEach(lesson => lesson.Dispose());

    public override void Show(bool show)
    {
        if (!show)
        {
            Hide();
            return;
        }
        if (guideOver) Begin();
        gcom.Visible = true;
        gcom.BringToFront();
        if (Pauses) TimeScale.Pause(Name);
        HoldKeys(true);
        if (current != null) UIControlG.NowShowGuideControlUITV = current.control;
        Ui.fingerChoose.Hide();
        RollMessagePanel.Current?.Dispose(); // it would run over the line
        UpdateGuide();
    }

    /// <summary>Shows it, but nothing before the step with this mark.</summary>
    public void ShowFrom(int mark)
    {
        pageindex = Math.Max(pageindex, PlaceOf(mark));
        Show(true);
    }

    public bool IsBefore(int mark) => pageindex < PlaceOf(mark);

    public override void Dispose()
    {
        if (guideOver) return;
        Hide();
        guideOver = true;
        running.Remove(this);
        relay.Owner.Destroy();
        base.Dispose();
        HoldKeys(false);
    }

    /// <summary>What else its end saves, in the same transaction.</summary>
    protected virtual void Record() { }

    /// <summary>It is over and written, and the keys are back with the screens.</summary>
    protected virtual void Finished() { }

    /// <summary>Cut short from now on, it resumes at the step with this mark.</summary>
    protected void SaveStep(int mark) => slot.SetStep(mark);

    /// <summary>Leaves the page that shows, for a screen on which the player has done by himself what it asks.</summary>
    protected void SkipTo(int mark)
    {
        ClosePage(keepLight: false);
        pageindex = PlaceOf(mark);
    }

    /// <summary>After a hand-over to screens that do not know of the lesson.</summary>
    protected void ResumeWhen(Func<bool> due)
    {
        relay.StartSequence(Await());

        IEnumerator Await()
        {
            yield return Wait.Until(due);
            Show(true);
        }
    }

    protected void HoldKeys(bool hold)
    {
        holdsKeys = hold;
        deafSeconds = 0;
        bool anyHolds = IsTeaching;
        if (UIControlG.IsOnGuideControl != anyHolds || !anyHolds) UIControlG.IsOnGuideControl = anyHolds;
        if (anyHolds && Ui.noticelist.FindLast(dialog => dialog.IsShow() && !dialog.IsClosing) is { } question)
            UIControlG.InterruptLesson(question);
    }

    void Begin()
    {
        Log.Info($"Lesson: {Name}");
        Init(UiRoot.Open("guide", "Lesson", UiOrder.Lesson));
        relay = new SceneObject(Name).Add<MonoComponent>();
        relay.OnUpdate = WatchKeys;
        myGuide = Steps;
        if (Resumes) pageindex = Math.Max(pageindex, PlaceOf(slot.Step));
        guideOver = false;
        running.Add(this);
    }

    /// <summary>A number between two marks counts on from the first.</summary>
    int PlaceOf(int mark)
    {
        var steps = myGuide ?? Steps;
        int marked = Array.FindLastIndex(steps, step => step.Mark > 0 && step.Mark <= mark);
        return marked < 0 ? mark : marked + mark - steps[marked].Mark;
    }

    void Hide()
    {
        if (guideOver) return;
        gcom.Visible = false;
        TimeScale.Resume(Name);
        if (UIControlG.NowShowGuideControlUITV == current?.control) UIControlG.NowShowGuideControlUITV = null;
    }

    void UpdateGuide()
    {
        if (pageindex >= myGuide.Length)
        {
            End();
        }
        else if (pageindex != startedStep)
        {
            bool isFirst = startedStep < 0;
            startedStep = pageindex;
            relay.StartSequence(Run(myGuide[pageindex], pageindex, isFirst));
        }
    }

    IEnumerator Run(LessonStep step, int index, bool isFirst)
    {
        if (step.Checkpoint) SaveStep(step.Mark);
        if (isFirst) yield return Wait.EndsOfFrame(FramesBeforeFirstStep);
        Guard.Run(step.Before);
        if (step.Delay > 0) yield return Wait.RealSeconds(step.Delay);
        if (step.Until?.Invoke() == false) yield return Wait.Until(step.Until);

        SKRect? area = null;
        if (step is Spot spot)
        {
            double giveUp = Time.Real + TargetPatience;
            for (area = AreaOf(spot); area == null && Time.Real < giveUp; area = AreaOf(spot)) yield return Wait.NextFrame;
            if (area == null) Log.Error($"{Name}: step {index} has nothing to point at");
        }
        if (index == pageindex) ShowPage(step, area);
    }

    static SKRect? AreaOf(Spot spot)
    {
        SKRect? area = null;
        Guard.Run(() => area = spot.Area());
        return area;
    }

    void ShowPage(LessonStep step, SKRect? area)
    {
        var click = pressedAhead;
        pressedAhead = null;
        switch (step)
        {
            case Press { Until: null, Delay: 0 } when click is { } at && area?.Contains(at.X, at.Y) == true:
                Leave(step);
                break;
            case Say say:
                if (say.About is { } about && AreaOf(about) is { } meant) Shine(about with { AtOnce = true }, meant, () => { });
                if ((say.Then != null || say.OkPresses) && Light is { Control.HasClickHandler: true }) Light.AskForPress();
                OpenPage(step).AddTypingEffect(LineOf(say.Line), Light?.Taken);
                break;
            case Press press when area is { } pressed:
                var page = OpenPage(step);
                page.WaitForLight();
                page.ContinueOn(press.Arrow);
                Shine(press, pressed, () => page.LightSettled(Light!.Area));
                break;
            case Spot spot when area is { } lit:
                Shine(spot, lit, () => Leave(step));
                break;
            default:
                Leave(step);
                break;
        }
    }

    GuideTextInfo? LineOf(int line) => Data.GetGuideText(block).ElementAtOrDefault(line);

    GuideCom OpenPage(LessonStep step)
    {
        current = new(gcom) { ContinueAct = () => Leave(step) };
        current.CloseAct = step.BackContinues ? current.Continue : CloseBtn;
        return current;
    }

    void Shine(Spot spot, SKRect area, Action settled)
    {
        Light?.Dispose();
        Light = new(gcom, spot, area, settled);
    }

    void ClosePage(bool keepLight)
    {
        current?.Dispose();
        current = null;
        Light?.DropCaption();
        if (keepLight) return;
        Light?.Dispose();
        Light = null;
    }

    void Leave(LessonStep step)
    {
        var click = step is Say ? Light?.ClickedAt : null;
        var lit = Light?.Control;
        pressedAhead = step.HandOver == HandOver.None ? click : null;
        ClosePage(keepLight: step.KeepsLight || step is Spot and not Press);
        Log.Info($"{Name} has left step {pageindex}");
        pageindex++;
        if (step.HandOver != HandOver.None) Hide();
        if (step.HandOver == HandOver.ToPlayer) HoldKeys(false);
        Guard.Run(step.Then);
        if (step.HandOver == HandOver.None && IsShow()) UpdateGuide();
        bool isPress = step is Say { InvitesPress: true } line && (click != null || line.OkPresses && !Input.UsesPointer);
        if (isPress && lit is { ActiveInScene: true }) lit.Click();
        else if (!IsTeaching) UIControlG.AwaitLatePress(except: lit);
    }

    void End()
    {
        Save.Atomically(() =>
        {
            if (DoneValue is { } done)
            {
                slot.Set(Math.Max(slot.Value, done));
                slot.SetStep(0);
            }
            if (Feature is { } row) Save.UpdateGuideSaveFinish(row);
            Record();
        });
        Log.Info($"Lesson over: {Name}");
        Dispose();
        Guard.Run(Finished);
        Guard.Run(act);
    }

    static void CloseBtn()
    {
        if (!GameManager.LetPlatformAskToQuit()) Ui.AddNoticePanel("是否退出游戏？", showno: true, GameManager.QuitGame, defaultno: true);
    }

    /// <summary>A screen that fails to show the lesson again must not cost the player the game.</summary>
    void WatchKeys()
    {
        bool deaf = holdsKeys && UIControlG.IsOnGuideControl && UIControlG.Listening is not { TakesKeys: true };
        deafSeconds = deaf ? deafSeconds + Time.RealDelta : 0;
        if (deafSeconds < HandOverPatience) return;
        Log.Error($"{Name} was left waiting at step {pageindex}");
        Hide();
        HoldKeys(false);
    }
}

namespace Lampshore.Game;

/// <summary>
/// The focus manager: the stack of focus tables of the open panels, of which one is current and reads the keys. It hides what a full
/// screen covers, steers the focus frame, and knows how long the player has done nothing.
/// </summary>
public sealed partial class UIControlG : Component
{
    /// <summary>A table that has just become current is deaf for so long, so that one press never acts twice.</summary>
    const float ClickGuard = .1f;

    /// <summary>After a lesson's last line, one OK or click too many must not begin the fight or the match that it was about.</summary>
    const float LessonGuard = .35f;

    static readonly HashSet<string> keyHolders = [];

    static UIControlG? instance;

    /// <summary>The dialog that has taken the keys from a lesson.</summary>
    static GPanelBase? lessonInterrupter;

    /// <summary>In real time: when a lesson has given keys and pointer back, the pointer rests until then.</summary>
    static double pointerRestsUntil;

    static UIControlG() => Runtime.Stopped += () =>
    {
        Reset();
        ForgetFocus();
        pointerRestsUntil = waitsUntil = 0;
        LastStir = double.NegativeInfinity;
        agreement = null;
        NowShowControlUITV = NowShowGuideControlUITV = null;
    };

    /// <summary>Bottom first.</summary>
    public static List<ControlUITVG> controlList { get; } = [];

    /// <summary>Usually the top of the stack, but an area of the top panel can be current without being on it.</summary>
    public static ControlUITVG? NowShowControlUITV { get => field.Exists() ? field : null; set; }

    /// <summary>The panel of the current table.</summary>
    public static GPanelBase? Front => (NowShowControlUITV?.fromUI ?? NowShowControlUITV)?.Gpanel;

    /// <summary>The table of the lesson's page that is on screen.</summary>
    public static ControlUITVG? NowShowGuideControlUITV { get => field.Exists() ? field : null; set; }

    /// <summary>The table that is meant to read the keys: the current one, or while a lesson holds them that of its page.</summary>
    public static ControlUITVG? Listening =>
        IsOnGuideControl && NowShowControlUITV?.alWaysCanControl != true ? NowShowGuideControlUITV : NowShowControlUITV;

    /// <summary>
    /// Off, no table reads any key and the frame is hidden. It is off while anything holds the keys, see <see cref="HoldKeys"/>.
    /// </summary>
    public static bool CanResponseKeyControlUITV => keyHolders.Count == 0 || MustAnswer;

    /// <summary>Off, only Back gets through.</summary>
    public static bool CanResponseKeyControlUITVNoBack { get => field || MustAnswer; set; } = true;

    public static IReadOnlyCollection<string> KeyHolders => keyHolders;

    /// <summary>Its question pauses the game, so whatever holds the keys would never release them.</summary>
    static bool MustAnswer => Front is { MustBeAnswered: true };

    /// <summary>A lesson holds the keys: its table reads them in place of the current one, whose focus does not show.</summary>
    public static bool IsOnGuideControl
    {
        get;
        set
        {
            if (field && !value)
            {
                pointerRestsUntil = Time.Real + LessonGuard;
                NowShowControlUITV?.setOnOpenClickTime(LessonGuard);
                AwaitLook(GlimpseSeconds); // the next press may still be meant for the lesson
                waitsUntil = pointerRestsUntil + LookSeconds;
            }
            field = value;
            lessonInterrupter = null;
            NowShowControlUITV?.nowBtn?.ChooseNow(!value, ani: true);
            if (value) GetInstance().ChooseBtn(null, ani: false, ShowV: true);
        }
    }

    public static UIControlG GetInstance() => instance.Exists() ? instance : instance = UiRoot.Instance.Add<UIControlG>();

    /// <summary>For the return to the title screen.</summary>
    public static void Reset()
    {
        if (IsOnGuideControl) IsOnGuideControl = false;
        keyHolders.Clear();
        CanResponseKeyControlUITVNoBack = true;
        controlList.Clear();
        lessonInterrupter = null;
    }

    /// <summary>
    /// Turns all keys off until the same reason is released. As with <see cref="TimeScale.Pause"/>, reasons may overlap and end in any
    /// order, and taking one twice holds it once.
    /// </summary>
    public static void HoldKeys(string reason) => keyHolders.Add(reason);

    public static void ReleaseKeys(string reason) => keyHolders.Remove(reason);

    /// <summary>The panels on the stack, topmost first. The list is a copy, so they may be closed on the way.</summary>
    public static List<GPanelBase> OpenPanels() =>
        [.. controlList.Select(table => table.Gpanel).OfType<GPanelBase>().Where(panel => panel.transform != null).Reverse().Distinct()];

    /// <summary>For a jump to another feature.</summary>
    public static void CloseAllButHub() => CloseAll(panel => !panel.IsHub);

    /// <summary>They go at once, so that none of them gets the focus back and acts on it.</summary>
    public static void CloseAll(Predicate<GPanelBase> those)
    {
        var leaving = OpenPanels().FindAll(panel => those(panel) && !panel.MustBeAnswered);
        foreach (var table in leaving.SelectMany(panel => panel.Tables())) table.onPanelBack = null;
        leaving.ForEach(panel => panel.CloseAtOnce());
    }

    /// <summary>A question must be answerable, whoever holds the keys.</summary>
    internal static void InterruptLesson(GPanelBase dialog)
    {
        if (!IsOnGuideControl) return;
        IsOnGuideControl = false;
        lessonInterrupter = dialog;
    }

    /// <summary>Gives back the keys that the dialog took, unless the lesson has ended or taken them itself meanwhile.</summary>
    internal static void ResumeLesson(GPanelBase dialog)
    {
        if (lessonInterrupter == dialog) IsOnGuideControl = true;
    }

    /// <summary>Puts the panel's table on top. A panel without one only takes the focus from the current button.</summary>
    public void addUI(GPanelBase panel)
    {
        var old = NowShowControlUITV;
        var table = panel.gcom.Get<ControlUITVG>();
        if (table != null && table == old) return;
        old?.Deselect();
        if (table == null) return;

        controlList.RemoveAll(entry => entry == table || !entry.Exists());
        table.Gpanel = panel;
        ChooseBtn(null, ani: false, ShowV: true);
        Guard.Run(table.onPanelChange);
        Guard.Run(old?.onAddOtherUI);
        old?.fromUI?.LastSelcetUITV = old;
        Push(table, old);

        // Covered first: taking the focus runs an action, which may close the panel again.
        if (panel.fullUI) controlList[..^1].ForEach(below => Cover(below.Gpanel, true));
        table.refresh(ani: false);
        if (!table.IsOnWayOut) NoteOpened(table);
    }

    /// <summary>
    /// Makes the panel's table the only one, but for confirm dialogs that still wait for an answer: they stay in front of every screen,
    /// so they keep the keys too.
    /// </summary>
    public void changeUIImmediatly(GPanelBase panel)
    {
        var dialogs = controlList.Select(entry => entry.Gpanel).OfType<NoticePanel>().ToList();
        DeselectAll();
        controlList.Clear();
        NowShowControlUITV = null;
        ChooseBtn(null, ani: false, ShowV: true);
        if (panel.gcom.Get<ControlUITVG>() is { } table)
        {
            table.Gpanel = panel;
            Guard.Run(table.onPanelChange);
            Push(table, before: null);
            table.refresh(ani: false);
        }
        foreach (var dialog in dialogs.Where(dialog => dialog.gcom.Exists()))
        {
            Cover(dialog, false);
            addUI(dialog);
        }
    }

    /// <summary>Takes the table on that object off the stack, with those of the areas inside it, and shows what it covered.</summary>
    public void closeUI(SceneObject obj)
    {
        if (controlList.Find(entry => entry.Exists() && entry.Owner.IsWithin(obj)) is not { } closed) return;
        bool Goes(ControlUITVG entry) => !entry.Exists() || entry.Owner.IsWithin(obj);
        bool wasOnTop = Goes(controlList[^1]);
        controlList.RemoveAll(Goes);

        // Uncovered first: a button that cannot be seen could not take the focus.
        foreach (var entry in controlList.AsEnumerable().Reverse().ToList())
        {
            Cover(entry.Gpanel, false);
            if (entry.Gpanel is { fullUI: true }) break;
        }
        if (wasOnTop) GiveFocusBack(closed);
        NowShowControlUITV?.OnPanelBack();
    }

    /// <summary>Moves the focus to another area of the same panel.</summary>
    public void changeUIInPanel(SceneObject obj)
    {
        if (obj.Get<ControlUITVG>() is not { buttons.Count: > 0 } table || table == NowShowControlUITV) return;
        DeselectAll();
        table.WhereToMeControlUITVG = NowShowControlUITV;
        Guard.Run(table.onPanelChange);
        if (controlList.LastOrDefault() != (table.fromUI ?? table)) controlList.Add(table);
        MakeCurrent(table, table.WhereToMeControlUITVG);
        table.refresh(ani: true);
    }

    /// <summary>Exchanges the top of the stack, for a screen with a list beside a menu.</summary>
    public void changeTopUI(SceneObject obj)
    {
        var old = NowShowControlUITV;
        var table = obj.Get<ControlUITVG>();
        if (table != null && table == old) return;
        old?.Deselect();
        if (controlList is [.., var top])
        {
            controlList.RemoveAt(controlList.Count - 1);
            table?.Gpanel ??= top.Gpanel; // the stack must go on knowing which panel to cover and to show again
        }
        if (table == null) return;

        ChooseBtn(null, ani: false, ShowV: true);
        Guard.Run(table.onPanelChange);
        Push(table, old);
        table.Reset();
    }

    void GiveFocusBack(ControlUITVG closed)
    {
        ChooseBtn(null, ani: false, ShowV: true);
        NowShowControlUITV = null;
        if (controlList is not [.., var top]) return;

        var target = top.LastSelcetUITV.Exists() ? top.LastSelcetUITV : top;
        top.LastSelcetUITV = null;
        MakeCurrent(target, closed);
        if (target.isGetOldBut) target.nowBtn?.ChooseNow(true, ani: false);
        else target.Reset();
        agreement = null;
        if (closed.IsOnWayOut && closed.Gpanel is not NoticePanel)
            AwaitLookAgain(closed.Gpanel is { BackByClick: BackByClick.Anywhere } ? AgainSeconds : ReadSeconds);
    }

    static void Push(ControlUITVG table, ControlUITVG? before)
    {
        controlList.Add(table);
        MakeCurrent(table, before);
    }

    static void MakeCurrent(ControlUITVG table, ControlUITVG? before)
    {
        ForgetFocus();
        NowShowControlUITV = table;
        table.WhereToMeControlUITVG = before;
        table.setOnOpenClickTime(ClickGuard);
    }

    static void DeselectAll()
    {
        foreach (var table in controlList.Append(NowShowControlUITV).Distinct().ToList()) table?.Deselect();
    }

    static void Cover(GPanelBase? panel, bool covered)
    {
        if (panel is { canbeHiden: true, transform: not null }) panel.Cover(covered);
    }
}

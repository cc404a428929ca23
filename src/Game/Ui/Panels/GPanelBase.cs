using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>Where a click that meets no button of a screen counts as Back.</summary>
public enum BackByClick
{
    /// <summary>Beside the dialog, if it has a shade around it.</summary>
    OnShade,

    /// <summary>For a screen that only shows something, and for a drawer.</summary>
    Anywhere,

    /// <summary>For one where Back decides something.</summary>
    Nowhere,
}

/// <summary>
/// A plain object around one UI component: a screen, a dialog, a widget. It owns how the component opens and closes, and keeps keys
/// and pointer off it meanwhile. Screens derive from <see cref="ScreenPanel"/>, which adds what all of them do alike.
/// </summary>
public class GPanelBase
{
    const float FadeInSeconds = .3f, FadeOutSeconds = .1f;

    public UiComponent gcom;

    /// <summary>Ends of frames before "open" plays, so that the work of building the screen does not eat its beginning.</summary>
    public int waitUpdateNum = 3;

    /// <summary>The focus table on the component. Panels that take no keys have none, and need none.</summary>
    [AllowNull] public ControlUITVG control;

    public Transition? opentrans, closetrans;
    public Action? disposeAct, closeAct;

    /// <summary>Runs when the transition "open" has ended; never for a panel without one.</summary>
    public Action? openAct;

    /// <summary><see cref="Dispose"/> fades the component out first.</summary>
    public bool CloseAlphaAnim;

    /// <summary>The result of a payment closes the panels above this one, and no further.</summary>
    public bool checkPay;

    /// <summary>
    /// It takes no keys between a new account level and its popup, see <see cref="GameManager.StopReceivingTouchPanel"/>.
    /// </summary>
    public bool WaitsForLevelUp;

    /// <summary>It stays when the player jumps to another feature.</summary>
    public bool IsHub;

    /// <summary>
    /// The server asks, and until it has its answer nothing is saved: whoever clears dialogs away leaves this one, and it reads the keys
    /// whoever holds them.
    /// </summary>
    public bool MustBeAnswered;

    public BackByClick BackByClick;

    Sequence? opening;
    bool disposed, closesForPlayer;

    /// <summary>The component's scene object while the panel lives.</summary>
    public SceneObject? transform => gcom.Exists() ? gcom : null;

    /// <summary>The relay on the component: what runs on it ends with the panel, and nothing begins on it afterwards.</summary>
    public MonoComponent mono => gcom.GetOrAdd<MonoComponent>();

    /// <summary>Without a transition "open" the panel fades in.</summary>
    public bool OpenAlphaAnim
    {
        get;
        set
        {
            field = value;
            if (value && gcom.FindTransition("open") == null) gcom.Alpha = 0;
        }
    }

    /// <summary>It covers the screen, so what lies below need not be drawn.</summary>
    public bool fullUI { get; private set; }

    public bool canbeHiden { get; private set; } = true;

    /// <summary>The transition "close" is playing.</summary>
    [MemberNotNullWhen(true, nameof(closetrans))]
    public bool IsClosing => closetrans is { IsPlaying: true };

    /// <summary>See <see cref="Lock"/>; it also holds for areas that are made meanwhile.</summary>
    internal bool KeepsKeysOff { get; private set; }

    /// <summary>It is closing or has closed, and has not been shown since.</summary>
    protected bool IsDismissed { get; private set; }

    /// <summary>The pointer passes through it, to whatever lies below.</summary>
    private protected bool IsOnlySeen { get; set; }

    bool TakesPointer => !IsOnlySeen && GameConfig.GetInstance().touchable;

    public virtual void Init(UiComponent component)
    {
        gcom = component;
        IsDismissed = false;
        KeepsKeysOff = false;
        disposed = false;
        gcom.FindController("gametype")?.SetQuietly(GameConfig.GetInstance().gametype == GameType.ITEMPAY ? 1 : 0);
        gcom.Touchable = TakesPointer;
        ShowDevice(gcom);
    }

    /// <summary>A layout that names keys has a controller "device", whose second page speaks to the mouse.</summary>
    internal static void ShowDevice(UiComponent component) => component.FindController("device")?.SetQuietly(Input.UsesPointer ? 1 : 0);

    public virtual void Show(bool show)
    {
        if (!gcom.Exists()) return;
        if (show) Open();
        else if (!IsDismissed) Hide();
    }

    public virtual void Close() => Show(false);

    /// <summary>Closes it without its transition; all that follows a closing has run when the call returns.</summary>
    public void CloseAtOnce()
    {
        Show(false);
        if (IsClosing) closetrans.Stop(toEnd: true, complete: true);
    }

    public virtual void Dispose()
    {
        if (disposed) return;
        disposed = IsDismissed = true;
        GameManager.GetInstance()?.gcomList.Remove(gcom);
        if (CloseAlphaAnim && gcom.Exists())
        {
            StopOpening();
            Lock(true);
            gcom.Visible = true;
            gcom.TweenAlpha(0, FadeOutSeconds).OnComplete(gcom.Destroy);
            return;
        }
        gcom?.Destroy();
        Guard.Run(disposeAct);
    }

    public bool IsShow() => gcom.Exists() && gcom.Visible;

    public void SetUIAttribute(bool fullUI, bool canbeHiden)
    {
        this.fullUI = fullUI;
        this.canbeHiden = canbeHiden;
    }

    public Controller GetController(string name) => gcom.Controller(name);
    public void SetControllerState(string name, int index) => GetController(name).Index = index;
    public int GetControllerIndex(string name) => GetController(name).Index;
    public int GetControllerPageCount(string name) => GetController(name).PageCount;
    public string GetControllerNowName(string name) => GetController(name).Page;

    /// <summary>Puts an effect in the middle, above the panel's ground and below its content.</summary>
    public void InitBackGroundFx(string name)
    {
        var holder = gcom.AddChild(new UiGraph(), index: 1);
        holder.Center = gcom.Size / 2;
        holder.Host(UIManager.InitFx(name, new(100)));
    }

    /// <summary>
    /// Gives the component its focus table, filled row by row. An element may fill several cells, and a cell may be null.
    /// </summary>
    protected ControlUITVG SetFocusGrid(int columns, params IEnumerable<UiObject?> elements) =>
        control = ControlUITVG.On(gcom).Fill(columns, elements);

    protected ControlUITVG SetFocusRow(params IEnumerable<UiObject?> elements) => SetFocusGrid(int.MaxValue, elements);

    /// <summary>
    /// For buttons that take something scarce without a question, or lead to where one pays: the focus begins above them, on the way out,
    /// since the OK may still be meant for the screen before.
    /// </summary>
    protected void SetFocusBelow(UiObject wayOut, params IReadOnlyList<UiObject> buttons)
    {
        control = ControlUITVG.On(gcom).FillRows([[wayOut], buttons]);
        control.backBtn = wayOut;
        control.ActsAtOnce = true;
    }

    /// <summary>A table on that child, from which Back closes the whole panel.</summary>
    protected ControlUITVG AddArea(string host, Action onPanelBack)
    {
        var area = ControlUITVG.On(gcom.Child(host));
        area.fromUI = control;
        area.backBtn = control.backBtn;
        area.onPanelBack = onPanelBack;
        return area;
    }

    /// <summary>The child button of that name, with its click bound.</summary>
    protected UiComponent Bind(string button, Action click)
    {
        var found = gcom.Button(button);
        found.SetClick(click);
        return found;
    }

    /// <summary>The component has become invisible through <see cref="Show"/>.</summary>
    protected virtual void Hidden() => Guard.Run(closeAct);

    /// <summary>A screen that covers all has come over this one, or has gone again.</summary>
    protected internal virtual void Cover(bool covered) => gcom.Visible = !covered;

    void Open()
    {
        opentrans = gcom.FindTransition("open");
        closetrans = gcom.FindTransition("close");
        control = gcom.Get<ControlUITVG>();
        gcom.Visible = true;
        if (GameManager.GetInstance()?.gcomList is { } shown && !shown.Contains(gcom)) shown.Add(gcom);
        StopOpening();
        closetrans?.Stop();
        if (IsDismissed) closetrans?.ShowAt(0); // as it was before it last closed
        IsDismissed = false;

        if (opentrans is { } transition)
        {
            Lock(true);
            transition.ShowAt(0);
            if (waitUpdateNum == 0) Play();
            else opening = mono.After(Wait.EndsOfFrame(waitUpdateNum), Play);

            void Play() => transition.Play(() => Opened(openAct));
        }
        else if (OpenAlphaAnim)
        {
            Lock(true);
            gcom.Alpha = 0;
            gcom.TweenAlpha(1, FadeInSeconds).OnComplete(() => Opened(action: null));
        }
        else if (closetrans != null)
        {
            Lock(false);
        }
    }

    void Opened(Action? action)
    {
        Guard.Run(action);
        if (!gcom.Exists() || IsDismissed) return;
        Lock(false);
        foreach (var table in Tables().FindAll(table => table.IsLive)) table.nowBtn?.ChooseNow(true, ani: false);
    }

    void Hide()
    {
        IsDismissed = true;
        closesForPlayer = UIControlG.IsPlayersDoing;
        GameManager.GetInstance()?.gcomList.Remove(gcom);
        StopOpening();
        if (closetrans == null)
        {
            Vanish();
            return;
        }
        Lock(true);
        closetrans.Play(Vanish);
    }

    void Vanish()
    {
        gcom.Visible = false;
        UIControlG.RunLate(closesForPlayer, Hidden);
    }

    /// <summary>An opening that ended later would unlock a panel that is closing.</summary>
    void StopOpening()
    {
        opening?.Stop();
        opentrans?.Stop();
        if (OpenAlphaAnim) Tween.KillAll(gcom, "alpha");
    }

    /// <summary>Keeps keys and pointer off it, whichever of its areas has the focus.</summary>
    protected void Lock(bool locked)
    {
        KeepsKeysOff = locked;
        foreach (var table in Tables()) table.StopReceivingTouch = locked;
        gcom.Touchable = !locked && TakesPointer;
    }

    internal List<ControlUITVG> Tables() => gcom.GetAllWithin<ControlUITVG>();
}

namespace Lampshore.Game;

/// <summary>How a screen takes part in the focus stack.</summary>
public enum Stacking
{
    /// <summary>It lies on top until it closes, and then gives the focus back.</summary>
    Pushed,

    /// <summary>It replaces the whole stack: title, hub, loading screen, battle.</summary>
    Root,

    /// <summary>It takes no focus, and is only hidden, not destroyed, when it closes.</summary>
    Overlay,
}

/// <summary>
/// A screen, dialog or overlay. Showing builds its component on the UI root, runs <see cref="GPanelBase.Init"/> and hands it the
/// focus; closing gives the focus back and destroys it. A screen names its layout and binds its children, no more.
/// </summary>
public abstract class ScreenPanel(string package, string item, int sortingOrder = 0, Stacking stacking = Stacking.Pushed) : GPanelBase
{
    public override void Show(bool show)
    {
        if (show && !gcom.Exists()) TryBuild();
        base.Show(show);
        if (!show || !gcom.Exists()) return;
        if (stacking == Stacking.Pushed && UIControlG.Front != this && UIControlG.OpenPanels().Contains(this)) // below others
        {
            gcom.BringToFront();
            Cover(false);
        }
        if (stacking == Stacking.Pushed) UIControlG.GetInstance().addUI(this);
        else if (stacking == Stacking.Root) UIControlG.GetInstance().changeUIImmediatly(this);
    }

    /// <summary>Builds it unseen, so that the frame that shows it has less to do.</summary>
    public void Prepare()
    {
        if (gcom.Exists()) return;
        TryBuild();
        if (gcom.Exists()) gcom.Visible = false;
    }

    /// <summary>Also takes its focus tables off the stack, so that a screen may be disposed without closing.</summary>
    public override void Dispose()
    {
        if (gcom.Exists()) UIControlG.GetInstance().closeUI(gcom);
        base.Dispose();
    }

    internal static void Apologize(Action? then) => Ui.AddNoticePanel($"这个界面无法打开\n{StartupException.SeeLog}", showno: false, then);

    /// <summary>The screen is gone from view and the focus is back below it. Its component still exists.</summary>
    protected virtual void Closed() { }

    protected override void Hidden()
    {
        if (stacking != Stacking.Overlay) UIControlG.GetInstance().closeUI(gcom);
        base.Hidden();
        Guard.Run(Closed);
        if (stacking != Stacking.Overlay && IsDismissed) Dispose(); // unless what ran has shown it again
    }

    /// <summary>A half-built screen would hold the keys for ever. Below a root screen there is nothing to go back to.</summary>
    void TryBuild()
    {
        try
        {
            Build();
            if (stacking == Stacking.Pushed && gcom.Exists() && this is not NoticePanel) gcom.Add<OpeningWatch>().Watch(this);
        }
        catch (Exception fault)
        {
            Log.Error($"{GetType().Name} cannot be opened", fault);
            gcom?.Destroy();
            if (this is NoticePanel) return;
            Apologize(stacking == Stacking.Root ? GameManager.QuitGame : null);
        }
    }

    void Build()
    {
        Log.Info($"Screen: {GetType().Name}");
        if (!UiPackages.Exists($"ui://{package}/{item}"))
            throw new InvalidDataException($"the layout {package}/{item} is missing or damaged");
        var component = gcom = UiRoot.Open(package, item, sortingOrder);
        if (stacking != Stacking.Overlay) component.Opaque = true; // also while it is locked, or a double click would reach what lies below
        IsOnlySeen = stacking == Stacking.Overlay && !component.Touchable;
        Init(component);
        if (stacking == Stacking.Pushed && component.Exists() && component.Get<ControlUITVG>() == null)
            Log.Error($"{GetType().Name} has no focus table, so the screen below it would go on reading the keys");
    }
}

/// <summary>A screen of which there is one at a time. Closing forgets it, so the next one starts clean.</summary>
public abstract class ScreenPanel<T>(string package, string item, int sortingOrder = 0, Stacking stacking = Stacking.Pushed)
    : ScreenPanel(package, item, sortingOrder, stacking) where T : ScreenPanel<T>, new()
{
    static T? instance;

    readonly bool isKept = stacking == Stacking.Overlay;

    static ScreenPanel() => Runtime.Stopped += () => instance = null;

    /// <summary>The screen if it is built, shown or covered; asking makes none.</summary>
    public static T? Current => instance?.transform != null ? instance : null;

    /// <summary>For what lives on the screen, and so no longer than it.</summary>
    public static T Existing => Current ?? throw new InvalidOperationException($"{typeof(T).Name} is not built");

    public static T GetInstance() => instance is { gcom: null } || Current != null ? instance! : instance = new T();

    public override void Show(bool show)
    {
        if (show && Current == null) instance = (T)this; // shown again through a reference kept from before it closed
        base.Show(show);
    }

    public override void Dispose()
    {
        Forget();
        base.Dispose();
    }

    protected override void Hidden()
    {
        if (!isKept) Forget(); // first, because what runs on closing may well open this screen again
        base.Hidden();
    }

    void Forget()
    {
        if (instance == this) instance = null;
    }
}

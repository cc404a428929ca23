using SkiaSharp;

namespace Lampshore.Game;

public enum btnType { NULL, INPUT }

/// <summary>
/// Makes a UI element focusable (see <see cref="UIManager.AddTvBtnG"/>). An element with a controller "tvchoose" draws its own focus;
/// around any other the shared frame is drawn.
/// </summary>
public sealed partial class TVBtnG : Component
{
    /// <summary>As an appointed neighbour: the table searches as usual, or the direction is closed.</summary>
    public const int NoAppointment = -1, Blocked = 0;

    const float RoomForFrame = 40;

    /// <summary>An <see cref="btnType.INPUT"/> lets its child "title" listen for typing while it has the focus.</summary>
    public btnType btntype;

    /// <summary>The arrows may land on it.</summary>
    public bool canchoose = true;

    /// <summary>Left and right wrap around its row.</summary>
    public bool canEndToEnd;

    /// <summary>Getting the focus clicks it.</summary>
    public bool touchToOnClick;

    /// <summary>While it has the focus, every key clicks it.</summary>
    public bool IsAnyKey;

    /// <summary>Off, the frame keeps closer to it, for words and pictures that stand near. Beside other buttons it does so by itself.</summary>
    public bool ShowV = true;

    /// <summary>The cell to go to from here, counted row by row from 1.</summary>
    public int AppointLeftBtn = NoAppointment, AppointRightBtn = NoAppointment,
        AppointUpBtn = NoAppointment, AppointDownBtn = NoAppointment;

    /// <summary>Replaces the click of <see cref="tvOnClick"/>.</summary>
    public Action? tvonclick;

    /// <summary>Runs at every selection, also when the table is refreshed or gets the focus back.</summary>
    public Action? tvonchoose;

    public Action? tvchoosefalse;

    /// <summary>See <see cref="Preview"/>.</summary>
    internal bool Previews { get; private set; }

    /// <summary>
    /// Getting the focus may scroll it into view. Not where the pointer rests, and not when it only keeps the focus, as a list is filled
    /// anew or a dialog closes: the player may have scrolled on with the wheel.
    /// </summary>
    internal bool MayScroll { get; private set; }

    public UiObject gobj => (UiObject)Owner;
    public ControlUITVG? myControlUITV { get; private set; }
    public int IndexX { get; private set; }
    public int IndexY { get; private set; }

    /// <summary>Its number among the table's filled cells, from 1.</summary>
    public int btnIndex { get; private set; }

    public bool isOnChoose { get; private set; }

    /// <summary>It can be seen, and so can take the focus or be pressed.</summary>
    public bool IsAvailable => IsRunning && Owner.ActiveInScene;

    /// <summary>A lesson that holds the keys keeps the focus of all other tables from showing.</summary>
    bool MayShowFocus => !UIControlG.IsOnGuideControl
        || myControlUITV is { } table && (table.alWaysCanControl || table == UIControlG.NowShowGuideControlUITV);

    /// <summary>The wide frame would lie on another of the table's buttons.</summary>
    bool IsCrowded
    {
        get
        {
            var room = SKRect.Inflate(gobj.RootBounds, RoomForFrame, RoomForFrame);
            return myControlUITV?.buttons.Exists(other => other is { IsAvailable: true } && room.IntersectsWith(other.gobj.RootBounds)
                && !other.gobj.IsWithin(gobj) && !gobj.IsWithin(other.gobj)) == true;
        }
    }

    /// <summary>A screen that moves its focus under a dialog must not take the one frame from that dialog.</summary>
    bool MaySteerFrame => myControlUITV?.IsLive != false || UIControlG.NowShowControlUITV?.nowBtn == this;

    UiTextInput? Field => btntype == btnType.INPUT ? (gobj as UiComponent)?.Input("title") : null;

    public void ChooseNow(bool open, bool ani) => Choose(open, ani, showFx: true);

    /// <param name="ani">The frame glides here.</param>
    /// <param name="showFx">Off, the frame stays where it is.</param>
    public void Choose(bool open, bool ani, bool showFx)
    {
        if (!this.Exists()) return;
        bool had = isOnChoose;
        if (open) UIControlG.NoteFocus(this);
        isOnChoose = open; // before the actions, which may move the focus on
        setChooseUIActive(open, ani, showFx);
        if (open) onChoose(had, ani);
        else onLeave();
    }

    public void setChooseUIActive(bool active, bool ani, bool showFx)
    {
        bool shown = active && MayShowFocus;
        int look = shown && myControlUITV is not { WakesAt: not null } ? 1 : 0;
        var component = gobj as UiComponent;
        component?.FindController("tvchoose2")?.SetQuietly(look);
        var ownLook = component?.FindController("tvchoose");
        ownLook?.SetQuietly(look);
        if (!shown || !MaySteerFrame) return;
        if (ownLook != null) UIControlG.GetInstance().ChooseBtn(null, ani: false, ShowV);
        else if (showFx) UIControlG.GetInstance().ChooseBtn(gobj, ani, ShowV && !IsCrowded);
    }

    /// <summary>A <see cref="tvonchoose"/> that only shows more about the button. So the mouse sees that too before it clicks.</summary>
    public void Preview(Action show)
    {
        tvonchoose = show;
        Previews = true;
        gobj.NoticesPointer = true;
    }

    /// <summary>A <see cref="tvonchoose"/> that only scrolls, which the pointer has no need of.</summary>
    public void RevealBy(Action scroll) => Preview(() =>
    {
        if (MayScroll) scroll();
    });

    internal int AppointedTowards(enterKey direction) => direction switch
    {
        enterKey.Up => AppointUpBtn,
        enterKey.Down => AppointDownBtn,
        enterKey.Left => AppointLeftBtn,
        _ => AppointRightBtn,
    };

    internal void Enrol(ControlUITVG table, int x, int y, int number)
    {
        myControlUITV = table;
        IndexX = x;
        IndexY = y;
        btnIndex = number;
    }

    void onChoose(bool hadFocus, bool ani)
    {
        if (!Owner.ActiveInScene) return;
        bool isKept = myControlUITV?.LatestCell == (IndexX, IndexY);
        myControlUITV?.LatestCell = (IndexX, IndexY);
        MayScroll = !UIControlG.FollowsPointer && !(isKept && Input.UsesPointer);
        if (!touchToOnClick) Guard.Run(tvonchoose);
        else if (!hadFocus) gobj.Click();
        bool reveals = isOnChoose && IsAvailable && MayScroll;
        if (reveals) ScrollPane.Reveal(gobj, ani); // after the screen's own scrolling, which then stands
        if (Field is { HasFocus: false } field) field.Listen();
    }

    void onLeave()
    {
        Field?.ReleaseFocus();
        Guard.Run(tvchoosefalse);
    }
}

using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>
/// A focus table: the buttons of one panel, or of one area of it, in a grid that the remote's arrows walk. This file holds the grid and
/// the moving of the focus by code; the others how keys are read and where an arrow leads.
/// </summary>
public sealed partial class ControlUITVG : Component
{
    /// <summary>Keys act when they are let go, and the direction pad's axes do not count.</summary>
    public static bool isquorl;

    /// <summary>It reads keys and shows its focus also while a lesson holds the keys.</summary>
    public bool alWaysCanControl;

    /// <summary>No keys and no frame, while its panel opens, closes or plays something.</summary>
    public bool StopReceivingTouch;

    public GPanelBase? Gpanel;

    /// <summary>What Back presses, unless there is a <see cref="backAction"/>.</summary>
    [AllowNull] public UiObject backBtn;

    /// <summary>For the table of an area: the main table of its panel.</summary>
    public ControlUITVG? fromUI;

    /// <summary>The area that gets the focus in this table's place when the panel above closes.</summary>
    public ControlUITVG? LastSelcetUITV;

    /// <summary>The table that was current before this one.</summary>
    public ControlUITVG? WhereToMeControlUITVG;

    /// <summary>They take the focus when no move in their direction is possible here.</summary>
    public ControlUITVG? upControl, downControl, leftControl, rightControl;

    /// <summary>They run in place of what the key would do.</summary>
    public Action? upAction, downAction, leftAction, rightAction, backAction;

    /// <summary>Another panel has come over it; the one above has closed; it has been made current.</summary>
    public Action? onAddOtherUI, onPanelBack, onPanelChange;

    /// <summary>Row by row; cells may be empty, and a button may fill several.</summary>
    public List<TVBtnG> buttons = [];

    public int XCount, YCount, XInit, YInit, nowX, nowY;
    public TVBtnG? nowBtn;

    /// <summary>Rows may be partly filled, so a move may leave its row or column.</summary>
    public bool IrregularArray;

    /// <summary>Coming back, the focus is where it was, and not in the first cell.</summary>
    public bool isGetOldBut = true;

    TVBtnG? InitChooseBtn;
    bool OnEnableSelectInit;

    static ControlUITVG() => Runtime.Stopped += () => isquorl = false;

    /// <summary>Where the focus was last, also while another table has it. Whatever fills a list anew may use other buttons.</summary>
    internal (int X, int Y)? LatestCell { get; set; }

    /// <summary>Is its focus the one that counts?</summary>
    public bool IsLive => alWaysCanControl || this == UIControlG.NowShowControlUITV
        || UIControlG.IsOnGuideControl && this == UIControlG.NowShowGuideControlUITV;

    /// <summary>The table on that object, made if need be.</summary>
    public static ControlUITVG On(SceneObject area) => area.GetOrAdd<ControlUITVG>();

    /// <summary>Makes the elements focusable and lays them out row by row.</summary>
    public ControlUITVG Fill(int columns, IEnumerable<UiObject?> elements, int startX = 0, int startY = 0)
    {
        // Only a table that has empty cells asks for them, so the type of its buttons does not tell of any.
        List<TVBtnG> cells = [.. elements.Select(element => element == null ? null! : UIManager.AddTvBtnG(element))];
        refreshButtonsTable(cells, cells.Count, columns, 0, startX, startY);
        return this;
    }

    /// <param name="XC">Columns; the rows follow from <paramref name="btnSize"/>, whatever <paramref name="YC"/> says.</param>
    /// <param name="IX">With <paramref name="IY"/> the first cell. One that does not exist gives way to the nearest before it.</param>
    public void refreshButtonsTable(List<TVBtnG> btns, int btnSize, int XC, int YC, int IX, int IY)
    {
        buttons = btns;
        LastPressed = null; // a list may use the same one for something else now
        XCount = Math.Min(Math.Max(XC, 1), btnSize);
        YCount = btnSize == 0 ? 1 : (btnSize + XCount - 1) / XCount;
        (nowX, nowY) = (0, 0);
        if (btnSize > 0 && IX >= 0 && IY >= 0)
        {
            YInit = nowY = Math.Min(IY, YCount - 1);
            XInit = nowX = Math.Min(IX, Math.Min(XCount, btnSize - nowY * XCount) - 1);
        }
        refresh(ani: false);
    }

    /// <summary>Numbers the buttons anew and selects the one in the current cell.</summary>
    public void refresh(bool ani)
    {
        timeCounting = Time.Real;
        Deselect();
        int number = 0;
        for (int i = 0; i < Math.Min(buttons.Count, XCount * YCount); i++)
        {
            if (!buttons[i].Exists()) continue;
            buttons[i].ChooseNow(false, ani: true);
            buttons[i].Enrol(this, i % XCount, i / XCount, ++number);
        }
        if (InitChooseBtn is { IsAvailable: true } && buttons.Contains(InitChooseBtn))
            (nowX, nowY) = (InitChooseBtn.IndexX, InitChooseBtn.IndexY);
        InitChooseBtn = null;

        nowBtn = At(nowX, nowY);
        if (IsLive) nowBtn?.Choose(true, ani, showFx: !StopReceivingTouch);
    }

    /// <summary>Back to the first cell, unless the table keeps its button and that is still a good one.</summary>
    public void Reset()
    {
        if (OnEnableSelectInit || !isGetOldBut || nowBtn is not { IsAvailable: true } || nowBtn.gobj == backBtn)
            (nowX, nowY) = (XInit, YInit);
        OnEnableSelectInit = false;
        refresh(ani: false);
    }

    /// <param name="index">A button's <see cref="TVBtnG.btnIndex"/>.</param>
    public void ChangeChooseBtn(int index)
    {
        if (buttons.Find(button => button is { IsAvailable: true } && button.btnIndex == index) is { } found)
            MoveTo(found.IndexX, found.IndexY);
    }

    public void ChangeChooseBtn(TVBtnG? btn)
    {
        if (btn != null && btn != nowBtn && buttons.Contains(btn)) MoveTo(btn.IndexX, btn.IndexY);
    }

    /// <summary>To a column and row counted from 1. Where it cannot go, the frame shakes towards <paramref name="dir"/>.</summary>
    public bool ChangeChooseBtn(int X, int Y, enterKey dir = enterKey.Left)
    {
        if (GetBtnBayXY(X, Y) is not { canchoose: true })
        {
            Shake(dir);
            return false;
        }
        MoveTo(X - 1, Y - 1);
        OnMove();
        return true;
    }

    /// <summary>The button that can be seen at a column and row counted from 1.</summary>
    public TVBtnG? GetBtnBayXY(int X, int Y) => At(X - 1, Y - 1) is { IsAvailable: true } button ? button : null;

    /// <summary>The next <see cref="refresh"/> selects that button.</summary>
    internal void StartAt(TVBtnG btn) => InitChooseBtn = btn;

    /// <summary>Selects the button now, and keeps it through the next refresh.</summary>
    public void SetInitChooseBtn(TVBtnG? btn)
    {
        if (btn == null || btn == nowBtn || !buttons.Contains(btn)) return;
        InitChooseBtn = btn;
        MoveTo(btn.IndexX, btn.IndexY, ani: false);
    }

    public void SetLastSelcetUITV(ControlUITVG table) => LastSelcetUITV = table;

    public void showChooseBtn(bool act)
    {
        if (nowBtn is { IsAvailable: true }) nowBtn.ChooseNow(act, ani: false);
    }

    public static void OnMove() => AudioManager.GetInstance().PlaySound("ui/onMove");

    public void OnPanelBack()
    {
        timeCounting = Time.Real;
        Guard.Run(onPanelBack);
    }

    internal void Deselect() => nowBtn?.ChooseNow(false, ani: true);

    TVBtnG? At(int x, int y) =>
        x >= 0 && x < XCount && y >= 0 && y < YCount && buttons.ElementAtOrDefault(x + y * XCount) is { } button && button.Exists()
            ? button
            : null;

    void MoveTo(int x, int y, bool ani = true)
    {
        Deselect();
        nowX = x;
        nowY = y;
        nowBtn = At(x, y);
        if (Owner.ActiveInScene) nowBtn?.ChooseNow(true, ani);
    }

    static void Shake(enterKey direction) => UIManager.GetInstance()?.mainchoose?.CantMove(direction);
}

using System.Numerics;

namespace Lampshore.Game;

/// <summary>The menu around a hero: four arms, each of which its arrow key runs at once. An arm without an action is grey.</summary>
public sealed class DirChoosePanel() : ScreenPanel<DirChoosePanel>("dirchoose", "DirChoosePanel")
{
    const float EdgeMargin = 12;

    /// <summary>For a hero on the bench the menu is flatter and lies above his neighbours, or a click on one of them would sell him.</summary>
    const float BenchHeight = 250, HeightOverBench = 300;

    public UiComponent up, down, left, right;

    /// <summary>A lesson wants one of the arms pressed.</summary>
    public bool backLocked;

    Action? upAct, downAct, leftAct, rightAct, okAct;
    Func<Vector2> position;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        up = Bind("Up", UpBtn);
        down = Bind("Down", DownBtn);
        left = Bind("Left", LeftBtn);
        right = Bind("Right", RightBtn);
        SetFocusRow(Bind("ok", Ok));
        control.upAction = UpBtn;
        control.downAction = DownBtn;
        control.leftAction = LeftBtn;
        control.rightAction = RightBtn;
        control.backBtn = Bind("CloseBtn", Close);
        gcom.SetClick(Close);
        mono.OnLateUpdate = RefreshPos;
    }

    /// <param name="position">Of its middle on the screen. It is asked in every frame, because the camera may be moving.</param>
    public void Refresh(
        Func<Vector2> position, Action? up = null, Action? down = null, Action? left = null, Action? right = null, Action? ok = null)
    {
        this.position = position;
        upAct = up;
        downAct = down;
        leftAct = left;
        rightAct = right;
        okAct = ok;
        Show(true);
        this.up.Grayed = up == null;
        this.down.Grayed = down == null;
        this.left.Grayed = left == null;
        this.right.Grayed = right == null;
        RefreshPos();
        gcom.Transition("t0").Play(ResumeLessons);
    }

    /// <summary>What selling, the right arm, brings.</summary>
    public void ShowPrice(string price) => right.Text("n7").Text = price;

    public void UpBtn() => Run(upAct);
    public void DownBtn() => Run(downAct);
    public void LeftBtn() => Run(leftAct);
    public void RightBtn() => Run(rightAct);

    public override void Close()
    {
        if (backLocked) return;
        if (!BattleChooseCardPanel.StopAutoPlay()) Show(false);
    }

    static void ResumeLessons()
    {
        Guide04Extra.Resume();
        Guide01Trigger3.Resume();
        SellCardGuide.Resume();
    }

    void Ok()
    {
        if (okAct != null) Run(okAct);
        else Close();
    }

    /// <summary>It closes first, so that the action may open anything.</summary>
    void Run(Action? action)
    {
        if (action == null) return;
        Show(false);
        action();
    }

    /// <summary>Near the screen's edge it moves inwards as far as its arms need.</summary>
    void RefreshPos()
    {
        var arms = gcom.Child("n15");
        var wanted = position();
        bool isOverBench = !down.Visible;
        if (isOverBench) arms.Height = HeightOverBench;
        var reach = arms.Size / 2 + new Vector2(EdgeMargin);
        Vector2 least = new(left.Visible ? reach.X : up.Width / 2 + EdgeMargin, reach.Y);
        var most = gcom.Size - new Vector2(reach.X, isOverBench ? BenchHeight : reach.Y);
        arms.Center = Vector2.Clamp(wanted, least, most);
        gcom.Child("n11.n16").Center = wanted;
    }
}

using System.Numerics;

namespace Lampshore.Game;

// Offered, but called by nothing at present.

public sealed partial class ControlUITVG
{
    /// <summary>The last button that can be seen in the first row.</summary>
    public TVBtnG? GetBestXBtn() => Enumerable.Range(1, XCount).Select(x => GetBtnBayXY(x, 1)).LastOrDefault(button => button != null);

    /// <summary>The last button that can be seen in the first column.</summary>
    public TVBtnG? GetBestYBtn() => Enumerable.Range(1, YCount).Select(y => GetBtnBayXY(1, y)).LastOrDefault(button => button != null);

    /// <summary>The next <see cref="Reset"/> goes to the first cell.</summary>
    public void SetInitChooseBtn() => OnEnableSelectInit = true;

    /// <param name="btnIndex">A place in <see cref="buttons"/>, from 1.</param>
    public void SetInitChooseBtn(int btnIndex) => SetInitChooseBtn(buttons.ElementAtOrDefault(btnIndex - 1));
}

public partial class GameManager
{
    public static void SetRedPointState(UiComponent? component, int state) => SetRedPointState(component, state != 0);
}

public sealed partial class HostessModelController
{
    /// <summary>Breaks off a special motion: the idle starts anew in the next frame.</summary>
    public void ResetPlay()
    {
        canChangeTime = true;
        currentIdleMotion = null;
        MoveMouth(false);
    }
}

public sealed partial class NormalCountdownPanel
{
    public void Refresh(int type, DateTime startBattleTime)
    {
        ChangeStartBattleTime(startBattleTime, hideTime: false);
        ChangeType(type);
    }
}

public sealed partial class RewardItem
{
    /// <summary>The colours that the names of currencies have on the light ground of task lists.</summary>
    public void ChangeOtherNameColor() => GetController("c3").Page = reward?.type switch
    {
        RewardType.Coin => "q5",
        RewardType.Diamond => "q4",
        RewardType.Crystal => "q3",
        RewardType.RunePiece => "q2",
        _ => GetController("c3").Page,
    };
}

public sealed partial class TVBtnG
{
    public Vector2 GetBtnIndex() => new(IndexX, IndexY);

    public void tvOnClick() => Guard.Run(tvonclick ?? gobj.Click);
}

public sealed partial class UIControlG
{
    public static Vector2 BattleToUIPoint(Vector3 worldPoint, UiObject parent) => parent.FromWorld(worldPoint);

    /// <summary>For the place of a scene object that stands in the UI, such as a bone of a hosted figure.</summary>
    public static Vector2 UIToUIPoint(Vector3 worldPoint, UiObject parent) => parent.FromRoot(new(worldPoint.X, -worldPoint.Y));
}

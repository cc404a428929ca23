/*
 * Shows a notice whose single button runs the action given to Refresh, or closes the screen if
 * there is none.
 */
namespace Lampshore.Game;

/// <summary>Announces a new skill or talent. Nothing opens it.</summary>
public sealed class UnlockSkAndTaPanel() : ScreenPanel<UnlockSkAndTaPanel>("heroget", "UnlockSkillPanel")
{
    /// <summary>Runs in place of closing.</summary>
    public Action? OnCloseAction;

    public void Refresh(Action? action)
    {
        OnCloseAction = action;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        waitUpdateNum = 0;
        // The action is looked up at each click, so the button bound once in Init follows later
        // calls of Refresh.
        var confirm = Bind("SureBtn", () => (OnCloseAction ?? Close)());
        SetFocusRow(confirm).backBtn = confirm;
    }

    public override void Close()
    {
        OnCloseAction = null;
        base.Close();
    }
}

namespace Lampshore.Game;

/// <summary>A screen that plays something, and then lets its one button, or Back, close it.</summary>
public abstract class Celebration<T>(string package, string item, string button) : ScreenPanel<T>(package, item)
    where T : Celebration<T>, new()
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        SetFocusRow(Bind(button, Close)).backBtn = gcom.Child(button);
        control.backBtn.Visible = false;
        Lock(true);
    }

    /// <summary>The show is over: the button comes, with the focus.</summary>
    protected void OpenOver()
    {
        control.backBtn.Visible = true;
        Lock(false);
        control.refresh(ani: false);
    }
}

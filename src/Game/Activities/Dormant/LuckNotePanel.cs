namespace Lampshore.Game;

/// <summary>A note about the lotto. Nothing leads to it.</summary>
public sealed class LuckNotePanel() : ScreenPanel<LuckNotePanel>("luckdraw", "LuckNotePanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("note.button", Close)).backBtn = Bind("note.CloseBtn", Close);
    }
}

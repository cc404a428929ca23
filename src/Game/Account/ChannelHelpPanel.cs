namespace Lampshore.Game;

/// <summary>Explains remote, keyboard and pad. One channel wants it before the title, at the first few launches.</summary>
public sealed class ChannelHelpPanel() : ScreenPanel<ChannelHelpPanel>("murbotv", "ChannelHelpPanel", stacking: Stacking.Root)
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("CloseBtn", Quit)).backBtn = gcom.Child("CloseBtn");
    }

    public void Quit()
    {
        Close();
        StartPanel.GetInstance().Show(true);
    }
}

namespace Lampshore.Game;

// Small things that many screens do to their widgets.
public partial class GameManager
{
    /// <summary>Shows or hides a button's badge.</summary>
    public static void SetRedPointState(UiComponent? component, bool state)
    {
        if (component?.FindController("redPoint") is { } badge) badge.IsOn = state;
    }

    /// <summary>Takes the keys from the open screens that wait for the popup of a new account level, or gives them back.</summary>
    public static void StopReceivingTouchPanel(bool stop)
    {
        foreach (var panel in UIControlG.OpenPanels().Where(panel => panel.WaitsForLevelUp))
            panel.Tables().ForEach(table => table.StopReceivingTouch = stop || panel.KeepsKeysOff);
    }

    /// <summary>Counts a text's variable evenly from <paramref name="start"/> to the value. None without a duration.</summary>
    public static Tween? RefreshRatingText(UiText text, int value, float duration, string variable, int start, Action? completion = null)
    {
        Tween.KillAll(text, variable);
        if (duration > 0)
        {
            return Tween.To(start, value, duration, number => text.SetVar(variable, (int)number))
                .On(text, variable).Eased(Ease.Linear).InRealTime().OnComplete(completion);
        }
        text.SetVar(variable, value);
        Guard.Run(completion);
        return null;
    }
}

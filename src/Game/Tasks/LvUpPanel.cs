namespace Lampshore.Game;

public sealed class LvUpPanel : UnbuiltScreen<LvUpPanel>
{
    public Action? onComplete;

    /// <summary>Shows the popup if a new level has not had it yet; <paramref name="then"/> runs after it, or at once.</summary>
    public static void ShowIfDue(Action? then) => Guard.Run(then);

    public void Open(int lv, Action? act) => Unbuilt.Reached(this);
}

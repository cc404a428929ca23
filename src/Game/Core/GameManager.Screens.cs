namespace Lampshore.Game;

// Small things that many screens do to their components.
public partial class GameManager
{
    /// <summary>Shows or hides the badge of a component that has a controller "redPoint".</summary>
    public static void SetRedPointState(UiComponent component, bool state) => component?.Controller("redPoint").Index = state ? 1 : 0;

    /// <summary>Counts a text's variable up or down in whole numbers. Without a duration it is set at once, and there is no tween.</summary>
    public static Tween RefreshRatingText(UiText text, int value, float duration, string variable, int start, Action completion = null)
    {
        var tween = text.TweenNumber(start, value, duration, number => text.SetVar(variable, (int)number)).Eased(Ease.Linear).OnComplete(completion);
        if (duration > 0) return tween;
        tween.Kill(complete: true);
        return null;
    }
}

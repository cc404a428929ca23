using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools;

/// <summary>What can be seen of the game from outside: who has the keys, what can be clicked, and what is wrong with that.</summary>
static class Onlooker
{
    /// <summary>Keys may be off for a fight's cut-in or a draft, but not for so long.</summary>
    public const int LongestDeafSeconds = 40;

    public const int LongestRoundSeconds = 400;

    /// <summary>The table that would act on a key now.</summary>
    public static ControlUITVG? Listening => UIControlG.Listening is { TakesKeys: true } table ? table : null;

    /// <summary>The screen that has the keys, or will have them when it has opened.</summary>
    public static GPanelBase? Front => UIControlG.Listening is { } table ? (table.fromUI ?? table).Gpanel : null;

    /// <summary>All that a click in its middle would press, on whichever screen.</summary>
    public static List<UiObject> Buttons() => [.. UiRoot.Instance.Shown.Where(thing => thing.HasClickHandler && IsInReach(thing))];

    public static bool IsInReach(UiObject thing) => UiRoot.Instance.Pointer.TargetAt(thing.RootCenter)?.IsWithin(thing) == true;

    /// <summary>What is wrong with the focus at this moment; none while no screen takes keys.</summary>
    public static string? FocusFlaw()
    {
        if (Listening is not { } table || Front is not { } screen) return null;
        if (!screen.IsShow()) return "the keys are with a screen that does not show";
        bool hasButtons = table.buttons.Exists(button => button is { IsAvailable: true });
        bool isArea = table.fromUI != null && screen is not BattlePanel; // whose bar is empty during a fight
        if (table.nowBtn is not { IsAvailable: true } && (hasButtons || isArea)) return "nothing has the focus";
        return screen is ScreenPanel && UIControlG.OpenPanels().Find(other => Hides(other, screen)) is { } over
            ? $"the keys are with a screen behind {over.GetType().Name}"
            : null;
    }

    public static string Situation() =>
        $"Stack [{string.Join(", ", UIControlG.controlList.Select(table => table.Owner.Name))}], keys at "
        + $"'{UIControlG.Listening?.Owner.Name}' (held by [{string.Join(", ", UIControlG.KeyHolders)}]), "
        + $"paused by [{string.Join(", ", TimeScale.Reasons)}], "
        + $"lessons [{string.Join(", ", GuideBase.Running.Select(lesson => $"{lesson.GetType().Name} at {lesson.pageindex}"))}], "
        + $"fields [{string.Join(", ", BattleManager.GetInstance().fieldlist.Select(field => field.progress))}]";

    static bool Hides(GPanelBase other, GPanelBase screen) =>
        !UIControlG.IsOnGuideControl && other is ScreenPanel && other.IsShow() && Depth(other) > Depth(screen);

    static int Depth(GPanelBase screen) => UiRoot.Instance.Children.ToList().IndexOf(screen.gcom);
}

/*
 * Gives its subclasses a fixed string of seven lanterns, the children n1 to n7. Hang fills them
 * from a reward list and asks the two functions for title and claim state by index, then returns
 * the lanterns in use so that the caller can add clicks and focus.
 */
namespace Lampshore.Game;

/// <summary>A page whose rewards hang on a string, a lantern each.</summary>
public abstract class LanternPage(UiComponent component) : ActivityPage(component)
{
    protected const int Lanterns = 7;

    protected UiComponent Lantern(int index) => gcom.Component($"n{index + 1}");

    /// <summary>Rewards beyond the last lantern are not shown.</summary>
    /// <returns>The lanterns in use.</returns>
    protected List<UiComponent> Hang(List<Reward> rewards, Func<int, string> titleOf, Func<int, ClaimState> stateOf, string note)
    {
        gcom.Text("time").Text = $"[color=#FFF9C1,#FFD92D]{note}[/color]";
        for (int index = 0; index < Lanterns; index++)
        {
            var lantern = Lantern(index);
            // Set both ways, so a lantern hidden by a shorter list comes back with a longer one.
            lantern.Visible = index < rewards.Count;
            if (!lantern.Visible) continue;
            lantern.Title = titleOf(index);
            lantern.Icon = rewards[index].GetIconUrl();
            lantern.Controller("shows").IsOn = rewards[index].HasPortrait;
            lantern.Text("count").Text = "x" + GameManager.ConvertNumberToLegalUnit(rewards[index].count, bottom: false);
            // The enum's number is the controller's page, so the order of ClaimState must match
            // that of the pages.
            lantern.Controller("c1").Index = (int)stateOf(index);
        }
        return [.. Enumerable.Range(0, Math.Min(rewards.Count, Lanterns)).Select(Lantern)];
    }
}

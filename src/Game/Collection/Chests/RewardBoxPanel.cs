/*
 * Accepts a won chest's details but only passes the panel to Unbuilt.Reached.
 */
namespace Lampshore.Game;

public sealed class RewardBoxPanel : UnbuiltScreen<RewardBoxPanel>
{
    public void Refresh(BoxType boxType, Action? otheract, Action? otheractSecond = null, bool mustopen = false, bool needAni = false,
        Action? hideComplete = null) => Unbuilt.Reached(this);
}

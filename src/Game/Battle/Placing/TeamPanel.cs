namespace Lampshore.Game;

public sealed class TeamPanel : UnbuiltScreen<TeamPanel>
{
    /// <param name="index">The bench slot, from 1, from which the focus comes <paramref name="up"/>.</param>
    public void OpenByTeam(bool up = false, int index = -1, Grid? grid = null) => Unbuilt.Reached(this);
}

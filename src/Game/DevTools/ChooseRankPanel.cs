namespace Lampshore.Game;

public sealed class ChooseRankPanel : UnbuiltScreen<ChooseRankPanel>
{
    /// <param name="overAct">Without one, the chosen tier's opponents go to the match-making.</param>
    public void Refresh(Action? overAct) => Unbuilt.Reached(this);
}

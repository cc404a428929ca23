namespace Lampshore.Game;

public sealed class ChallengeCleanDetailPanel : UnbuiltScreen<ChallengeCleanDetailPanel>
{
    public void RefreshData() => Unbuilt.Reached(this);
}

namespace Lampshore.Game;

public sealed class TeamDetialPanel : UnbuiltScreen<TeamDetialPanel>
{
    public void Open(bool isbc) => Unbuilt.Reached(this);
}

namespace Lampshore.Game;

/// <summary>One period of an activity with tiers, as the server runs it.</summary>
public sealed class NetMouldData
{
    public List<MouldData> MouldDatas = [];
    public DateTime startTime, endTime;
}

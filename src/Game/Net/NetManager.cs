namespace Lampshore.Game;

/// <summary>The connection to the game server, which exists online only.</summary>
public sealed partial class NetManager
{
    public static NetManager GetInstance() => new();

    public void BehaviorRecord(string action, string value, string endValue) => Unbuilt.Reached(this);
}

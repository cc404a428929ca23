namespace Lampshore.Game;

/// <summary>Why the player is asked before the fight begins; or a plain question.</summary>
public enum BattleTip { HeroesOnBench = 2, RoomOnBoard, CoinsLeft, Confirm }

public sealed class BattleTipPanel : UnbuiltScreen<BattleTipPanel>
{
    /// <param name="text">The question of <see cref="BattleTip.Confirm"/>; without one it is about selling a hero of three stars.</param>
    public void Open(BattleTip index, string? text = null, Action? Yes = null, Action? No = null, Action? act = null) =>
        Unbuilt.Reached(this);
}

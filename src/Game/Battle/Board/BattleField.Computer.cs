namespace Lampshore.Game;

// Who plays the field in the player's place.
public sealed partial class BattleField
{
    AutoPlay autoPlay;
    internal ComputerPlayer computer;

    /// <summary>Real seconds before a computer player's next pass.</summary>
    public ref float nextwaittime => ref computer.nextwaittime;

    /// <summary>Its last pass has come to its end.</summary>
    public bool IsAIOnceHandleOver => computer.IsAIOnceHandleOver;

    public void AIUpdate() => computer.AIUpdate();

    public void MineAutoHandle(IEnumerable<OfferSlot> listcard) => autoPlay.MineAutoHandle(listcard);

    public void CancelAutoHandle() => autoPlay.CancelAutoHandle();

    public void AutoRefreshLList(IEnumerable<OfferSlot> listcard) => autoPlay.AutoRefreshLList(listcard);

    public void SelfUpdate() => autoPlay.SelfUpdate();
}

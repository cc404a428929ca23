namespace Lampshore.Game;

/// <summary>Where a task, a chest or a milestone stands. The pages of the controllers "state" have the same order.</summary>
public enum ClaimState { Open, Claimable, Claimed }

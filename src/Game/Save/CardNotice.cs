namespace Lampshore.Game;

/// <summary>An achievement's step forward, to be shown to the player.</summary>
/// <param name="id">The achievement.</param>
/// <param name="progress">Its tiers claimed.</param>
/// <param name="count">Its count before.</param>
/// <param name="finishcount">Its count now.</param>
public sealed record CardNotice(int id, int progress, int count, int finishcount);

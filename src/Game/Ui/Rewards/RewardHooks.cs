namespace Lampshore.Game;

/// <summary>
/// Where other features take part in the showing of rewards (<see cref="UIManager.RewardHooks"/>). What is not set is passed over.
/// </summary>
public sealed class RewardHooks
{
    /// <summary>A summon makes no offers. It leaves them to the main menu: heroes for the deck, and the best to level up, or 0.</summary>
    public Action<List<int>, int>? Summoned;

    /// <summary>Opens the summons, to spend a voucher: with true on the hero summon, else on the one of copies.</summary>
    public Action<bool>? OpenSummons;

    public Func<bool> IsSummonLessonRunning = () => false;
}

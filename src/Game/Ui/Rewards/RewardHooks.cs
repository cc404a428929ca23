namespace Lampshore.Game;

/// <summary>
/// Where other features take part in the showing of rewards (<see cref="UIManager.RewardHooks"/>). What is not set is passed over.
/// </summary>
public sealed class RewardHooks
{
    /// <summary>Presents a new hero, and then runs the action. The step says whether it came whole or was made of copies.</summary>
    public Action<RewardProcess, Action>? ShowNewHero;

    /// <summary>
    /// Offer these heroes for a level-up. The action is for a player who declines; one who accepts is led to the
    /// card screens, and the caller of the reward panel hears no more.
    /// </summary>
    public Action<List<int>, Action>? OfferLevelUp;

    /// <summary>A summon makes no offers. It leaves them to the main menu: heroes for the deck, and the best to level up, or 0.</summary>
    public Action<List<int>, int>? Summoned;

    /// <summary>Opens the summons, to spend a voucher: with true on the hero summon, else on the one of copies.</summary>
    public Action<bool>? OpenSummons;

    public Func<bool> IsSummonLessonRunning = () => false;
}

namespace Lampshore.Game;

/// <summary>Rewards that are the player's, and what came of granting them. Panels only show one; so nothing can be granted twice.</summary>
public sealed class Grant
{
    Grant(List<Reward> rewards, List<RewardProcess> steps)
    {
        Rewards = rewards;
        Steps = steps;
        NewHeroes = [.. steps.Where(IsNewHero).Select(step => step.rewarddata.id).Distinct()];
    }

    /// <summary>The grant's own copies, with random cards drawn. The caller's list, which may be a table's, stays as it is.</summary>
    public List<Reward> Rewards { get; }

    public List<RewardProcess> Steps { get; }

    /// <summary>The heroes that it has made the player's.</summary>
    public List<int> NewHeroes { get; }

    /// <summary>The heroes whose copies it has lifted to the need of their next level, in the order of the rewards.</summary>
    public List<int> CanLevelUp =>
    [
        .. Steps.Where(step => step.actiontype == RewardActionType.Card)
            .GroupBy(step => step.rewarddata.id, step => step.rewarddata.count)
            .Where(copies => GameManager.savedata.GetCardSave(copies.Key) is { HasCopiesForNextLevel: true } card
                && card.Count - copies.Sum() < card.CopiesNeeded)
            .Select(copies => copies.Key),
    ];

    /// <summary>Grants the rewards in one transaction.</summary>
    /// <param name="asCards">For the card reveal: drawn cards come last, and always in their pack's own number.</param>
    public static Grant Give(List<Reward> rewards, bool asCards = false)
    {
        var drawn = Draw(rewards, asCards);
        return new(drawn, GameManager.ToGetReward(drawn, GetProcess: true, checktask: true));
    }

    /// <summary>For rewards that the caller has granted itself.</summary>
    public static Grant Given(List<Reward> rewards, List<RewardProcess>? steps) => new(rewards.ConvertAll(Copy), [.. steps ?? []]);

    public static bool IsNewHero(RewardProcess step) => step.actiontype is RewardActionType.WholeCard or RewardActionType.CompoundHero;

    /// <summary>The hero's card as it was before that reward; none for other kinds, and where the caller has kept no steps.</summary>
    public HeroSave? CardBefore(Reward reward)
    {
        bool IsOfHero(Reward other) => other is { type: RewardType.Card or RewardType.Hero } && other.id == reward.id;
        return Steps.Where(step => step.actiontype == RewardActionType.Card && IsOfHero(step.rewarddata))
            .ElementAtOrDefault(Rewards.FindAll(IsOfHero).IndexOf(reward))?.herosave;
    }

    /// <summary>The drawn cards stand together where the first pack stood, the last pack's first.</summary>
    static List<Reward> Draw(List<Reward> rewards, bool asCards)
    {
        static bool IsPack(Reward reward) => reward.type == RewardType.RandomCard && GameManager.CheckRewardIsCorrect(reward);
        List<Reward> drawn = [.. rewards.Where(reward => !IsPack(reward)).Select(Copy)];
        var cards = rewards.Where(IsPack).Reverse().Select(pack => GameManager.GetRandomCardReward(pack.id, asCards ? 0 : pack.count));
        drawn.InsertRange(asCards ? drawn.Count : Math.Max(0, rewards.FindIndex(IsPack)), cards);
        return drawn;
    }

    static Reward Copy(Reward reward) => new(reward) { quality = reward.quality, vipReward = reward.vipReward };
}

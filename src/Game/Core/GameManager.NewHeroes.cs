namespace Lampshore.Game;

// What the reward panels ask about the heroes in a list.
public partial class GameManager
{
    /// <summary>Before a grant: the heroes that these rewards, taken together, will make the player's.</summary>
    public static List<int> GetNewCardID(List<Reward> rewards) =>
    [
        .. rewards.Where(reward => reward.type is RewardType.Card or RewardType.Hero && savedata.GetCardSave(reward.id) != null)
            .GroupBy(reward => reward.id, reward => reward.type == RewardType.Hero ? GetWholeHeroToPieceNum(reward.id) : reward.count)
            .Where(copies => savedata.GetCardSave(copies.Key).IsEnoughToHero(copies.Sum()))
            .Select(copies => copies.Key),
    ];

    /// <summary>Is one of these new heroes worth a place in the deck in use: a free one, or that of a weaker card of its cost?</summary>
    public static bool GetLowestRatCard(List<int> heroIds)
    {
        if (heroIds is not { Count: > 0 }) return false;
        var deck = savedata.CardPageIndex(savedata.account.DeckId).ConvertAll(slot => savedata.GetCardSave(slot.ID));
        return deck.Contains(null) || heroIds.Select(localdata.GetHeroInfo).OfType<HeroInfo>()
            .Any(hero => deck.Exists(card => card.GetInfo().cost == hero.cost && card.GetRat() < GetRating(hero, 1, 1, 0)));
    }
}

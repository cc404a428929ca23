namespace Lampshore.Game;

// What the reward panels ask about the heroes in a list.
public partial class GameManager
{
    /// <summary>Is one of these new heroes worth a place in the deck in use: a free one, or that of a weaker card of its cost?</summary>
    public static bool GetLowestRatCard(List<int> heroIds)
    {
        if (heroIds is not { Count: > 0 }) return false;
        var deck = savedata.CardPageIndex(savedata.account.DeckId).ConvertAll(slot => savedata.GetCardSave(slot.ID));
        return deck.Contains(null) || heroIds.Select(localdata.GetHeroInfo).OfType<HeroInfo>()
            .Any(hero => deck.Exists(card => card?.GetInfo().cost == hero.cost && card.GetRat() < GetRating(hero, 1, 1, 0)));
    }
}

namespace Lampshore.Game;

/// <summary>The shape of a deck, and the ways of filling one at a press. Nothing here changes the save.</summary>
public static class DeckRules
{
    public const int Slots = 12;

    /// <summary>The quick builds. The five after these are those around a vocation, see <see cref="VocationOf"/>.</summary>
    public const int ByRating = 0, ByQuality = 1, QuickBuilds = 7;

    /// <summary>The slots for heroes of cost 1, 2 and 3, which lie in this order.</summary>
    public static readonly IReadOnlyList<int> cardCountList = [5, 5, 2];

    public static readonly IReadOnlyList<VocationType> Vocations =
        [VocationType.WARRIOR, VocationType.ASSASSIN, VocationType.SHOOTER, VocationType.MAGE, VocationType.CURE];

    public static VocationType VocationOf(int build) => (VocationType)(build - 1);

    /// <summary>The hero for each slot; 0 where the player has none left of that cost.</summary>
    public static List<int> Build(int type)
    {
        var core = type > ByQuality ? GetCardVocation(VocationOf(type)) : [];
        List<int> deck = [];
        foreach (var (row, slots) in cardCountList.Index())
        {
            int cost = row + 1;
            List<int> first = [.. core.Where(card => card.GetInfo().cost == cost).Select(card => card.ID)];
            var rest = Sorted(Save.GetCardByCost(cost, first), type).Select(card => card.ID);
            deck.AddRange(first.Concat(rest).Concat(Enumerable.Repeat(0, slots)).Take(slots));
        }
        return deck;
    }

    static IEnumerable<HeroSave> Sorted(List<HeroSave> cards, int type) => type == ByQuality
        ? cards.OrderByDescending(card => card.GetInfo().quality).ThenByDescending(card => card.GetRat())
        : cards.OrderByDescending(card => card.GetRat()).ThenByDescending(card => card.GetInfo().quality);

    /// <summary>The best heroes of the vocation that fit into a deck, and just as many as the highest synergy within reach takes.</summary>
    static List<HeroSave> GetCardVocation(VocationType vocation)
    {
        int fitting = Save.GetCardNumByVocationAndCost(vocation);
        int wanted = Data.GetVocationSkillConditionByTargetID((int)vocation).LastOrDefault(needed => needed <= fitting);
        List<HeroSave> picked = [];
        foreach (var card in Save.GetCardNumByVocation(vocation).OrderByDescending(card => card.GetRat()))
        {
            int cost = card.GetInfo().cost;
            bool hasRoom = picked.Count(other => other.GetInfo().cost == cost) < cardCountList.ElementAtOrDefault(cost - 1);
            if (hasRoom && picked.Count < wanted) picked.Add(card);
        }
        return picked;
    }
}

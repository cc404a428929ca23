/*
 * Builds a fixed deck from one database row: the constructor parses the cards, checks their
 * heroes, adds the treasure levels and sorts by cost.
 */
namespace Lampshore.Game;

/// <summary>A fixed deck: the starter's, or a computer player's.</summary>
public sealed class BaseCardGroup
{
    public readonly int ID;

    /// <summary>The cheapest cards first.</summary>
    public readonly List<BaseCard> CardGroup;

    internal BaseCardGroup(DesignRow row, DesignTable<HeroInfo> heroes)
    {
        ID = row.Int("ID");
        var cards = row["Card"].Tuples(',', '-', 2, card => new BaseCard { id = card[0], lv = card[1] });
        if (cards.Find(card => heroes.ById(card.id) == null) is { } unknown) throw new FormatException($"there is no hero {unknown.id}");

        var treasureLevels = row["PersonalEquipLv"].Ints(atLeast: cards.Count);
        // Levels pair with cards by their place in the row, so this must come before the sort, or
        // they would go to the wrong cards.
        for (int i = 0; i < cards.Count; i++) cards[i].personallv = treasureLevels[i];
        CardGroup = [.. cards.OrderBy(card => heroes.Known(card.id).cost)];
    }
}

public sealed class BaseCard
{
    public int id, lv, personallv;
    public List<int> awakelvlist = [];
}

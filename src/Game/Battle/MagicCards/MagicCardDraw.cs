namespace Lampshore.Game;

/// <summary>
/// Which magic cards are offered. As long as the table has others, nobody is offered one that they hold or have used, one that could do
/// nothing for them, or two of a family.
/// </summary>
public static class MagicCardDraw
{
    public const int OfferSize = 3, DraftSize = 6;

    /// <summary>By the cards held: the usual quality of a ranked card, and its chance in percent. Otherwise it is the next one.</summary>
    static readonly (Quality Usual, int Chance)[] rankedOdds = [(Quality.Green, 85), (Quality.Blue, 85), (Quality.Purple, 90)];

    public static Quality GetRankEquipQuality(BattleField field)
    {
        int held = field.player.equipBagList.Count;
        if (held >= rankedOdds.Length) return Quality.All;
        var (usual, chance) = rankedOdds[held];
        return Rng.Range(0, 100) < chance ? usual : usual + 1;
    }

    public static List<MagicCard> ForAdventure(bool isBoss)
    {
        var run = Save.levelplayerinfo;
        List<int> known = [.. run.GetEquipList(), .. run.usedEquipList];
        var taker = MagicCardTaker.InAdventure();
        return RandomMagicCardsByQuality(AdventureQualities(isBoss, known.Count),
            card => (isBoss ? card.bossFlag : card.challengeFlag) && !known.Contains(card.id),
            card => IsWithin(run.BigLevel, card.challengeStageMin, card.challengeStageMax) && taker.CanUse(card));
    }

    public static List<MagicCard> ForTower()
    {
        List<int> known = [.. Save.bosschallengesave.GetEquipList(), .. Save.bosschallengesave.usedEquipList];
        var taker = MagicCardTaker.InTower();
        return RandomMagicCardsByQuality(Enumerable.Repeat(Quality.All, OfferSize),
            card => card.bossChallengeFlag && !known.Contains(card.id), card => taker.CanUse(card));
    }

    /// <summary>Cards of one quality, which follows the player's bag.</summary>
    /// <param name="fields">What any of them holds or has used is left out, and what none of them could use.</param>
    public static List<MagicCard> ForRanked(int count, IReadOnlyList<BattleField> fields)
    {
        var takers = fields.Select(MagicCardTaker.InMatch).ToList();
        var known = fields.SelectMany(field => field.player.GetEquipList().Concat(field.player.usedEquipList)).ToHashSet();
        return RandomMagicCardsByQuality(Enumerable.Repeat(GetRankEquipQuality(BattleManager.Mine), count),
            card => card.rankFlag && !known.Contains(card.id),
            card => SuitsMatch(card, Save.account.rank) && takers.Exists(taker => taker.CanUse(card)));
    }

    /// <summary>Gives a computer player a card by chance, without a draft.</summary>
    public static void RankAiGainEquip(BattleField field)
    {
        var player = field.player;
        if (player.equipBagList.Count >= Player.BagSize) return;
        var held = player.GetEquipList();
        var drawn = RandomOneMagicCardByQuality(GetRankEquipQuality(field),
            card => card.rankFlag && !held.Contains(card.id) && SuitsMatch(card, player.rankInfo.id), extraFilter: null);
        player.TakeMagicCard(drawn.id);
    }

    /// <summary>One for each quality, and no card twice.</summary>
    public static List<MagicCard> RandomMagicCardsByQuality(IEnumerable<Quality> qualities, Predicate<MagicCard> baseFilter,
        Predicate<MagicCard> extraFilter)
    {
        List<MagicCard> drawn = [];
        foreach (var quality in qualities)
        {
            drawn.Add(RandomOneMagicCardByQuality(quality, card => baseFilter(card) && !drawn.Contains(card),
                card => extraFilter(card) && !drawn.Exists(card.IsOfFamily)));
        }
        return drawn;
    }

    /// <summary>A lower quality stands in first; only then is the extra filter dropped; at last the table's first card comes.</summary>
    public static MagicCard RandomOneMagicCardByQuality(Quality quality, Predicate<MagicCard> baseFilter, Predicate<MagicCard>? extraFilter)
    {
        var allowed = Data.magicCardList.FindAll(baseFilter);
        var candidates = BestUpTo(quality, extraFilter == null ? allowed : allowed.FindAll(extraFilter));
        if (candidates.Count == 0) candidates = BestUpTo(quality, allowed);
        return candidates.PickOrNone() ?? Data.magicCardList[0];
    }

    static List<MagicCard> BestUpTo(Quality quality, List<MagicCard> cards)
    {
        if (quality == Quality.All) return cards;
        var best = cards.Select(card => card.quality).Where(other => other <= quality).DefaultIfEmpty().Max();
        return cards.FindAll(card => card.quality == best);
    }

    /// <summary>The more cards a run has had, the better the offer; its first card is one better still, half of the time.</summary>
    static Quality[] AdventureQualities(bool isBoss, int cardsSoFar)
    {
        var usual = isBoss ? Quality.Orange : cardsSoFar switch { 0 => Quality.Green, 1 => Quality.Blue, _ => Quality.Purple };
        bool lucky = !isBoss && cardsSoFar > 0 && Rng.Range(0, 100) >= 50;
        return [lucky ? usual + 1 : usual, usual, usual];
    }

    static bool SuitsMatch(MagicCard card, int rank) =>
        IsWithin(rank, card.rankRangeMin, card.rankRangeMax) && card.rankRound < BattleManager.GetInstance().round;

    static bool IsWithin(int value, int min, int max) => value >= min && (max < 1 || value <= max);
}

/*
 * Turns a chest type into the rewards it yields. The method Of hands ordinary chests to CommonBox,
 * which follows the fixed counts and percent chances of their data row; King and Legend chests go
 * to a GreatChest, and the rest to LuckyBox. The odds of these last three kinds depend on how many
 * chests of the type the account has opened before, which Opened reads from the save.
 */
using static Lampshore.Game.Luck;

namespace Lampshore.Game;

/// <summary>What a chest holds. Draws only choose; the caller grants, in one transaction with the draw.</summary>
public static class ChestDraw
{
    /// <summary>So many of the first lucky, King and Legend chests have better odds.</summary>
    internal const int EarlyChests = 5;

    const int KingCards = 4, KingLeastPurple = 2, LegendCards = 10, LegendLeastPurple = 5;

    /// <summary>A lucky, King or Legend chest is always really drawn, and counts as opened.</summary>
    /// <param name="isPreview">Of an ordinary chest: all that it may hold, at most, and cards without heroes.</param>
    public static List<Reward> Of(BoxType type, bool isPreview = false)
    {
        if (type == BoxType.Null) return [];
        // Rests on the numeric order of BoxType: whatever lies up to MemberBox is an ordinary
        // chest, and its opening is not counted here.
        if (type <= BoxType.MemberBox) return CommonBox(Data.GetBoxInfo((int)type), isPreview);
        var rewards = type switch
        {
            BoxType.KingBox => KingBox(),
            BoxType.LegendBox => LegendBox(),
            _ => LuckyBox(type),
        };
        // Must follow the draw, which reads Opened: counted earlier, a first chest would see 1 and
        // lose its first-chest odds.
        Save.SetBoxNum((int)type - 1);
        return rewards;
    }

    internal static int Opened(BoxType type) => Save.account.box.ElementAtOrDefault((int)type - 1);

    static List<Reward> CommonBox(BoxInfo info, bool isPreview)
    {
        bool Comes(int chance) => isPreview ? chance >= 1 : Happens(chance, Percent);
        int Amount(int least, int most) => isPreview ? most : Between(least, most);

        var certain = info.itemQualityCount.SelectMany(entry => Enumerable.Repeat(entry.Key, entry.Value));
        // Evaluated lazily, so each chance is rolled as the loop below reaches it; a second
        // enumeration would roll again.
        var possible = info.itemQualityCountPro.Where(entry => Comes(entry.Value)).Select(entry => entry.Key);
        List<Reward> cards = [];
        foreach (var quality in certain.Concat(possible))
        {
            int copies = info.QualityCardCount.GetValueOrDefault(quality);
            if (copies == 0 && !isPreview) continue;
            int hero = isPreview ? 0 : PickAnother(quality, Happens(info.ProbabilityForNewCard[quality], Percent), cards).id;
            cards.Add(new(RewardType.Card, hero, copies) { quality = quality });
        }

        List<Reward> extras = [];
        if (info.MinCoin >= 1) extras.Add(new(RewardType.Coin, 0, Amount(info.MinCoin, info.MaxCoin)));
        extras.AddRange(info.RewardCount.Select(item => new Reward(item)));
        extras.AddRange(info.RewardCountPro.Where(item => Comes(item.Value)).Select(item => new Reward(item.Key)));
        if (info.MinCrystal >= 1) extras.Add(new(RewardType.Crystal, 0, Amount(info.MinCrystal, info.MaxCrystal)));
        // Cards stay in front. False sorts before true, so within a quality the currencies precede
        // the other extras.
        return [.. cards, .. extras.OrderBy(item => item.GetQuality()).ThenBy(item => !item.IsCurrency()).ThenBy(item => item.id)];
    }

    static List<Reward> KingBox() =>
        [.. new GreatChest(BoxType.KingBox, KingCards).Draw(KingLeastPurple, extra: false), Crystals(BoxType.KingBox)];

    static List<Reward> LegendBox() => new GreatChest(BoxType.LegendBox, LegendCards).Draw(LegendLeastPurple, extra: true);

    /// <summary>A card of each quality, over which the remaining copies are spread.</summary>
    static List<Reward> LuckyBox(BoxType type)
    {
        var odds = LuckyOdds(type);
        List<Reward> cards = [];
        foreach (var quality in Qualities.Where(quality => odds.Card[quality] > 0)) cards.Add(RandCardByQuality(odds, quality, cards));
        // Card counts of 3, 2, 1 and 0 with a CardCount of 10 leave 4 copies, each rolled on its
        // own.
        for (int left = odds.CardCount - odds.Card.Values.Sum(); left > 0; left--)
        {
            var quality = RollQuality(odds);
            // A roll outside the bands yields Quality.All and its copy is dropped. A quality
            // without a card yet starts one with a single copy, taking only the hero's id from the
            // helper.
            if (cards.Find(card => card.quality == quality) is { } held) held.count++;
            else if (quality != Quality.All)
                cards.Add(new(RewardType.Card, RandCardByQuality(odds, quality, cards).id, 1) { quality = quality });
        }
        return [.. GameManager.RandomSort(cards), Crystals(type)];
    }

    /// <summary>The first lucky chest holds the best that it can.</summary>
    static BoxInfo LuckyOdds(BoxType type)
    {
        var odds = new BoxInfo();
        odds.Copy(Data.GetBoxInfo((int)type));
        int opened = Opened(type);
        // Applies to the second to fifth chest, with 1 to 4 opened before.
        if (opened > 0 && opened < EarlyChests) odds.Probability = odds.beforeFiveProbability;
        if (opened > 0) return odds;

        // With whole chances of 30 for blue and 5 for purple, purple becomes certain and blue
        // drops out. Only when no quality has such a chance does the highest one with an interval
        // take over the copy rolls.
        var bestWhole = Qualities.LastOrDefault(quality => odds.Whole[quality] >= 1);
        var bestBand = Qualities.LastOrDefault(quality => odds.Probability[quality].IsHaveInterval());
        if (bestWhole != Quality.All) odds.Whole = new() { [bestWhole] = Percent };
        else odds.Probability = new() { [bestBand] = new(0, PerMille) };
        return odds;
    }

    static Reward RandCardByQuality(BoxInfo odds, Quality quality, List<Reward> exclude)
    {
        var hero = PickAnother(quality, WantsNew(odds, quality), exclude);
        var kind = Happens(odds.Whole.GetValueOrDefault(quality), Percent) ? RewardType.Hero : RewardType.Card;
        return new(kind, hero.id, odds.Card[quality]) { quality = quality };
    }

    /// <summary>
    /// For these chests the coin range of the row gives the number of crystals, both ends included.
    /// </summary>
    static Reward Crystals(BoxType type)
    {
        var info = Data.GetBoxInfo((int)type);
        return new(RewardType.Crystal, 0, Between(info.MinCoin, info.MaxCoin));
    }
}

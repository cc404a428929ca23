/*
 * Carries out the growth of a hero card: levels, equipment, a higher form, awakening, treasure and
 * talents. A growth method first tests its conditions, then hands its save changes as a callback
 * to Wallet.Pay when the price is money, or to Spend when it is materials, and the result of that
 * call tells whether anything happened. LevelPrice and AdvancePlan are worked out from the card as
 * it stands, so they have to be taken before the change and go stale after it.
 */
namespace Lampshore.Game;

/// <summary>What so many levels above its present one cost a card, and the account experience that they give.</summary>
public readonly record struct LevelPrice(int Copies, int Coins, int Experience)
{
    public static LevelPrice Of(HeroSave card, int levels)
    {
        int from = card.Level, to = from + levels;
        // The three figures cover the same span, from the present level to the target: a card at
        // level 3 asked for 2 levels is priced from 3 to 5.
        return new(
            Data.UpCostAllCardCount(from, to, card.PriceKey),
            Data.UpCardCostCoinCount(from, to, card.PriceKey),
            Data.UpCardGetExpCount(from, to, card.PriceKey));
    }
}

/// <summary>What an advance makes of a card: the copies spent on its levels buy those of the new form, the rest comes back.</summary>
public sealed record AdvancePlan(HeroInfo Before, HeroInfo After, int Level, int ReturnedCopies)
{
    /// <summary>
    /// Goes by the quality before the advance, so a purple card pays 200 diamonds. A quality not
    /// named here falls through to 10000.
    /// </summary>
    public MoneyVo Price => Before.quality switch
    {
        Quality.Green => new(MoneyVo.Coin, 3000),
        Quality.Blue => new(MoneyVo.Diamond, 80),
        Quality.Purple => new(MoneyVo.Diamond, 200),
        _ => new(MoneyVo.Diamond, 10000),
    };

    /// <summary>
    /// Copies come back under the base hero's id, not that of the present form. With nothing left
    /// over the list is empty, and Advance then grants no reward.
    /// </summary>
    public List<Reward> Returns => ReturnedCopies > 0 ? [new(RewardType.Card, GameManager.GetBaseHeroId(Before.id), ReturnedCopies)] : [];

    /// <summary>None for a hero without a next form.</summary>
    public static AdvancePlan? Of(HeroSave card)
    {
        if (card.GetInfo().GetAdvancedHeroInfo() is not { } after) return null;
        // Counts the copies that took the card from level 1 to its present one; copies still
        // unspent in card.Count play no part. CanUpLevel then spends that sum at the new form's
        // quality, giving the level it buys and the remainder to return.
        int spent = Data.UpCostAllCardCount(1, card.Level, card.PriceKey);
        int left = Data.CanUpLevel(after.GetQuality(), spent, out int level);
        return new(card.GetInfo(), after, level, left);
    }
}

/// <summary>The ways in which a card grows. Each is one transaction with its price, and answers false if it changed nothing.</summary>
public static class CardGrowth
{
    public const int AwakeningStage = 5, TreasureStage = 8, TopTalentLevel = 10;

    /// <summary>From this quality on a hero can have its treasure.</summary>
    public const Quality TreasureQuality = Quality.Purple;

    public static bool LevelUp(HeroSave card, int levels)
    {
        var price = LevelPrice.Of(card, levels);
        // Coins are not tested here, because Wallet.Pay decides on those. A request for 0 or fewer
        // levels is refused before it can reach the wallet.
        if (!card.IsHaveHero() || levels < 1 || card.Level + levels > card.ReachableLevel || card.Count < price.Copies) return false;
        return Wallet.Pay(new(MoneyVo.Coin, price.Coins), () =>
        {
            Save.CardLevelUp(card, needsave: true, levels);
            // The experience was priced before the level rose; pricing it here would measure the
            // span from the new level.
            Save.AddExperience(price.Experience);
        });
    }

    /// <summary>The pieces of equipment for the card's empty slots.</summary>
    public static List<HeroEquip> MissingPieces(HeroSave card) =>
    [
        .. card.GetHeroEquips().Index().Where(slot => slot.Item == null)
            .Select(slot => Data.GetHeroEquip(slot.Index + 1, card.GetInfo().quality, card.GetInfo().vocation)).OfType<HeroEquip>(),
    ];

    /// <summary>The materials suffice for all of them together.</summary>
    public static bool CanCompose(IEnumerable<HeroEquip> pieces) => Holds(Costs(pieces));

    public static bool Equip(HeroSave card, List<HeroEquip> pieces)
    {
        // One piece that fits no empty slot refuses the whole list, so nothing is composed in
        // part.
        if (!card.IsHaveHero() || pieces.Count == 0 || pieces.Except(MissingPieces(card)).Any()) return false;
        return Spend(Costs(pieces), () =>
        {
            pieces.ForEach(piece => Save.UpdateHeroEquip(card, piece.id));
            Save.CheckTaskByType(TaskType.AdvanceEquipCompose, pieces.Count);
        });
    }

    /// <summary>The card takes its new id, and so does every team that it is in.</summary>
    public static bool Advance(HeroSave card, AdvancePlan plan)
    {
        int oldId = plan.Before.id, newId = plan.After.id;
        // The id test rejects a plan made for another form of the card, such as one kept from
        // before an earlier advance. A null among the equips is an empty slot, so the slots must
        // be filled first.
        if (card.ID != oldId || card.GetHeroEquips().Contains(null)) return false;
        return Wallet.Pay(plan.Price, () =>
        {
            if (plan.Returns is [_, ..] returns) GameManager.ToGetReward(returns, true, true);
            Save.UpdateHeroSaveId(card, newId, plan.Level);
            // Decks and teams refer to heroes by id, so each store is told to swap the old id for
            // the new one. A further store of hero ids would need its own call here, or it would
            // keep naming the former hero.
            Save.UpdateCardGroupNewId(oldId, newId);
            Save.SaveChallengeCardGroupNewId(oldId, newId);
            Save.UpdateLevelCardListNewId(oldId, newId);
            Save.UpdateChallengeTeamNewId(oldId, newId);
            Save.SaveBCChallengeNewId(oldId, newId);
            Save.UpdateAbsentHeroNewId(oldId, newId);
            Save.CheckTaskByType(TaskType.HeroAdvance, 1, [(int)plan.Before.quality]);
            // Tests for equality, so the unlock belongs to the advance that arrives at this
            // quality; one that goes beyond it does not repeat the unlock.
            if (plan.After.quality == TreasureQuality) UnlockTreasure(plan.After.personal);
        });
    }

    public static bool HoldsMaterials(PersonalEquip treasure) => Holds(Costs(treasure));

    /// <summary>The hero wears it at once.</summary>
    public static bool ComposeTreasure(PersonalEquip treasure)
    {
        // The pattern also fails on a missing save. Level 0 means not yet composed, so a second
        // attempt is refused once the level has risen.
        if (treasure.GetSave() is not { unlockstate: true, level: 0 } own) return false;
        return Spend(Costs(treasure), () =>
        {
            Save.UpdatetPersonalEquipLevel(own);
            Save.UpdatetPersonalEquipUse(own, use: true);
            Save.CheckTaskByType(TaskType.PersonalEquipCompose, 1);
        });
    }

    public static HeroAwaken Node(HeroInfo hero, int index) => Data.heroAwakenList.Known(hero.awakenlist[index]);

    public static AwakeState StateOf(HeroSave card, int index)
    {
        var node = Node(card.GetInfo(), index);
        // Nodes open in sequence: with an awake index of 2, node 3 is closed, while nodes 0 to 2
        // go on to the tests below. Materials are looked at last, so a node already awake never
        // reads as short.
        if (!node.IsOpen(card.GetInfo(), 0) || index > card.GetAwakeIndex()) return AwakeState.Closed;
        if (card.awakenLvs[index] > 0) return AwakeState.Awake;
        return node.MaterialEnough() ? AwakeState.Ready : AwakeState.Short;
    }

    public static bool CanAwaken(HeroSave card) => StateOf(card, card.GetAwakeIndex()) == AwakeState.Ready;

    public static bool Awaken(HeroSave card, int index)
    {
        if (StateOf(card, index) != AwakeState.Ready) return false;
        bool awoke = Spend(Node(card.GetInfo(), index).cost, () =>
        {
            card.awakenLvs[index]++;
            Save.UpdateHeroAwakenLevel(card);
            Save.CheckTaskByType(TaskType.AwakeCount, 1);
        });
        // Runs after Spend has returned, when the new level is already in awakenLvs and IsAllAwake
        // can count it.
        if (awoke && card.IsAllAwake()) AnnounceAllAwake();
        return awoke;
    }

    public static bool RaiseTalent(HeroSave card, int index, bool free)
    {
        // The list may be shorter than the index, and a talent without an entry counts as level 0.
        int level = card.talentLevels.ElementAtOrDefault(index);
        if (level >= TopTalentLevel) return false;
        var price = free ? new(MoneyVo.Coin, 0) : GameManager.GetTalentUpCost(card.GetInfo().quality, level);
        // A free raise takes the same path with a price of 0 coins. The callback pads the list
        // first: with 1 entry and index 3 it adds three zeros, then raises the last of them to 1.
        return Wallet.Pay(price, useway: "unlocktalent", buy: () =>
        {
            while (card.talentLevels.Count <= index) card.talentLevels.Add(0);
            card.talentLevels[index]++;
            Save.UpdateHeroTalentLevel(card);
            Save.CheckTaskByType(TaskType.TalentLevelUp, 1);
        });
    }

    static List<costMat> Costs(IEnumerable<HeroEquip> pieces) =>
        [.. pieces.Select(piece => new costMat(piece.compose, piece.composeCount))];

    /// <summary>
    /// Pairs materials and counts by position, and stops at the shorter of the two lists.
    /// </summary>
    static List<costMat> Costs(PersonalEquip treasure) =>
        [.. treasure.compose.Zip(treasure.GetMaterialCount(), (material, count) => new costMat(material, count))];

    /// <summary>
    /// Sums the needs per material before comparing. Two pieces that take 3 and 4 of one material
    /// need 7 held; tested singly, 5 would wrongly pass. An empty list passes.
    /// </summary>
    static bool Holds(List<costMat> costs) =>
        costs.GroupBy(cost => cost.id, cost => cost.count).All(need => EquipMaterialItem.Held(need.Key) >= need.Sum());

    static bool Spend(List<costMat> costs, Action gain)
    {
        if (!Holds(costs)) return false;
        Save.Atomically(() =>
        {
            // Materials go and the gain arrives inside one atomic step, so a new kind of gain
            // belongs in the callback, not after Spend.
            costs.ForEach(cost => Save.UpdateMaterialSaveCount(cost.id, -cost.count));
            gain();
        });
        return true;
    }

    static void UnlockTreasure(int id)
    {
        // Updates the player's existing record if there is one, and otherwise inserts a record
        // that is unlocked from the start.
        if (Save.GetPersonalEquipSaveById(id) is { } own) Save.UpdatetPersonalEquipLockState(own);
        else Save.InsertPersonalEquipSave(id, lockstate: true);
    }

    static void AnnounceAllAwake()
    {
        int heroes = Save.GetAllAwakeHeroCount();
        // Called just after one card became fully awake, so the former count is taken as one less:
        // with 4 heroes now, progress is shown from 3 to 4.
        GameManager.MasterTaskJustFinish(TaskType.AllAwakeHeroCount, heroes - 1, heroes);
        foreach (var row in Data.achievementlist.Where(row => row.type == TaskType.AllAwakeHeroCount))
        {
            // An achievement without a save, or with its tiers already used up, gets no notice.
            if (Save.GetAchievementSave(row.ID) is { progress: < AchievementSave.Tiers } own)
                App.AddAchievementNotice(row.ID, own.progress, heroes - 1, heroes, show: true);
        }
    }
}

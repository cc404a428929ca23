namespace Lampshore.Game;

// Hero cards and their treasures.
public sealed partial class SaveData
{
    IEnumerable<HeroSave> Owned => cardsaves.Where(card => card.IsHaveHero());

    /// <summary>The card of a hero in any of its forms.</summary>
    public HeroSave? GetCardSave(int id)
    {
        int baseId = GameManager.GetBaseHeroId(id);
        return cardsaves.Find(card => GameManager.GetBaseHeroId(card.ID) == baseId);
    }

    /// <summary>The card of a hero that the tables have: the save holds one for each.</summary>
    public HeroSave KnownCard(int id) => GetCardSave(id) ?? throw new KeyNotFoundException($"There is no card of hero {id}");

    /// <summary>The card that has exactly this id now.</summary>
    public HeroSave? GetHeroSaveById(int id) => cardsaves.Find(card => card.ID == id);

    public List<int> GetHeroSaveBaseIdList() => cardsaves.ConvertAll(card => GameManager.GetBaseHeroId(card.ID));

    /// <summary>Owned cards of that cost, without those in <paramref name="have"/>.</summary>
    public List<HeroSave> GetCardByCost(int cost, List<int>? have) =>
        [.. Owned.Where(card => card.GetInfo().cost == cost && have?.Contains(card.ID) != true)];

    public int GetCardNum() => Owned.Count();

    public int GetCardNumByVocationType(VocationType vocation) => GetCardNumByVocation(vocation).Count;

    /// <summary>The owned cards of a vocation.</summary>
    public List<HeroSave> GetCardNumByVocation(VocationType vocation) =>
        GetCardsByVocationType(vocation).FindAll(card => card.IsHaveHero());

    /// <summary>All cards of a vocation, owned or not.</summary>
    public List<HeroSave> GetCardsByVocationType(VocationType vocation) => cardsaves.FindAll(card => card.GetInfo().vocation == vocation);

    /// <summary>How many places of a deck the player could fill with heroes of this vocation.</summary>
    public int GetCardNumByVocationAndCost(VocationType vocation)
    {
        var costs = GetCardNumByVocation(vocation).ConvertAll(card => card.GetInfo().cost);
        int cheap = costs.Count(cost => cost == 1), middle = costs.Count(cost => cost == 2);
        int[] held = [cheap, middle, costs.Count - cheap - middle];
        return DeckRules.cardCountList.Zip(held, Math.Min).Sum();
    }

    public List<HeroSave> GetMyHerolist() => [.. Owned.Where(card => card.GetInfo().canuse)];

    public List<HeroInfo> GetHeroInfoDontHave() =>
        [.. cardsaves.Where(card => !card.IsHaveHero()).Select(card => card.GetInfo()).Where(hero => hero.canuse)];

    public int GetAllAwakeHeroCount() => cardsaves.Count(card => card.IsAllAwake());

    public void SaveNewCard(int id) => Change(SaveTables.Hero, Data.GetHeroInfo(id), hero => cardsaves.Add(HeroSave.Unowned(hero.id)));

    public void InitCardSave(List<HeroInfo> heroes) => Atomically(() =>
    {
        foreach (var hero in heroes)
        {
            SaveNewCard(hero.id);
            InitPersonalSave(hero);
        }
    });

    /// <summary>
    /// Adds copies to the card with exactly this id, and makes the hero the player's when they suffice. Answers how many of the card's
    /// copies are more than it can ever use; they stay on it.
    /// </summary>
    /// <param name="needSave">False only counts the copies, in memory.</param>
    public int SaveCardCount(int id, int count, bool needSave)
    {
        if (GetHeroSaveById(id) is not { } card) return 0;
        bool becomesOwned = card.IsEnoughToHero(count);
        card.Count = Sum(card.Count, count);
        int excess = Math.Max(0, card.Count - Data.NeedCardCountFullLv(card.Level, card.PriceKey));
        if (!needSave) return excess;

        Change(SaveTables.Hero, () =>
        {
            if (becomesOwned)
            {
                card.Count = Math.Max(0, card.Count - GameManager.GetWholeHeroToPieceNum(id));
                card.Level = 1;
            }
            CheckTaskByType(TaskType.CardQualityOver, count, [(int)card.GetInfo().quality], [true]);
        });
        return excess;
    }

    /// <summary>Makes every hero the player's whose copies already suffice.</summary>
    public void CheckCardSave() => Atomically(() =>
    {
        foreach (var card in cardsaves.Where(card => !card.IsHaveHero()))
        {
            int cost = Data.UpCostCardCount(0, card.PriceKey);
            if (card.Count >= cost) Change(SaveTables.Hero, () =>
            {
                card.Level = 1;
                card.Count -= cost;
            });
        }
    });

    /// <summary>Spends copies on <paramref name="n"/> levels; the caller sees to it that they fit under the cap.</summary>
    /// <param name="needsave">It counts for tasks.</param>
    public void CardLevelUp(HeroSave save, bool needsave, int n)
    {
        if (GetHeroSaveById(save.ID) is not { } card || card.Level >= Config.MaxCardLevel) return;
        Change(SaveTables.Hero, () =>
        {
            if (needsave) CheckTaskByType(TaskType.UpCard, n);
            card.Count = Math.Max(0, card.Count - Data.UpCostAllCardCount(card.Level, card.Level + n, card.PriceKey));
            card.Level += n;
        });
    }

    public void CardLevelToLevel(int id, int level) => Change(SaveTables.Hero, GetHeroSaveById(id), card => card.Level = level);

    public void SaveCardCountToCount(int id, int count) => Change(SaveTables.Hero, GetHeroSaveById(id), card => card.Count = count);

    /// <summary>The hero advances. Decks and runs that hold the old id are renamed by their own operations.</summary>
    public void UpdateHeroSaveId(HeroSave save, int newId, int newLevel) => Change(SaveTables.Hero, () =>
    {
        save.ResetData(newId, newLevel);
        save.talentLevels = [0, 0];
    });

    public void UpdateHeroEquip(HeroSave save, int equipId) => Change(SaveTables.Hero, () =>
    {
        if (equipId > 0) save.heroEquipList.Add(equipId);
    });

    public void UpdateHeroLevelSave(HeroSave save) => Store(SaveTables.Hero);

    public void UpdateHeroTalentLevel(HeroSave save) => Store(SaveTables.Hero);

    public void UpdateHeroAwakenLevel(HeroSave save) => Store(SaveTables.Hero);

    public PersonalEquipSave? GetPersonalEquipSaveById(int id) => personalEquipSaveList.Find(treasure => treasure.id == id);

    /// <summary>From purple on, a hero's treasure can be composed from the start.</summary>
    public void InitPersonalSave(HeroInfo hero) => InsertPersonalEquipSave(hero.personal, hero.quality > Quality.Blue);

    public void InsertPersonalEquipSave(int id, bool lockstate)
    {
        if (GetPersonalEquipSaveById(id) != null || Data.GetPersonalEquipById(id) == null) return;
        Change(SaveTables.PersonalEquip, () => personalEquipSaveList.Add(new() { id = id, unlockstate = lockstate }));
    }

    /// <summary>Gives a save without any treasures those of its cards.</summary>
    public void CheckNewPersonal() => Atomically(() =>
    {
        if (personalEquipSaveList.Count > 0) return;
        foreach (var hero in cardsaves.Select(card => card.GetInfo())) InitPersonalSave(hero);
    });

    public void UpdatetPersonalEquipLockState(PersonalEquipSave save) =>
        Change(SaveTables.PersonalEquip, save, treasure => treasure.unlockstate = true);

    public void UpdatetPersonalEquipUse(PersonalEquipSave save, bool use)
    {
        if (save?.level > 0) Change(SaveTables.PersonalEquip, () => save.isuse = use ? 1 : 0);
    }

    public void UpdatetPersonalEquipLevel(PersonalEquipSave save) => Change(SaveTables.PersonalEquip, save, treasure => treasure.level++);
}

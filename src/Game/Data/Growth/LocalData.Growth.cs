namespace Lampshore.Game;

// Wherever a card's quality is an integer here, it is the key of HeroInfo.GetQuality.
public sealed partial class LocalData
{
    const int UnlistedTreasureCost = 100;

    public readonly DesignTable<CardUpInfo> carduplist = new(step => StepId(step.Level, step.Quality));
    public readonly DesignTable<HeroTalent> heroTalentList = new(talent => talent.id);
    public readonly DesignTable<HeroAwaken> heroAwakenList = new(stage => stage.id);
    public readonly DesignTable<HeroEquip> heroequiplist = new(piece => piece.id);
    public readonly DesignTable<PersonalEquip> personalequiplist = new(treasure => treasure.id);
    public readonly DesignTable<PersonalEquipLevelUp> personalEquipLevelUpList = new();

    static int MaxCardLevel => GameConfig.GetInstance().MaxCardLevel;

    void ReadGrowth(DesignReader db)
    {
        carduplist.Fill(db.Read("LevelUpCard", row => new CardUpInfo(row)));
        heroTalentList.Fill(db.Read("Talent", row => new HeroTalent(row)));
        heroAwakenList.Fill(db.Read("Awaken", row => new HeroAwaken(row)));
        heroequiplist.Fill(db.Read("HeroEquip", row => new HeroEquip(row)));
        personalequiplist.Fill(db.Read("PersonalEquip", row => new PersonalEquip(row)));
        personalEquipLevelUpList.Fill(db.Read("PersonalEquipLevelUp", row => new PersonalEquipLevelUp(row)));
    }

    internal static int StepId(int level, int quality) => quality << 16 | level;

    public CardUpInfo? CardUpInfoCount(int level, int quality) => carduplist.ById(StepId(level, quality));

    /// <summary>The copies that the step up from a level takes. The table's last row answers for cards at the cap.</summary>
    public int UpCostCardCount(int level, int quality) => carduplist.ByIdOrLast(StepId(level, quality))?.NeedCount ?? 0;

    public int UpCostAllCardCount(int minLevel, int maxlevel, int quality) =>
        Steps(minLevel, maxlevel, quality).Sum(step => step.NeedCount);

    public int NeedCardCountFullLv(int level, int quality) => UpCostAllCardCount(level, MaxCardLevel, quality);

    public int UpCardCostCoinCount(int level, int quality) => CardUpInfoCount(level, quality)?.NeedCoin ?? 0;

    public int UpCardCostCoinCount(int curLevel, int targetLevel, int quality) =>
        Steps(curLevel, targetLevel, quality).Sum(step => step.NeedCoin);

    public int UpCardGetExpCount(int curLevel, int targetLevel, int quality) =>
        Steps(curLevel, targetLevel, quality).Sum(step => step.GetExp);

    /// <summary>How many steps up from a level so many copies pay for.</summary>
    public int CanUpLevelCount(int level, int quality, int count) => Pay(Steps(level, MaxCardLevel, quality), ref count).Count;

    /// <summary>The level that a card fresh from an advance reaches with so many copies; the result is the copies left over.</summary>
    public int CanUpLevel(int quality, int count, out int level)
    {
        // Here a row is the price of reaching its level, and the card has level 1 for nothing.
        level = Pay(Steps(2, int.MaxValue, quality), ref count).LastOrDefault()?.Level ?? 1;
        return count;
    }

    List<CardUpInfo> Steps(int from, int upTo, int quality) =>
        carduplist.FindAll(step => step.Quality == quality && from <= step.Level && step.Level < upTo);

    /// <summary>Pays in table order. A step that is too dear is passed over.</summary>
    static List<CardUpInfo> Pay(List<CardUpInfo> steps, ref int copies)
    {
        List<CardUpInfo> paid = [];
        foreach (var step in steps)
        {
            if (copies < step.NeedCount) continue;
            copies -= step.NeedCount;
            paid.Add(step);
        }
        return paid;
    }

    public HeroTalent? GetHeroTalentById(int id)
    {
        var talent = heroTalentList.ById(id);
        if (talent == null) Log.Info($"没有找到id为{id}的英雄天赋！");
        return talent;
    }

    public HeroAwaken? getHeroAwakenInfo(int id) => heroAwakenList.ById(id);

    public HeroEquip? GetHeroEquipById(int id) => heroequiplist.ById(id);

    /// <summary>The piece that a card of that quality and vocation wears in a slot.</summary>
    public HeroEquip? GetHeroEquip(int pos, Quality quality, VocationType vocation) => heroequiplist.Find(piece =>
        piece.pos == pos
        && (pos == HeroEquip.AdvanceSlot ? piece.quality == quality + 1 : piece.quality == quality && piece.vocation == vocation));

    public PersonalEquip? GetPersonalEquipById(int id) => personalequiplist.ById(id);

    public int GetPersonalEquipLevelUpCount(Quality quality, int level) =>
        personalEquipLevelUpList.Find(step => step.quality == quality && step.level == level)?.count ?? UnlistedTreasureCost;
}

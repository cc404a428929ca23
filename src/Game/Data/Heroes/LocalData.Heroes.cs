namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<HeroInfo> herolist = new(hero => hero.id);
    public readonly DesignTable<MonsterInfo> monsterList = new(monster => monster.id);

    void ReadHeroes(DesignReader db)
    {
        herolist.Fill(db.Read("Hero", row => new HeroInfo(row)));
        monsterList.Fill(db.Read("Monster", row => new MonsterInfo(row)));
    }

    public HeroInfo? GetHeroInfo(int id) => herolist.ById(id);

    public MonsterInfo? GetMonsterInfo(int id) => monsterList.ById(id);

    public HeroInfo? GetBaseHeroInfo(int id) => GetHeroInfo(GameManager.GetBaseHeroId(id));

    /// <summary>The usable heroes; their advanced forms too with <paramref name="all"/>.</summary>
    public List<HeroInfo> GetHeroInfoList(bool all, Predicate<HeroInfo>? filter = null) =>
        herolist.FindAll(hero => hero.canuse && (all || !hero.IsAdvanced) && (filter == null || filter(hero)));

    public List<HeroInfo> GetHeroInfoCanUse() => GetHeroInfoList(all: true);

    public List<HeroInfo> GetHeroInfosByQuality(Quality qua, bool all) => GetHeroInfoList(all, hero => hero.quality == qua);

    public List<HeroInfo> GetQuailtyCardDontLimit(Quality quailty) => GetHeroInfosByQuality(quailty, all: false);

    /// <summary>Every base hero, usable or not, except those named.</summary>
    public List<HeroInfo> GetBaseHeroInfoList(IReadOnlyCollection<int>? heroSaveBaseIds) =>
        herolist.FindAll(hero => !hero.IsAdvanced && heroSaveBaseIds?.Contains(hero.id) != true);

    public List<MonsterInfo> GetMonsterListByQuality(Quality quality) =>
        monsterList.FindAll(monster => monster.canuse && monster.quality == quality);

    /// <summary>Draws the id of a monster that is no giant; 0 when there is none.</summary>
    public int GetMonsterListDontGiant() => monsterList.FindAll(monster => !monster.giant).PickOrNone()?.id ?? 0;

    /// <summary>The ids of the player's cards, owned or not, each in the form to which it has advanced.</summary>
    public List<int> GetCurrentHeroIdList() => [.. Save.cardsaves.Select(card => card.ID)];

    public List<HeroInfo> GetCurrentHeroInfoList(Predicate<HeroInfo>? filter = null) =>
        [.. GetCurrentHeroIdList().Select(GetHeroInfo).OfType<HeroInfo>().Where(hero => filter == null || filter(hero))];

    /// <summary>The player's usable cards of one quality.</summary>
    /// <param name="checkUnlock">Leave out heroes that the adventure has yet to unlock.</param>
    /// <param name="containnewcard">Include heroes of which the player holds nothing.</param>
    public List<HeroInfo> GetHeroInfoByQuality(int qua, bool checkUnlock, bool containnewcard) => GetCurrentHeroInfoList(hero =>
        hero.canuse && (int)hero.quality == qua
        && (!checkUnlock || hero.ChallengeUnLock == 0 || IsStageCleared(hero.ChallengeUnLock))
        && (containnewcard || Save.GetCardSave(hero.id)?.IsHavePiece() == true));

    /// <summary>Stages open one after the other, so all but the newest are cleared.</summary>
    internal static bool IsStageCleared(int stage)
    {
        var opened = Save.BigLevelSaves;
        return stage < opened.Count || (stage == opened.Count && opened is [.., { star: not 0 }]);
    }
}

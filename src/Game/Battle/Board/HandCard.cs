namespace Lampshore.Game;

/// <summary>A hero between two places: just bought, taken off the board, or about to be placed. It shares its source's lists.</summary>
public sealed class HandCard(
    int heroid, int herostar, int lv, int personallv, int personaluse, Quality quality, List<int> AwakeLvList, bool isHero)
{
    public int id = heroid, star = herostar, lv = lv, personallv = personallv, personaluse = personaluse;
    public List<int>? personalEquipIds = [];
    public Quality quality = quality;
    public List<int> AwakeLvList = AwakeLvList;

    /// <summary>Otherwise <see cref="id"/> is a monster's.</summary>
    public bool isHero = isHero;

    /// <summary>A card bought from the offer.</summary>
    public HandCard(CardGroup card) : this(
        card.heroinfo.id, 1, card.lv, card.personallv, card.personaluse, card.heroinfo.quality, card.AwakeLvList, card.ishero == 1)
        => personalEquipIds = card.heroEquipIds;

    /// <summary>One of the player's own heroes, with the awakening and equipment of its saved card, as far as there is one.</summary>
    public HandCard(int heroid, int herostar, int lv, int personallv, int personaluse)
        : this(heroid, herostar, lv, personallv, personaluse, QualityOf(heroid), [], isHero: true)
    {
        if (GameManager.savedata.GetCardSave(heroid) is { } saved)
        {
            AwakeLvList = saved.awakenLvs;
            personalEquipIds = saved.heroEquipList;
        }
    }

    /// <summary>A unit as it is, whoever owns it. The lists are copies, since the unit's own are used again when it leaves.</summary>
    public HandCard(Hero unit) : this(
        unit.heroinfo.id, unit.star, unit.lv, unit.personallv, unit.personaluse, unit.heroinfo.quality, [.. unit.AwakenLvList],
        unit.isHero) => personalEquipIds = [.. unit.advancedEquipIds];

    static Quality QualityOf(int heroid) => GameManager.localdata.GetHeroInfo(heroid)?.quality ?? Quality.All;
}

namespace Lampshore.Game;

public sealed partial class HeroSave
{
    HeroInfo? info;

    /// <summary>The key of this hero's level-up prices.</summary>
    internal int PriceKey => GetInfo().GetQuality();

    /// <summary>The level that the copies held would pay for.</summary>
    public int ReachableLevel => Level + GameManager.localdata.CanUpLevelCount(Level, PriceKey, Count);

    /// <summary>The copies that the next level takes; for a hero that the player lacks, those that make it.</summary>
    public int CopiesNeeded => GameManager.localdata.UpCostCardCount(Level, PriceKey);

    public bool IsAtTopLevel => Level >= GameConfig.GetInstance().MaxCardLevel;

    public bool HasCopiesForNextLevel => IsHaveHero() && !IsAtTopLevel && Count >= CopiesNeeded;

    internal static HeroSave Unowned(int id) => new() { ID = id, awakenLvs = [.. new int[AwakenNodes]] };

    /// <summary>Always there: a load sets cards aside whose hero the tables lack.</summary>
    public HeroInfo GetInfo() => info?.id == ID ? info : info = GameManager.localdata.herolist.Known(ID);

    /// <summary>Would so many more copies make the hero the player's?</summary>
    public bool IsEnoughToHero(int count)
    {
        if (IsHaveHero()) return false;
        int cost = GameManager.localdata.UpCostCardCount(0, PriceKey);
        return Count < cost && Count + count >= cost;
    }

    public bool IsCanFullLv() =>
        Level >= GameConfig.GetInstance().MaxCardLevel || Count >= GameManager.localdata.NeedCardCountFullLv(Level, PriceKey);

    public int GetRat() => IsHaveHero() ? GameManager.GetRating(GetInfo(), Level, 1, 0) : 0;

    /// <summary>What the hero wears, slot by slot; none for an empty slot. The fourth slot leads to the next quality.</summary>
    public List<HeroEquip?> GetHeroEquips()
    {
        var slots = new HeroEquip[GetInfo().quality <= Quality.Purple ? 4 : 3];
        foreach (var worn in heroEquipList.Select(GameManager.localdata.GetHeroEquipById))
        {
            if (worn != null && slots.HasIndex(worn.pos - 1)) slots[worn.pos - 1] = worn;
        }
        return [.. slots];
    }

    /// <summary>The hero can advance: every slot is filled, or can be from the materials held.</summary>
    public bool CanUp() =>
        IsHaveHero() && GetInfo().quality != Quality.Orange
            && GetHeroEquips().Select((worn, slot) => worn != null || CanCompose(slot + 1)).All(ok => ok);

    bool CanCompose(int position) =>
        GameManager.localdata.GetHeroEquip(position, GetInfo().quality, GetInfo().vocation) is { } piece
        && GameManager.savedata.GetMaterialSaveById(piece.compose)?.count >= piece.composeCount;
}

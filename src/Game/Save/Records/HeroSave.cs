namespace Lampshore.Game;

/// <summary>A hero card, owned or not. The record stays the same when the hero advances and takes a new id.</summary>
public sealed partial class HeroSave
{
    public const int AwakenNodes = 15;

    [Column] public int ID;

    /// <summary>0 while the card is not owned.</summary>
    [Column] public int Level;

    /// <summary>Copies held towards the next level.</summary>
    [Column] public int Count;

    [Column("TalentLevels", None = "0")] public List<int> talentLevels = [];
    [Column("HeroEquip")] public List<int> heroEquipList = [];
    [Column("HeroAwaken")] public List<int> awakenLvs = [];

    public HeroSave() { }

    public HeroSave(HeroSave source)
    {
        ID = source.ID;
        Level = source.Level;
        Count = source.Count;
        talentLevels = [.. source.talentLevels];
        heroEquipList = [.. source.heroEquipList];
        awakenLvs = [.. source.awakenLvs];
    }

    public bool IsHaveHero() => Level != 0;

    public bool IsHavePiece() => Level != 0 || Count != 0;

    /// <summary>The first node still asleep; the last node when all are awake.</summary>
    public int GetAwakeIndex() => awakenLvs.FindIndex(level => level < 1) is >= 0 and var index ? index : AwakenNodes - 1;

    public bool IsAllAwake() => !awakenLvs.Contains(0);

    /// <summary>The hero advances: its equipment is used up, copies and awakening stay.</summary>
    public void ResetData(int newId, int newLevel)
    {
        ID = newId;
        Level = newLevel;
        heroEquipList.Clear();
    }
}

namespace Lampshore.Game;

/// <summary>One slot of a deck page. Two slots are equal when they hold the same hero.</summary>
public sealed class CardGroupSave : IEquatable<CardGroupSave>
{
    /// <summary>The hero; 0 for an empty slot.</summary>
    public int ID;

    [Column] public int Page;
    [Column("IndexSite")] public int Index;

    /// <summary>A hero that the game's tables lack. The slot counts as empty, and stays stored until it is filled.</summary>
    int unknownHero;

    public CardGroupSave() { }

    public CardGroupSave(int heroId) => ID = heroId;

    public CardGroupSave(CardGroupSave source)
    {
        ID = source.ID;
        Page = source.Page;
        Index = source.Index;
    }

    [Column("ID")]
    int StoredId
    {
        get => ID != 0 ? ID : unknownHero;
        set => Put(value);
    }

    internal void Put(int hero)
    {
        ID = hero;
        unknownHero = 0;
    }

    internal void SetAside()
    {
        unknownHero = ID;
        ID = 0;
    }

    public bool Equals(CardGroupSave? other) => ID == other?.ID;

    public override bool Equals(object? other) => Equals(other as CardGroupSave);

    public override int GetHashCode() => ID;
}

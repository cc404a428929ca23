namespace Lampshore.Game;

/// <summary>One slot of a deck page. Two slots are equal when they hold the same hero.</summary>
public sealed class CardGroupSave : IEquatable<CardGroupSave>
{
    /// <summary>The hero; 0 for an empty slot.</summary>
    [Column] public int ID;

    [Column] public int Page;
    [Column("IndexSite")] public int Index;

    public CardGroupSave() { }

    public CardGroupSave(int heroId) => ID = heroId;

    public CardGroupSave(CardGroupSave source) => (ID, Page, Index) = (source.ID, source.Page, source.Index);

    public bool Equals(CardGroupSave other) => ID == other?.ID;

    public override bool Equals(object other) => Equals(other as CardGroupSave);

    public override int GetHashCode() => ID;
}

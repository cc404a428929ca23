namespace Lampshore.Game;

/// <summary>Copies of a hero as the piece list shows them; no table holds it.</summary>
public sealed class HeroPieceSave
{
    public int id, count;
    public bool isNew;

    public HeroInfo GetInfo() => GameManager.localdata.herolist.Known(id);
}

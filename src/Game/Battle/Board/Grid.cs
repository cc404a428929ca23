using System.Numerics;

namespace Lampshore.Game;

/// <summary>The states in which a cell is drawn.</summary>
public enum GridType { NORMAL, CANCHOOSE, CHOSEN, HASHERO, CHOSEN2, CHOSEN3, CANTUSE, HIDDEN, CANCHOOSE2, CANTPUT }

/// <summary>One cell of a field's board, with the units that stand on it. The field's <see cref="BoardView"/> draws it.</summary>
public sealed class Grid
{
    const int FullAt = 3;

    /// <summary>Where units that share the cell stand and how far in front they are drawn, in their order of arrival.</summary>
    static readonly (Vector3 Offset, int Order)[] places =
        [(default, 1), (new(.25f, 0, 0), 1), (new(0, -.4f, 0), 2), (new(0, .4f, 0), 0), (new(-.25f, 0, 0), 1)];

    public readonly BattleField field;

    /// <summary>Row, from the top, and column, from the left.</summary>
    public readonly int yindex, xindex;

    /// <summary>It is no part of the board: never usable, never empty.</summary>
    public readonly bool hidden;

    /// <summary>The units on it, in their order of arrival.</summary>
    public readonly List<Hero> currentlist = [];

    readonly BoardView view;
    SceneObject? heroSelectedEffect;

    internal Grid(BattleField field, BoardView view, int row, int column)
    {
        this.field = field;
        this.view = view;
        yindex = row;
        xindex = column;
        hidden = BoardLayout.IsHidden(row, column);
        Position = view.PositionOf(row, column);
        view[row, column] = hidden ? CellLook.Hidden : CellLook.Plain;
    }

    /// <summary>Its middle in the world.</summary>
    public Vector3 Position { get; }

    public void UseGrid(Hero h)
    {
        if (Contains(h)) Log.Warning("UseGrid(Hero h) 错误进入");
        else currentlist.Add(h);
    }

    public void LeaveGrid(Hero h) => currentlist.Remove(h);

    public Hero? GetFirstHero() => currentlist.Count > 0 ? currentlist[0] : null;

    public bool Contains(Hero h) => currentlist.Contains(h);

    public int IndexOf(Hero h) => currentlist.IndexOf(h);

    public bool IsEmpty() => !hidden && currentlist.Count == 0;

    public bool IsFull() => hidden || currentlist.Count >= FullAt;

    /// <summary>Nobody stands on it who lives or will rise again.</summary>
    public bool CanUse()
    {
        foreach (var hero in currentlist)
        {
            if (!hero.HasDead(true, true)) return false;
        }
        return !hidden;
    }

    public List<Hero> GetRivalHeroes(TeamType teamType) => currentlist.FindAll(hero => hero.teamtype != teamType);

    public Vector3 GetHeroPos(Hero h) => Position + PlaceOf(h).Offset;

    public int GetMySortingOrder(Hero h) => PlaceOf(h).Order;

    public string logPos() => $"({yindex},{xindex})";

    public override string ToString() => logPos();

    /// <param name="close">The card offer is closing, so a plain cell is no longer shown as open.</param>
    public void Refresh(GridType type, bool close = false)
    {
        if (hidden) return;
        EndChoice();
        var hero = GetFirstHero();
        if (type == GridType.CHOSEN && hero != null) Choose(hero);
        else view[yindex, xindex] = LookOf(type, hero, close);
    }

    public void RefreshStateByHeroQuality(Quality quality) => view[yindex, xindex] = LookOf(quality);

    (Vector3 Offset, int Order) PlaceOf(Hero hero) => places[IndexOf(hero) is var index and > 0 && index < places.Length ? index : 0];

    CellLook LookOf(GridType type, Hero? hero, bool close) => type switch
    {
        GridType.NORMAL when !close && BattleScreen.Current.IsOfferOpen && field.IsCurrent() => CellLook.Open,
        GridType.CANCHOOSE => CellLook.Open,
        GridType.CANCHOOSE2 => CellLook.FaintlyOpen,
        GridType.CHOSEN or GridType.CHOSEN3 => CellLook.Refused,
        GridType.CHOSEN2 => CellLook.Drop,
        GridType.HASHERO when hero != null => LookOf(hero.heroinfo.quality),
        GridType.HASHERO when BattleScreen.Current.IsPlacing && field.isSelf() => CellLook.Open,
        GridType.CANTUSE => CellLook.Unusable,
        GridType.CANTPUT => CellLook.Closed,
        _ => CellLook.Plain,
    };

    static CellLook LookOf(Quality quality) => quality switch
    {
        Quality.Green => CellLook.Green,
        Quality.Blue => CellLook.Blue,
        Quality.Purple => CellLook.Purple,
        Quality.Orange => CellLook.Orange,
        _ => CellLook.Open,
    };

    void Choose(Hero hero)
    {
        heroSelectedEffect = field.ShowEffect($"gridchosen0{(int)hero.heroinfo.quality}", Position, Scenery.CellOrder + 1)?.Owner;
        hero.StartHeroGlintEffect();
    }

    void EndChoice()
    {
        if (heroSelectedEffect == null) return;
        GetFirstHero()?.StopHeroGlintEffect();
        heroSelectedEffect.Destroy();
        heroSelectedEffect = null;
    }
}

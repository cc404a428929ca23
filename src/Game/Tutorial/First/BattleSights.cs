using SkiaSharp;

namespace Lampshore.Game;

/// <summary>What the lessons of a battle point at, and the steps that several of them share.</summary>
static class BattleSights
{
    /// <summary>Real seconds for a bought hero to fly to its place, and for the camera to come to rest.</summary>
    public const float Landing = .9f, Settling = .4f;

    /// <summary>The room that a unit takes, with its bars, in widths of a cell.</summary>
    const float UnitWidth = 1.3f, UnitHeight = 1.7f, UnitLift = .42f;

    const float Margin = 14;

    public static BattlePanel? Panel => BattlePanel.Current;
    public static BattleChooseCardPanel? Stall => BattleChooseCardPanel.Current;
    public static DirChoosePanel? Menu => DirChoosePanel.Current;
    public static BattleField Field => BattleManager.Mine;

    public static SKRect? AreaOf(Hero? hero) => AreaOf(CellOf(hero));

    public static Grid? CellOf(Hero? hero) => hero is { HasCell: true } ? hero.currentgrid : null;

    /// <summary>A cell with whoever stands on it.</summary>
    public static SKRect? AreaOf(Grid? cell)
    {
        if (cell == null) return null;
        float width = BoardPointer.WidthOf(cell);
        var area = Spot.Around(cell.Position, width * UnitWidth, width * UnitHeight);
        area.Offset(0, -width * UnitLift);
        return area;
    }

    /// <summary>The bar of its skill, which alone is too thin to be seen as a light.</summary>
    public static SKRect? BarAndHero(Hero? hero)
    {
        const float Width = 180, Above = 60, Below = 170;
        return (hero?.status as HeroStatusUI)?.gcom?.Child("sp").RootCenter is { } bar
            ? new(bar.X - Width / 2, bar.Y - Above, bar.X + Width / 2, bar.Y + Below)
            : null;
    }

    /// <summary>A half of the board, as far as the stall leaves it in sight.</summary>
    public static SKRect? Half(bool rivals)
    {
        var cells = Field.UpHeroGrids.Where(cell => !cell.hidden && cell.xindex >= BoardLayout.FirstRivalColumn == rivals);
        var half = cells.Select(cell => Spot.Around(cell.Position, BoardPointer.WidthOf(cell), BoardPointer.WidthOf(cell)))
            .Aggregate(SKRect.Union);
        if (Stall is { } stall && BattleChooseCardPanel.IsOpen)
            half.Right = Math.Min(half.Right, stall.uilist[0].gcom.RootBounds.Left - 3 * Margin);
        return half;
    }

    /// <summary>The first cards of the offer.</summary>
    public static SKRect? Cards(int count) => Across(Stall?.uilist[0].gcom, Stall?.uilist[count - 1].gcom);

    /// <summary>The seats, without the room above them that their heroes take.</summary>
    public static SKRect? Bench()
    {
        const float Height = 96;
        var seats = BattlePanel.Existing.readyherolist;
        return Across(seats[0].gcom, seats[^1].gcom) is { } all
            ? all with { Top = Screen.Height - Height }
            : null;
    }

    /// <summary>A slot of the bench with the hero who sits there.</summary>
    public static SKRect? Seat(ReadyHeroGrid? slot)
    {
        const float Width = 150, Height = 200;
        return slot == null ? null : SKRect.Create(slot.HeroCenter.X - Width / 2, slot.HeroCenter.Y - Height / 2, Width, Height);
    }

    /// <summary>That hero on the board, or else the newest there.</summary>
    public static Hero? OnBoard(int id) => Field.myherolist.Find(hero => hero.heroinfo.id == id) ?? Field.myherolist.LastOrDefault();

    public static void Buy(int slot)
    {
        var stall = BattleChooseCardPanel.Existing;
        stall.ClickListItem(stall.uilist[slot], isguidemore: true);
    }

    public static Spot ShowCard(int slot) => new(() => Stall?.uilist[slot].gcom, grow: 1.05f) { AtOnce = true, Delay = Settling };

    public static Press BuyCard(int slot) => new(() => Stall?.uilist[slot].gcom, grow: 1.05f) { AtOnce = true, Then = () => Buy(slot) };

    /// <summary>Its own dusk would lie under the lesson's.</summary>
    public static void LightMenu() => Menu?.gcom.Child("n11").Visible = false;

    static SKRect? Across(UiObject? first, UiObject? last) =>
        first is { ActiveInScene: true } && last != null
            ? SKRect.Inflate(SKRect.Union(first.RootBounds, last.RootBounds), Margin, Margin)
            : null;
}

using System.Numerics;

namespace Lampshore.Game;

// Dragging a hero of the board or the bench: the same picking up and putting down as through its menu, in one movement.
public sealed partial class BoardPointer
{
    /// <summary>A press on a hero that wanders further than this is a drag.</summary>
    internal const float DragDistance = 24;

    Hero? grabbed;
    Vector2 pressedAt;
    bool isDragging;
    ReadyHeroGrid? lit;

    static BattlePanel Panel => BattlePanel.Existing;

    static bool MayDrag => !BattleManager.GetInstance().IsTeamLocked && MayGrab;

    /// <summary>The lessons about placing want the menu used.</summary>
    static bool MayGrab => BattlePanel.CanArrange && !BattleManager.GetInstance().AutoHandle
        && !UIControlG.IsOnGuideControl && !Guide01Trigger3.IsRunning && !Guide04Extra.IsRunning && !SellCardGuide.IsRunning
        && UIControlG.CanResponseKeyControlUITV
        && Front is BattlePanel or BattleChooseCardPanel { KeepsKeysOff: false } or TeamPanel { current: null };

    /// <summary>Back may have put the hero down meanwhile, the time run out, or a dialog come over the board.</summary>
    static bool MayDrop => BattlePanel.CanArrange && Front is TeamPanel { current: not null };

    bool HasWandered(Vector2 point) => Vector2.Distance(point, pressedAt) > DragDistance;

    /// <returns>Whether the event belongs to a drag.</returns>
    bool Drag(PointerAction action, Vector2 point)
    {
        if (action == PointerAction.Down)
        {
            grabbed = MayGrab ? HeroToGrab(point) : null;
            pressedAt = point;
        }
        else if (action == PointerAction.Move && grabbed != null && HasWandered(point))
        {
            isDragging = !Preparation.RefusesToMove() && MayGrab && TeamPanel.GetInstance().BeginDrag(grabbed);
            grabbed = null;
        }

        if (action == PointerAction.Up) grabbed = null;
        if (!isDragging) return false;

        isDragging = action != PointerAction.Up;
        var (cell, seat) = PlaceAt(point);
        Light(isDragging && MayDrop && TeamPanel.Current?.MayWithdraw == true ? seat : null);
        if (isDragging) TeamPanel.Current?.DragTo(point, cell);
        else TeamPanel.Current?.EndDrag(MayDrop ? cell : null, MayDrop ? seat : null);
        return true;
    }

    /// <summary>Beside the offer, the lowest cells reach into the bench. There the nearer place counts.</summary>
    static (Grid? Cell, ReadyHeroGrid? Seat) PlaceAt(Vector2 point)
    {
        var cell = CellAt(point);
        var seat = SeatAt(point);
        if (cell == null || seat == null) return (cell, seat);
        bool isOnBoard = Vector2.Distance(point, PointOf(cell)) < Vector2.Distance(point, seat.HeroCenter);
        return isOnBoard ? (cell, null) : (null, seat);
    }

    /// <summary>Shows which place of the bench would take the hero.</summary>
    void Light(ReadyHeroGrid? seat)
    {
        if (seat == lit) return;
        lit?.Light(false);
        lit = seat;
        lit?.Light(true);
    }

    static Hero? HeroToGrab(Vector2 point)
    {
        var button = UiRoot.Instance.Pointer.TargetAt(point);
        if (SeatAt(point) is { } seat && (button == null || button == seat.gcom)) return seat.hero;
        return button == null ? (HeroAt(point) ?? CellAt(point))?.GetFirstHero() : null;
    }

    static ReadyHeroGrid? SeatAt(Vector2 point) =>
        Panel.readyherolist.Find(seat => seat.unlock && seat.gcom.ActiveInScene && seat.gcom.RootBounds.Contains(point.X, point.Y));
}

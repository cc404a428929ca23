/*
 * Lets the pointer drag units on and off the team, beside the clicks that the rest of the class
 * handles. Drag reads the pointer's events: a press remembers the unit, a long enough move lifts a
 * likeness of it, and the release drops it. Drop changes the team, saves it and has RefreshSelf
 * redraw the stones.
 */
using System.Numerics;
using Lampshore.Engine.Ui;
using static Lampshore.Game.TowerRun;

namespace Lampshore.Game;

// Dragging a unit from the cards to a stone, from one stone to another, or back to the cards.
public sealed partial class BCReadyPanel
{
    /// <summary>The pointer holds the unit at its chest.</summary>
    const float Grip = 60;

    /// <summary>
    /// Set from press to release. The likeness exists only once the press has become a drag, which
    /// is how the release tells a drag from a click.
    /// </summary>
    CardGroup? held;
    UiGraph? likeness;
    Vector2 pressedAt;

    void Drag()
    {
        foreach (var (action, point, _) in Input.PointerEvents)
        {
            if (action == PointerAction.Down)
            {
                held = control.TakesPointer ? UnitAt(point) : null;
                pressedAt = point;
            }
            else if (action == PointerAction.Move && held != null)
            {
                if (likeness == null && Vector2.Distance(point, pressedAt) > BoardPointer.DragDistance) Lift(held);
                // With the pointer at (100, 200) in the panel, the likeness stands at (100, 260),
                // as y grows downwards.
                likeness?.XY = gcom.FromRoot(point) + new Vector2(0, Grip);
            }
            else if (action == PointerAction.Up)
            {
                likeness?.Destroy();
                // A press that never moved far enough has no likeness, so it changes nothing here
                // and is left to the click handlers.
                if (likeness != null && held != null) Drop(held, point);
                likeness = null;
                held = null;
            }
        }
    }

    /// <summary>
    /// Looks among the cards first, then on the stones, where StoneAt may hand -1 to MemberAt. The
    /// fallen cannot be lifted.
    /// </summary>
    CardGroup? UnitAt(Vector2 point)
    {
        var target = UiRoot.Instance.Pointer.TargetAt(point);
        if (target == null) return null;
        var card = itemlist.Find(icon => icon.gcom == target)?.cardgroup ?? MemberAt(StoneAt(point));
        return card != null && IsAlive(card) ? card : null;
    }

    /// <summary>-1 for none.</summary>
    int StoneAt(Vector2 point) => selfherolist.FindIndex(stone =>
    {
        var box = stone.gcom.RootBounds;
        // The figure rises above its stone, so the box is extended upwards by the part that takes
        // touches.
        box.Top -= stone.gcom.TouchAbove;
        return box.Contains(point.X, point.Y);
    });

    void Lift(CardGroup held)
    {
        // Drops the pending press, so that the release does not also count as a click and move the
        // unit twice.
        UiRoot.Instance.Pointer.ForgetPress();
        likeness = gcom.AddChild(new UiGraph());
        AdventureLooks.Stand(likeness, new(held.heroinfo.id, held.ishero == 1), Stars, MemberZoom, TallestMember);
    }

    /// <summary>
    /// A stone takes the unit at that very place, and the card list takes a member off the team.
    /// Let go anywhere else, the unit stays as it was and nothing is saved.
    /// </summary>
    void Drop(CardGroup held, Vector2 point)
    {
        int stone = StoneAt(point);
        if (stone >= 0) PutOnTeam(held, stone);
        else if (IsOnTeam(held) && gcom.List("cardlist").RootBounds.Contains(point.X, point.Y)) TakeOffTeam(held);
        else return;
        Audio.PlaySound("battle/SE_CARD_PICK");
        Save.SaveBCTeam();
        ShowHint(held);
        RefreshSelf();
    }
}

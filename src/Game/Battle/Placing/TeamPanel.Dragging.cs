using System.Numerics;

namespace Lampshore.Game;

// A hero that the pointer drags, see BoardPointer.
public sealed partial class TeamPanel
{
    /// <summary>It is open for one drag only, and leaves the camera alone: the board must not move under the pointer.</summary>
    bool isOnlyForDrag;

    /// <summary>Where the likeness hangs while the pointer is over no cell.</summary>
    Vector2? looseAt;

    /// <returns>Whether the hero is in hand now.</returns>
    internal bool BeginDrag(Hero hero)
    {
        var viewed = BattleManager.Viewed;
        int slot = viewed.readyherolist.IndexOf(hero) + 1;
        if (slot == 0 && !viewed.myherolist.Contains(hero)) return false;

        isOnlyForDrag = !IsShow();
        if (slot > 0)
        {
            viewed.TakeFromBench(slot);
        }
        else
        {
            OpenByTeam(grid: hero.currentgrid);
            PickUp(currentbtn);
        }
        GetController("drag").IsOn = isOnlyForDrag;
        return true;
    }

    /// <summary>The cursor marks where the hero would come to stand: away from the board that is where it came from.</summary>
    internal void DragTo(Vector2 point, Grid? cell)
    {
        if (current == null) return;
        looseAt = cell == null ? point : null;
        if ((cell ?? oriteambtn?.grid) is { } goal) Focus(goal);
    }

    /// <summary>Let go over the bench, the hero in hand would leave the board.</summary>
    internal bool MayWithdraw => oriteambtn != null && TeamBtn.MayPart;

    /// <summary>Wherever the hero cannot go, it goes back to where it came from.</summary>
    /// <param name="seat">The place of the bench over which it was let go.</param>
    internal void EndDrag(Grid? cell, ReadyHeroGrid? seat)
    {
        var hero = current;
        var origin = oriteambtn;
        if (cell != null && cell != origin?.grid) ButtonOf(cell).OnClick();
        if (current != null) PutBack();
        if (cell == null && seat != null && hero != null && TeamBtn.MayPart)
            origin?.Withdraw(hero, seat.hero == null ? seat.id - 1 : BattleField.AnySlot);
        if (!isOnlyForDrag || !IsShow()) return;
        if (Offer is { } offer) offer.TakeFocusBack();
        else LeaveForBar(button: null); // which the pointer has never left
    }
}

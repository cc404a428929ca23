using System.Numerics;
using SkiaSharp;

namespace Lampshore.Game;

// A hero in hand. The unit stays where it is until it is dropped; a glinting likeness follows the cursor.
public sealed partial class TeamPanel
{
    /// <summary>The cell at which the lesson about deploying points while the board has room.</summary>
    const int LessonButton = 16;

    const float BrightestGlint = .4f, GlintSpeed = .8f, FollowRate = 25;

    /// <summary>The hero in hand; none while the player browses.</summary>
    public Hero? current;

    /// <summary>Where a hero of the board was picked up; none for one of the bench.</summary>
    TeamBtn? oriteambtn;

    Action<Grid>? overAct;
    UiGraph graph;

    bool BoardIsFull => !this.field.BoardHasRoom;

    /// <summary>Takes a hero of the bench in hand.</summary>
    public void OpenByHandCard(Hero hero, Action<Grid> dropped)
    {
        Show(true);
        SetWrapper(hero, dropped);
        Panel.RefreshHeroCount(field, BoardIsFull ? 0 : 1);
        if (!Guide01Trigger3.IsRunning)
        {
            var free = field.SetOnChooseDefaultGrid(hero.heroinfo.id);
            MoveTo(free != null && BoardIsFull ? NearestHero(free) : free);
        }
        else
        {
            UIControlG.IsOnGuideControl = false;
            MoveTo(BoardIsFull ? field.myherolist[0].currentgrid : teambtnlist[LessonButton].grid);
        }
        graph.XY = currentbtn.gcom.RootCenter;
        Guide01Trigger3.Resume();
    }

    /// <summary>Nothing is in hand any more.</summary>
    public void ClearGraph()
    {
        if (current == null) return;
        graph.Host(null);
        current.ToAlpha(false);
        current = null;
        overAct = null;
        looseAt = null;
        oriteambtn = null;
        if (field == BattleField.current) Panel.RefreshHeroCount(field, 0);
    }

    /// <summary>On a full board a hero of the bench can only take another's place.</summary>
    internal bool HasRoomOn(Grid cell) => oriteambtn != null || !cell.IsEmpty() || !BoardIsFull;

    internal void PickUp(TeamBtn origin)
    {
        if (origin.Hero is not { } hero) return;
        SetWrapper(hero, cell => field.MoveHero(hero, cell));
        oriteambtn = origin;
        origin.OnChoose();
        graph.XY = origin.gcom.RootCenter;
        Guide04Extra.Resume();
    }

    internal void Drop(Grid cell)
    {
        if (overAct is not { } dropped) return;
        if (!HasRoomOn(cell))
        {
            Ui.Notice("当前上阵英雄已满无法上阵，仅可以替换");
            return;
        }
        Audio.PlaySound("battle/SE_CARD_PICK");
        Ui.Inform(cell.IsEmpty() ? "换位成功" : "替换成功");
        ClearGraph();
        dropped(cell);
        if (Guide01Trigger3.IsRunning || Guide04Extra.IsRunning) GetController("c1").Page = "hero";
        else currentbtn.OnChoose();
    }

    Grid? NearestHero(Grid cell) =>
        field.myherolist.Select(hero => hero.currentgrid).MinBy(other => (other.Position - cell.Position).Length());

    void PutBack()
    {
        var origin = oriteambtn;
        int slot = field.readyherolist.IndexOf(current) + 1;
        ClearGraph();
        if (origin != null)
        {
            Focus(origin.grid);
            origin.OnChoose();
            return;
        }
        Show(false);
        if (Offer is { } offer) offer.LeaveForBench(slot);
        else Panel.FocusBenchSlot(slot);
    }

    void SetWrapper(Hero hero, Action<Grid> dropped)
    {
        current = hero;
        overAct = dropped;
        field.RefreshArea(GridType.CANCHOOSE, Enemy: false);
        hero.ToAlpha(true);

        var likeness = hero.isHero ? GameManager.InitHero(hero.heroinfo.id, hero.star) : GameManager.InitMonster(hero.heroinfo.id);
        likeness.Speed = 0;
        graph.Host(likeness.Owner, hero.heroinfo.scale * BoardLayout.UnitScale);
    }

    void FollowCursor()
    {
        if (graph.Figure is not { } likeness) return;
        graph.XY = Vector2.Lerp(graph.XY, looseAt ?? currentbtn.gcom.RootCenter, Math.Min(FollowRate * Time.RealDelta, 1));
        graph.SetScale(BoardPointer.WidthOf(Cell) / BoardLayout.CellWidth);
        float glint = Math.Abs((float)(Time.Real * GlintSpeed % (2 * BrightestGlint)) - BrightestGlint);
        likeness.Tint = new() { Color = SKColors.White, FillColor = SKColors.White, FillPhase = glint };
    }
}

using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// The mouse on the own half. Cells are six-sided and heroes stand in front of those behind them, so no box could say what is meant.
/// It lives on the battle's screen, and a click on a hero opens the board's cursor there, as if the remote had walked to it.
/// </summary>
public sealed partial class BoardPointer : Component
{
    /// <summary>Half a hero's width and its height, and how far from a cell's middle it is still meant; in widths of a cell.</summary>
    const float BodyReach = .33f, BodyHeight = 1.05f, CellReach = .62f;

    /// <summary>A pointer that only passes over a hero opens no sheet.</summary>
    const float SecondsToRead = .2f;

    /// <summary>A press that stays so long on a hero is no click: a finger has no other way to read his sheet.</summary>
    const float SecondsToHold = .4f;

    /// <summary>The hero on whom the pointer rests, and since when; and the one whose sheet it has opened.</summary>
    Hero? pointedAt, read;
    double pointedSince;

    /// <summary>The press that goes on has opened a sheet.</summary>
    bool isReading;

    static GPanelBase? Front => UIControlG.Front;

    /// <summary>The width of a cell on the screen.</summary>
    public static float WidthOf(Grid cell) =>
        Vector2.Distance(PointOf(cell), Camera.Main.WorldToScreen(cell.Position + Vector3.UnitX * BoardLayout.CellWidth));

    public static Vector2 PointOf(Grid cell) => Camera.Main.WorldToScreen(cell.Position);

    protected override void OnCreated() => UiRoot.Instance.Pointer.SceneAnswers = Answers;

    protected override void OnDestroyed() => UiRoot.Instance.Pointer.SceneAnswers = null;

    protected override void Update()
    {
        for (int i = 0; i < Input.PointerEvents.Count; i++)
        {
            var (action, point, _) = Input.PointerEvents[i];
            PointAt(MayDrag && Front is BattlePanel ? HeroToGrab(point) : null);
            if (action == PointerAction.Down)
            {
                isReading = false;
                pointedSince = Time.Real;
            }
            if (Drag(action, point) || UIControlG.NowShowControlUITV is not { TakesPointer: true } || !BattlePanel.CanArrange) continue;
            if (action == PointerAction.Wheel || UiRoot.Instance.Pointer.TargetAt(point) != null) continue;

            bool isClick = !isReading && (!HasWandered(point) || Front is TeamPanel { current: not null });
            bool clicks = action == PointerAction.Up && isClick;
            if (Front is TeamPanel team) Point(team, point, clicks);
            else if (Front is BattlePanel or BattleChooseCardPanel && clicks) OpenOnHero(point);
        }
        ReadSheet();
        if (Input.UsesPointer && !Input.PointerHeld && MayDrag && read == null) LeaveBench();
    }

    /// <summary>A press on the bench has put the focus there. The pointer has no use for it, and it may frame an empty place.</summary>
    static void LeaveBench()
    {
        if (!Panel.IsOnBench) return;
        if (BattleChooseCardPanel.IsOpen) BattleChooseCardPanel.Existing.TakeFocusBack();
        else Panel.FocusBar();
    }

    void PointAt(Hero? hero)
    {
        if (hero == pointedAt) return;
        pointedAt = hero;
        pointedSince = Time.Real;
    }

    /// <summary>Who points at a hero sees his sheet, as the remote does whose focus is on him.</summary>
    void ReadSheet()
    {
        if (Front is DirChoosePanel) return; // it leaves the sheet of a hero on the bench open
        if (Front is not BattlePanel || !MayDrag)
        {
            if (read != null && Front is not TeamPanel) BattlePanel.Current?.ShowHeroDetial(null); // the board's cursor shows one itself
            pointedAt = null;
            read = null;
        }
        else if (pointedAt != null)
        {
            float patience = Input.PointerHeld ? SecondsToHold : SecondsToRead;
            if (pointedAt != read && Time.Real - pointedSince >= patience) Show(pointedAt);
        }
        else if (Panel.IsHeroDetialShown && (read != null || Input.UsesPointer))
        {
            Show(null);
        }

        void Show(Hero? hero)
        {
            read = hero;
            isReading = hero != null && Input.PointerHeld;
            if (isReading) UiRoot.Instance.Pointer.ForgetPress();
            Panel.ShowHeroDetial(hero, needHide: false);
        }
    }

    /// <summary>Would a click at that point, where no button lies, pick up or put down a hero?</summary>
    bool Answers(Vector2 point) => Front is TeamPanel { current: not null } ? CellAt(point) != null : MayDrag && HeroToGrab(point) != null;

    static void Point(TeamPanel team, Vector2 point, bool clicks)
    {
        var cell = team.current == null ? HeroAt(point) ?? CellAt(point) : CellAt(point);
        if (cell != null) team.Focus(cell);
        if (!clicks) return;
        if (cell != null) team.currentbtn.OnClick();
        else team.ClickBeside(point);
    }

    static void OpenOnHero(Vector2 point)
    {
        if ((HeroAt(point) ?? CellAt(point)) is not { } cell || cell.IsEmpty() || Preparation.RefusesToMove()) return;
        TeamPanel.GetInstance().OpenByTeam(grid: cell);
        TeamPanel.Existing.currentbtn.OnClick();
    }

    /// <summary>The cell of the foremost hero whose body is there.</summary>
    static Grid? HeroAt(Vector2 point) => BattleManager.Viewed.myherolist.Select(hero => hero.currentgrid)
        .Where(cell => (point - PointOf(cell)) / WidthOf(cell) is { X: > -BodyReach and < BodyReach, Y: > -BodyHeight and < 0 })
        .MaxBy(cell => cell.yindex);

    static Grid? CellAt(Vector2 point)
    {
        var nearest = BattleManager.Viewed.UpHeroGrids.Where(cell => !cell.hidden).MinBy(cell => Vector2.Distance(point, PointOf(cell)));
        return nearest?.xindex < BoardLayout.FirstRivalColumn && Vector2.Distance(point, PointOf(nearest)) < WidthOf(nearest) * CellReach
            ? nearest
            : null;
    }
}

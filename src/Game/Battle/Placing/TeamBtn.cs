/*
 * Links one board cell to a button that can take the focus. Focus runs OnChoose, which reports to
 * the panel and then paints the cell. A press runs OnClick, which drops the hero in hand, opens
 * the menu of the hero standing here, or plays a refusal. Menu choices act through the panel or
 * the field.
 */
using System.Numerics;

namespace Lampshore.Game;

/// <summary>The cursor's place over one cell of the own half, and what pressing it does. That of a hidden cell is never shown.</summary>
public sealed class TeamBtn : GPanelBase
{
    const int InFrontOfAll = 1000;

    static readonly Vector2 menuOffset = new(0, -60);

    public readonly Grid grid;
    public readonly TVBtnG btng;

    readonly TeamPanel panel;

    internal TeamBtn(UiComponent component, Grid grid, TeamPanel panel)
    {
        this.grid = grid;
        this.panel = panel;
        Init(component);
        // A hidden cell still gets its button, because the panel finds buttons by row * Columns +
        // column and a gap would shift the later ones.
        gcom.Visible = !grid.hidden;
        gcom.Touchable = false; // the mouse is the BoardPointer's
        gcom.SetClick(OnClick);
        btng = UIManager.AddTvBtnG(gcom);
        btng.tvonchoose = OnChoose;
        btng.tvchoosefalse = () => grid.Refresh(Hero != null ? GridType.HASHERO : GridType.CANCHOOSE);
    }

    public Hero? Hero => grid.GetFirstHero();

    /// <summary>Heroes may leave the board, for the bench or for sale.</summary>
    internal static bool MayPart => !BattleManager.GetInstance().HasFixedTeam && BattleManager.KnowsArranging;

    BattleField Field => grid.field;

    public void RefreshPos()
    {
        gcom.Center = BoardPointer.PointOf(grid);
        gcom.SetScale(BoardPointer.WidthOf(grid) / gcom.Width);
    }

    public void OnChoose()
    {
        panel.OnChoose(this);
        if (panel.current != null)
        {
            // With a bench hero in hand and a full board, an empty cell is refused, while an
            // occupied one accepts the swap.
            GetController("c1").Page = panel.HasRoomOn(grid) ? "placing" : "refused";
            grid.Refresh(panel.HasRoomOn(grid) ? GridType.CHOSEN2 : GridType.CHOSEN3);
            BattleScreen.Current.ShowHeroDetial(null);
            return;
        }
        GetController("c1").Page = "browsing";
        BattleScreen.Current.ShowHeroDetial(BattleChooseCardPanel.IsOpen ? null : Hero);
        if (Hero == null)
        {
            Field.RefreshArea(GridType.CANCHOOSE, Enemy: false);
            return;
        }
        // The area is painted before this cell, so that CHOSEN is what remains here.
        Field.RefreshArea(GridType.CANTUSE, Enemy: false, hideunused: true, chooseId: Hero.heroinfo.id);
        grid.Refresh(GridType.CHOSEN);
    }

    public void OnClick()
    {
        if (grid.hidden) return;
        // A drag can end on a cell without the focus, and Drop finishes by repainting the panel's
        // current button, so the cursor moves here first.
        panel.Focus(grid);
        Hero?.ToGray(0);
        if (panel.current != null) panel.Drop(grid);
        else if (Hero is { } hero) OpenMenu(hero);
        else Audio.PlaySound("ui/cant");
    }

    void OpenMenu(Hero hero)
    {
        bool inLesson = Guide04Extra.IsRunning;
        bool mayPart = MayPart && !inLesson;
        var menu = DirChoosePanel.GetInstance();
        menu.Refresh(() => gcom.RootCenter + menuOffset, left: Move, ok: inLesson ? Move : null,
            down: mayPart ? () => Withdraw(hero) : null, right: mayPart ? () => AskToSell(hero) : null);
        menu.ShowPrice($"+{BattleField.PriceOf(hero)}");
        menu.backLocked = inLesson;
        BattleScreen.Current.ShowHeroDetial(null);

        // The old order is kept for closing: 12 becomes 1012 while the menu is open, then 12
        // again.
        int order = hero.skeleton.SortingOrder;
        hero.skeleton.SortingOrder += InFrontOfAll;
        menu.closeAct = () => hero.skeleton.SortingOrder = order;

        void Move() => panel.PickUp(this);
    }

    internal void Withdraw(Hero hero, int slot = BattleField.AnySlot)
    {
        if (Field.IsHandCardOverMax())
        {
            Ui.Notice("当前备战区英雄已满无法下阵");
            return;
        }
        Field.Withdraw(hero, slot);
        // Moving a hero by hand ends the chosen formation.
        Field.formationInfoVo.Reset();
        Audio.PlayPackageSound("z_ui_guanbi", "Lib");
        OnChoose();
    }

    void AskToSell(Hero hero)
    {
        if (hero.star < Hero.MostStars) Sell();
        else Preparation.ConfirmSale(Sell);

        void Sell()
        {
            Field.SellFromBoard(hero);
            // The confirmation may be answered after this button is gone; the sale still counts,
            // but there is nothing left to repaint.
            if (gcom.Exists()) OnChoose();
        }
    }
}

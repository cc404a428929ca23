/*
 * Fills a list button from a formation and passes its clicks on to the panel, which does the work
 * and names the places for the plan. The constructor sets what stays the same. Refresh has to be
 * called whenever the applied choice changes, as nothing here listens for that.
 */
using System.Numerics;

namespace Lampshore.Game;

/// <summary>One formation of the list: its plan, what it is good for and, while it is applied, who gets a place first.</summary>
public sealed class FormationItem
{
    /// <summary>Of the cells of the little plan.</summary>
    static readonly Vector2 pitch = new(24, 19), firstCell = new(23, 14);

    public readonly Formation formation;
    public readonly UiComponent button;
    public readonly TVBtnG tvBtnG;

    /// <summary>Applies it.</summary>
    public readonly Action clickAction;

    public FormationItem(UiComponent button, Formation formation, FormationPanel panel)
    {
        this.button = button;
        this.formation = formation;
        clickAction = () => panel.Pressed(this);
        button.SetClick(() =>
        {
            clickAction();
            Ui.Inform("布阵成功");
        });
        tvBtnG = UIManager.AddTvBtnG(button);
        tvBtnG.Preview(() => panel.Chosen(this));
        // The type is both the number in the child's name and the value given to SetPriority, so
        // the constants have to match the component's names.
        foreach (int type in (int[])[Formation.ByRating, Formation.ByQuality, Formation.ByVocation])
            button.Child($"priority{type}").SetClick(() => panel.SetPriority(formation, type));

        button.Title = formation.name;
        button.Text("des").Text = formation.des;
        button.Text("tendency").Text = formation.tendency;
        foreach (var (place, (row, column)) in panel.PlacesIn(formation).Select(cell => (cell.X, cell.Y)).Index())
        {
            var mark = button.Child($"plan.place{place}");
            // X is the row and Y the column. Odd rows shift half a cell to the left: row 1, column
            // 2 gives x = 23 + 24 * 1.5 = 59 and y = 14 + 19 = 33.
            mark.Center = firstCell + pitch * new Vector2(column - row % 2 / 2, row);
            mark.Visible = true;
        }
    }

    public void Refresh(FormationInfoVo choice)
    {
        bool applied = choice.id == formation.id;
        button.Controller("c2").IsOn = applied;
        button.Controller("PriorityType").Index = applied ? choice.priorityType : Formation.NoPriority;
    }
}

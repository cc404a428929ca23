namespace Lampshore.Game;

/// <summary>Lays rows of scattered buttons into a focus table, so that each arrow leads where the eye expects.</summary>
static class HubFocus
{
    /// <summary>From the end of a row, a button of another row lies "that way" when it is at least so far to the side.</summary>
    const float ClearlyAside = 240;

    /// <param name="rows">From top to bottom, each from left to right, none empty.</param>
    public static void Arrange(ControlUITVG table, List<UiComponent[]> rows, UiComponent first)
    {
        int columns = rows.Max(row => row.Length);
        List<UiComponent?> cells = [.. rows.SelectMany(row => row.Concat(new UiComponent?[columns - row.Length]))];
        table.Fill(columns, cells, cells.IndexOf(first) % columns, cells.IndexOf(first) / columns);

        int CellOf(UiComponent? button) => button == null ? TVBtnG.NoAppointment : cells.IndexOf(button) + 1;
        foreach (var (y, row) in rows.Index())
        {
            foreach (var button in row)
            {
                var focus = UIManager.AddTvBtnG(button);
                focus.AppointUpBtn = CellOf(InLine(button, rows.ElementAtOrDefault(y - 1)));
                focus.AppointDownBtn = CellOf(InLine(button, rows.ElementAtOrDefault(y + 1)));
                focus.AppointLeftBtn = CellOf(button == row[0] ? Aside(button, cells, side: -1) : null);
                focus.AppointRightBtn = CellOf(button == row[^1] ? Aside(button, cells, side: 1) : null);
            }
        }
    }

    static UiComponent? InLine(UiComponent from, UiComponent[]? row) =>
        row?.MinBy(other => Math.Abs(other.RootCenter.X - from.RootCenter.X));

    static UiComponent? Aside(UiComponent from, List<UiComponent?> cells, int side) => cells.OfType<UiComponent>()
        .Where(other => (other.RootCenter.X - from.RootCenter.X) * side >= ClearlyAside)
        .MinBy(other => (other.RootCenter - from.RootCenter).Length());
}

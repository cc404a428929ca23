namespace Lampshore.Game;

// Lists and other areas of a screen.
public sealed partial class ControlUITVG
{
    /// <summary>Rows of different lengths. The last button of a short row fills it, so up and down always find one.</summary>
    public ControlUITVG FillRows(IReadOnlyList<IReadOnlyList<UiObject>> rows, int startX = 0, int startY = 0)
    {
        int widest = rows.Select(row => row.Count).DefaultIfEmpty().Max();
        var cells = rows.SelectMany(row => row.Concat(Enumerable.Repeat(row.LastOrDefault(), widest - row.Count)));
        return Fill(widest, cells, startX, startY);
    }

    /// <summary>Makes the table an area that lies on that side of this one: arrows lead there and back, and so does Back.</summary>
    /// <param name="area">None leaves that side empty.</param>
    public void Adjoin(enterKey side, ControlUITVG? area)
    {
        if (area != null)
        {
            area.fromUI = fromUI ?? this;
            area.backAction = TakeFocusBack;
        }
        switch (side)
        {
            case enterKey.Up: (upControl = area)?.downControl = this; break;
            case enterKey.Down: (downControl = area)?.upControl = this; break;
            case enterKey.Left: (leftControl = area)?.rightControl = this; break;
            default: (rightControl = area)?.leftControl = this; break;
        }
    }

    /// <summary>Takes the focus from another area of its screen, unless it has no buttons.</summary>
    public void Focus() => UIControlG.GetInstance().changeUIInPanel(Owner);

    /// <summary>Back from an area. Who uses the mouse has not walked there, and means the whole screen.</summary>
    public void TakeFocusBack()
    {
        Focus();
        if (Input.UsesPointer) GoBack();
    }
}

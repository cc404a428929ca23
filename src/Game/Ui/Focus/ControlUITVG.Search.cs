namespace Lampshore.Game;

// Where an arrow leads.
public sealed partial class ControlUITVG
{
    /// <summary>Only appointed neighbours move the focus.</summary>
    public bool onlyDoAppointMove;

    /// <summary>A neighbour table replaces the top of the stack instead of becoming an area of it.</summary>
    public bool changtopuitv;

    readonly record struct Cell(int X, int Y);

    /// <summary>Moves the focus as that arrow would, without a sound and whatever action replaces it. False when it stayed.</summary>
    public bool simulationKey(enterKey direction) => Step(direction, sound: false);

    public bool JudgeLeft() => simulationKey(enterKey.Left);

    bool Step(enterKey direction, bool sound)
    {
        timeCounting = Time.Real;
        int appointed = nowBtn?.AppointedTowards(direction) ?? TVBtnG.NoAppointment;
        if (XCount == 0 || appointed == TVBtnG.Blocked) return false;

        Cell[] wish = appointed > 0 ? [new((appointed - 1) % XCount, (appointed - 1) / XCount)] : [];
        if (direction == enterKey.Down && wish is [var own] && At(own.X, own.Y) == nowBtn) return false;
        if (Land(wish, IsChoice, sound)) return true;
        if (onlyDoAppointMove) return false;
        if (Land(Straight(direction), IsChoice, sound)) return true;
        if (IrregularArray && Land(OtherRows(direction), button => button.IsAvailable, sound)) return true;
        if (NeighbourTowards(direction) is var neighbour && neighbour.Exists()) return HandOver(neighbour);
        if (Land(LastResort(direction), IsChoice, sound)) return true;

        Shake(direction);
        return false;
    }

    bool IsChoice(TVBtnG button) => button is { IsAvailable: true, canchoose: true } && button != nowBtn;

    /// <summary>Goes to the first of the cells whose button fits.</summary>
    bool Land(IEnumerable<Cell> cells, Predicate<TVBtnG> fits, bool sound)
    {
        foreach (var (x, y) in cells)
        {
            if (At(x, y) is not { } button || !fits(button)) continue;
            if (button == nowBtn) (nowX, nowY) = (x, y);
            else MoveTo(x, y);
            if (sound) OnMove();
            return true;
        }
        return false;
    }

    /// <summary>Along the row or column, nearest first; so the focus leaps over gaps and hidden buttons.</summary>
    IEnumerable<Cell> Straight(enterKey direction) => direction switch
    {
        enterKey.Up => Falling(nowY - 1, 0).Select(y => new Cell(nowX, y)),
        enterKey.Down => Rising(nowY + 1, YCount - 1).Select(y => new Cell(nowX, y)),
        enterKey.Left => Row(nowY, Falling(nowX - 1, 0)),
        _ => Row(nowY, Rising(nowX + 1, XCount - 1)),
    };

    IEnumerable<Cell> OtherRows(enterKey direction)
    {
        var above = Falling(nowY - 1, 0);
        var below = Rising(nowY + 1, YCount - 1);
        var rightwards = Rising(0, XCount - 1);
        var leftwards = Falling(XCount - 1, 0);
        return direction switch
        {
            enterKey.Up => above.SelectMany(y => Row(y, rightwards)),
            enterKey.Down => below.SelectMany(y => Row(y, Rising(nowX, XCount - 1).Concat(Falling(nowX - 1, 0)))),
            enterKey.Left => Straight(direction).Concat(above.SelectMany(y => Row(y, leftwards))),
            _ => Straight(direction).Concat(below.SelectMany(y => Row(y, rightwards))),
        };
    }

    IEnumerable<Cell> LastResort(enterKey direction) => nowBtn == null ? [] : direction switch
    {
        enterKey.Down => Row(nowY + 1, Falling(nowX, 1)), // into a shorter last row, but never its first column
        enterKey.Left when nowBtn.canEndToEnd => Row(nowY, Falling(XCount - 1, nowX + 1)),
        enterKey.Right when nowBtn.canEndToEnd => [new(0, nowY)],
        _ => [],
    };

    ControlUITVG? NeighbourTowards(enterKey direction) => direction switch
    {
        enterKey.Up => upControl,
        enterKey.Down => downControl,
        enterKey.Left => leftControl,
        _ => rightControl,
    };

    /// <summary>A neighbour without buttons leaves the focus here.</summary>
    bool HandOver(ControlUITVG target)
    {
        if (target.buttons.Count == 0 || !UIControlG.IsOnGuideControl && this != UIControlG.NowShowControlUITV) return false;
        Deselect();
        target.XInit = target.buttons[0] is { IsAvailable: true } ? 0 : 1;
        if (!target.isGetOldBut) target.Reset();
        if (changtopuitv) UIControlG.GetInstance().changeTopUI(target.Owner);
        else UIControlG.GetInstance().changeUIInPanel(target.Owner);
        OnMove();
        return true;
    }

    static IEnumerable<Cell> Row(int y, IEnumerable<int> columns) => columns.Select(x => new Cell(x, y));

    static IEnumerable<int> Rising(int first, int last) => Enumerable.Range(first, Math.Max(last - first + 1, 0));

    static IEnumerable<int> Falling(int first, int last) => Rising(last, first).Reverse();
}

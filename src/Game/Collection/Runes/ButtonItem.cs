namespace Lampshore.Game;

/// <summary>One socket of the page editor's board. The sockets take the colours in turn, and open in that order.</summary>
/// <param name="index">The slot, from 0.</param>
public sealed partial class ButtonItem(UiComponent board, int index)
{
    public const int Count = 24, Colours = 3;

    public readonly UiComponent gcom = board.Component($"{ColourOf(index)}{index / Colours + 1}");

    public RuneInfo? Rune { get; private set; }

    bool isOpen;

    public static ColorRune ColourOf(int slot) => ColorRune.red + slot % Colours;

    /// <param name="level">The account level of the page's owner.</param>
    /// <param name="fillable">The colours of which a rune is left to place.</param>
    public void Refush(RuneInfo? rune, int level, List<ColorRune> fillable)
    {
        isOpen = index < Data.GetRuneSlotUnlockCountByLevel(level);
        bool opensNext = index < Data.GetRuneSlotUnlockCountByLevel(level + 1);
        Rune = isOpen ? rune : null;
        gcom.Controller("c1").Page = Rune != null ? "rune" : isOpen ? "empty" : opensNext ? "next" : "locked";
        gcom.Icon = Rune?.GetIconUrl() ?? "";
        gcom.Text("n47").Text = $"{Rune?.Level}";
        gcom.Text("unlockText").Text = $"{level + 1}";
        GameManager.SetRedPointState(gcom, isOpen && Rune == null && fillable.Contains(ColourOf(index)));
    }

    public void OnClick()
    {
        if (isOpen) RunePanel.GetInstance().Open(ColourOf(index), index, gcom.RootBounds.Right, Rune?.ID ?? 0);
        else Ui.Notice($"该符文槽将在{Data.GetUnlockLevelByIndex(index + 1)}级解锁");
    }

    public void PlayPlaced()
    {
        int burst = ColourOf(index) switch { ColorRune.red => 3, ColorRune.blue => 2, _ => 1 };
        gcom.Graph("burst").Host(UIManager.InitFx($"StarExplosion{burst}", new(100)));
        gcom.Transition("placed").Play();
    }
}

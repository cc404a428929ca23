namespace Lampshore.Game;

/// <summary>The runes that the player holds: how many are left for a page, and making and breaking them.</summary>
public static class RuneStock
{
    public static int Held(RuneInfo rune) => Save.GetRuneSave(rune.ID)?.Count ?? 0;

    /// <summary>The copies that are not on that page. Every page draws on the whole stock.</summary>
    public static int Spare(RuneInfo rune, int page) => Held(rune) - Save.RunePageIndex(page).Count(slot => slot.ID == rune.ID);

    /// <summary>The runes of a colour that can still go onto that page, highest level first.</summary>
    public static List<RuneInfo> Spare(ColorRune colour, int page) =>
        [.. Data.GetColorRune(colour).Where(rune => Spare(rune, page) > 0).OrderByDescending(rune => rune.Level)];

    /// <summary>Some page would lose a copy if one were broken.</summary>
    public static bool IsInUse(RuneInfo rune) => Save.GetMaxCountUse(rune.ID) >= Held(rune);

    public static bool CanMake(RuneInfo rune) => Save.account.runepiece >= rune.composecost;

    public static bool Make(RuneInfo rune) => Save.Atomically(() =>
    {
        if (!CanMake(rune)) return false;
        Save.SubRunePiece(rune.composecost);
        Save.UpdateRuneSaveCount(rune.ID, 1);
        ReportMade(rune.Level);
        Save.CheckTaskByType(TaskType.RuneLevelCompose, 1, [rune.Level]);
        return true;
    });

    public static bool Break(RuneInfo rune) => Save.Atomically(() =>
    {
        if (Held(rune) < 1) return false;
        Save.AddRunePiece(rune.resolveget);
        Save.UpdateRuneSaveCount(rune.ID, -1);
        Save.UpdateRunePageResolve(rune.ID);
        Save.CheckTaskByType(TaskType.RuneDecompose, 1, [rune.Level], [true]);
        return true;
    });

    internal static void ReportMade(int level)
    {
        Save.CheckTaskByType(TaskType.ComposeRune, 1);
        Save.CheckTaskByType(TaskType.RuneComposeLevelOver, 1, [level], [true]);
    }
}

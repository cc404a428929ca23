namespace Lampshore.Game;

/// <summary>What three runes of one name and level would fuse into.</summary>
public sealed record FusedRune(int ID, string Name, ColorRune ColorType, string Icon, int Level, List<AttributeAdd> Proprety)
{
    const int MostBonuses = 2;

    /// <param name="divisor">By which the sum of their bonuses is divided.</param>
    public static FusedRune Of(RuneInfo[] runes, float divisor)
    {
        var first = runes[0];
        List<AttributeAdd> bonuses = [.. first.Proprety.Take(MostBonuses).Select(bonus => bonus.Clone())];
        foreach (var (index, bonus) in bonuses.Index())
            bonus.addvalue = MathF.Round(runes.Sum(rune => rune.Proprety[index].addvalue) / divisor * 10) / 10;
        return new(first.ID, first.Name, first.ColorType, first.GetIconUrl(), first.Level + 1, bonuses);
    }
}

/// <summary>
/// Fuses three runes into one of the next level. It is unfinished, and so nothing in the game leads here: the player has no way to fill
/// its places, and the save has no place for a rune that is not in the table, so it neither takes the three nor keeps the new one.
/// </summary>
public sealed class ComposePanel() : ScreenPanel<ComposePanel>("Rune", "Compose")
{
    const float LeastDivisor = 2, GreatestDivisor = 2.5f;

    public readonly RuneInfo?[] list = new RuneInfo?[3];

    RuneInfo[] Runes => [.. list.OfType<RuneInfo>()];

    public override void Init(UiComponent component)
    {
        base.Init(component);
        control = ControlUITVG.On(gcom).Fill(columns: 1, [gcom.Child("n17"), Bind("n7", Check)], startY: 1);
        control.backBtn = Bind("CloseBtn", Close);
    }

    void Check()
    {
        if (Refusal(Runes) is { } refusal) Ui.AddNoticePanel(refusal, showno: false, yesact: null);
        else if (Save.GetMaxCountUse(Runes[0].ID) > 0) Ui.AddNoticePanel("有符文已装配,继续合成将自动卸载", showno: true, Fuse);
        else Fuse();
    }

    string? Refusal(RuneInfo[] runes)
    {
        if (runes.Length < list.Length) return "三个才能合成";
        if (runes.DistinctBy(rune => (rune.Name, rune.Level)).Count() > 1) return "相同且等级也相同的符文才能合成";
        return runes[0].Level == RuneInfo.TopLevel ? "五级最高等级不可升级" : null;
    }

    void Fuse()
    {
        var runes = Runes;
        var fused = FusedRune.Of(runes, Rng.Range(LeastDivisor, GreatestDivisor));
        Save.Atomically(() =>
        {
            foreach (var rune in runes) Save.UnLoadPageRune(rune.ID);
            RuneStock.ReportMade(fused.Level);
        });
        Close();
        ComposeActionPanel.GetInstance().Open(runes);
    }
}

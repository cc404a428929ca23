namespace Lampshore.Game;

/// <summary>A line spoken before or after a helper appears.</summary>
public sealed class HeroHelpSystemDialog(DesignRow row) : BaseDialogInfo(row)
{
    public readonly int configId = row.Int("ConfigId");
    public readonly bool afterAppear = row.Flag("AfterAppear");
}

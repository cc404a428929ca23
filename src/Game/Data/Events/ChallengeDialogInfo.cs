namespace Lampshore.Game;

public enum DialogStep { LevelStart = 1, Round, LevelEnd }

/// <summary>A line spoken at some moment of an adventure stage.</summary>
public sealed class ChallengeDialogInfo(DesignRow row) : BaseDialogInfo(row)
{
    public readonly DialogStep dialogStep = (DialogStep)row.Int("DialogStep");

    /// <summary>Which moment of that kind; it begins with the stage.</summary>
    public readonly List<int> dialogStepExtra = row.Optional("DialogStepExtra").Ints();
}

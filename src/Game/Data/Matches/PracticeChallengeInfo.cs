namespace Lampshore.Game;

public enum PracticeType { BattleType, BossType }

/// <summary>An entry of the practice list.</summary>
public sealed class PracticeChallengeInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string icon = row.Text("Icon"), name = row.Text("Name");

    /// <summary>One text a line.</summary>
    public readonly List<string> des = row["Des"].Texts('/');

    /// <summary>The id of its <see cref="TrainInfo"/>.</summary>
    public readonly int practiceid = row.Int("PracticeID");

    public readonly PracticeType type = (PracticeType)row.Int("Type");
    public readonly List<Reward> rewards = row["Reward"].Rewards();
}

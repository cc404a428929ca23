namespace Lampshore.Game;

/// <summary>A line of a tutorial.</summary>
public sealed class GuideTextInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string guideText = row.Text("Dialog");

    /// <summary>The speaker's side.</summary>
    public readonly int pos = row.Int("LeftRight");

    public readonly RoleType roleType = (RoleType)row.Int("RoleType");
    public readonly string roleID = row.Text("RoleID");
}

/// <summary>A line of the story fight that opens the game.</summary>
/// <param name="whichSay">The speaker's side.</param>
public sealed record Guide00DialogInfo(int id, int whichSay, string context);

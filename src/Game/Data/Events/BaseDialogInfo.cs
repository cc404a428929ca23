namespace Lampshore.Game;

/// <summary>What kind of figure speaks a line.</summary>
public enum RoleType { ChessPlayer = 1, Hero, Monster, Npc }

/// <summary>A line of story dialogue.</summary>
public abstract class BaseDialogInfo(DesignRow row)
{
    public readonly int id = row.Int("Id");
    public readonly TeamType teamType = (TeamType)row.Int("TeamType");

    /// <summary>The words: "{0}" stands for the player's nickname, "{1}" for the guide's name.</summary>
    public readonly string context = row.Text("Context");

    public readonly RoleType roleType = (RoleType)row.Int("RoleType");
    public readonly int roleId = row.Int("RoleId"), roleSkin = row.Int("RoleSkin");
}

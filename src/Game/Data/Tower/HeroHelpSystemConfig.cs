namespace Lampshore.Game;

/// <summary>When a helper joins.</summary>
public enum HeroHelpType { Start = 1, Lose, DeadCount, Join }

/// <summary>Where the offer that comes with a helper leads.</summary>
public enum JumpType { Null, Shop, Activity }

/// <summary>A hero who joins the player's side in the battle of one node.</summary>
public sealed class HeroHelpSystemConfig(DesignRow row)
{
    public readonly int id = row.Int("Id");
    public readonly HeroHelpType type = (HeroHelpType)row.Int("Type");

    /// <summary>For <see cref="HeroHelpType.DeadCount"/>: how many of the player's heroes have to fall first.</summary>
    public readonly int typeExtra = row.Int("TypeExtra");

    public readonly int heroId = row.Int("HeroId"), heroStar = row.Int("HeroStar"), heroLevel = row.Int("HeroLevel");
    public readonly int personalEquipLv = row.Int("PersonalEquipLv");
    public readonly List<int> AwakeLvList = [];
    public readonly bool heroFullMp = row.Flag("HeroFullMp");
    public readonly int giftId = row.Int("GiftId");
    public readonly JumpType jumpType = (JumpType)row.Int("JumpType");
}

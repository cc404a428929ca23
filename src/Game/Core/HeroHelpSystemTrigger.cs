namespace Lampshore.Game;

/// <summary>A hero has helped in a battle; the adventure map then offers the way to where that hero can be had.</summary>
public sealed record HeroHelpSystemTrigger(int heroId, JumpType jumpType);

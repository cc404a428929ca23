namespace Lampshore.Game;

/// <summary>Holds the place of a fight mode that the game does not have. It does nothing, and nothing makes one.</summary>
public sealed class SoulFightPanel : Component;

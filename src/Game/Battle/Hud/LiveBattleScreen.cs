namespace Lampshore.Game;

/// <summary>
/// The battle as a player sees it: hands what the rules tell and ask on to the panels. Each feature keeps its overrides in a file of
/// its own, beside its panels.
/// </summary>
public sealed partial class LiveBattleScreen : BattleScreen;

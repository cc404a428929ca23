/*
 * Declares BattleTestPanel as an UnbuiltScreen and adds no members of its own.
 */
namespace Lampshore.Game;

public sealed class BattleTestPanel : UnbuiltScreen<BattleTestPanel>;

/*
 * Declares the panel on UnbuiltScreen, with no members of its own.
 */
namespace Lampshore.Game;

public sealed class RankChangePanel : UnbuiltScreen<RankChangePanel>;

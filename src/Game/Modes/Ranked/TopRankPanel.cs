/*
 * Derives from UnbuiltScreen and adds nothing of its own.
 */
namespace Lampshore.Game;

public sealed class TopRankPanel : UnbuiltScreen<TopRankPanel>;

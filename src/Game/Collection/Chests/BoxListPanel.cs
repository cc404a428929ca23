/*
 * Adds nothing to UnbuiltScreen, from which all its behaviour comes.
 */
namespace Lampshore.Game;

public sealed class BoxListPanel : UnbuiltScreen<BoxListPanel>;

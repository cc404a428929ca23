/*
 * Adds nothing to UnbuiltScreen, so its behaviour is the base's alone.
 */
namespace Lampshore.Game;

public sealed class PushPanel : UnbuiltScreen<PushPanel>;

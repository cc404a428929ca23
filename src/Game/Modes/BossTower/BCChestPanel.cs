/*
 * Declares a screen that adds no members to UnbuiltScreen's own.
 */
namespace Lampshore.Game;

public sealed class BCChestPanel : UnbuiltScreen<BCChestPanel>;

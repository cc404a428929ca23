/*
 * Adds no member of its own to UnbuiltScreen, which takes it as type argument.
 */
namespace Lampshore.Game;

public sealed class TrainHeroPanel : UnbuiltScreen<TrainHeroPanel>;

/*
 * A screen with no members of its own, resting on UnbuiltScreen.
 */
namespace Lampshore.Game;

public sealed class CardGainWayPanel : UnbuiltScreen<CardGainWayPanel>;

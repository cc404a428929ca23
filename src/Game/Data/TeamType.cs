/*
 * Tells the two sides apart; SELF is zero, so an unset field holds it.
 */
namespace Lampshore.Game;

public enum TeamType { SELF, RIVAL }

/*
 * Declares a third lesson on UnbuiltLesson, likewise with an empty body.
 */
namespace Lampshore.Game;

public sealed class TeamChooseGuide3 : UnbuiltLesson<TeamChooseGuide3>;

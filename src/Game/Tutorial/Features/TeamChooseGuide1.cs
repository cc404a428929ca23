/*
 * Declares a lesson on the UnbuiltLesson base, adding no members.
 */
namespace Lampshore.Game;

public sealed class TeamChooseGuide1 : UnbuiltLesson<TeamChooseGuide1>;

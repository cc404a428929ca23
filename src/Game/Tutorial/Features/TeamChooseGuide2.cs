/*
 * Declares a second lesson on UnbuiltLesson, with no own steps.
 */
namespace Lampshore.Game;

public sealed class TeamChooseGuide2 : UnbuiltLesson<TeamChooseGuide2>;

namespace Lampshore.Game;

public sealed class TeamChooseGuide2 : Lesson<TeamChooseGuide2>;

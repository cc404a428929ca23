namespace Lampshore.Game;

public sealed class TeamChooseGuide1 : Lesson<TeamChooseGuide1>;

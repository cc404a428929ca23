namespace Lampshore.Game;

public sealed class TeamChooseGuide3 : Lesson<TeamChooseGuide3>;

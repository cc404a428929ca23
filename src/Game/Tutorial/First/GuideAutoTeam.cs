namespace Lampshore.Game;

public sealed class GuideAutoTeam : Lesson<GuideAutoTeam>;

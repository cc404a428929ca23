namespace Lampshore.Game;

public sealed class GuideAutoTeam : UnbuiltLesson<GuideAutoTeam>;

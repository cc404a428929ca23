namespace Lampshore.Game;

public sealed class RuneGuide : Lesson<RuneGuide>;

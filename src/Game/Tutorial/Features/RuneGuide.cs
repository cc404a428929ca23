namespace Lampshore.Game;

public sealed class RuneGuide : UnbuiltLesson<RuneGuide>;

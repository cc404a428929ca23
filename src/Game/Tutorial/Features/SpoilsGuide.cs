namespace Lampshore.Game;

public sealed class SpoilsGuide : Lesson<SpoilsGuide>;

namespace Lampshore.Game;

public sealed class SpoilsGuide : UnbuiltLesson<SpoilsGuide>;

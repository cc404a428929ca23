namespace Lampshore.Game;

public sealed class SummonGuide : UnbuiltLesson<SummonGuide>;

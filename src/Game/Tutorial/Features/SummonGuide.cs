namespace Lampshore.Game;

public sealed class SummonGuide : Lesson<SummonGuide>;

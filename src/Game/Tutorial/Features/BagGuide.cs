namespace Lampshore.Game;

public sealed class BagGuide : Lesson<BagGuide>;

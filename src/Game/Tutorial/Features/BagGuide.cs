namespace Lampshore.Game;

public sealed class BagGuide : UnbuiltLesson<BagGuide>;

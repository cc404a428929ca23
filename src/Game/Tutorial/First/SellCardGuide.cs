namespace Lampshore.Game;

public sealed class SellCardGuide : UnbuiltLesson<SellCardGuide>;

namespace Lampshore.Game;

public sealed class SellCardGuide : Lesson<SellCardGuide>;

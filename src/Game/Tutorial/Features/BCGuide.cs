namespace Lampshore.Game;

public sealed class BCGuide : Lesson<BCGuide>;

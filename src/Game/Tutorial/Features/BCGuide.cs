namespace Lampshore.Game;

public sealed class BCGuide : UnbuiltLesson<BCGuide>;

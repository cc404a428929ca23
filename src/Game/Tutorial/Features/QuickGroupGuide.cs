namespace Lampshore.Game;

public sealed class QuickGroupGuide : UnbuiltLesson<QuickGroupGuide>;

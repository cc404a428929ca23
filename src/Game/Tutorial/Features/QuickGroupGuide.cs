namespace Lampshore.Game;

public sealed class QuickGroupGuide : Lesson<QuickGroupGuide>;

namespace Lampshore.Game;

public sealed class Guide04 : Lesson<Guide04>;

namespace Lampshore.Game;

public sealed class Guide02 : Lesson<Guide02>;

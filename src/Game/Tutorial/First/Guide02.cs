namespace Lampshore.Game;

public sealed class Guide02 : UnbuiltLesson<Guide02>;

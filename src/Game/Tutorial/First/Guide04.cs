namespace Lampshore.Game;

public sealed class Guide04 : UnbuiltLesson<Guide04>;

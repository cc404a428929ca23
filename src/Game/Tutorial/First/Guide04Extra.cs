namespace Lampshore.Game;

public sealed class Guide04Extra : UnbuiltLesson<Guide04Extra>;

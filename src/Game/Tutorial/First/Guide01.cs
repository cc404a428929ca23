namespace Lampshore.Game;

public sealed class Guide01 : UnbuiltLesson<Guide01>;

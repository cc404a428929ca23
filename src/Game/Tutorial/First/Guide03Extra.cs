namespace Lampshore.Game;

public sealed class Guide03Extra : UnbuiltLesson<Guide03Extra>;

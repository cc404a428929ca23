namespace Lampshore.Game;

public sealed class Guide03Extra1 : UnbuiltLesson<Guide03Extra1>;

namespace Lampshore.Game;

public sealed class Guide03 : UnbuiltLesson<Guide03>;

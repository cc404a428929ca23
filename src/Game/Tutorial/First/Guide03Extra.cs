namespace Lampshore.Game;

public sealed class Guide03Extra : Lesson<Guide03Extra>;

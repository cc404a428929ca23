namespace Lampshore.Game;

public sealed class Guide03Extra1 : Lesson<Guide03Extra1>;

namespace Lampshore.Game;

public sealed class Guide03 : Lesson<Guide03>;

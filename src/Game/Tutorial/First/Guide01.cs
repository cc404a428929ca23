namespace Lampshore.Game;

public sealed class Guide01 : Lesson<Guide01>;

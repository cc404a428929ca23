namespace Lampshore.Game;

public sealed class Guide04Extra : Lesson<Guide04Extra>;

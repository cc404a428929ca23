namespace Lampshore.Game;

public sealed class Guide01Trigger3 : Lesson<Guide01Trigger3>;

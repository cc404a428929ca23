namespace Lampshore.Game;

public sealed class Guide01Trigger3 : UnbuiltLesson<Guide01Trigger3>;

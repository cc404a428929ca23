namespace Lampshore.Game;

public sealed class MagicCardGuide : UnbuiltLesson<MagicCardGuide>;

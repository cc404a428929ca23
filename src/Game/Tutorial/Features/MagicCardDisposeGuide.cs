namespace Lampshore.Game;

public sealed class MagicCardDisposeGuide : UnbuiltLesson<MagicCardDisposeGuide>;

namespace Lampshore.Game;

public sealed class MagicCardDisposeGuide : Lesson<MagicCardDisposeGuide>;

namespace Lampshore.Game;

public sealed class MagicCardGuide : Lesson<MagicCardGuide>;

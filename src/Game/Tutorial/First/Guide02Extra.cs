namespace Lampshore.Game;

public sealed class Guide02Extra : Lesson<Guide02Extra>;

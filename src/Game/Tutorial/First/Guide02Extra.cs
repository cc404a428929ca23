namespace Lampshore.Game;

public sealed class Guide02Extra : UnbuiltLesson<Guide02Extra>;

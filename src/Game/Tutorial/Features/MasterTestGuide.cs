namespace Lampshore.Game;

public sealed class MasterTestGuide : UnbuiltLesson<MasterTestGuide>;

namespace Lampshore.Game;

public sealed class MasterTestGuide : Lesson<MasterTestGuide>;

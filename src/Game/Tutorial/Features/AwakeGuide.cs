namespace Lampshore.Game;

public sealed class AwakeGuide : Lesson<AwakeGuide>;

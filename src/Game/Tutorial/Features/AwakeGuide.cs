namespace Lampshore.Game;

public sealed class AwakeGuide : UnbuiltLesson<AwakeGuide>;

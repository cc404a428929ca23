namespace Lampshore.Game;

public sealed class CallGuide : UnbuiltLesson<CallGuide>;

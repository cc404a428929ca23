namespace Lampshore.Game;

public sealed class CallGuide : Lesson<CallGuide>;

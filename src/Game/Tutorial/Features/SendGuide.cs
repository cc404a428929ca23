namespace Lampshore.Game;

public sealed class SendGuide : Lesson<SendGuide>;

namespace Lampshore.Game;

public sealed class SendGuide : UnbuiltLesson<SendGuide>;

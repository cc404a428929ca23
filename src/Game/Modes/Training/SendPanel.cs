namespace Lampshore.Game;

public sealed class SendPanel : UnbuiltScreen<SendPanel>;

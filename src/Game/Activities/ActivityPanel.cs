namespace Lampshore.Game;

public sealed class ActivityPanel : UnbuiltScreen<ActivityPanel>;

namespace Lampshore.Game;

public static class Sparkles
{
    /// <summary>Plays an effect of the menus at the graph, in place of what it showed; also while the game is paused.</summary>
    public static void Sparkle(this UiGraph graph, string effect, float zoom) =>
        graph.Host(UIManager.InitFx(effect, new(zoom), ignoreTimeScale: true));
}

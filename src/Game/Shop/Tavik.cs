namespace Lampshore.Game;

/// <summary>The distribution platform's account and payment kit.</summary>
public sealed partial class Tavik
{
    static Tavik() => Runtime.Stopped += () => Instance = new();

    public static Tavik Instance { get; private set; } = new();

    /// <summary>The channel through which this copy of the game came; empty for none.</summary>
    public string TavikChannelName { get; set; } = "";
}

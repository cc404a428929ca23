namespace Lampshore.Game;

static class ServerText
{
    /// <summary>More would not fit into a dialog.</summary>
    const int LongestShown = 120;

    /// <summary>A sentence from the server, fit for a dialog, a toast or the marquee.</summary>
    public static string Shown(string? text, string fallback = "") =>
        string.IsNullOrWhiteSpace(text) ? fallback
        : text.Length <= LongestShown ? text
        : text[..LongestShown].TrimEnd(char.IsHighSurrogate(text[LongestShown - 1]) ? text[LongestShown - 1] : ' ') + "…";
}

using SkiaSharp;

namespace Lampshore.Game;

/// <summary>
/// Says why the game cannot start, and quits at any key. It needs no layout and uses the game's own font, because a system's message
/// box may have none with Chinese in it. The last line is for the case that this font is what is missing.
/// </summary>
public static class RefusalScreen
{
    const int Margin = 100;

    /// <param name="advice">Where the log is.</param>
    public static void Show(string reason, string advice)
    {
        AddLine(reason, size: 52, y: 440);
        AddLine("按任意键退出", size: 36, y: 640);
        AddLine($"The game cannot start. Press any key.\n{advice}", size: 28, y: 900);
        UiRoot.Instance.Add<MonoComponent>().OnUpdate = () =>
        {
            if (Input.AnyKeyPressed || Input.TouchCount > 0) Runtime.Quit();
        };
    }

    static void AddLine(string text, float size, float y)
    {
        var line = UiRoot.Instance.AddChild(new UiText { Text = text, FontSize = size, Color = SKColors.White });
        line.Set("w", $"{Screen.Width - 2 * Margin}");
        line.Set("align", "center");
        line.Center = new(Screen.Width / 2f, y);
    }
}

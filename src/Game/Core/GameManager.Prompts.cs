namespace Lampshore.Game;

/// <summary>A confirm dialog. It has a No button exactly when it has something to do for it.</summary>
public sealed record Prompt(string Text, Action? Yes = null, Action? No = null);

// What the core has to say to the player, who reads it in the UI's dialogs.
public partial class GameManager
{
    /// <summary>Shows the dialog, and runs one of its actions.</summary>
    public event Action<Prompt>? Prompted;

    /// <summary>While nobody can show it, a question counts as declined, so that nothing waits for ever.</summary>
    public static void Ask(Prompt prompt)
    {
        if (GetInstance()?.Prompted is { } show) Guard.Run(show, prompt);
        else Guard.Run(prompt.No);
    }

    public static void NoticeNoInternet(string? message = null)
    {
        if (!string.IsNullOrEmpty(message)) Log.Warning("网络错误:" + message);
        Ask(new("网络连接失败\n请检查网络后重试"));
    }
}

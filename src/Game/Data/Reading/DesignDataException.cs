namespace Lampshore.Game;

/// <summary>The design database cannot be used. The message is one sentence, fit to be shown to the player.</summary>
public sealed class DesignDataException(string file, string problem, Exception? cause = null)
    : Exception($"游戏数据 {Path.GetFileName(file)} {problem}，请重新安装游戏。", cause);

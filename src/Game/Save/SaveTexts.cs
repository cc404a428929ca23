/*
 * Supplies the player's messages about the save. SaveFile puts those on damage into DamageNotice
 * and those on a failed opening into a SaveUnavailableException.
 */
namespace Lampshore.Game;

/// <summary>What the save has to say to the player.</summary>
static class SaveTexts
{
    /// <summary>
    /// SaveFile gives this for a fault on opening that is no denial of access.
    /// </summary>
    public const string Unavailable = "无法打开存档\n请确认游戏没有在另一个窗口中运行，磁盘没有满，存档文件夹也能正常读写";
    public const string Denied = "无法打开存档\n没有读写存档文件夹的权限";
    public const string WriteFailed = "存档写不进去，多半是磁盘满了\n腾出几MB空间，游戏会自动补存；在此之前退出会丢失最新进度";
    public const string RestoredMissing = "没有找到存档，已恢复到最近一次备份";
    public const string BrokenStage = "关卡出错,请联系客服";

    public static string RestoredFromBackup(string keptAs) => $"存档已损坏，已恢复到最近一次备份\n{Kept(keptAs)}";

    public static string StartedAnew(string keptAs) => $"存档已损坏，也没有可用的备份，将开始新的游戏\n{Kept(keptAs)}";

    public static string PartlyDamaged(string keptAs) => $"存档中有部分数据损坏，已重置为初始值\n{Kept(keptAs)}";

    static string Kept(string keptAs) => $"原存档已保留为 {keptAs}";
}

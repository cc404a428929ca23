using System.ComponentModel;

namespace Lampshore.Game;

/// <summary>How rare a hero, monster or item is. <see cref="All"/> matches any quality where a lookup takes one.</summary>
public enum Quality
{
    [Description("所有")] All,
    [Description("普通")] Green,
    [Description("稀有")] Blue,
    [Description("史诗")] Purple,
    [Description("传说")] Orange,
    [Description("梦幻")] Rainbow,
}

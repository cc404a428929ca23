/*
 * Lists the hero vocations, each with a Chinese label that reflection can read as its description.
 */
using System.ComponentModel;

namespace Lampshore.Game;

public enum VocationType
{
    [Description("空")] NULL,
    [Description("战士")] WARRIOR,
    [Description("刺客")] ASSASSIN,
    [Description("射手")] SHOOTER,
    [Description("法师")] MAGE,
    [Description("支援")] CURE,
    [Description("所有")] ALL,
}

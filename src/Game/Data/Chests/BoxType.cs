/*
 * Numbers the kinds of chest and summon from 0; BoxInfo.ID holds these values, so reordering
 * members would mismatch the table's rows.
 */
using System.ComponentModel;

namespace Lampshore.Game;

public enum BoxType
{
    Null,
    [Description("木宝箱")] WoodBox,
    [Description("白银宝箱")] SilverBox,
    [Description("黄金宝箱")] GoldBox,
    [Description("钻石宝箱")] DiamondBox,
    [Description("超级宝箱")] SuperBox,
    [Description("会员宝箱")] MemberBox,
    [Description("幸运宝箱")] LuckyBox, // the hero summon
    [Description("国王宝箱")] KingBox,
    [Description("传奇宝箱")] LegendBox,
}

/*
 * Draws a hero's copies onto a component; without a hero it logs a warning and leaves the
 * component as it was.
 */
namespace Lampshore.Game;

/// <summary>Some copies of a hero, on a "Lib/Piece".</summary>
public sealed class Piece(UiComponent gcom)
{
    public void Refresh(HeroInfo? heroInfo, int count)
    {
        if (heroInfo == null)
        {
            Log.Warning("获取的英雄信息为空！");
            return;
        }
        gcom.Title = heroInfo.name + "碎片";
        gcom.Text("count").Text = $"x{count}";
        // Pages count from 0: quality 1 is page 0.
        gcom.Controller("quality").Index = (int)heroInfo.quality - 1;
        gcom.Loader("n0").Source = "ui://Lib/" + heroInfo.icon;
    }
}

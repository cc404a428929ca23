namespace Lampshore.Game;

public partial class GameManager
{
    /// <summary>Of a unit in battle, with all its bonuses.</summary>
    /// <param name="refreshUpStar">Its base values are first worked out anew for its star.</param>
    public static int GetRating(Hero hero, bool refreshUpStar)
    {
        var values = hero.attribute;
        var info = hero.heroinfo;
        if (refreshUpStar) values.RefreshUpStarAttributeValues(0, init: false);
        return GetRating(
            values.GetFinalHp(), values.GetFinalDef(), values.GetFinalAtt(), info.quality, values.GetFinalAttackcd(),
            hero.skeleton.Duration("attack1"), info.skilllist, hero.star, info.starskilllist);
    }
}

namespace Lampshore.Game;

/// <summary>One slot of a deck, as it is shown.</summary>
public sealed class CardInfoVo
{
    /// <summary>The page of a computer player's deck.</summary>
    public const int NoPage = -1;

    /// <summary>None for an empty slot.</summary>
    public HeroInfo? heroInfo;

    public int index, page, level;

    /// <summary>The level of its treasure, and whether that is worn (not 0).</summary>
    public int personallv, personaluse;

    public int Rating => heroInfo == null ? 0
        : page == NoPage ? GameManager.GetRivalRating(heroInfo, level, star: 1)
        : GameManager.GetRating(heroInfo, level, star: 1, attack1Duration: 0);

    public static int CountOf(VocationType vocation, IEnumerable<CardInfoVo> cards) =>
        cards.Count(card => card.heroInfo?.vocation == vocation);

    /// <summary>The player's own card of that hero; an empty slot for 0.</summary>
    public static CardInfoVo Own(int heroId, int index = 0, int page = 0) => heroId == 0
        ? new() { index = index, page = page }
        : new() { index = index, page = page, heroInfo = Data.GetHeroInfo(heroId), level = Save.GetCardSave(heroId)?.Level ?? 1 };
}

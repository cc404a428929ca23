namespace Lampshore.Game;

/// <summary>What every third account level puts on offer among the activities: an orange card, and a carnival gift.</summary>
static class LevelUpOffers
{
    const int LevelsBetween = 3, FirstOrangeLevel = 4, FirstCarnivalLevel = 8, StageForOrangeCards = 5;

    static Account Account => Save.account;

    /// <param name="oldLevel">The offers are those of all levels gained since.</param>
    public static void Make(int oldLevel)
    {
        if (Save.GetLastedClearLevelId() >= StageForOrangeCards)
        {
            int turns = Math.Min(TurnsSince(oldLevel, FirstOrangeLevel), Data.GetOrangeActivityCard().Count);
            for (; turns > 0; turns--) GameManager.GetOrangeActivityCardID();
        }
        if (TurnsSince(oldLevel, FirstCarnivalLevel) > 0) OfferCarnival();
    }

    static int TurnsSince(int oldLevel, int firstLevel) => Enumerable.Range(1, Account.accountlv)
        .Count(level => level > oldLevel && level >= firstLevel && (level - firstLevel) % LevelsBetween == 0);

    static void OfferCarnival()
    {
        CarnivalPack.EndIfOver();
        if (Account.CarnivalActTime.IsSet() || Account.CarnivalActRewardList.Count > 0 || !CarnivalGift.IsOfUse) return;
        var gift = CarnivalGift.GetCarnivalActivityRewardList();
        if (gift.Count != CarnivalGift.Size) return;
        Save.ResetCarnivalRewardList(gift);
        Save.UpdateCarnivalActivityNeedNotice(1);
    }
}

namespace Lampshore.Game;

/// <summary>
/// The rule of every badge in the game: is there something to collect or to do? Each looks at the save and the clock when it is asked.
/// A saved record whose row has left the tables never counts. This file holds shop, collection, modes and summons.
/// </summary>
public static partial class RedPointState
{
    const int Claimed = 1, DivisionsPerBigRank = 5;

    /// <summary>The mailbox holds unread mail; the network and the mailbox keep it.</summary>
    public static bool mailRedPoint;

    static RedPointState() => Runtime.Stopped += () => mailRedPoint = false;

    static Account Account => Save.account;

    public static bool GetEmailState() => mailRedPoint;

    // Shop

    public static bool GetShopButtonState() => GetShopMemberBoxState() || GetShopFixedItemState();

    public static bool GetShopMemberBoxState() => Save.IsVip() && Save.HaventBuyMemberBox();

    public static bool GetShopFixedItemState()
    {
        var goods = GameConfig.GetInstance().GetShopFixedItemList();
        return Enumerable.Range(0, Math.Min(goods.Length, Account.newMysFix.Length))
            .Any(slot => goods[slot].price == 0 && Account.newMysFix[slot] == 0);
    }

    // Commanders and cards

    public static bool GetChessPlayerState() => Save.chessplayersave.Exists(commander =>
        commander is { state: not 0, lv: < ChessPlayerInfo.MaxLevel }
        && commander.piececount >= Data.GetChessPlayerById(commander.id)?.levelUpCount.Nth(commander.lv));

    public static bool GetAllCardState() => Save.cardsaves.Exists(CanLevelUp);

    public static bool GetAllCardStateByVocation(VocationType vocation) => Save.GetCardsByVocationType(vocation).Exists(CanLevelUp);

    public static bool GetCardState(int id, HeroSave? heroSave = null) =>
        (heroSave ?? Save.GetCardSave(id)) is { } card && card.Level < GameConfig.GetInstance().MaxCardLevel
        && Data.GetHeroInfo(id)?.GetQuality() is { } quality
        && card.Count >= Data.UpCostCardCount(card.Level, quality) && Account.coin >= Data.UpCardCostCoinCount(card.Level, quality);

    public static bool CanLevelUp(HeroSave card) => GetCardState(card.ID, card);

    // Runes

    public static bool GetRuneState() => GetRuneCanDrawState() || GetRuneCanLoadState();

    public static bool GetRuneCanDrawState() => Account.buytimefreecoin <= Now;

    public static bool GetRuneCanLoadState() =>
        Save.GetRunePageUnloadTypes().Zip(GetUnloadSaveTypeStates([ColorRune.red, ColorRune.blue, ColorRune.green])).Contains((true, true));

    /// <summary>For each listed colour: can the page in use take one more rune of it? The open slots are dealt round by round.</summary>
    public static bool[] GetUnloadSaveTypeStates(List<ColorRune> colorRunes)
    {
        if (colorRunes.Count == 0) return new bool[RuneInfo.Colours];
        int[] owned = Save.GetRuneCounts(colorRunes), onPage = Save.GetRunePageCounts(Account.RuneId, colorRunes);
        var (share, extra) = Math.DivRem(Data.GetRuneSlotUnlockCountByLevel(), RuneInfo.Colours);
        return [.. colorRunes.Select((_, i) => onPage[i] < share + (i < extra ? 1 : 0) && onPage[i] < owned[i])];
    }

    // Ranked mode, tower and dispatch

    public static bool GetRankState() => GetBigRankRewardState();

    public static bool GetBigRankRewardState()
    {
        int next = Account.bigReward.IndexOf(false);
        return next >= 0 && next <= (Data.getRankInfoByID(Account.rank).id - 1) / DivisionsPerBigRank;
    }

    public static bool GetChallengeEntranceState() => GetBCShopFreeCardState() || GetSendState(checkUnStart: false);

    public static bool GetBCShopFreeCardState() => BCShopPanel.HasExpired
        || Save.bosschallengeJson.shopitem is [var free, ..] && free.Int("hasbuy") == 0;

    public static bool GetSendState(bool checkUnStart) => Save.sendmissionsaves.Exists(mission => mission.state switch
    {
        SendMissionSave.Finished => true,
        SendMissionSave.UnderWay => (Now - mission.beginTime).TotalSeconds >= mission.GetInfo()?.needTime,
        SendMissionSave.NotStarted => checkUnStart,
        _ => false,
    });

    // Summons

    public static bool GetCallHeroState() =>
        GetNormalCoinFreeState() || Account.coinCall1 > 0 || Account.coinCall10 > 0 || GetVocationLTDState() || GetRandUpState();

    public static bool GetNormalCoinFreeState() => Account.freeCallHero < Now;

    public static bool GetVocationLTDState() => Account is { vocLTD: not 0, vocLtdState: false } && Account.vocLtdTime > Now;

    public static bool GetRandUpState() => Settings.Get(SaveData.RandUpSetting) > 0;

    // Hero training

    /// <summary>The place is free, or its training is over, and some card could still use one.</summary>
    public static bool GetTrainState(TrainSave? trainSave) => trainSave != null && !Save.cardsaves.TrueForAll(card => card.IsCanFullLv())
        && (Save.GetCardSave(trainSave.heroid) == null || trainSave.IsOver());

    public static bool GetTrainState() => Save.trainHeroSave.Exists(place => Save.GetCardSave(place.heroid) != null && place.IsOver());
}

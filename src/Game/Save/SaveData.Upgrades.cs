namespace Lampshore.Game;

// What a new release changes in an older release's save. New tables, columns and rows are no matter of this: every start adds them.
public sealed partial class SaveData
{
    /// <summary>The level cap of the releases that counted card levels up to a hundred.</summary>
    const int LongLevelCap = 100;

    const int OldBoxPointsPerNew = 50, BoxPeriodDays = 4;

    /// <summary>With it talents became cheaper, and the ranked ladder, the star boxes and the box tasks were laid out anew.</summary>
    static readonly Release newLadder = new(1, 3);

    /// <summary>The title refuses to enter with it.</summary>
    public bool IsOfLaterRelease => Release.TryParse(account.version, null, out var saved) && saved > Release.Current;

    /// <summary>
    /// Upgrades the save that the player is about to enter; what that gives goes to <see cref="GameManager.showVersionNotice"/>.
    /// </summary>
    /// <returns>Whether the player has lost a rank.</returns>
    public bool ResetSaveDataVersion(Release oldversion) => Atomically(() =>
    {
        GameManager.showVersionNotice.Clear();
        RecoverPower(Data.CurrentMaxPower(), TimeUtil.GetNowTime());
        bool losesRank = oldversion < newLadder && Release.Current >= newLadder && TakeNewLadder();
        if (aisave.Count > 0) InitAISave(); // their decks and runes may be others now
        TakeReleaseVersion();
        return losesRank;
    });

    bool TakeNewLadder()
    {
        if (Config.MaxCardLevel == LongLevelCap) GameManager.showVersionNotice.Add("等级");
        RefundTalents();
        UpdateOrangeActivityID(0, add: false, clear: true);
        ResetSceneSave();
        UpdateActivityBoxActiveAndTime(account.boxtaskactive / OldBoxPointsPerNew, TimeUtil.GetNowTime().AddDays(-BoxPeriodDays));
        if (GetGuideSaveByID(Data.KnownFeature("BattleBtn").id) is not { state: 1 }) return false;
        ResetRank();
        return true;
    }

    void RefundTalents()
    {
        var costs = (from card in cardsaves
                     where card.GetInfo().quality is >= Quality.Green and <= Quality.Orange
                     from reached in card.talentLevels
                     from level in Enumerable.Range(0, reached)
                     select GameManager.GetTalentUpCost(card.GetInfo().quality, level)).ToList();
        int coins = costs.Where(cost => cost.type == MoneyVo.Coin).Sum(cost => cost.count);
        int diamonds = costs.Where(cost => cost.type == MoneyVo.Diamond).Sum(cost => cost.count);
        GameManager.ToGetReward([new(RewardType.Coin, 0, coins), new(RewardType.Diamond, 0, diamonds)], true, true);
        GameManager.showVersionNotice.AddRange([$"金币,{coins}", $"钻石,{diamonds}"]);
    }
}

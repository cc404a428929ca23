using System.Text.Json.Nodes;

namespace Lampshore.Game;

// The adventure run in progress.
public sealed partial class SaveData
{
    /// <summary>What a run starts with when its stage is not in the table.</summary>
    const int FallbackHp = 10, FallbackCoins = 3;

    /// <summary>With each snapshot of the run, the nodes whose magic card it holds. A step back offers the others again.</summary>
    List<int> currentCardNodes = [], previousCardNodes = [];

    CurrentLevelPlayerInfo Run => levelplayerinfo;

    /// <summary>The stage's health with what the commander's talents add.</summary>
    public int GetCurrentChallengeLevelInitHp() =>
        RunStage()?.initHp + TalentValues(Run.chessplayer, AttributeAddValueType.ADDCHESSPLAYERMAXHP).Sum() ?? FallbackHp;

    public int GetCurrentChallengeLevelInitCoin() => RunStage()?.GetRoundCoin(1) ?? FallbackCoins;

    /// <summary>Gives the run its starting health and coins.</summary>
    public void LevlePlayerInfoHpAndCoin() => ChangeRun(() =>
    {
        Run.Hp = Run.MaxHp = GetCurrentChallengeLevelInitHp();
        Run.Coin = GetCurrentChallengeLevelInitCoin();
    });

    /// <summary>Stores coins and health; health beyond the maximum raises it.</summary>
    public void UpdateLevelPlayerInfoCoinOrHp() => ChangeRun(() => Run.MaxHp = Math.Max(Run.MaxHp, Run.Hp));

    /// <summary>The last battle's changes have been shown. They stay in memory, but are stored as 0.</summary>
    public void UpdateLevelPlayerInfoChangeCoinOrHp() => ChangeRun(() => Run.ChangesShown = true);

    /// <summary>Takes what a battle has left, or with <paramref name="saveMaxHp"/> what a stage starts with.</summary>
    public void UpdateLevelPlayerInfo(
        int hp, int changehp, int changecoin, int coin, int wincount, int losecount, int reward, List<RoundHeroInfo> handlist,
        List<RoundHeroInfo> teamlist, List<EquipInfoVo> equipList, List<int> usedEquipList, bool saveMaxHp) => Atomically(() =>
    {
        if (saveMaxHp) Run.MaxHp = hp;
        Run.Hp = hp;
        Run.ChangeHp = changehp;
        Run.ChangeCoin = changecoin;
        Run.Coin = coin;
        Run.SerialWinCount = wincount;
        Run.SerialLoseCount = losecount;
        Run.RewardCoin = reward;
        Run.handlist = [.. handlist];
        Run.teamlist = [.. teamlist];
        Run.equipList = equipList;
        Run.usedEquipList = usedEquipList;
        UpdateLevelPlayerInfo();
    });

    public void UpdateLevelPlayerInfo() => ChangeRun(() => Run.ChangesShown = false);

    public void UpdateLevelPlayerInfoSceneID(int id) => ChangeRun(() => Run.SceneID = id);

    public void UpdateLevelPlayerInfoRoundID(int id) => ChangeRun(() => Run.RoundLevel = id);

    public void UpdateLevelPlayerInfoLevelID(int id) => ChangeStage(() => Run.BigLevel = id);

    public void UpdateChallengeStartState(bool isstart) => ChangeStage(() => Run.Isstart = isstart);

    public void UpdateChallengeHardState(bool ishard) => ChangeStage(() => Run.IsHard = ishard);

    public void UpdateLevelPlayerInfoNeedAin(bool ain) => ChangeRun(() => Run.NeedAin = ain);

    public void UpdateLevelPlayerInfoSupplyState(int state) => ChangeRun(() => Run.supplyState = state);

    public void UpdateLevelPlayerInfoEquip() => Store(SaveTables.CurrentRound);

    public void AddUsedMagicCard(int usedId) => ChangeRun(() => Run.usedEquipList.Add(usedId));

    /// <summary>After a battle: uses up the magic cards that last for one, and answers them.</summary>
    public List<EquipInfoVo> CheckChallengeEquipList() => UseUpMagicCards(SaveTables.CurrentRound, Run.equipList, Run.usedEquipList);

    /// <summary>None empties the list.</summary>
    public void UpdateLevelPlayerInfoRandomEventIdList(List<int>? randomEventIdList) =>
        ChangeRun(() => Run.randomEventIdList = randomEventIdList ?? []);

    /// <summary>Sets the heroes on offer; none stores them as they are.</summary>
    public void UpdateLevelPlayerList(List<int>? cardList) => ChangeRun(() => Run.cardlist = cardList ?? Run.cardlist);

    public void SaveChallengeTeam(JsonArray cardgroup, int chessplayer, int runepage) => ChangeRun(() =>
    {
        Run.setcardgroup(cardgroup);
        Run.chessplayer = chessplayer;
        Run.runepage = runepage;
    });

    /// <summary>A hero has advanced: the run's deck keeps it.</summary>
    public void SaveChallengeCardGroupNewId(int oldId, int newId) => Change(SaveTables.CurrentRound, Run.getcardgroup(), deck =>
    {
        deck.Replace(oldId, newId);
        Run.setcardgroup(deck);
    });

    /// <summary>A hero has advanced: the offer keeps it.</summary>
    public void UpdateLevelCardListNewId(int oldId, int newId) =>
        ChangeRun(() => Run.cardlist.ReplaceWith(Run.cardlist.Select(id => id == oldId ? newId : id)));

    /// <summary>A hero has advanced: bench and board keep it.</summary>
    public void UpdateChallengeTeamNewId(int oldId, int newId) => ChangeRun(() =>
    {
        foreach (var hero in Run.handlist.Concat(Run.teamlist).Where(hero => hero.id == oldId)) hero.id = newId;
    });

    public TouchEvent? GetRandomEvent(int step)
    {
        if (step > 0 && step < Run.randomEventIdList.Count) return Data.GetTouchEventByID(Run.randomEventIdList[step]);
        Log.Warning($"获取挑战中随机事件信息失败，默认返回事件列表的第一个。越界{step}");
        return Data.touchevents[0];
    }

    /// <summary>Takes a snapshot of the run. The one before it stays to be returned to, unless it is cleared.</summary>
    public void SaveCurrentRoundInfo(bool clear)
    {
        previousRoundInfo = clear ? "" : currentRoundInfo;
        previousCardNodes = currentCardNodes;
        RenewCurrentRoundInfo();
    }

    /// <summary>Takes the newest snapshot again.</summary>
    public void RenewCurrentRoundInfo()
    {
        currentRoundInfo = SaveJson.Write(Run);
        currentCardNodes = [.. roundsave.Where(node => node.gainMagicCard).Select(node => node.id)];
    }

    public bool CanStepBack => previousRoundInfo != "";

    /// <summary>Goes one step back; false when there is no snapshot to go back to.</summary>
    public bool LoadCurrentRoundInfo()
    {
        if (!CanStepBack) return false;
        ChangeRun(() =>
        {
            string deck = Run._cardgroup;
            levelplayerinfo = SaveJson.ReadOrNone<CurrentLevelPlayerInfo>(previousRoundInfo)!;
            Run._cardgroup = deck;
            KeepAdvances();
            ReturnPreviousRound();
            foreach (var node in roundsave) SetRoundSaveGainMagicCardState(node, previousCardNodes.Contains(node.id));
        });
        currentCardNodes = previousCardNodes;
        currentRoundInfo = previousRoundInfo;
        previousRoundInfo = "";
        return true;
    }

    /// <summary>A hero who has advanced since the snapshot does not step back with the run.</summary>
    void KeepAdvances()
    {
        foreach (var hero in Run.handlist.Concat(Run.teamlist)) hero.id = FormOf(hero.id);
        Run.cardlist.ReplaceWith(Run.cardlist.Select(FormOf));

        int FormOf(int hero) => GetCardSave(hero)?.ID ?? hero;
    }

    void ChangeRun(Action change) => Change(SaveTables.CurrentRound, change);

    void ChangeStage(Action change)
    {
        ChangeRun(change);
        AddNewCanShowTips(TipType.Challenge);
    }

    ChallengeLevelInfo? RunStage()
    {
        var stage = Data.GetLevelInfo(Run.BigLevel, Run.IsHard);
        if (stage == null) Log.Warning($"关卡{Run.BigLevel}读取为空");
        return stage;
    }

    List<EquipInfoVo> UseUpMagicCards(SaveTable table, List<EquipInfoVo> held, List<int> used)
    {
        var spent = Enumerable.Reverse(held).Where(card => Data.GetMagicCard(card.id)?.useType == MagicCardUseType.Round).ToList();
        Change(table, () =>
        {
            held.RemoveAll(spent.Contains);
            used.AddRange(spent.Select(card => card.id));
        });
        return spent;
    }
}

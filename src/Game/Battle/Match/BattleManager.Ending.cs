using System.Collections;

namespace Lampshore.Game;

// Eliminations, the order of placing, the end of a match and what the save keeps of it.
public sealed partial class BattleManager : IRankedMatch
{
    const int TopPlaces = 2;

    static readonly Wait afterVictory = Wait.Seconds(3), afterDefeat = Wait.Seconds(1.5f);

    int IRankedMatch.Round => round;

    bool HasPlayerWon => fieldlist is [var last] && last == Mine;

    public void FieldDead(BattleField field)
    {
        if (!fieldlist.Remove(field)) return;
        deadfieldlist.Add(field);
        if (Mine.fieldState == FieldState.Alive && CardsPayingForEliminations().Exists(card => card.rankValue > 0)) roundDeadCount++;

        for (int slot = 0; slot < field.readyherolist.Count; slot++)
        {
            field.readyherolist[slot]?.Dispose(false);
            field.readyherolist[slot] = null;
            Hud.RefreshReadyHero(field, slot + 1);
        }
    }

    /// <summary>The living by their health, then the eliminated, the latest first. Rounds won break ties.</summary>
    public List<BattleField> GetRankByField() =>
    [
        .. fieldlist.OrderByDescending(field => field.hp).ThenByDescending(field => field.winroundcount),
        .. deadfieldlist.OrderByDescending(field => field.deadround).ThenByDescending(field => field.winroundcount),
    ];

    /// <summary>The field's place, from 1.</summary>
    public int GetRankByField(BattleField field)
    {
        int place = GetRankByField().IndexOf(field) + 1;
        if (place == 0) Log.Warning("怎么会没有这个玩家呢？");
        return place;
    }

    /// <summary>Settles the player's feats of a ranked match.</summary>
    /// <param name="battleRecordHeroInfo">The board of a match that was left midway; none for one that has ended.</param>
    public void BattleEndHandle(BattleRecordHeroInfo? battleRecordHeroInfo = null)
    {
        bool midQuit = battleRecordHeroInfo != null;
        if (!midQuit && !BattleField.mine.Exists())
        {
            Log.Warning("战斗记录英雄信息为空，并且玩家战斗场地也为空！");
            return;
        }
        var board = battleRecordHeroInfo ?? BattleRecordHeroInfo.Of(Mine);
        Save.Atomically(() =>
        {
            CheckVocationSquadAchievement(board);
            if (Account.settleinfo is not { } settlement) return;
            CheckBattleAchievementAtEnd(board, midQuit);
            settlement.RefreshAchievement(midQuit, battleAchievementList);
            settlement.RefreshOther();
            Save.UpdateSettleAchievementInfo(settlement);
        });
    }

    /// <summary>A living player is listed as if leaving now: behind all who live, and before all who are out.</summary>
    void IRankedMatch.Describe(BattleRecordInfo record)
    {
        record.Clear();
        var places = GetRankByField();
        if (fieldlist.Contains(Mine))
        {
            places.Remove(Mine);
            places.Insert(fieldlist.Count - 1, Mine);
        }
        foreach (var field in places) record.AddBattleFieldInfo(field, isDead: field == Mine || !fieldlist.Contains(field), field == Mine);
    }

    void BeginRankedRecords()
    {
        SaveData.Hooks.RankedMatch = this;
        AttributeAdd.StrongestRankedHero = () => BattleField.mine?.GetHighestRatingHero()?.name;
        Save.Atomically(() =>
        {
            Save.RefreshMidRecordInfo();
            Save.RefreshBattleAchievementInfo();
        });
    }

    /// <summary>Several fields may fall in one round, so the player's place is known only at its end.</summary>
    void ReportPlace()
    {
        if (GetRankByField(Mine) <= TopPlaces) Save.CheckTaskByType(TaskType.MatchTopTwo, 1);
    }

    /// <summary>One field is left, and the player has fought in the round that decided it.</summary>
    void FinishInLastDuel()
    {
        battleprogress = HasPlayerWon ? BattleProgress.WIN : BattleProgress.LOSE;
        if (!HasPlayerWon)
        {
            if (!IsRanked) Save.CheckTaskByType(TaskType.MatchFight, 1); // in a ranked match the elimination has counted it
            Hud.ShowStandings(0);
            return;
        }
        List<TaskType> achieved = [TaskType.MatchVictory, TaskType.MatchTopTwo, TaskType.MatchFight];
        Save.Atomically(() => achieved.ForEach(task => Save.CheckTaskByType(task, 1)));
        Hud.ShowVictory(() => Hud.ShowStandings(0));
    }

    /// <summary>When the last fields fall in one round nobody has won, and the player keeps the place at which they fell.</summary>
    void FinishMatch()
    {
        battleprogress = HasPlayerWon ? BattleProgress.WIN : BattleProgress.LOSE;
        if (IsRanked && fieldlist.Count == 0) CloseRecord();

        if (battletype == BattleType.BattleTrain) Hud.ShowTrainingOver(EndBattle);
        else if (!HasPlayerWon) mono.StartSequence(waitShowDraw());
        else if (!IsRanked) mono.StartSequence(waitShowWin());
        else
        {
            BattleEndHandle();
            Hud.ShowVictory(() => mono.StartSequence(waitShowWin()));
        }
    }

    static void CloseRecord()
    {
        Account.midQuitInfo?.Refresh(isEnd: true);
        Save.UpdateMidQuitInfo(null);
    }

    IEnumerator waitShowWin() => ShowEnd("fight_win", afterVictory);

    IEnumerator waitShowDraw() => ShowEnd("fight_end_fail", afterDefeat);

    IEnumerator ShowEnd(string sound, Wait pause)
    {
        Hud.ShowMatchOver();
        Audio.SetVolume(volumLevel.Low);
        Audio.PlaySound(sound);
        yield return pause;
        Hud.ShowStandings(GetRankByField(Mine));
    }
}

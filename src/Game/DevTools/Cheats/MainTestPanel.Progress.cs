/*
 * Moves the account's progress and starts test battles for the hub's cheat buttons. StepRank and
 * NearlyPromote write to the account themselves and must call Save.updateRankDetail last, so that
 * it sees the new values. The battle commands hand over to BattleReadyPanel or, for a choice of
 * ranked opponents, to ChooseRankPanel.
 */
namespace Lampshore.Game;

// Levels, the ladder, tasks and battles. The loading of a battle closes the panel.
public sealed partial class MainTestPanel
{
    const int MatchScore = 10, ScoreBeforePromotion = 99, Duellists = 2;

    /// <summary>No further than the table of levels goes.</summary>
    public void LevelUp(int lv)
    {
        int before = Account.accountlv;
        // Reads the last row as the highest level, so explist has to be in ascending order. With a
        // top level of 60, asking for 5 at level 58 gives 2, and at level 60 gives 0, which ends
        // the method.
        int gained = Math.Min(lv, Data.explist[^1].level - before);
        if (gained <= 0) return;
        Save.UpLevel(gained);
        LvUpPanel.GetInstance().Open(before, null);
    }

    public void chessplayerup() => ForAll(
        Save.chessplayersave.FindAll(commander => commander is { state: not 0, lv: < ChessPlayerInfo.MaxLevel }),
        commander => Save.UpdateChessPlayerLv(commander.id, 1));

    public void chessplayerdown() =>
        ForAll(Save.chessplayersave.FindAll(commander => commander.lv > 1), commander => Save.UpdateChessPlayerLv(commander.id, -1));

    public void BattleResult(bool victory)
    {
        if (victory) Save.AddRankScore(MatchScore);
        else Save.SubRankScore(-MatchScore);
    }

    public void AllTask() => Save.AllTaskProgressAddOne();

    public void testbattle()
    {
        BattleReadyPanel.BattleTest(Duellists, BattleType.BattleTest, 0);
        Close(); // also when the deck was refused
    }

    /// <summary>
    /// Passing a receiver makes the chosen opponents start the battle directly, without
    /// BattleMatchPanel.
    /// </summary>
    public void testbattle2() => ChooseRankPanel.GetInstance().Refresh(opponents =>
        BattleManager.GetInstance().StartRankBattle(BattleType.BattleRank, BattleManager.RankedPlayers, Account.rank, opponents));

    public void TrainBattle(int index) => BattleReadyPanel.BattleTest(1, BattleType.BattleTeamTrain, index);

    static void StepRank(int delta)
    {
        // A step of 5 from rank 3 gives 8, and a step of -1 at rank 1 stays at 1. The highest rank
        // only rises, so stepping down keeps the peak.
        Account.rank = Math.Clamp(Account.rank + delta, 1, Data.ranklist.Count);
        Account.highestRank = Math.Max(Account.highestRank, Account.rank);
        Save.updateRankDetail();
    }

    static void NearlyPromote()
    {
        Account.score = ScoreBeforePromotion;
        Save.updateRankDetail();
    }

    static void FinishHardStages() => ForAll(Save.BigLevelSaves, stage => Save.UpdateLevelDifficultyState(stage.id));
}

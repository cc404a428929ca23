namespace Lampshore.Game;

// The one way into a battle, also for the modes that have no lobby.
public sealed partial class BattleReadyPanel
{
    /// <param name="player">The number of participants.</param>
    /// <param name="index">The practice, or the round of the adventure.</param>
    public static void BattleTest(int player, BattleType type, int index)
    {
        if (type == BattleType.BattleTeamTrain) StartPractice(index);
        else if (type == BattleType.BattleChallenge) StartRound(index);
        else if (CheckDeck()) StartMatch(player, type);
    }

    /// <summary>Tells the player when the deck in use has a gap.</summary>
    static bool CheckDeck()
    {
        if (Save.CardPageIndex(Save.account.DeckId, needCopy: true).TrueForAll(slot => slot.ID != 0)) return true;
        Ui.AddNoticePanel("卡组未完成，请前往调整卡组", showno: false, yesact: null);
        return false;
    }

    static void StartPractice(int id)
    {
        if (Data.GetPracticeChallengesByID(id) is { } practice)
            App.backtype =
                practice.type == PracticeType.BattleType ? BackMainType.BattleTrain : BackMainType.BossTrain;
        BattleManager.GetInstance().StartTrainBattle(id);
    }

    static void StartRound(int id)
    {
        App.backtype = BackMainType.BattleChallenge;
        BattleManager.GetInstance().StartChallenge(id);
    }

    static void StartMatch(int player, BattleType type)
    {
        switch (type)
        {
            case BattleType.BattleTrain:
                App.backtype = BackMainType.Rank;
                BattleManager.GetInstance().StartRankBattle(type, player, Save.account.rank);
                break;
            case BattleType.BattleRank:
                Audio.PlaySound("ui/SE_GACHA_SUMMON_Flip_Tier3");
                BattleMatchPanel.GetInstance().Refresh(player, null);
                break;
            case BattleType.BattleTest:
                BattleManager.GetInstance().StartRankBattle(type, player);
                break;
        }
    }
}

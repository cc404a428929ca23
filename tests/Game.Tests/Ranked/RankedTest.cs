using Lampshore.Engine.Ui;
using Lampshore.Tests.Battle;

namespace Lampshore.Tests.Ranked;

/// <summary>A veteran before the arena.</summary>
public abstract class RankedTest : LiveBattleTest
{
    protected RankedTest() => Save.ResetRankWeeklyReward();

    protected static BattleReadyPanel Lobby => BattleReadyPanel.Current;
    protected static BattleMatchPanel Search => BattleMatchPanel.Current;

    protected static void StandAt(int rank, int score, int protect = 1, int? highest = null)
    {
        Account.rank = rank;
        Account.score = score;
        Account.protect = protect;
        Account.highestRank = highest ?? rank;
        Save.updateRankDetail();
    }

    /// <summary>As the standings leave a match that was played to its end.</summary>
    protected static void FinishAt(int place, params BattleAchievementType[] feats)
    {
        var team = new BattleRecordHeroInfo { heroIds = [101, 102, 301, 302, 501, 502], heroStars = [3, 2, 2, 1, 3, 2] };
        var result = new HistoryRecordInfo
        { chessPlayerId = Account.ChessPlayerId, rankPosition = place, rank = Account.rank, battleRecordHeroInfo = team };
        Save.AddRankHistory(new() { recordInfo = result });
        Save.UpdateSettleAchievementInfo(new() { Achievement = [.. feats], isend = true });
        Save.UpdateMidQuitPositionInfo([place, 0]);
    }

    protected void OpenLobby()
    {
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Ranked));
    }

    protected void Press(string button) => Choose(Front.gcom.Child(button));

    protected string TextOf(string path) => Front.gcom.Text(path).FilledText;

    /// <summary>Confirms whatever comes until a screen of that kind has the keys, and names what came.</summary>
    protected List<string> ConfirmUntil<T>() where T : GPanelBase
    {
        List<string> seen = [];
        while (Front is not T)
        {
            seen.Add(Front.GetType().Name);
            Assert.True(seen.Count < 20, string.Join(", ", seen));
            Keys(Key.Return);
        }
        return seen;
    }

    /// <summary>The show runs for longer than a key waits.</summary>
    protected void AwaitKeys() => Until(() => UIControlG.NowShowControlUITV is { TakesKeys: true });

    protected void EnterMatch()
    {
        OpenLobby();
        Keys(Key.Return);
        Until(() => Search.GetControllerNowName("state") == "found");
        Keys(Key.Return);
        Until(() => Search == null, seconds: 11);
        Until(() => Match.battleprogress == BattleProgress.FIGHTING);
    }

    /// <summary>One step of a plain player: buys what the purse allows, gets ready, and takes whatever else is offered.</summary>
    protected void PlayOn()
    {
        if (Front is BattleChooseCardPanel) Shop();
        else if (Front is not BattlePanel) Keys(Key.Return);
        else if (Panel.gcom.Child("record").ActiveInScene) Press("record");
        else if (Mine.progress == RoundProgress.PREPARE && Match.timeCounting > 2 && Focused?.Name == "ReadyBtn") Keys(Key.Return);
        else Pass(.5f);
    }

    void Shop()
    {
        for (int i = 0; i < 4 && Front is BattleChooseCardPanel; i++) Keys(Key.Return);
        if (Front is BattleChooseCardPanel) Keys(Key.Escape);
    }
}

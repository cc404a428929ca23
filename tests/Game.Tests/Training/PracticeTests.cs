/*
 * Fights practice battles by way of the panels and checks what they pay and which of the player's
 * gains they let in. Win is the shared path: it needs the practice list showing, enters the battle
 * at the given place and presses on until the list is in front again. The second test starts its
 * match through BattleManager instead, so that a practice and a ranked battle are compared from
 * the same setup.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Training;

public sealed class PracticeTests : GameTest
{
    [Fact]
    public void A_practice_played_from_its_tab_leads_back_there_and_pays_once()
    {
        Veteran();
        var practice = Data.GetPracticeChallengesByType(PracticeType.BattleType).MinBy(row => row.id)!;
        int pay = practice.rewards.Where(reward => reward.type == RewardType.Coin).Sum(reward => reward.count);
        Manager.backtype = BackMainType.BattleTrain;
        MainMenu.GetInstance().Show(true);

        Win(entry: 0);
        int coins = Account.coin;
        Choose(Entry(0));
        BackTo(TaskGatherPanel.Current);
        Assert.Equal(coins + pay, Account.coin);

        // Once claimed, the practice is looked for at the end of the list. A second win there must
        // leave the coins at coins + pay.
        Win(entry: TaskGatherPanel.Current.gcom.List("battlecom.list").ItemCount - 1);
        Assert.Equal((coins + pay, 1), (Account.coin, Save.GetPracticeSave(practice.id)!.state));
        Assert.False(RedPointState.GetTrainState(PracticeType.BattleType));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Nothing_that_the_player_has_grown_but_the_heroes_counts_in_a_practice(bool practice)
    {
        Veteran();
        Save.InsertRunePageInfo(Account.RuneId, 0, Data.runelist[0].ID);
        Save.UpdateChessPlayerLv(Account.ChessPlayerId, 4);
        var match = BattleManager.GetInstance();
        if (practice) match.StartTrainBattle(Data.practiceinfos[0].id);
        else match.StartRankBattle(BattleType.BattleRank, BattleManager.RankedPlayers);
        Host.RunUntil(() => BattleField.mine != null);
        var side = BattleField.mine.player;
        // The ranked case must show all four kinds of help, which proves the setup; the practice
        // must show none.
        bool[] helped =
            [side.runeaddlist.Count > 0, side.chessplaeraddlist.Count > 0, side.vocationskilllist.Count > 0, side.chessplayerlv > 1];
        Assert.All(helped, help => Assert.Equal(!practice, help));
    }

    static UiObject Entry(int place) => TaskGatherPanel.Current.gcom.List("battlecom.list")[place].Child("button");

    void Win(int entry)
    {
        Settle();
        Choose(Entry(entry));
        Host.RunUntil(() => BattlePanel.Current?.IsShow() == true && UIControlG.NowShowControlUITV is { TakesKeys: true });
        Choose(BattlePanel.Current.gcom.Child("ReadyBtn"));
        // Return clears whatever comes up after the fight, but is kept from the battle panel
        // itself. The bound of 200 turns a fight that never ends into a failure.
        for (int second = 0; second < 200 && TaskGatherPanel.Current == null; second++)
        {
            Host.Run(1);
            if (UIControlG.NowShowControlUITV is { TakesKeys: true } && Front is not (BattlePanel or TaskGatherPanel)) Keys(Key.Return);
        }
        Assert.IsType<TaskGatherPanel>(Front);
    }
}

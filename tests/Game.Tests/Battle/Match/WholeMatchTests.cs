using Lampshore.Game;

namespace Lampshore.Tests.Battle;

/// <summary>A sample of what <c>tools/bench matches soak</c> plays by the thousand.</summary>
public sealed class WholeMatchTests : GameTest
{
    protected override bool ShowsBattles => false;

    [Theory]
    [InlineData(BattleType.BattleRank, 3)]
    [InlineData(BattleType.BattleTrain, 1)]
    [InlineData(BattleType.BattleTest, 1)]
    [InlineData(BattleType.MonsterRound, 1)]
    [InlineData(BattleType.BattleChallenge, 10)]
    [InlineData(BattleType.BOSSCHALLENGE, 10)]
    [InlineData(BattleType.BattleTeamTrain, 4)]
    [InlineData(BattleType.GUIDE00, 1)]
    public void Random_battles_come_to_their_end_without_a_fault(BattleType type, int count)
    {
        MatchSimulator[] players = [new RestlessSimulator(Host), new MatchSimulator(Host)];
        Assert.All(Enumerable.Range(1, count), seed => Assert.Empty(players[seed % 2].Play(type, seed).Faults));
    }

    [Fact]
    public void The_same_seed_gives_the_same_match_whatever_came_before_and_whether_or_not_it_is_drawn()
    {
        static (int, int, float, int) Course(MatchResult match) => (match.Place, match.Rounds, match.Seconds, match.Fingerprint);
        var first = Course(new MatchSimulator(Host).Play(BattleType.BattleRank, 7));
        Assert.NotEqual(first, Course(new MatchSimulator(Host).Play(BattleType.BattleRank, 8)));
        Assert.Equal(first, Course(new Watcher(Host).Play(BattleType.BattleRank, 7)));
    }

    [Fact]
    public void A_ranked_match_from_the_save_is_on_record_when_it_ends()
    {
        var simulator = new MatchSimulator(Host);
        simulator.Start(3, () => BattleManager.GetInstance().StartRankBattle(BattleType.BattleRank, 5));
        for (int frame = 0; frame < 100_000 && !simulator.IsOver; frame++) simulator.Step();
        int place = BattleManager.GetInstance().GetRankByField(BattleField.mine);

        Restart();
        Assert.Equal((true, true), (Account.midQuitInfo!.isEnd, Account.settleinfo!.isend));
        Assert.Equal(place, Account.midQuitInfo!.ConvertToHistoryRecordInfo()!.rankPosition);
        Assert.DoesNotContain(BattleAchievementType.MidClose, Account.settleinfo!.Achievement);
    }

    /// <summary>Draws a picture now and then.</summary>
    sealed class Watcher(HeadlessHost host) : MatchSimulator(host)
    {
        readonly HeadlessHost window = host;

        public override void RefreshTime(float seconds)
        {
            if (Time.Frame % 1500 == 0) Runtime.Post(() => window.Draw(.1f).Dispose());
        }
    }
}

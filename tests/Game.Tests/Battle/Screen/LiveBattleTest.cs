namespace Lampshore.Tests.Battle;

/// <summary>Battles on the real screen, for a player who is past all lessons.</summary>
public abstract class LiveBattleTest : GameTest
{
    protected LiveBattleTest()
    {
        Staging.Veteran();
        Account.nickname = "晨星棋手";
        Config.skiploading = true;
    }

    protected static BattlePanel Panel => BattlePanel.Current;
    protected static BattleManager Match => BattleManager.GetInstance();
    protected static BattleField Mine => BattleField.mine;

    /// <summary>Loads a battle and runs until its first round has begun. A story is clicked through.</summary>
    protected void StartBattle(BattleType type, int seed = 1)
    {
        Rng.Seed(seed);
        if (type is BattleType.BattleRank or BattleType.BattleTrain) Match.StartRankBattle(type, 5);
        else if (type == BattleType.BattleTest) Match.StartRankBattle(type, 2);
        else RandomBattle.Start(type);
        if (type == BattleType.BattleChallenge) Match.Seating = null;
        Match.isAI = false;
        Until(() =>
        {
            if (DialogPanel.Current != null) Host.Press(Key.Return);
            return Match.battleprogress == BattleProgress.FIGHTING;
        });
    }

    /// <summary>Waits until the card offer takes keys. What comes before it closes by itself.</summary>
    protected void AwaitOffer() =>
        Until(() => BattleScreen.Current.IsOfferOpen && Match.aiCanHandle && UIControlG.NowShowControlUITV is { TakesKeys: true });

    /// <summary>Waits for the round's offer and backs out of it.</summary>
    protected void SkipOffer()
    {
        AwaitOffer();
        Keys(Key.Escape);
        Until(() => UIControlG.NowShowControlUITV == Panel.controlright && Panel.controlright.TakesKeys);
    }

    /// <summary>Gives the player different heroes of the deck: onto the board while it has room, then onto the bench.</summary>
    protected static void GiveHeroes(int count)
    {
        foreach (var card in Mine.player.cardlist.Take(count)) Mine.AddCard(new HandCard(card), checkupstar: false);
    }

    /// <summary>The preparation's timer no longer runs out.</summary>
    protected static void StopTheClock() => Match.timeCounting = 3599;

    protected void Until(Func<bool> condition, float seconds = 240)
    {
        for (int frame = 0; frame < seconds * Time.FramesPerSecond && !condition(); frame++) Host.Step();
        Assert.True(condition(), $"Still waiting in round {Match.round}, {Mine?.progress}, with the keys at "
            + $"'{UIControlG.NowShowControlUITV?.Owner.Name}' and paused by [{string.Join(", ", TimeScale.Reasons)}]");
    }

    protected void Pass(float seconds)
    {
        for (int frame = 0; frame < seconds * Time.FramesPerSecond; frame++) Host.Step();
    }
}

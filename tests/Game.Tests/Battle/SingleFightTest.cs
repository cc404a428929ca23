namespace Lampshore.Tests.Battle;

/// <summary>For the fights that a mode starts from the save and settles into it: adventure, tower, practice and story.</summary>
public abstract class SingleFightTest : GameTest
{
    protected SingleFightTest() => BattleScreen.Current = Seen;

    protected Results Seen { get; } = new();

    protected static BattleManager Match => BattleManager.GetInstance();
    protected static BattleField Mine => BattleField.mine;

    /// <summary>Starts a battle in place of the last one, and waits until the player may act.</summary>
    protected void Open(Action<BattleManager> start)
    {
        Match.EndBattle();
        BattleScreen.Current = Seen;
        start(Match);
        Host.RunUntil(() => Match.battleprogress == BattleProgress.FIGHTING);
    }

    /// <summary>Fights, and answers the result screen that has opened.</summary>
    protected string Fight()
    {
        Mine.Ready();
        return AwaitResult();
    }

    protected string AwaitResult()
    {
        Seen.Screens.Clear();
        Host.RunUntil(() => Seen.Screens.Count > 0, seconds: 400);
        Host.Run(5);
        Assert.False(TimeScale.IsPaused);
        return Assert.Single(Seen.Screens);
    }

    /// <summary>Fights, but that side falls as the fight begins, and so does whoever comes after.</summary>
    protected string FightWithout(TeamType losers)
    {
        Mine.Ready();
        Host.RunUntil(() => Mine.progress == RoundProgress.FIGHTING2);
        for (; Mine.progress == RoundProgress.FIGHTING2; Host.Step()) Mine.GetAllTeamHeroes(losers, dead: false).ForEach(Fell);
        return AwaitResult();
    }

    protected static void Fell(Hero unit)
    {
        unit.attribute.hp = 0;
        unit.CheckDead(null, isSkill: false);
    }

    protected sealed class Results : BattleScreen
    {
        public List<string> Screens { get; } = [];
        public List<int> Spent { get; } = [];
        public int Gifts { get; private set; }

        /// <summary>The coins that the last result announced.</summary>
        public int Income { get; private set; }

        /// <summary>The dialogues that had lines, and whether the game stood still for each.</summary>
        public List<bool> Talks { get; } = [];

        public override IReadOnlyList<int> OfferedCards => [101, 0, 102];

        public override void OpenRoundOver(int hp, int coin, int income, bool isWin)
        {
            Income = income;
            Screens.Add(isWin ? "won" : "lost");
        }

        public override void OpenBattleLose() => Screens.Add("run lost");
        public override void OpenTowerOver(BCRoundSave node, TowerResult result) => Screens.Add($"{result}");
        public override void StartAfterFightDialog() => Screens.Add("story goes on");

        public override void OfferNewComerGift(Action? offered)
        {
            Gifts++;
            offered?.Invoke();
        }

        public override void ShowSpentMagicCards(List<EquipInfoVo> cards, MagicCardSelectType type, Action done)
        {
            Spent.AddRange(cards.Select(card => card.id));
            done();
        }

        public override void StartTalk(List<BaseDialogInfo> lines, Action done)
        {
            if (lines.Count > 0) Talks.Add(TimeScale.IsPaused);
            Match.mono.After(Wait.RealSeconds(lines.Count), done);
        }
    }
}

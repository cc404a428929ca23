using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Adventure;

/// <summary>The adventure played by keys from the hub. Its battles are loaded for real, but the test says who wins them.</summary>
public abstract class AdventureTest : GameTest
{
    protected AdventureTest() => DecideFights();

    protected static MapScenePanel Map => MapScenePanel.Current;
    protected static RoundDetailPanel Road => RoundDetailPanel.Current;
    protected static CurrentLevelPlayerInfo Run => Save.levelplayerinfo;

    /// <summary>The lines of story that have been read.</summary>
    protected int LinesRead { get; private set; }

    protected static void DecideFights()
    {
        BattleScreen.Current = new ResultsOnly();
        Config.skiploading = true;
        Account.nickname = "卖伞的阿灯";
    }

    protected void OpenMap()
    {
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Adventure));
    }

    /// <summary>From the stage's detail through the choice of a team, to the first move on the road.</summary>
    protected void StartFromDetail()
    {
        Choose(Assert.IsType<ChallengeLevelDetailPanel>(Front).gcom.Child("startChallengeBtn"));
        PressOnUntil<RoundDetailPanel>();
    }

    protected void StartNewestStage()
    {
        OpenMap();
        Keys(Key.Return);
        StartFromDetail();
    }

    /// <summary>Presses OK on whatever comes, and decides the fights on the way.</summary>
    protected T PressOnUntil<T>(bool wins = true) where T : GPanelBase
    {
        for (int left = 300; left > 0 && FrontAfterFight(wins) is not T; left--) PressOn();
        Assert.True(Front is T, $"OK does not lead past {FrontName}");
        return (T)Front;
    }

    protected void PressOn()
    {
        if (Front is DialogPanel dialog)
        {
            Host.RunUntil(() => dialog.gcom.Get<Typer>()!.finish);
            LinesRead++;
        }
        Keys(Key.Return);
    }

    /// <summary>Goes to the next node and through all that it brings, until the road waits again.</summary>
    protected void PlayNode(bool wins = true)
    {
        Choose(Road.forwardBtn);
        PressOnUntil<RoundDetailPanel>(wins);
    }

    protected GPanelBase FrontAfterFight(bool wins = true)
    {
        Host.RunUntil(() => IsFightOpen || UIControlG.NowShowControlUITV is { TakesKeys: true });
        if (IsFightOpen)
        {
            var field = BattleField.mine;
            if (field.myherolist.Count == 0)
                field.player.cardlist[..2].ForEach(card => field.AddCard(new HandCard(card), checkupstar: false));
            if (!wins) field.hp--;
            field.ChallengeHandle(wins);
        }
        return Front;
    }

    protected static bool IsFightOpen => BattleField.mine != null && RoundOverPanel.Current == null
        && BattleManager.GetInstance().battleprogress == BattleProgress.FIGHTING;

    protected static string TextOf(GPanelBase screen, string name) => screen.gcom.Text(name).FilledText;

    /// <summary>Of a battle it shows only the story before it and the result after it.</summary>
    sealed class ResultsOnly : BattleScreen
    {
        readonly LiveBattleScreen live = new();

        public override void LoadScene(IReadOnlyList<AIInfo> opponents, Action loaded)
        {
            var menus = UIControlG.OpenPanels();
            UIControlG.Reset();
            menus.ForEach(menu => menu.CloseAtOnce());
            base.LoadScene(opponents, loaded);
        }

        public override void TellRoundStory(int stage, int round, Action next) => live.TellRoundStory(stage, round, next);

        public override void OpenRoundOver(int hp, int coin, int income, bool isWin) => live.OpenRoundOver(hp, coin, income, isWin);
    }
}

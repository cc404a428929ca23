using System.Text.Json.Nodes;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Tower;

/// <summary>The tower played by keys from the hub. Its battles are loaded for real, but the test says how they end.</summary>
public abstract class TowerTest : GameTest
{
    protected TowerTest()
    {
        Staging.Veteran();
        DecideFights();
    }

    protected static ChallengeEntrancePanel Entrance => ChallengeEntrancePanel.Current;
    protected static BCRoundPanel Map => BCRoundPanel.Current;
    protected static BossChallengeSave Run => TowerRun.Run;

    protected static bool IsFightOpen => BattleField.mine != null && BCOverPanel.Current == null
        && BattleManager.GetInstance().battleprogress == BattleProgress.FIGHTING;

    protected static void DecideFights()
    {
        BattleScreen.Current = new ResultsOnly();
        Config.skiploading = true;
    }

    protected static string TextOf(UiComponent view, string name) => view.Text(name).FilledText;

    protected static void Wound(CardGroup unit, float health)
    {
        TowerRun.Team.teamhp.Add(new JsonObject { ["ID"] = unit.heroinfo.id, ["IsHero"] = unit.ishero, ["Hp"] = $"{health}" });
        Save.SaveBossChallenge();
    }

    /// <summary>A run without its screens, with these nodes of its floor passed.</summary>
    protected static void StageRun(int degree = 0, params int[] passed)
    {
        TowerRun.BeginPeriod();
        TowerRun.Start(degree);
        TowerRun.FixTeam();
        foreach (int node in passed) TowerRun.SetStatus(Run.map[node], BCRoundSave.Passed);
    }

    protected void OpenEntrance()
    {
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Challenges));
        Settle();
    }

    /// <summary>From the hub into the run that is under way.</summary>
    protected void OpenMap()
    {
        OpenEntrance();
        Choose(Entrance.bossChallengeBtn);
        if (Front is BCDeadTipPanel tip) Choose(tip.gcom.Child("ContinueBtn"));
    }

    protected void ChooseNode(int index) => Choose(Map.rounds[index].gcom);

    /// <summary>Presses OK on whatever comes, and wins the fights on the way.</summary>
    protected T PressOnUntil<T>() where T : GPanelBase
    {
        for (int left = 100; left > 0 && FrontAfterFight() is not T; left--) Keys(Key.Return);
        return Assert.IsAssignableFrom<T>(Front);
    }

    protected GPanelBase FrontAfterFight()
    {
        Host.RunUntil(() => IsFightOpen || UIControlG.NowShowControlUITV is { TakesKeys: true });
        if (IsFightOpen) BattleField.mine.BossChallengeHandle(iswin: true);
        return Front;
    }

    /// <summary>Fills the team and begins the fight of the open team choice.</summary>
    protected void BeginFight()
    {
        while (Front is BCReadyPanel ready && Focused != ready.startbtn) Keys(Key.Return);
        Keys(Key.Return);
        if (Ui.ContainNoticePanel()) Keys(Key.Return);
        Host.RunUntil(() => IsFightOpen);
    }

    /// <summary>The whole team falls, and takes the first enemy along.</summary>
    protected void LoseFight()
    {
        BeginFight();
        var field = BattleField.mine;
        field.myherolist.ForEach(unit => unit.SetHpPercent(0));
        field.rivalherolist[0].SetHpPercent(0);
        field.rivalherolist[1].SetHpPercent(.4f);
        field.BossChallengeHandle(iswin: false);
        Assert.IsType<BCOverPanel>(Front);
    }

    /// <summary>Of a battle it shows only the result.</summary>
    sealed class ResultsOnly : BattleScreen
    {
        public override void LoadScene(IReadOnlyList<AIInfo> opponents, Action loaded)
        {
            var menus = UIControlG.OpenPanels();
            UIControlG.Reset();
            menus.ForEach(menu => menu.CloseAtOnce());
            base.LoadScene(opponents, loaded);
        }

        public override void OpenTowerOver(BCRoundSave node, TowerResult result) => new LiveBattleScreen().OpenTowerOver(node, result);
    }
}

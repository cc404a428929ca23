/*
 * Presses the buttons of the in-battle test panel one after another and checks what each does to
 * the running match. Prepare sets up a ranked battle with heroes and a stopped clock, so that
 * changes come from the buttons and not from play. Two further tests check the panel with one
 * hero's figures, and that the NormalPlay kind opens no test screen.
 */
namespace Lampshore.Tests.DevTools;

public class BattleCheatTests : DevToolsTest
{
    void Prepare()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        StopTheClock();
        GiveHeroes(5);
    }

    [Fact]
    public void EveryCommandChangesTheBattle()
    {
        Prepare();
        Click(Panel.gcom.Child("testBtn"));
        var cheats = Assert.IsType<BattleTestPanel>(Front);
        Assert.Empty(Unreachable(cheats));
        // Low enough that hpBackFullBtn has something to restore.
        Mine.hp = 7;
        // Counted before the table is built. The expected values in the table are also fixed at
        // that moment, before the first press, so no command ahead of coinBtn may change the
        // coins.
        int cards = Mine.player.equipBagList.Count;

        (string Button, Func<object> Read, object Then)[] commands =
        [
            ("fieldHeroLvDownBtn", Stars, (1, 1)), ("fieldHeroLvUpBtn", Stars, (2, 1)), ("fieldHeroLvUpBtn", Stars, (3, 1)),
            ("fieldHeroLvUpBtn", Stars, (3, 1)), ("waitHeroLvUpBtn", Stars, (3, 2)), ("fieldHeroLvDownBtn", Stars, (2, 2)),
            ("waitHeroLvDownBtn", Stars, (2, 1)),
            ("getRandomEuqipBtn", () => Mine.player.equipBagList.Count > cards, true),
            ("skipOneRoundBtn", () => Match.round, 2),
            ("skipToSomeRoundBtn", () => Match.round, 2),
            ("fiveWinsBtn", () => (Mine.serialwincount, Mine.winroundcount), (5, 5)),
            ("fiveDefeatsBtn", () => Mine.seriallosecount, 5),
            ("hpBackFullBtn", () => Mine.hp, Mine.maxhp),
            ("NoUseBtn", () => Manager.isUseSkill, false), ("UseBtn", () => Manager.isUseSkill, true),
            ("HeroStopBtn", () => Match.isHeroStop, true), ("HeroStartBtn", () => Match.isHeroStop, false),
            ("coinBtn", () => Mine.coin, Mine.coin + 10),
            ("lockhpbtn", () => (Match.LockPlayerHp, cheats.gcom.Child("lockhpbtn").Grayed), (true, false)),
            ("lockhpbtn", () => (Match.LockPlayerHp, cheats.gcom.Child("lockhpbtn").Grayed), (false, true)),
            ("herolockhpbtn", () => Match.LockHeroHp, true), ("herolockhpbtn", () => Match.LockHeroHp, false),
            ("equipbtn", () => cheats.IsShow(), false),
        ];
        // Order matters, as each command starts from the state the last one left. The field hero
        // goes 1, 2, 3 and stays at 3 on the next press, which shows the upper bound. equipbtn
        // hides the panel and so has to come last.
        foreach (var (button, read, then) in commands)
        {
            Press(button);
            Assert.Equal((button, then), (button, read()));
        }

        // The match must still run on by itself after all the cheats, from round 2 to 3.
        Mine.Ready();
        Match.timeCounting = 1;
        Until(() => Match.round == 3);

        static object Stars() => (Mine.myherolist[0].attribute.star, Mine.readyherolist.First(hero => hero != null).attribute.star);
    }

    [Fact]
    public void TheFiguresOfOneHeroAreShownAsGiven()
    {
        Prepare();
        var hero = Mine.myherolist[0];
        DpsTestPanel.GetInstance().Refresh(hero, 80, "1200", 10, "150", 45, "675");
        var label = Assert.IsType<DpsTestPanel>(Front).heroDpsLabel;
        // The values come from different pairs of arguments, 45 from the third and "150" from the
        // second, so swapped pairs would show.
        Assert.Equal((hero.heroinfo.name, 45, "150"), (label.Text("name").Text, label.Progress("tps").Value, label.Text("hps.value").Text));
    }

    [Fact]
    public void TheShippedKindOpensNoTestScreenWhateverIsShown()
    {
        Config.testType = TestType.NormalPlay;
        OpenHub();
        var button = MainMenu.Current.ButtonOf(MainMenu.Entries.Test);
        Assert.False(button.Visible);
        // Clicked although it is hidden, so that the handler itself has to refuse.
        button.Click();
        ChooseRankPanel.GetInstance().Refresh(null);
        Assert.Same(MainMenu.Current, Front);

        Prepare();
        Panel.gcom.Child("testBtn").Click();
        Assert.Same(Panel, Front);
    }
}

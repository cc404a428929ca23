/*
 * Wires the buttons of a cheat screen to direct changes of the running battle. Init binds them
 * once, and the handlers then work on whatever BattleManager holds at the moment of the press, as
 * the three static properties ask it anew each time. Star changes go to the viewed field, while
 * streaks, health and magic cards go to the player's own. Refresh draws the two lock buttons from
 * the manager's flags, so it has to follow each change of them.
 */
namespace Lampshore.Game;

/// <summary>The cheats of a running battle. Its four switches stay as they are set until the program ends.</summary>
public sealed class BattleTestPanel() : TestScreen<BattleTestPanel>("BattleTestPanel")
{
    const int Columns = 3, Streak = 5, Coins = 10;

    static BattleManager Match => BattleManager.GetInstance();
    static BattleField Mine => BattleManager.Mine;
    static BattleField Viewed => BattleManager.Viewed;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        // The cells fill rows of three, so these 18 buttons make six rows; one put in between
        // shifts the focus neighbours of all that follow it.
        SetFocusGrid(Columns,
            Logged("fieldHeroLvUpBtn", "上阵英雄升一星", () => RaiseStars(Viewed.myherolist, onBoard: true)),
            Logged("fieldHeroLvDownBtn", "上阵英雄降一星", () => LowerStars(Viewed.myherolist, onBoard: true)),
            Logged("waitHeroLvUpBtn", "待定区英雄升一星", () => RaiseStars(Viewed.readyherolist, onBoard: false)),
            Logged("waitHeroLvDownBtn", "待定区英雄降一星", () => LowerStars(Viewed.readyherolist, onBoard: false)),
            Bind("getRandomEuqipBtn", TakeAnyMagicCard),
            Bind("skipOneRoundBtn", SkipRound),
            Logged("skipToSomeRoundBtn", "选择跳到第几回合", command: null),
            Logged("fiveWinsBtn", "判定为5连胜", StartWinningStreak),
            Logged("fiveDefeatsBtn", "判定为5连败", () => Mine.seriallosecount = Streak),
            Logged("hpBackFullBtn", "血条回满", () => Mine.TestFullHp()),
            Bind("UseBtn", () => App.isUseSkill = true),
            Bind("NoUseBtn", () => App.isUseSkill = false),
            Bind("HeroStopBtn", () => Match.isHeroStop = true),
            Bind("HeroStartBtn", () => Match.isHeroStop = false),
            Bind("coinBtn", () => Match.fieldlist.ForEach(field => field.AddCoin(Coins, refreshCoin: true))),
            Bind("equipbtn", Close),
            Bind("lockhpbtn", () => Toggle(ref Match.LockPlayerHp)),
            Bind("herolockhpbtn", () => Toggle(ref Match.LockHeroHp)));
        BindClose();
        Refresh();
    }

    /// <summary>Grey is off.</summary>
    public void Refresh()
    {
        gcom.Child("lockhpbtn").Grayed = !Match.LockPlayerHp;
        gcom.Child("herolockhpbtn").Grayed = !Match.LockHeroHp;
    }

    /// <param name="heroes">A bench has empty seats.</param>
    static void RaiseStars(IEnumerable<Hero?> heroes, bool onBoard)
    {
        // OfType drops the empty seats, and a hero at heromaxstar is passed over. ToList fixes the
        // selection before the first UpStar, so the loop does not depend on what an upgrade does
        // to the list.
        foreach (var hero in heroes.OfType<Hero>().Where(hero => hero.attribute.star < GameConfig.GetInstance().heromaxstar).ToList())
            hero.UpStar(refreshRatingShow: onBoard, playeffectImmediately: true);
    }

    static void LowerStars(IEnumerable<Hero?> heroes, bool onBoard)
    {
        // One star is the floor: a hero with two drops to one, and a hero with one is left out.
        foreach (var hero in heroes.OfType<Hero>().Where(hero => hero.attribute.star > 1).ToList())
            hero.DownStar(refreshRatingShow: onBoard);
    }

    static void TakeAnyMagicCard()
    {
        // The card comes first, so that both refreshes below already count it.
        Mine.player.AddRandomEquip();
        Mine.RefreshAllHeroAttributeAdd();
        Mine.player.RefreshPlayerAttribute();
    }

    /// <summary>The fields stay at the point of the round where they are.</summary>
    static void SkipRound()
    {
        // The round goes up before the fields choose, so opponents and monsters are set under the
        // new number; the screen is redrawn last, from the finished state.
        Match.round++;
        foreach (var field in Match.fieldlist)
        {
            field.ChooseOpponentAnew();
            field.SetMonsterInfo();
        }
        var screen = BattlePanel.Existing;
        screen.RefreshRound(Match.round);
        screen.RefreshHeroCount(Viewed);
        screen.RefreshTopEnemyNameAndIcon(Viewed);
    }

    static void StartWinningStreak()
    {
        // Set before AddWinRound, which thus runs with the streak of five already in place.
        Mine.serialwincount = Streak;
        Mine.AddWinRound();
    }

    /// <summary>
    /// Takes the flag by reference and so flips the manager's own field, not a copy: from false it
    /// becomes true, and Refresh then takes the grey off its button.
    /// </summary>
    void Toggle(ref bool isLocked)
    {
        isLocked = !isLocked;
        Refresh();
    }

    /// <summary>
    /// Writes the line to the log before the command runs, so a press is recorded even if the
    /// command throws. With a null command the log line is all that happens.
    /// </summary>
    UiObject Logged(string button, string line, Action? command) => Bind(button, () =>
    {
        Log.Info(line);
        command?.Invoke();
    });
}

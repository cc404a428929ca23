/*
 * Tries the steps of SpareSteps on the real screens they point at. A test opens the screen that
 * the first step needs and hands a row of steps to Walk, which plays them as a Trial lesson and
 * checks on which screen the player ends. The steps of a row lead from one screen to the next, so
 * their order matters.
 */
using Lampshore.Tests.Battle;
using static Lampshore.Game.SpareSteps;

namespace Lampshore.Tests.Tutorial;

/// <summary>A step that finds nothing to point at logs an error, which fails the test.</summary>
public sealed class SpareStepTests : PreparationTest
{
    /// <summary>
    /// Takes its table from outside, so that one class can play whatever row a test puts together.
    /// </summary>
    sealed class Trial(LessonStep[] steps) : GuideBase(Lessons.Sweep, block: 0)
    {
        protected override LessonStep[] Steps => steps;
    }

    [Fact]
    public void They_find_their_controls_among_the_heroes()
    {
        Grant.Give([new(RewardType.Hero, 311, 1)]);
        OpenHub();
        Walk<CardMenuPanel>(GiftHoleText, WaitContinue, BattleHeroHoleText);
        AllCardPanel.GetInstance().Show(true);
        Walk<CardDetailPanel>(BattleHerodetialHoleText, BattleUpNumberHoleText);
        CardGroupPanel.GetInstance().Open(isPlayer: true, Account.DeckId, CardGroupPanel.FromMenu);
        // The grids are grouped by cost, counted from 1: a hero who costs 3 is looked for at index
        // 2. The click opens the first card of that cost.
        CardGroupPanel.Current.cardGridList[Data.GetHeroInfo(311)!.cost - 1][0].OnClick();
        Walk<CardChoosePanel>(NewCardHoleText);
    }

    [Fact]
    public void They_find_their_controls_in_lobby_market_tasks_and_shop()
    {
        OpenHub();
        BattleReadyPanel.GetInstance().Show(true);
        BackTo(BattleReadyPanel.Current);
        Walk<BattleReadyPanel>(RulerHoleText, RankHoleText, teamHoleText);
        ActivityPanel.GetInstance().Open();
        Walk<ActivityPanel>(HoleleftText, HolerightText);
        TaskTestPanel.GetInstance().Show(true);
        Walk<TaskTestPanel>(RewardHoleText, GetHoleText);
        MasterNoticePanel.GetInstance().Refresh("有一件功课做完了", null, null);
        Walk<MasterNoticePanel>(AllHoleText, MasterHoleText);
        // Closes the notice, so that the shop does not open over it.
        Keys(Key.Escape);
        ShopPanel.GetInstance().Refresh(ShopJumpType.Number);
        Walk<RewardCardPanel>(BattleChooseCardHoleText);
    }

    [Fact]
    public void They_draw_two_runes_and_set_them()
    {
        OpenHub();
        RuneMenuPanel.GetInstance().Open();
        Walk<RewardRunePanel>(RuneHoleText, CoinHoleText);
        BackTo(RuneDrawPanel.Current);
        // Clears the lessons that still run, so that the next Walk has its own Trial alone.
        GuideBase.DropAll();
        Walk<RewardRunePanel>(NewCoinHoleText);
        BackTo(RuneMenuPanel.Current);
        GuideBase.DropAll();
        // ChooseRuneHoleText comes twice, once after each grid step, because two runes are set.
        Walk<RuneGroupPanel>(AllRuneHoleText, RuneGridHoleText, ChooseRuneHoleText,
            RuneGridOtherHoleText, ChooseRuneHoleText, RightHoleText);
    }

    [Fact]
    public void They_find_their_controls_in_a_battle()
    {
        OpenMatch();
        SkipOffer();
        GiveHeroes(1);
        Walk<BattlePanel>(confirmBtnHoleText);
        Choose(Panel.teambtn);
        Settle();
        // Needs the hero given above, as myherolist[0] would not exist otherwise. With the focus
        // on his grid, Return picks him up and leads to the choice of direction.
        Team.Focus(Mine.myherolist[0].currentgrid);
        Keys(Key.Return);
        Walk<DirChoosePanel>(DirectionHoleText);
    }

    /// <summary>
    /// Lets the screen come to rest before the lesson looks for its first target. The end is
    /// checked by exact type, so a derived screen would fail.
    /// </summary>
    void Walk<TEndsOn>(params LessonStep[] steps)
    {
        Settle();
        new Trial(steps).Show(true);
        FollowLesson();
        Assert.IsType<TEndsOn>(Front);
    }
}

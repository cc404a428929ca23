/*
 * Wins a stage and then checks which screen the world map brings up, or gives way to, and in what
 * order. Veteran sets how many stages are already beaten, so the newest stage is the one after
 * them, and PressOnUntil walks through the fights to the expected screen. Star boxes are read from
 * the first scene's boxrewardstate, where 0 is unclaimed and 1 claimed. ClaimsOneBoxOnTheNextVisit
 * is the shared ending for wins after which the map was left before it could pay.
 */
namespace Lampshore.Tests.Adventure;

/// <summary>What the world map has to say after a win, and that no star box is lost over it.</summary>
public sealed class MapPromptTests : AdventureTest
{
    const int Helper = 531;

    [Fact]
    public void The_fifth_stage_leads_to_the_awakening_and_its_box_waits_for_the_next_visit()
    {
        // Four stages beaten make the fifth the newest.
        Veteran(stages: 4);
        Lessons.Awakening.Set(0);
        Account.guidestep[Lessons.Awakening.Index] = 0;
        StartNewestStage();
        PressOnUntil<NoticeNpcPanel>();
        Assert.NotNull(Map);
        Keys(Key.Return);
        Assert.Null(Map);
        Assert.NotNull(CardDetailPanel.Current);

        Restart();
        Lessons.Awakening.Set(1);
        ClaimsOneBoxOnTheNextVisit();
    }

    [Fact]
    public void A_box_that_is_due_when_the_map_makes_way_for_a_feature_comes_on_the_next_visit()
    {
        Veteran(stages: 9);
        StartNewestStage();
        PressOnUntil<UnLockShowPanel>();
        Assert.Null(Map);
        ClaimsOneBoxOnTheNextVisit();
    }

    [Theory]
    [InlineData(JumpType.Activity, Key.Return, "ActivityPanel")]
    [InlineData(JumpType.Shop, Key.Return, "ShopPanel")]
    [InlineData(JumpType.Activity, Key.Escape, "MapScenePanel")]
    public void A_helper_is_offered_after_the_win(JumpType way, Key answer, string screen)
    {
        Veteran(stages: 20);
        StartNewestStage();
        PressOnUntil<BattleWinSmallPanel>();
        // Set only once the win is on screen, so the offer belongs to the way back to the map.
        Manager.heroHelpSystemTrigger = new(Helper, way);
        Assert.Equal([Helper], PressOnUntil<NewCardToUsePanel>().heroIds);
        Keys(answer);

        Assert.Equal(screen, Front.GetType().Name);
        // The activity route stores the helper's id even when the offer is declined with Escape;
        // the shop route leaves it at 0.
        Assert.Equal(way == JumpType.Activity ? Helper : 0, Account.CurrentOrangeActID);
        Picture($"helper-{screen}");
        BackTo(MainMenu.Current);
    }

    [Fact]
    public void A_helper_is_also_offered_when_the_summoning_hall_closes_over_the_map()
    {
        Veteran(stages: 20);
        OpenMap();
        CallHeroPanel.GetInstance().Show(true);
        Manager.heroHelpSystemTrigger = new(Helper, JumpType.Shop);
        Keys(Key.Escape);
        Host.Run(.5f);
        Assert.IsType<NewCardToUsePanel>(Front);
    }

    [Fact]
    public void A_scenes_last_stage_lights_its_lamp_and_pays_its_box_before_the_map_moves_on()
    {
        Veteran(stages: 19);
        StartNewestStage();
        PressOnUntil<BattleWinPanel>();
        Keys(Key.Escape);
        Host.Run(.4f);
        // After 0.4 seconds the map still shows scene 1 with its lamp out; 1.2 seconds later the
        // lamp must be lit.
        Assert.Equal((1, false), (Map.SceneIndex, Map.GetController("lamp").IsOn));
        Host.Run(1.2f);
        Assert.True(Map.GetController("lamp").IsOn);
        Picture("lamp-lit");

        Assert.IsType<RewardChallengeBoxPanel>(Front);
        // The number of presses is not fixed, so it goes on until the map leaves scene 1, at most
        // 20 times.
        for (int left = 20; left > 0 && Map.SceneIndex == 1; left--)
        {
            Keys(Key.Return);
            Host.Run(1);
        }
        Assert.Equal([1, 1, 0, 0], Save.GetSceneRewardState(1)!.boxrewardstate);
        Assert.Equal(2, Map.SceneIndex);
    }

    void ClaimsOneBoxOnTheNextVisit()
    {
        // All four still at 0 proves that the win itself paid nothing, so the 1 below comes from
        // this visit.
        Assert.Equal([0, 0, 0, 0], Save.GetSceneRewardState(1)!.boxrewardstate);
        OpenMap();
        Host.Run(1);
        Assert.IsType<RewardChallengeBoxPanel>(Front);
        PressOnUntil<MapScenePanel>();
        Assert.Equal([1, 0, 0, 0], Save.GetSceneRewardState(1)!.boxrewardstate);
    }
}

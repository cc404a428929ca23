/*
 * Checks the map of stages itself: moving between stages and scenes, claiming boxes, warning about
 * a run under way, and sweeping a cleared stage for its rewards. Tests set up progress with
 * Veteran and the Save methods before the map or hub opens, then steer by keys and read the focus,
 * the notice in front or the account. The last test needs no screen and checks how rewards are
 * merged.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Adventure;

public sealed class WorldMapTests : AdventureTest
{
    [Fact]
    public void The_arrows_stop_at_the_gate_the_big_stages_and_the_newest_and_change_the_scene()
    {
        Veteran(stages: 27);
        OpenMap();
        // 27 clears put the newest stage, 28, at n8 of the second scene. Right stays there; Left
        // passes over the small stages to n5, then to the gate, and stops.
        Assert.Equal(["n8", "n5", "start", "start", "n5", "n8"], FocusAfter(Key.Right, Key.Left, Key.Left, Key.Left, Key.Right, Key.Right));
        // Down finds no further scene. Up changes to the first, at n20, where a second Up and
        // Right do nothing, and Left goes to the big stage n15.
        Assert.Equal(["n8", "n20", "n20", "n20", "n15"], FocusAfter(Key.Down, Key.Up, Key.Up, Key.Right, Key.Left));
        Keys(Key.Down);
        // Back in the second scene, items[8] is stage 29, one beyond the newest.
        Click(Map.items[8].gcom);
        Assert.Equal("未解锁", FrontName);

        string[] FocusAfter(params Key[] keys) => [.. keys.Select(key =>
        {
            Keys(key);
            return Focused!.Name;
        })];
    }

    [Fact]
    public void Boxes_that_wait_in_another_scene_light_its_arrow_and_are_claimed_one_after_another()
    {
        // With 20 clears the map opens on the second scene, so the boxes earned in the first wait
        // out of sight.
        Veteran(stages: 20);
        Save.UpdateNewLevelSave(5, 3);
        Save.UpdateNewLevelSave(10, 3);
        Save.UpdateNewLevelSave(15, 2);
        OpenMap();
        Assert.True(Map.gcom.Component("top").Controller("redPoint").IsOn);
        Keys(Key.Up);
        PressOnUntil<MapScenePanel>();
        // Three boxes were claimed in a row on the way back to the map; the last entry stays 0.
        Assert.Equal([1, 1, 1, 0], Save.GetSceneRewardState(1)!.boxrewardstate);
        Picture("map-lamp");
        Keys(Key.Down);
        Assert.False(Map.gcom.Component("top").Controller("redPoint").IsOn);
    }

    [Fact]
    public void Another_stage_warns_of_the_run_under_way_which_lasts_until_that_one_is_really_started()
    {
        Veteran(stages: 6);
        StartNewestStage();
        // Escape leaves the road for the map without ending the run; Left and Return then try an
        // earlier stage.
        Keys(Key.Escape, Key.Left, Key.Return);
        Assert.Equal("第1-7关正在战斗中\n继续挑战将失去挑战进度", FrontName);
        // Return accepts the warning, but Escape leaves the detail before anything starts. So the
        // run of stage 7 must still be there, and Return on it leads straight to its road.
        Keys(Key.Return, Key.Escape, Key.Right);
        Picture("map-under-way");
        Keys(Key.Return);
        Assert.Same(Road, Front);
    }

    [Fact]
    public void OK_alone_gives_up_no_run_for_the_stage_to_which_a_task_leads()
    {
        Veteran(stages: 6);
        StartNewestStage();
        TaskWay.GetTaskWayAction(TaskType.ClearLevel, [3]);
        Settle();
        Keys(Key.Return);
        Assert.Equal("第1-7关正在战斗中\n继续挑战将失去挑战进度", FrontName);
        // Three more OKs must not get past the warning: a player who just keeps pressing keeps the
        // run of stage 7.
        for (int more = 0; more < 3; more++)
        {
            Keys(Key.Return);
            Settle();
        }
        Assert.Equal(7, Run.BigLevel);
    }

    [Fact]
    public void The_map_makes_way_for_a_new_feature_but_not_for_one_that_only_waits_for_its_lesson()
    {
        Veteran(stages: 6);
        var missions = MainMenu.Entries.Missions;
        StartNewestStage();
        PressOnUntil<UnLockShowPanel>();
        Assert.Null(Map);

        // From here the feature is still listed among the unlocks, but there is nothing left to
        // present, so the map would not have to close for it.
        Save.UpdateGuideSaveState(missions.Feature!.id);
        Assert.Contains(missions.Feature.id, LockedButtonController.GetInstance().CurrentUnLockButton());
        Assert.False(MainMenu.HasUnlockToPresent);
    }

    [Fact]
    public void A_sweep_pays_and_grants_before_its_show_and_leads_back_to_the_stage()
    {
        Veteran(stages: 6);
        Save.UpdateNewLevelSave(5, 3);
        Save.UpdateSceneRewardState(1, 0);
        var stage = Data.GetLevelInfo(5, false)!;
        // Stamina and tickets for exactly ten sweeps, so both forecasts must read 0 and a further
        // sweep must be refused.
        Account.power = 10 * stage.powercost;
        Account.Sticket = 10;
        int coins = Account.coin;
        OpenMap();
        Keys(Key.Left, Key.Return, Key.Right, Key.Return, Key.Right);
        Assert.Equal(("0", "0"), (TextOf(Front, "currentPowerAfterText"), TextOf(Front, "end")));
        Keys(Key.Return);
        // Checked right after the key and before the show has run: closing the program during the
        // show can then lose nothing.
        Assert.Equal((0, 0, coins + 10 * stage.rewardlist[0].count), (Account.power, Account.Sticket, Account.coin));

        Host.Run(5);
        Picture("sweep-running");
        Host.RunUntil(() => StartCleanPanel.Current == null);
        // Ten sweeps pay coins ten times, but the summary must show them as one sum.
        Assert.Single(RewardPubPanel.Current.Shown.Rewards, reward => reward.type == RewardType.Coin);
        PressOnUntil<ChallengeCleanDetailPanel>();
        // The same figure as before the show, so the summary did not pay a second time.
        Assert.Equal(coins + 10 * stage.rewardlist[0].count, Account.coin);
        Keys(Key.Return);
        Assert.Equal("体力不足", FrontName);
        Ui.CloseAllNoticePanel();
        Host.Run(.5f);
        Keys(Key.Escape);
        Assert.Equal("冒险1-5", TextOf(Front, "levelText"));
    }

    [Fact]
    public void A_sweep_for_one_material_counts_it_up_from_what_was_held_before()
    {
        Veteran(stages: 5, stars: 3);
        OpenHub();
        var stage = Data.GetLevelInfo(5, false)!;
        int material = stage.Drops[0].id;
        Account.power = 10 * stage.powercost;
        Account.Sticket = 10;
        var slot = new EquipMaterialItem(UiPackages.Create("Lib", "EquipMaterialItem"), material, 0, MaterialNeed.None);
        ChallengeCleanDetailPanel.GetInstance().Open(stage, ischallengeopen: false, slot);
        Keys(Key.Right, Key.Return);
        var sweeping = Front;
        // The count starts from what was held before the sweep, and once the button reads 扫荡完成 it
        // must have reached the real stock.
        Assert.Equal("0", TextOf(sweeping, "material.Count"));
        Host.RunUntil(() => sweeping.gcom.Child("CloseBtn").Title == "扫荡完成");
        // Guards the next check, which a sweep without any drop would pass with 0 on both sides.
        Assert.NotEqual(0, EquipMaterialItem.Held(material));
        Assert.Equal($"{EquipMaterialItem.Held(material)}", TextOf(sweeping, "material.Count"));
    }

    [Fact]
    public void Rewards_add_up_by_kind_and_id_and_the_tables_stay_as_they_are()
    {
        // Each text is kind, id and count. "1,0,5" and "1,0,7" become "1,0,12" in the first one's
        // place, kind 24 stays apart by id, and the two equal entries of kind 14 are not merged.
        Reward[] table = [.. "1,0,5 24,1,2 24,2,2 1,0,7 3,1,1 3,2,1 14,5,1 14,5,1".Split(' ').Select(text => new Reward(text))];
        var merged = Reward.MergedForGrant(table);
        Assert.Equal("1,0,12 24,1,2 24,2,2 3,1,1 3,2,1 14,5,1 14,5,1", string.Join(' ', merged.Select(sum => sum.ToSaveStr())));
        // The sum must not be written into the table's own entry, or each later grant would start
        // from 12 instead of 5.
        Assert.Equal(5, table[0].count);
    }
}

/*
 * Opens the panels that list where a material or a hero comes from, and follows their buttons to
 * the map, the sweep, the summon, the arena and the activities. Each test first sets the player's
 * progress, then opens the panel and chooses a way. What is in front afterwards, the toasts and
 * the closed card panels tell whether the way led where it should.
 */
using Lampshore.Engine.Ui;
using Lampshore.Tests.Cards;

namespace Lampshore.Tests.Bag;

public sealed class GainWayTests : CardTest
{
    /// <summary>
    /// Read anew at each use, so it follows the panel that the latest Open made current.
    /// </summary>
    static MaterialGainWayPanel Ways => MaterialGainWayPanel.Current;

    /// <summary>It drops from an early stage, normal and hard.</summary>
    static MaterialInfo Common => Data.materiallist.First(material =>
        material.gainIDList is [{ id: < 20, ishard: false }, ..] && material.gainIDList.Exists(gain => gain is { ishard: true, id: < 20 }));

    /// <summary>
    /// Only the first source counts for the choice; the test with 5 stages relies on its being
    /// beyond 40.
    /// </summary>
    static MaterialInfo Distant => Data.materiallist.First(material => material.gainIDList is [{ id: > 40 }, ..]);

    [Fact]
    public void The_ways_of_every_material_can_be_read_and_usable_ones_come_first()
    {
        Veteran(30, stars: 3);
        OpenHub();
        foreach (var material in Data.materiallist)
        {
            MaterialGainWayPanel.GetInstance().Open(material.id, MaterialNeed.None);
            Assert.Empty(Flaws.Of(Ways.gcom));
            var usable = Ways.items.ConvertAll(item => item.Gain == null || WayItem.CanChoose(item.Gain));
            Assert.True(usable[0]);
            // True sorts before false, so a usable way after an unusable one fails: [true, false,
            // true] would be sorted to [true, true, false].
            Assert.Equal(usable.OrderDescending(), usable);
            // Entries without a Gain are extra ways that the material's own list does not hold;
            // they count as usable above.
            Assert.Equal(material.gainIDList.Count, Ways.items.Count(item => item.Gain != null));
            Ways.CloseAtOnce();
        }
    }

    [Fact]
    public void It_opens_on_the_first_material_that_is_short()
    {
        OpenDetail();
        var treasure = Data.personalequiplist[0];
        // With plenty of the first ingredient, the panel has to pass over it and choose the
        // second.
        Give(RewardType.Material, treasure.compose[0], 999);
        MaterialGainWayPanel.GetInstance().Open(treasure.id, MaterialNeed.Treasure);
        Assert.Equal(treasure.compose[1], Ways.choosedMaterial.materialId);
        Still("ways-treasure");
        Assert.Empty(Unreachable(Ways));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Go_leaves_for_the_map_whether_or_not_the_stage_is_reached(bool reached)
    {
        OpenDetail();
        var material = reached ? Common : Distant;
        MaterialGainWayPanel.GetInstance().Open(material.id, MaterialNeed.None);
        var way = Ways.items.First(item => item.Gain != null);
        Choose(way.Buttons[0]);

        var map = Assert.IsType<MapScenePanel>(Front);
        Assert.Null(Detail);
        // The focused item tells which stage the map has opened on. For a reached stage it is that
        // of the way; otherwise it is one that has a save entry, and a toast explains the detour.
        int stage = map.items.Single(item => item.gcom == Focused).LevelID;
        if (reached) Assert.Equal(way.Gain!.id, stage);
        else Assert.NotNull(Save.GetNewLevelSave(stage));
        Assert.Equal(reached ? [] : ["还没走到这一关"], Toasts);
    }

    [Fact]
    public void A_material_out_of_reach_sends_the_player_on_with_the_adventure()
    {
        OpenDetail(stages: 5);
        MaterialGainWayPanel.GetInstance().Open(Distant.id, MaterialNeed.None);
        Still("ways-far");
        // The focus is not moved between the two presses, so what is focused by itself must lead
        // to the map.
        Keys(Key.Return, Key.Return);
        Assert.IsType<MapScenePanel>(Front);
    }

    /// <summary>
    /// The third row lacks both power and tickets and expects the message about power, so power is
    /// checked first. The last row has power enough and gets to the tickets.
    /// </summary>
    [Theory]
    [InlineData(2, false, 99, 9, "三星通关后开启扫荡功能")]
    [InlineData(3, true, 99, 9, "困难模式通关后才能扫荡")]
    [InlineData(3, false, 1, 0, "体力不足")]
    [InlineData(3, false, 99, 0, "扫荡券不足")]
    public void A_sweep_that_cannot_be_made_says_why(int stars, bool hard, int power, int tickets, string reason)
    {
        Veteran(stars: stars);
        OpenHub();
        // Power is emptied first, so that the player ends up with the amount of the row and not
        // with that on top of his own.
        Save.UsePower(Account.power);
        Give(RewardType.Power, 0, power);
        Account.Sticket = tickets;
        MaterialGainWayPanel.GetInstance().Open(Common.id, MaterialNeed.None);
        Choose(Ways.items.First(item => item.Gain!.ishard == hard).Buttons[1]);
        if (hard) Still("ways-hard");
        // A refusal comes either as a toast over the panel or as a dialog in front of it, whose
        // name is then compared.
        Assert.Equal(reason, Front == Ways ? Toasts[^1] : FrontName);
    }

    [Fact]
    public void A_hero_without_copies_leads_to_the_summon_but_not_to_what_is_locked()
    {
        OpenDetail(Stranger, stages: 5);
        CardGainWayPanel.GetInstance().Show(true);
        // Down leads to the second way, which 5 cleared stages leave locked. The panel must stay
        // open, as Up and Return then go on to the summon from it.
        Keys(Key.Down, Key.Return);
        Assert.Equal(["通过冒险模式1-6后解锁"], Toasts);
        Still("card-ways");

        Keys(Key.Up, Key.Return);
        Assert.Equal(CallHeroSelType.NORMALDIA, Assert.IsType<CallHeroPanel>(Front).nowtype);
        Keys(Key.Escape);
        Assert.Same(MainMenu.Current, Front);
    }

    [Theory]
    [InlineData("gainWay1", typeof(BattleReadyPanel))]
    [InlineData("gainWay2", typeof(ActivityPanel))]
    public void The_other_ways_to_a_hero_end_in_the_arena_and_at_the_activities(string way, Type screen)
    {
        OpenDetail(Stranger);
        Choose(Detail.levelUpButton);
        Choose(Front.gcom.Child(way));
        Assert.IsType(screen, Front);
        Assert.Null(Collection);
        BackTo(MainMenu.Current);
    }

    /// <summary>
    /// The hero is opened over the map here, so Escape from the summon must return to the map and
    /// not to the main menu, although both card panels have been closed on the way.
    /// </summary>
    [Fact]
    public void Back_from_a_way_to_a_hero_leads_to_where_the_player_came_from()
    {
        Veteran();
        OpenHub();
        MapScenePanel.GetInstance().Open();
        Settle();
        CardMenuPanel.OpenOnHero(Stranger);
        CardGainWayPanel.GetInstance().Show(true);
        Choose(Front!.gcom.Child("gainWay0"));
        Assert.IsType<CallHeroPanel>(Front);
        Assert.Equal((null, null), (Detail, Collection));
        Keys(Key.Escape);
        Assert.IsType<MapScenePanel>(Front);
    }
}

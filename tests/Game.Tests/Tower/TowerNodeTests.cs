/*
 * Plays the inside of a tower run: which stones are open, how supplies, helpers and healing change
 * the run, and how the team is put together. StageRun prepares a floor with certain stones passed,
 * OpenMap shows it, and ChooseNode enters the panel behind a stone. Changes land in TowerRun, and
 * a restart before the comparison proves that they were saved and not just shown. Stones are
 * addressed by their index in Run.map, so the expected numbers rest on the staged map.
 */
using Lampshore.Engine.Audio;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Tower;

public class TowerNodeTests : TowerTest
{
    /// <summary>
    /// Indexes into the map of the staged floor, not kinds of node.
    /// </summary>
    const int Camp = 3, Spring = 6, Mystery = 9;

    /// <summary>
    /// The stone passed last decides what is open: after 0 these are 2 and 3, after 1 and 4 only 6.
    /// The fog shrinks from 12 stones to none as the run nears its end.
    /// </summary>
    [Theory]
    [InlineData(new int[0], new[] { 0, 1 }, 12)]
    [InlineData(new[] { 0 }, new[] { 2, 3 }, 10)]
    [InlineData(new[] { 1, 4 }, new[] { 6 }, 7)]
    [InlineData(new[] { 0, 2, 5, 7, 10, 12, 15 }, new[] { 17 }, 0)]
    public void OnlyNeighbouringLanesAreOpenAndFarStonesLieInFog(int[] passed, int[] open, int fogged)
    {
        StageRun(0, passed);
        var route = new TowerRoute(Run);
        Assert.Equal(open, Run.map.Where(route.CanChoose).Select(node => Run.map.IndexOf(node)));
        Assert.Equal(fogged, Run.map.Count(route.IsFogged));
    }

    [Fact]
    public void The_tower_has_a_sound_of_its_own_and_gives_the_inn_s_back()
    {
        StageRun();
        OpenMap();
        Settle();
        Assert.Equal(("BGM_MAIN_MAP", "tower"), (Sound.Music.Track, Sound.Ambience.Track));
        BackTo(Entrance);
        Assert.Equal(("bgm_dungeon_ready", "inn"), (Sound.Music.Track, Sound.Ambience.Track));
    }

    [Fact]
    public void ASupplyJoinsTheRunsPiecesAndIsNotOfferedAgain()
    {
        StageRun();
        OpenMap();
        int done = 0;
        var supplies = SupplySelectPanel.GetInstance();
        supplies.Refresh(BattleSupplyType.BossChallenge, round: 1, () => done++, null);
        // The id is noted before the keys are pressed; Down and Return then take this second of
        // the three offers.
        int taken = supplies.itemList[1].id;
        Assert.Equal(3, supplies.itemList.Distinct().Count());
        Keys(Key.Down, Key.Return);
        Host.RunUntil(() => done > 0);
        Choose(Map.equipbtn);
        BackTo(Map);

        Restart();
        Assert.Equal(1, done);
        Assert.Equal([taken], Run.GetEquipList());
        // Five draws over all qualities leave the taken piece no quality to hide in.
        var offers = SupplyDraw.RandomSupplyItems(BattleSupplyType.BossChallenge, Enumerable.Repeat(Quality.All, 5));
        Assert.DoesNotContain(offers, piece => piece.id == taken);
    }

    [Fact]
    public void TheTeamHoldsSixAndAFreedPlaceIsFilledFirst()
    {
        StageRun();
        OpenMap();
        ChooseNode(0);
        var ready = Assert.IsType<BCReadyPanel>(Front);
        Assert.Empty(Unreachable(ready));
        Choose(ready.startbtn);
        Assert.Equal("必须上阵英雄后才能开战", FrontName);
        Keys(Key.Return);

        Click(ready.gcom.Child("self3")); // a free place takes the first who waits
        // The click was on place 3, but the unit goes to place 0, the first that is free.
        Assert.Same(ready.itemlist[0].cardgroup.heroinfo, TowerRun.MemberAt(0)!.heroinfo);
        // The range holds the six icons 1 to 6. With one unit already placed the sixth click is
        // one too many and brings the toast.
        ready.itemlist[1..7].ForEach(icon => Click(icon.gcom));
        Assert.Contains("最多上阵6个英雄\n点击已上阵英雄即可下阵", Toasts);
        // Frees the second place, so that five of six are filled and the start asks before it goes
        // on.
        Click(ready.gcom.Child("self1"));
        Choose(ready.startbtn);
        Assert.Equal("上阵未满，是否开战", FrontName);
        Keys(Key.Escape);
        Choose(ready.itemlist[6].gcom);
        // Filling the last place moves the focus to the start button.
        Assert.Same(ready.startbtn, Focused);
        int seventh = ready.itemlist[6].cardgroup.heroinfo.id;
        Keys(Key.Escape);

        Assert.Same(Map, Front);
        Restart();
        Assert.Equal((6, seventh), (TowerRun.Team.team.Count, TowerRun.MemberAt(1)!.heroinfo.id));
    }

    [Fact]
    public void UnitsAreDraggedOntoStonesFromOneToAnotherAndBackToTheCards()
    {
        StageRun();
        OpenMap();
        ChooseNode(0);
        var ready = Assert.IsType<BCReadyPanel>(Front);
        var units = ready.itemlist.ConvertAll(icon => icon.cardgroup.heroinfo);
        Drag(ready.itemlist[0].gcom, Stone(4));
        Drag(ready.itemlist[1].gcom, Stone(2));
        Drag(Stone(4), Stone(2));
        // Dropping one unit on another swaps them: the first goes from 4 to 2 and the second from
        // 2 to 4.
        Assert.Equal([null, null, units[0], null, units[1], null], Members());
        Drag(ready.itemlist[2].gcom, Stone(4));
        Drag(Stone(2), ready.gcom.Child("leader"));
        // A card dropped on a taken place replaces the unit there, while a unit dropped on the
        // leader stays where it was.
        Assert.Equal([null, null, units[0], null, units[2], null], Members());
        Drag(Stone(2), ready.itemlist[5].gcom);

        Restart();
        // Ids are compared because the restart may load the heroes as new objects.
        Assert.Equal([null, null, null, null, units[2].id, null], Members().Select(unit => unit?.id));

        UiComponent Stone(int place) => ready.gcom.Component($"self{place}");
        HeroInfo?[] Members() => [.. Enumerable.Range(0, TowerRun.MostOnTeam).Select(place => TowerRun.MemberAt(place)?.heroinfo)];
        void Drag(UiObject from, UiObject to)
        {
            // The centres are read once for the drag, so the panel has to be at rest before.
            Settle();
            Host.Drag(from.RootCenter, to.RootCenter);
        }
    }

    [Fact]
    public void AHelperJoinsWithItsNodeAndASixthCampTurnsIntoSomethingElse()
    {
        StageRun(2, 0);
        OpenMap();
        Click(Map.rounds[Camp].gcom);
        Keys(Key.Escape);
        // Looking at the camp and leaving it recruits nobody and leaves the stone to be chosen
        // again.
        Assert.Empty(TowerRun.Helpers);
        ChooseNode(Camp);
        Choose(Front.gcom.Child("n2"));
        Restart();
        Assert.Equal(TowerRun.CardOf(TowerRun.OffersOf(Run.map[Camp])[2]!).heroinfo, Assert.Single(TowerRun.Helpers).heroinfo);
        Assert.Equal(BCRoundSave.Passed, Run.map[Camp].status);

        // Adds another stone's offers to the helper already recruited, as copies, so that the team
        // does not share objects with the map. With these the camp at 7 opens as a mystery
        // instead.
        foreach (var offer in TowerRun.OffersOf(Run.map[13])) TowerRun.Team.teamhelper.Add(offer!.DeepClone());
        TowerRun.SetStatus(Run.map[5], BCRoundSave.Passed);
        OpenMap();
        Picture("floor-idle-camp");
        ChooseNode(7);
        Assert.IsType<BCSpringMysteryPanel>(Front);
        Picture("seventeen-units");
        Keys(Key.Escape);
        ChooseNode(8);
        Assert.Equal(17, Assert.IsType<BCReadyPanel>(Front).itemlist.Count);
        Picture("team-of-seventeen");
    }

    /// <summary>The health of the deck's first three heroes.</summary>
    [Theory]
    [InlineData(Spring, new float[] { 90, 50, 0 }, new float[] { 100, 65, 0 }, "英雄们又感到活力了")]
    [InlineData(Mystery, new float[] { 90, 10, 0 }, new float[] { 90, 10, 50 }, "复活了")]
    [InlineData(Mystery, new float[] { 40, 30, 30 }, new float[] { 40, 80, 30 }, "生命恢复了")]
    [InlineData(Mystery, new float[] { 100, 100, 100 }, new float[] { 100, 100, 100 }, "什么都没发生")]
    public void SpringsAndMysteriesHealOnce(int node, float[] before, float[] after, string told)
    {
        // The spring gives 15 up to a limit of 100 and leaves the dead at 0. The mystery first
        // revives a dead hero at 50, even beside one at 10; with none dead it adds 50 to the first
        // of the weakest, 30 to 80; with all at 100 it does nothing.
        StageRun(0, node == Spring ? [1, 4] : [1, 4, 6]);
        // Zip ends with the shorter list, so only the first three of the deck are touched.
        foreach (var (card, health) in TowerRun.Deck.Zip(before)) Wound(card, health);
        OpenMap();
        ChooseNode(node);
        Keys(Key.Return);
        // A second Return must not heal again: the spring would otherwise lift 50 to 80 instead of
        // 65.
        Host.Press(Key.Return);
        Assert.EndsWith(told, FrontName);
        Keys(Key.Escape);

        Assert.Same(Map, Front);
        Restart();
        Assert.Equal(after, TowerRun.Deck[..3].Select(TowerRun.HealthOf));
        Assert.Equal(BCRoundSave.Passed, Run.map[node].status);
    }

    [Fact]
    public void TheMapShowsTheRunsTeamAndMagicCards()
    {
        StageRun(5);
        OpenMap();
        Choose(Map.equipbtn);
        Keys(Key.Escape);
        // Fills the run to its limit of magic cards, so that the list is seen at its longest after
        // it was seen empty.
        Data.magicCardList.FindAll(card => card.bossChallengeFlag)[..TowerRun.MostMagicCards].ForEach(card => Save.AddBCEquip(card.id));
        Choose(Map.equipbtn);
        Assert.Equal(TowerRun.MostMagicCards, Front.gcom.List("EquipList").ItemCount);
        Keys(Key.Return);
        Choose(Map.teambtn);
        Assert.IsType<TeamDetialPanel>(Front);
        Keys(Key.Escape);
        ChooseNode(0);
        Assert.Equal("魔王挑战第1层", Front.gcom.Component("title").Title);
    }
}

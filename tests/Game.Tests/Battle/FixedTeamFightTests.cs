/*
 * Checks battles whose teams are given in advance, with the main weight on what such a battle
 * leaves in the save. Open starts a battle, Mine is the player's field in it, and AwaitResult,
 * Fight or FightWithout carry it to its end. The tower tests build their team with EnterTower,
 * hurt units during the fight, and after Restart look at the save or open the same node again.
 */
using System.Text.Json.Nodes;

namespace Lampshore.Tests.Battle;

/// <summary>The tower, practice and the story, in which both teams stand before the battle begins.</summary>
public sealed class FixedTeamFightTests : SingleFightTest
{
    const int Gunner = 101, Guard = 102, Helper = 301, BigSoup = 10402;

    /// <summary>
    /// Both properties read the save at each use, so after a restart they give the loaded state and
    /// not an object from before.
    /// </summary>
    static BCJsonDataGrp Tower => Save.bosschallengeJson;
    static BCRoundSave Node => Save.bosschallengesave.map.First(node => node.type == BCRoundType.FIGHT);

    [Fact]
    public void Wounds_of_a_won_tower_fight_last_and_the_fallen_leave_the_team()
    {
        int monster = Data.monsterList[0].id;
        EnterTower(Member(Guard), Member(Gunner), Member(monster, isHero: false));
        // The members carry no star of their own, yet they enter the tower with three.
        Assert.All(Mine.myherolist, unit => Assert.Equal(3, unit.star));
        Mine.Ready();
        // Wounds are dealt only once the fight is running, and the rivals fall last, because their
        // end decides the battle.
        Host.RunUntil(() => Mine.progress == RoundProgress.FIGHTING2);
        Unit(Guard).SetHpPercent(.4f);
        // Such a small remainder must not be saved as zero, or the monster would count as fallen.
        // The save has it as "0.01", the smallest step of two decimals.
        Unit(monster).attribute.hp = .001f;
        Fell(Unit(Gunner));
        Mine.GetAllRivalHeroes(true).ForEach(Fell);
        Assert.Equal("Won", AwaitResult());

        Restart();
        Assert.Equal(BCRoundSave.Won, Node.status);
        // The fallen gunner leaves a 0 in his place, so the members behind him keep their
        // positions.
        Assert.Equal([Guard, 0, monster], Tower.team.Select(member => (int)member!["ID"]!));
        Assert.Equal("0.01", (string?)Tower.HasTeamHp(monster, false)!["Hp"]);

        // Neither the saved formation, which places everybody anew, nor a bonus to health may heal them.
        Save.UpdateFormationId(1);
        Save.AddBCEquip(BigSoup);
        Open(match => match.StartBossChallenge(Node));
        Mine.Ready();
        Host.Run(1);
        Assert.Equal(.4, Unit(Guard).attribute.GetHpPercent(), .001);
    }

    [Fact]
    public void The_enemies_of_a_lost_tower_fight_keep_their_wounds()
    {
        EnterTower(Member(Guard));
        int enemies = Mine.rivalherolist.Count;
        // The strength a node announces must be that of the enemies who really stand there.
        Assert.Equal(Node.FightPower(), Mine.rivalherolist.Sum(enemy => enemy.rating));
        Mine.Ready();
        Host.RunUntil(() => Mine.progress == RoundProgress.FIGHTING2);
        Fell(Mine.rivalherolist[0]);
        // An odd value shows the precision of the save: .255 comes back as 26 percent.
        Mine.rivalherolist[1].SetHpPercent(.255f);
        Fell(Unit(Guard));
        Assert.Equal("Lost", AwaitResult());

        Restart();
        Open(match => match.StartBossChallenge(Node));
        // The only member fell, so the second attempt begins with an empty board.
        Assert.Empty(Mine.myherolist);
        // The felled enemy is missing, the wounded one has 26 percent and all the others are
        // unhurt. Sorting puts the wounded one first, whatever its place on the board.
        Assert.Equal(
            [26, .. Enumerable.Repeat(100, enemies - 2)],
            Mine.rivalherolist.Select(enemy => (int)MathF.Round(enemy.attribute.GetHpPercent() * 100)).Order());
    }

    /// <summary>
    /// The helper joined at level 5 without a card of the player's. A card of level 1 gained later
    /// must change neither his level and rating in battle nor his entry in the run.
    /// </summary>
    [Fact]
    public void A_helper_stays_as_strong_as_he_came_when_the_player_gets_his_card()
    {
        EnterTower(Member(Helper));
        int rating = Unit(Helper).rating;
        Save.GetCardSave(Helper)!.Level = 1;
        Open(match => match.StartBossChallenge(Node));
        Assert.Equal((5, rating, 5), (Unit(Helper).lv, Unit(Helper).rating, TowerRun.MemberAt(0)!.lv));
    }

    /// <summary>
    /// The count goes 0, 1, 1: a loss is not recorded, and a second win adds no second entry. The
    /// commander keeps his full health even after the loss.
    /// </summary>
    [Fact]
    public void A_practice_battle_counts_once_and_only_when_it_is_won()
    {
        int id = Data.practiceinfos[0].id;
        (TeamType, string, int)[] attempts = [(TeamType.SELF, "lost", 0), (TeamType.RIVAL, "won", 1), (TeamType.RIVAL, "won", 1)];
        foreach (var (losers, result, cleared) in attempts)
        {
            Open(match => match.StartTrainBattle(id));
            Assert.Equal(result, FightWithout(losers));
            Assert.Equal((cleared, Mine.maxhp), (Save.practicesaves.Count(practice => practice.id == id), Mine.hp));
        }
    }

    [Fact]
    public void Every_practice_battle_has_its_teams_and_comes_to_an_end()
    {
        foreach (var practice in Data.practiceinfos)
        {
            // The teams are looked up by practiceid, but the battle is started by id; the two keys
            // are not interchangeable.
            var teams = Data.GetTrainInfo(practice.practiceid)!;
            Open(match => match.StartTrainBattle(practice.id));
            Assert.Equal((teams.mylist.Count, teams.enemylist.Count), (Mine.myherolist.Count, Mine.rivalherolist.Count));
            // The player's units must stand on his half, or they would begin among the enemies.
            Assert.All(Mine.myherolist, unit => Assert.True(unit.currentgrid.xindex < BoardLayout.FirstRivalColumn));
            Fight();
        }
    }

    [Fact]
    public void The_story_goes_on_after_the_old_master_has_lost()
    {
        Match.StartGuide00();
        Assert.Equal("story goes on", AwaitResult());
        Assert.Empty(Mine.GetAllMyHeroes(true));
    }

    /// <summary>
    /// A cut-in pauses the time scale and would normally release it at its own end. When the battle
    /// is ended in the middle, the pause must be lifted all the same.
    /// </summary>
    [Fact]
    public void A_battle_that_is_left_during_a_cut_in_leaves_the_game_running()
    {
        Match.StartGuide00();
        Host.RunUntil(() => TimeScale.IsPaused);
        Match.EndBattle();
        Host.Run(2);
        Assert.False(TimeScale.IsPaused);
    }

    /// <summary>
    /// Single throws if the id is missing or present twice, so a test's team needs a different id
    /// for each member.
    /// </summary>
    static Hero Unit(int id) => Mine.myherolist.Single(unit => unit.heroinfo.id == id);

    /// <summary>
    /// Builds a member as the save holds it, with the flag as 1 or 0. Monsters need isHero false,
    /// as their ids belong to another table.
    /// </summary>
    static JsonObject Member(int id, bool isHero = true) =>
        new() { ["ID"] = id, ["IsHero"] = isHero ? 1 : 0, ["Lv"] = 5, ["PerEquipLv"] = 0 };

    void EnterTower(params JsonNode[] team)
    {
        Save.UpdateBcLevel(1);
        Save.ResetBCChallengeTeam([Guard, Gunner], 1, 0);
        Save.ResetBossChallenge(resetlevel: false, resetmap: true, resetday: true);
        // The team is set after both resets, so the members given by the test replace the two that
        // the reset put there.
        Tower.team = [.. team];
        Open(match => match.StartBossChallenge(Node));
    }
}

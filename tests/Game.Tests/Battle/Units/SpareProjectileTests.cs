/*
 * Tests the flight rules that a projectile can be given as text, with a projectile made up for the
 * purpose. Cast puts a caster and its enemies on the board, lets AddProjectile swap
 * Resources.Folder for a folder with the new effect, and uses a skill that throws it. The test
 * then runs the clock and counts hits per enemy with HitsOn. The swap reaches beyond the test
 * object, so Dispose has to put the shipped folder back.
 */
namespace Lampshore.Tests.Battle;

/// <summary>The ways of flying that no shipped projectile takes.</summary>
public sealed class SpareProjectileTests : UnitTest
{
    const int Power = 200;

    readonly ContentFolder shipped = Resources.Folder;

    // Their own content has no sounds.
    public SpareProjectileTests() => Log.MissingContent = LogLevel.Warning;

    [Theory]
    [InlineData("reflect", 1)]
    [InlineData("time time 1", 1)]
    [InlineData("bigball", 1)]
    [InlineData("timeshoot time 1", 1)]
    [InlineData("straight", 0)]
    public void A_skill_reaches_each_of_its_targets_so_often_and_leaves_nothing_behind(string flight, int hits)
    {
        Hero[] enemies = Cast(flight, TargetType.ALLENEMY, 25, 45);
        // Only "reflect" and "time" launch one projectile per target; the whole first word counts,
        // so "timeshoot time 1" launches a single one.
        Assert.Equal(flight.Split(' ')[0] is "reflect" or "time" ? 2 : 1, Field.weaponlist.Count);
        Host.Run(.2f);
        Assert.Equal([0, 0], enemies.Select(Lost));

        Host.Run(3);
        Assert.Equal([hits, hits], HitsOn(enemies));
        Assert.Empty(Field.weaponlist);
    }

    [Fact]
    public void A_timed_hit_stays_with_its_target_and_waits_in_a_pause()
    {
        Hero[] enemies = Cast("time time 1", TargetType.TARGETHERO, 35);
        enemies[0].ChangeGrid(At(16), movenow: true);
        Host.Run(.9f);
        Assert.Equal(enemies[0].Position, Field.weaponlist[0].Owner.Position);

        // The hit is due after 1 second and .9 have passed. If the paused second counted, the
        // clock would stand at 1.9 and the hit would have landed.
        TimeScale.Pause("test");
        Host.Run(1);
        Assert.Equal([0], HitsOn(enemies));
        TimeScale.Resume("test");
        Host.Run(.2f);
        Assert.Equal([1], HitsOn(enemies));
    }

    /// <summary>
    /// The thrower stands on 31. With "limit 2" the target on 35 and two neighbours are hit, so the
    /// target is not counted in the limit. In the last case 32 is both target and neighbour and is
    /// still hit once.
    /// </summary>
    [Theory]
    [InlineData("stone time .5", new[] { 35, 21, 32, 41 }, new[] { 1, 1, 1, 1 })]
    [InlineData("stone time .5 limit 2", new[] { 35, 21, 32, 41 }, new[] { 1, 1, 1, 0 })]
    [InlineData("stone time .5", new[] { 32, 35 }, new[] { 1, 0 })]
    public void A_stone_hits_those_beside_its_thrower_and_its_target_once(string flight, int[] cells, int[] hits)
    {
        Hero[] enemies = Cast(flight, TargetType.TARGETHERO, cells);
        Host.Run(1);
        Assert.Equal(hits, HitsOn(enemies));
    }

    public override void Dispose()
    {
        Resources.Folder = shipped;
        base.Dispose();
    }

    /// <summary>
    /// Whole-number division drops the chance extra of up to 5 per hit: a loss of 203 counts as 1
    /// hit, 0 as none.
    /// </summary>
    static IEnumerable<int> HitsOn(Hero[] units) => units.Select(unit => Lost(unit) / Power);

    /// <summary>From the cell 31, at enemies on those cells; the first is the caster's target.</summary>
    Hero[] Cast(string flight, TargetType targets, params int[] cells)
    {
        var caster = Plain(Own(Ranged, column: 1));
        Hero[] enemies = [.. cells.Select(cell => Plain(Rival(Ranged, cell / 10, cell % 10)))];
        StandStill();
        AddProjectile(flight);

        var skill = Skill(Power, weapon: "spare");
        skill.targettype = targets;
        caster.target = enemies[0];
        caster.UseSkill("", skill, starSkill: true);
        return enemies;
    }

    /// <summary>From here on the content is the game's effects, and one more projectile that looks like the flying star.</summary>
    void AddProjectile(string flight)
    {
        // Must come before the writing, because Write takes its root from Resources.Folder, while
        // the texts are still read from the shipped folder.
        Resources.Folder = new(Path.Join(Host.UserFolder, "content"));
        foreach (string path in shipped.List("effects", "*.txt")) Write(path, shipped.ReadText(path)!);
        Write("effects/particles/zz.txt", $"effect weapon/spare on flight\n  like star.fly\n  flight {flight}\n");

        static void Write(string path, string text)
        {
            var file = new FileInfo(Path.Join(Resources.Folder.Root, path));
            file.Directory!.Create();
            File.WriteAllText(file.FullName, text);
        }
    }
}

/*
 * Measures pictures of a crowded battle with its interface shown and hidden. A Spectator starts
 * the fight, pictures are drawn until the round reaches its fighting phase, and only then does a
 * component on the field begin to top up the effects. What that component counts gives the closing
 * line.
 */
using Lampshore.Engine.Effects;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class FightBench : Command
{
    const int Pictures = 200;

    public override string Usage => "fight [--units N] [--effects N] [--seed N] [--cpu]";
    public override string Summary => "A crowded fight in the window, in which nobody falls and at least so many effects play.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        new Spectator(() => Runtime.RunFrame()).Start("crowd", arguments);
        BattleManager.GetInstance().LockHeroHp = true;
        var field = BattleManager.Mine;
        while (field.progress < RoundProgress.FIGHTING2) bench.Picture();
        field.timeCountingSwitch = false;

        // Added after the wait, so no picture of the run-up is counted; the settling pictures of
        // each measurement are.
        var blows = field.Owner.Add(new Blows(field, (int)arguments.Number("effects", 40)));

        // In turns, so that a busy machine weighs on both alike.
        foreach (bool shown in (bool[])[true, false, true, false])
        {
            BattlePanel.Existing.gcom.Visible = shown;
            bench.Measure($"{field.myherolist.Count + field.rivalherolist.Count} units {(shown ? "with" : "without")} interface", Pictures);
        }
        Console.WriteLine($"effects: {blows.Counts.Average():0} in the mean, {blows.Counts.Max()} at most");
    }

    /// <summary>Counts the effects of the fight, and lets more land on the units while there are too few.</summary>
    sealed class Blows(BattleField field, int least) : Component
    {
        readonly string[] names = [.. EffectLibrary.Shared.Addresses.Select(a => a.Name).Where(name => name.StartsWith("skill/hit_"))];
        readonly Hero[] units = [.. field.myherolist, .. field.rivalherolist];
        int made;

        public List<int> Counts { get; } = [];

        protected override void Update()
        {
            // Only the world's roots and the field's direct children are searched, nothing deeper.
            int playing = World.Roots.Concat(field.Owner.Children).Count(thing => thing.Get<Effect>() != null);
            // Each call counts as one more playing effect, so the number recorded never lies below
            // the least: 37 of 40 makes three more and records 40.
            for (; playing < least; playing++, made++)
            {
                // The number made runs on from frame to frame, so blows go round all units and all
                // effects in turn: with 10 units, blow 12 lands on unit 2.
                var unit = units[made % units.Length];
                field.ShowEffect(names[made % names.Length], unit.heroBone.GetCenterPosition(), unit.skeleton.SortingOrder + 1);
            }
            Counts.Add(playing);
        }
    }
}

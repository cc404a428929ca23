using Lampshore.Engine.Effects;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class FightBench : Command
{
    const int Effects = 40, Pictures = 600;

    public override string Usage => "fight [--units N] [--seed N] [--cpu]";
    public override string Summary =>
        "A crowded fight in the window, in which nobody falls: as it is, and with forty effects at all times.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        new Spectator(() => Runtime.RunFrame()).Start("crowd", arguments);
        BattleManager.GetInstance().LockHeroHp = true;
        var field = BattleField.mine;
        while (field.progress < RoundProgress.FIGHTING2) bench.Picture();

        var crowd = field.Owner.Add(new Crowd(field));
        Measure();
        crowd.Least = Effects;
        Measure();

        void Measure()
        {
            (crowd.Frames, crowd.Counted) = (0, 0);
            bench.Measure($"{field.GetAllMyHeroes(true).Count + field.GetAllRivalHeroes(true).Count} units", Pictures);
            Console.WriteLine($"    with {crowd.Counted / crowd.Frames} effects in the mean");
        }
    }

    /// <summary>Counts the effects of the board, and lets more land on the units while there are too few.</summary>
    sealed class Crowd(BattleField field) : Component
    {
        readonly string[] blows = [.. EffectLibrary.Shared.Addresses.Select(a => a.Name).Where(name => name.StartsWith("skill/hit_"))];
        int made;

        public int Least { get; set; }
        public int Frames { get; set; }
        public int Counted { get; set; }

        protected override void Update()
        {
            int playing = World.Roots.Where(root => root != BattleManager.GetInstance().bgtrans)
                .Sum(root => root.GetAllWithin<Effect>().Count());
            for (; playing < Least; playing++, made++)
            {
                var unit = made % 2 == 0
                    ? field.myherolist[made % field.myherolist.Count]
                    : field.rivalherolist[made % field.rivalherolist.Count];
                field.ShowEffect(blows[made % blows.Length], unit.heroBone.GetCenterPosition(), unit.skeleton.SortingOrder + 1);
            }
            (Frames, Counted) = (Frames + 1, Counted + playing);
        }
    }
}

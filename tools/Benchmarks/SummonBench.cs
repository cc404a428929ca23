/*
 * Times the summoning pages and the reveal from a staged save, with the hub measured first for
 * comparison. Each opening goes through the local Open, which draws until all is painted;
 * bench.Measure then takes the pictures that follow.
 */
using System.Diagnostics;
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class SummonBench : Command
{
    const int PicturesOfOpening = 210, PicturesOfCards = 180;

    public override string Usage => "summon [--cpu]";
    public override string Summary => "The summoning hall's pages, and the reveal of a ten-summon.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        Staging.Veteran();
        MainMenu.GetInstance().Show(true);
        bench.Measure("the hub, which comes before it", pictures: 30);
        foreach (var kind in (CallHeroSelType[])[CallHeroSelType.FIRSTLTD, CallHeroSelType.NORMALDIA, CallHeroSelType.PIECESHOP])
        {
            Open($"{kind}", () => CallHeroPanel.GetInstance().Open(kind));
            bench.Measure($"{kind}", pictures: 60, settleSeconds: .5f);
        }

        var vocation = VocationLTDPanel.GetReward(VocationType.MAGE);
        Open("the reveal", () => CallEffectPanel.GetInstance().Refresh(vocation, CallHeroSelType.VOCATIONLTD));
        // With no time to settle, the two measurements split one running reveal: 210 pictures for
        // the ball, the next 180 for the cards.
        bench.Measure("the ball", PicturesOfOpening, settleSeconds: 0);
        bench.Measure("the cards", PicturesOfCards, settleSeconds: 0);

        void Open(string what, Action open)
        {
            var watch = Stopwatch.StartNew();
            open();
            // The clock is read before the first picture, so the building time is that of open
            // alone. The first picture already counts towards the worst.
            double building = watch.Elapsed.TotalMilliseconds, worst = bench.Picture();
            while (!UiRoot.Instance.IsComplete) worst = Math.Max(worst, bench.Picture());
            Console.WriteLine($"{what}: built in {building:0.0} ms, worst picture until all is painted {worst:0.0} ms");
        }
    }
}

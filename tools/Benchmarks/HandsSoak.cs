/*
 * Plays one battle after another by random input, each with its own seed and a fresh host, and
 * goes on after a fault so that one run can find several. What Play answers decides: null is a
 * clean battle, anything else is printed with the seed that repeats it.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class HandsSoak : Command
{
    const int ReportEvery = 50;

    public override string Usage => "hands [--count N] [--seed N] [--pictures FOLDER]";
    public override string Summary => "Battles on the real screen under random keys and clicks: none may log an error, stall or go deaf.";

    public override void Run(Arguments arguments)
    {
        int first = (int)arguments.Number("seed", 1), count = (int)arguments.Number("count", 1000), failed = 0, decided = 0;
        double seconds = 0;
        for (int played = 1; played <= count; played++)
        {
            int seed = first + played - 1;
            using var host = new HeadlessHost(seed: seed);
            Startup.Run();
            var hands = new RandomHands(host, seed);
            if (hands.Play() is { } fault)
            {
                failed++;
                Console.WriteLine($"--seed {seed}, {fault}");
                if (arguments.Text("pictures") is { } folder) host.SavePicture(Path.Join(folder, $"hands{seed}.png"));
            }
            // Read while this battle's host still lives, and taken as the length of this battle
            // alone.
            seconds += Time.Real;
            if (hands.WasDecided) decided++;
            // With 120 battles it reports after 50, 100 and 120.
            if (played % ReportEvery == 0 || played == count)
                Console.WriteLine($"{failed} of {played} battles failed; {decided} came to a result, in {seconds / 60:0} minutes of play");
        }
    }
}

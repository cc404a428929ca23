/*
 * Opens screens through the hub's buttons in a real frame loop and prints the worst picture of
 * each step. Run stages a veteran, shows the hub, and takes one script per word: a button, then
 * keys to press in turn. Each script starts from the hub and ends with a measurement of the front
 * screen at rest.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class ScreensBench : Command
{
    const int UsualStage = 30, PicturesAtRest = 120;
    const float SecondsOfAStep = 1.2f;

    public override string Usage => "screens [BUTTON[:KEY...]...] [--stage N] [--cpu]";

    public override string Summary =>
        "The real screens behind the hub's buttons (all, or such as HeroBtn:Return:Down): the worst picture of each step, and at rest.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        Staging.Veteran((int)arguments.Number("stage", UsualStage), stars: 3);
        MainMenu.GetInstance().Show(true);
        bench.Measure("the hub", PicturesAtRest);

        var shown = MainMenu.Entries.All.Where(entry => entry.IsShown && entry.IsUnlocked).Select(entry => entry.Name);
        // Without words, the buttons shown and unlocked are taken. HeroBtn:Return:Down becomes
        // three parts: the button to open, then two keys.
        foreach (string[] script in (arguments.Words.Length > 0 ? arguments.Words : [.. shown]).Select(word => word.Split(':')))
        {
            UIControlG.CloseAllButHub();
            // Searches all entries, so a button named by hand may be hidden or locked. An unknown
            // name, or an entry with nothing to open, ends the run here, after earlier scripts
            // have printed their rows.
            var entry = MainMenu.Entries.All.FirstOrDefault(entry => entry.Name == script[0]);
            Step(bench, script[0], entry?.Open ?? throw new UsageException($"the hub has no button '{script[0]}'"));
            foreach (string key in script[1..]) Step(bench, key, () => Press(key));
            bench.Measure($"  {Front()} at rest", PicturesAtRest, settleSeconds: 1);
        }
    }

    static string Front() => UIControlG.OpenPanels().FirstOrDefault()?.GetType().Name ?? "nothing";

    /// <summary>
    /// Posts the action and then draws pictures, so the work it causes falls within those measured.
    /// It goes on for at least 1.2 seconds, and longer while the UI is not complete; there is no
    /// upper limit. The front screen is read last, so the row names what the step led to.
    /// </summary>
    static void Step(FrameBench bench, string name, Action act)
    {
        Runtime.Post(act);
        double worst = 0;
        double end = Time.Real + SecondsOfAStep;
        while (Time.Real < end || !UiRoot.Instance.IsComplete) worst = Math.Max(worst, bench.Picture());
        Console.WriteLine($"{name} -> {Front()}: worst picture {worst:0.0} ms");
    }

    /// <summary>
    /// Runs as a posted action, so a wrong key name is noticed at its own step and not at the
    /// start. Case does not matter.
    /// </summary>
    static void Press(string name)
    {
        var key = Enum.TryParse(name, ignoreCase: true, out Key known) ? known : throw new UsageException($"'{name}' is no key");
        Input.Feed.Press(key);
        Input.Feed.Release(key);
    }
}

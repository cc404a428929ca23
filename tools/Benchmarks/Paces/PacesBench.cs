/*
 * Plays a grid of scenes and paces and prints a row for each scene, with a cell for each pace. Run
 * picks the scenes by name, and Play gives every cell its own host, begins the scene, presses at a
 * fixed rhythm and compares the scene's Result after each counted press. The cell tells how many
 * presses were lost before one changed the result, and how long that took.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;
using Lampshore.Tools.Players;

namespace Lampshore.Benchmarks;

sealed class PacesBench : Command
{
    const int MostPresses = 15, NameWidth = 40, CellWidth = 12;

    static readonly float[] paces = [.2f, .3f, .5f, .6f, 1, 1.5f, 2, 3];

    public override string Usage => $"paces [{string.Join('|', PacedScene.All.Select(scene => scene.Name))}...]";

    public override string Summary => "A player presses OK, or clicks at one spot, every so many seconds, while an offer comes: "
        + "how many presses it takes until he is heard, and what the first did.";

    static bool ShowsFocus => UIManager.GetInstance()!.mainchoose.btn.Visible
        || (Hands.Focused as UiComponent)?.FindController("tvchoose")?.IsOn == true;

    public override void Run(Arguments arguments)
    {
        var scenes = PacedScene.All.Where(scene => arguments.Words.Length == 0 || arguments.Words.Contains(scene.Name)).ToList();
        // Reached only when words were given and none of them names a scene, so Word(0) exists. An
        // unknown word beside a known one is ignored.
        if (scenes.Count == 0) throw new UsageException($"There is no '{arguments.Word(0)}'");
        Log.ToConsole = false;
        Print("seconds between two presses", paces.Select(pace => $"{pace}"));
        foreach (var scene in scenes) Print(scene.Summary, paces.Select(pace => Play(scene, pace)));
        Console.WriteLine("Presses lost, also while it was still opening, and what the first did: ! it bought, chose or answered;\n"
            + "o it showed the focus; - nothing. Then the seconds from its coming to the press that counted.");
    }

    static void Print(string name, IEnumerable<string> cells) =>
        Console.WriteLine(name.PadRight(NameWidth) + string.Concat(cells.Select(cell => cell.PadRight(CellWidth))));

    static string Play(PacedScene scene, float pace)
    {
        // A new host with the same seed for each cell, so that the paces in a row meet the same
        // game.
        using var host = new HeadlessHost(seed: 1);
        Startup.Run();
        Staging.Veteran();
        GameConfig.GetInstance().skiploading = true;
        scene.Begin(host);

        // The first press comes half a pace after the beginning, and later ones keep to this
        // timetable instead of adding up delays: at 0.5 s they fall at 0.25, 0.75 and 1.25 s. For
        // came, 0 means not yet.
        double next = Time.Real + pace / 2, came = 0;
        int lost = 0, before = 0;
        char first = ' ';
        while (lost < MostPresses)
        {
            for (NoteComing(); Time.Real < next; NoteComing()) host.Step();
            next += pace;
            // Both are read before the press: counts leaves out presses made before the offer
            // came, and wasSeen tells later whether this press brought the focus to light.
            bool counts = came > 0, wasSeen = ShowsFocus;
            if (scene.Spot?.Invoke() is { } spot) host.Click(spot.RootCenter);
            else host.Press(Key.Return);
            host.Step();
            // If the offer was there from the start and the third press at 0.5 s is heard, lost is
            // 2 and the cell reads like "2o 1.3s". If the first counted press is heard, it reads
            // "0!".
            if (came > 0 && scene.Result() != before) return $"{lost}{(lost == 0 ? '!' : first)} {Time.Real - came:0.0}s";
            if (!counts) continue;
            if (lost++ == 0) first = !wasSeen && ShowsFocus ? 'o' : '-';
        }
        return $"never {first}";

        void NoteComing()
        {
            if (came > 0 || !scene.HasCome()) return;
            came = Time.Real;
            // Result is taken at the moment of coming, so what earlier presses changed, such as
            // the first hero bought in "next", is already part of the baseline.
            before = scene.Result();
        }
    }
}

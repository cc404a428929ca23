/*
 * Plays a random battle without a window and draws it at the chosen moments. Run starts a
 * Spectator that steps the host, PlayUntil brings the battle to the wanted point, and from there
 * each moment is reached by further steps and drawn into its cell. Moments should be given in
 * rising order, because time cannot go back.
 */
using Lampshore.Game;
using SkiaSharp;

namespace Lampshore.Pictures;

sealed class FightPicture : Command
{
    public override string Usage =>
        $"fight OUT.png {Spectator.Kinds} [SECONDS...] [--seed N] [--round N] [--field N] [--units N] [--from FIGHTING2]";

    public override string Summary =>
        "A random battle, so many real seconds after the field has come to that point of that round. Several moments make a sheet.";

    public override void Run(Arguments arguments)
    {
        if (!Enum.TryParse(arguments.Text("from") ?? nameof(RoundProgress.FIGHTING2), ignoreCase: true, out RoundProgress from))
            throw new UsageException($"--from is one of {string.Join(", ", Enum.GetNames<RoundProgress>())}");
        var moments = arguments.Words.Skip(2).DefaultIfEmpty("3")
            .Select(word => float.TryParse(word, out float seconds) ? seconds : throw new UsageException($"'{word}' is no number"))
            .ToList();

        using var host = new HeadlessHost();
        Startup.Run();
        var spectator = new Spectator(() => host.Step());
        spectator.Start(arguments.Word(1), arguments);
        PlayUntil(spectator, (int)arguments.Number("round", 1), (int)arguments.Number("field", 1), from);

        // The grid has as many columns as the rounded-up square root: five moments give three
        // columns and two rows. Dividing width and height alike keeps the shape of the screen.
        int columns = (int)Math.Ceiling(Math.Sqrt(moments.Count)), began = Time.Frame;
        var (width, height) = (Screen.Width / columns, Screen.Height / columns);
        using var sheet = new SKBitmap(Screen.Width, height * ((moments.Count - 1) / columns + 1));
        using var canvas = new SKCanvas(sheet);
        // Seconds count from the frame where PlayUntil stopped, not from the moment before.
        foreach (var (i, seconds) in moments.Index())
        {
            while (Time.Frame - began < seconds * Time.FramesPerSecond) spectator.Step();
            using var picture = host.Draw(1f / columns);
            canvas.DrawBitmap(picture, i % columns * width, i / columns * height, SKSamplingOptions.Default);
        }
        sheet.SavePng(arguments.Word(0));
    }

    static void PlayUntil(Spectator spectator, int round, int number, RoundProgress progress)
    {
        var match = BattleManager.GetInstance();
        BattleField? field;
        // The field is looked up anew after each step, as it may not exist yet. A battle already
        // past the wanted round or progress also ends the wait.
        while ((field = match.fieldlist.Find(field => field.posid == number)) == null || match.round < round || field.progress < progress)
        {
            if (spectator.IsOver) throw new UsageException($"The battle was over in round {match.round}");
            spectator.Step();
        }
        if (field != BattleField.current) field.ChangeTo(false);
    }
}

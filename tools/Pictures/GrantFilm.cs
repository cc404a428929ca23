/*
 * Films rewards being granted by the game's own panels. Run starts the game, lays a ground, hands
 * the rewards to RewardPubPanel and then lets Play pass the time and confirm as a player would.
 * With --at it saves one picture; otherwise it gathers small frames until the panels are done, and
 * SaveSheet lays them out in four columns.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;
using SkiaSharp;

namespace Lampshore.Pictures;

sealed class GrantFilm : Command
{
    const int Columns = 4;
    const float LongestFilm = 30;

    public override string Usage => "grant OUT.png KIND,ID,COUNT... [--chest KIND] [--every SECONDS] [--at SECONDS] [--over PACKAGE/ITEM]";

    public override string Summary =>
        "A contact sheet of rewards being granted, revealed and confirmed on a new save; with --at that one moment at full size.";

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost(seed: 1);
        Startup.Run();
        ShowGround(arguments.Text("over") ?? "Challenge/MapScenePanel");
        host.Run(1);

        List<Reward> rewards = [.. arguments.Words.Skip(1).Select(text => new Reward(text))];
        RewardPubPanel.GetInstance().Refresh(rewards, type: (BoxType)arguments.Number("chest", 0));
        if (arguments.Number("at", 0) is > 0 and var moment)
        {
            Play(host, moment);
            host.SavePicture(arguments.Word(0));
            return;
        }

        float every = arguments.Number("every", .4f);
        List<SKBitmap> frames = [];
        // Entries in extralist keep the film going while no panel is open. The limit of 30 seconds
        // ends it in any case, after 75 frames at the usual .4 seconds.
        while (frames.Count * every < LongestFilm && (OpenPanel != null || UIManager.GetInstance()!.extralist.Count > 0))
        {
            Play(host, every);
            frames.Add(host.Draw(1f / Columns));
        }
        SaveSheet(frames, arguments.Word(0));
    }

    /// <summary>
    /// The first of the three that is open, or null, which tells Run and Play that there is nothing
    /// to confirm.
    /// </summary>
    static GPanelBase? OpenPanel => RewardPubPanel.Current ?? RewardCardPanel.Current ?? (GPanelBase?)RewardNoticePanel.Current;

    /// <summary>A bare layout stands in for the screen that gives the rewards.</summary>
    static void ShowGround(string address)
    {
        if (address.Split('/') is not [var package, var item]) throw new UsageException($"'{address}' is no PACKAGE/ITEM");
        var ground = UiRoot.Open(package, item);
        if (ground.Find<UiComponent>("account") is { } bar) UIManager.GetInstance()!.AddAccountBar(bar);
    }

    /// <summary>The player confirms after looking for a second.</summary>
    static void Play(HeadlessHost host, float seconds)
    {
        for (double end = Time.Real + seconds; Time.Real < end;)
        {
            // Return is pressed only when a panel is open, the control on show takes keys, and its
            // timeCounting lies more than a second back.
            if (OpenPanel == null || UIControlG.NowShowControlUITV is not { TakesKeys: true } table) host.Step();
            else if (Time.Real - table.timeCounting > 1) host.Press(Key.Return);
            else host.Step();
            // While a control takes no keys its count is pulled up to now, so the second of
            // looking begins once it does take them.
            if (UIControlG.NowShowControlUITV is { TakesKeys: false } locked) locked.timeCounting = Time.Real;
        }
    }

    /// <summary>
    /// Takes over the frames and disposes them once they are copied. All are placed by the size of
    /// the first; nine frames fill three rows.
    /// </summary>
    static void SaveSheet(List<SKBitmap> frames, string file)
    {
        if (frames is not [var first, ..]) throw new UsageException("there is nothing to grant");
        using var sheet = new SKBitmap(first.Width * Columns, first.Height * ((frames.Count + Columns - 1) / Columns));
        using var canvas = new SKCanvas(sheet);
        foreach (var (index, frame) in frames.Index())
            canvas.DrawBitmap(frame, index % Columns * first.Width, index / Columns * first.Height, SKSamplingOptions.Default);
        frames.ForEach(frame => frame.Dispose());
        sheet.SavePng(file);
    }
}

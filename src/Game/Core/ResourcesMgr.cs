using Lampshore.Engine.Audio;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Prepares in the background what a battle is about to show, so that nothing halts the picture when it is first seen.</summary>
public static class ResourcesMgr
{
    const string SoundFolder = "tessar/sound/";

    /// <summary>In the middle of the board during a fight. That look also serves the other rows, and the wider view before it.</summary>
    const float BoardPixelsPerUnit = .85f;

    static readonly HashSet<(string Path, string? Skin)> loading = [];

    /// <summary>What waits for the loads. The loading screen runs and empties it once <see cref="IsOver"/>.</summary>
    public static readonly Queue<Action> overActQue = new();

    static ResourcesMgr() => Runtime.Stopped += () =>
    {
        loading.Clear();
        overActQue.Clear();
    };

    /// <param name="path">A figure's (see <see cref="FigurePaths"/>), a sound's or an effect's.</param>
    /// <param name="skin">Of a figure; none for its first.</param>
    public static void LoadRes(string path, Action? act = null, string? skin = null)
    {
        if (loading.Add((path, skin))) Prepare(path, skin, done: () => loading.Remove((path, skin)));
        else Log.Info("加载了重复资源");
        if (act != null) overActQue.Enqueue(act);
    }

    public static bool IsOver() => loading.Count == 0;

    static void Prepare(string path, string? skin, Action done)
    {
        if (FigurePaths.FigureName(path) is { } figure) PrepareFigure(figure, skin, done);
        else if (path.StartsWith(SoundFolder)) Resources.InBackground(() => Sound.Preload(path[SoundFolder.Length..]), done);
        else if (Runtime.IsHeadless) Runtime.Post(done);
        else Effect.Preload(done); // all effects share one atlas
    }

    /// <summary>A worker reads the skeleton; its look is ordered on the main thread, and painted by workers again.</summary>
    static void PrepareFigure(string name, string? skin, Action done)
    {
        if (!Figure.IsDefined(name)) Runtime.Post(done);
        else Resources.InBackground(() => FigureLibrary.Shared.LoadOrEmpty(name), OrderLook);

        void OrderLook() => Resources.InBackground(Figure.Preload(name, skin, BoardPixelsPerUnit).Wait, done);
    }
}

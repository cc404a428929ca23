using System.Diagnostics;
using Lampshore.Desktop;

namespace Lampshore.Benchmarks;

/// <summary>
/// The engine in a real window of 1920 x 1080, for measuring pictures of whatever is put into the world. The option "--cpu"
/// measures without OpenGL.
/// </summary>
sealed class FrameBench : IDisposable
{
    readonly DirectoryInfo userFolder = Directory.CreateTempSubdirectory("lampshore-");
    readonly WindowHost host;
    bool betweenFrames;

    public FrameBench(Arguments arguments) => host = new(
        new WindowOptions { Size = new(Screen.Width, Screen.Height), Cpu = arguments.Has("cpu"), WaitForDisplay = false },
        userFolder.FullName);

    /// <summary>Megabytes that the whole process holds.</summary>
    public static long Megabytes => Environment.WorkingSet >> 20;

    /// <summary>What the last picture took before its drawing began.</summary>
    public double LogicMilliseconds { get; private set; }

    /// <summary>Sound takes memory and time too, so it is played as in the game, but on a device that nobody hears.</summary>
    public void OpenDevices()
    {
        SDL.SDL3.SDL_SetHint(SDL.SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        host.OpenDevices();
    }

    /// <summary>One picture as at 60 a second, so with a frame of logic before every other one. Answers its milliseconds.</summary>
    public double Picture()
    {
        long start = Stopwatch.GetTimestamp();
        betweenFrames = !betweenFrames;
        Time.Blend = betweenFrames ? .5f : 1;
        if (betweenFrames) Runtime.RunFrame(Draw);
        else Draw();
        host.Window.Gpu?.Flush(submit: true, synchronous: true);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        void Draw()
        {
            LogicMilliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            host.Window.Draw();
        }
    }

    /// <summary>Lets caches and the compiler settle, then prints what a picture takes.</summary>
    public void Measure(string what, int pictures = 300, float settleSeconds = 2)
    {
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < settleSeconds;) Picture();

        double[] times = new double[pictures];
        long allocated = GC.GetTotalAllocatedBytes();
        var busy = Environment.CpuUsage.TotalTime;
        for (int i = 0; i < pictures; i++) times[i] = Picture();
        allocated = GC.GetTotalAllocatedBytes() - allocated;
        busy = Environment.CpuUsage.TotalTime - busy;

        Array.Sort(times);
        Console.WriteLine($"{what}: {times[pictures / 2]:0.0} ms a picture "
            + $"(95 % below {times[pictures * 95 / 100]:0.0}, worst {times[^1]:0.0}), "
            + $"{1000 / times.Average():0} a second, {busy.TotalMilliseconds / pictures:0.0} ms of all cores and "
            + $"{allocated / pictures / 1024.0:0.0} KB allocated each, {Megabytes} MB in all");
    }

    public void Dispose()
    {
        host.Dispose();
        userFolder.Delete(recursive: true);
    }
}

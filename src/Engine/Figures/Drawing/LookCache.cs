namespace Lampshore.Engine.Figures;

/// <summary>
/// The baked looks, one for each outfit and size, within the <see cref="PictureMemory"/>. Main thread only; workers do the baking.
/// </summary>
static class LookCache
{
    /// <summary>A look that was drawn within so many real seconds counts as in use and is never released.</summary>
    public const double InUseFor = .5;

    /// <summary>A preloaded look counts as drawn so many seconds ahead, so that it outlasts the loading screen that ordered it.</summary>
    const double PreloadedAhead = 30;

    const int StepsPerDoubling = 2, SmallestStep = -4, LargestStep = 4;

    /// <summary>The share of a step by which a look may be enlarged before the next size is taken.</summary>
    const float Stretch = 0.3f;

    static readonly Dictionary<(Outfit Outfit, int Step), CachedLook> looks = [];

    /// <summary>Preloading leaves half of the cores to the game.</summary>
    static readonly TaskFactory workers =
        new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(Environment.ProcessorCount / 2, 1)).ConcurrentScheduler);

    static LookCache()
    {
        Resources.Releasing += DropSpares;
        Runtime.Stopped += () =>
        {
            foreach (var look in looks.Values) look.LastUsed = double.NegativeInfinity;
            // What a graphics card holds goes with the window.
            if (looks.Values.Any(look => look.Look is { Picture: null })) DropSpares();
        };
    }

    public static long Bytes
    {
        get
        {
            long bytes = 0;
            foreach (var look in looks.Values) bytes += look.Bytes; // asked in every picture, so without garbage
            return bytes;
        }
    }

    /// <summary>Sizes come in steps, so that figures at slightly different distances share a look. Step 0 is one pixel per unit.</summary>
    public static int StepFor(Outfit outfit, float pixelsPerUnit)
    {
        // The limit is there to bound a look's pixels, so a figure that its recipe makes smaller may go further.
        float largest = LargestStep + Math.Max(0, MathF.Floor(-MathF.Log2(outfit.Size) * StepsPerDoubling));
        return (int)Math.Clamp(MathF.Ceiling(MathF.Log2(pixelsPerUnit) * StepsPerDoubling - Stretch), SmallestStep, largest);
    }

    public static float ScaleOf(int step) => MathF.Pow(2, (float)step / StepsPerDoubling);

    /// <summary>A look that suits the size. It may not be ready yet.</summary>
    public static CachedLook Order(Outfit outfit, int step)
    {
        if (!looks.TryGetValue((outfit, step), out var look) && !looks.TryGetValue((outfit, step + 1), out look))
            looks[(outfit, step)] = look = new(outfit, step);
        look.LastUsed = Time.Real;
        return look;
    }

    public static Task Preload(Outfit outfit, int step)
    {
        var look = Order(outfit, step);
        look.LastUsed += PreloadedAhead;
        return look.Enqueue(workers);
    }

    /// <summary>The largest look of the outfit that is ready, to stand in until the right one is.</summary>
    public static CachedLook? AnyReady(Outfit outfit)
    {
        for (int step = LargestStep; step >= SmallestStep; step--)
        {
            if (looks.GetValueOrDefault((outfit, step)) is { CanBeDrawn: true } look) return look;
        }
        return null;
    }

    public static IEnumerable<Spare> Spares() => looks.Values
        .Where(look => look.IsReady && Time.Real - look.LastUsed > InUseFor)
        .Select(look => new Spare(look.Bytes, look.LastUsed, () => Drop(look)));

    static void DropSpares()
    {
        foreach (var spare in Spares().ToList()) spare.Drop();
    }

    static void Drop(CachedLook look)
    {
        look.Release();
        looks.Remove((look.Outfit, look.Step));
    }
}

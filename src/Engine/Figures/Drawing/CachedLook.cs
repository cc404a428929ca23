namespace Lampshore.Engine.Figures;

/// <summary>A look in the <see cref="LookCache"/>: ordered, then ready, at last released.</summary>
sealed class CachedLook
{
    readonly Lazy<Look?> look;
    Task? baking;
    bool hurried;

    public CachedLook(Outfit outfit, int step)
    {
        Outfit = outfit;
        Step = step;
        look = new(Bake);
    }

    public Outfit Outfit { get; }

    /// <summary>Its size; see <see cref="LookCache.StepFor"/>.</summary>
    public int Step { get; }

    /// <summary>In real seconds.</summary>
    public double LastUsed { get; set; }

    public bool IsReady => look.IsValueCreated;
    public bool IsReleased { get; private set; }

    /// <summary>None before it is ready, after it is released, and when its parts are damaged.</summary>
    public Look? Look => IsReady && !IsReleased ? look.Value : null;

    /// <summary>It is ready, and the graphics card has it or there is time to hand it over.</summary>
    public bool CanBeDrawn => IsReady && (!Screen.HasGpu || Look?.Picture == null || Uploads.HaveTime);

    public long Bytes => Look?.Bytes ?? 0;

    /// <summary>Is it sharp enough for that size, and not so much larger that it would flicker?</summary>
    public bool Suits(int step) => !IsReleased && (Step == step || Step == step + 1);

    /// <summary>Bakes it when one of the workers is free.</summary>
    public Task Enqueue(TaskFactory workers) => baking ??= workers.StartNew(() => look.Value);

    /// <summary>Bakes it ahead of all that is queued, because somebody is looking. Without a window the picture waits for it.</summary>
    public void Hurry()
    {
        if (Runtime.IsHeadless) _ = look.Value;
        else if (!hurried) baking = Task.Run(() => look.Value);
        hurried = true;
    }

    public void Release()
    {
        Look?.Dispose();
        IsReleased = true;
    }

    Look? Bake()
    {
        Workers.GiveWay();
        try
        {
            return Look.Of(Outfit, LookCache.ScaleOf(Step));
        }
        catch (Exception fault)
        {
            string reason = fault is ContentException ? fault.Message : fault.ToString();
            Log.Once(LogLevel.Error, $"Figure '{Outfit.Skeleton.Name}' cannot be drawn. {reason}");
            return null;
        }
    }
}

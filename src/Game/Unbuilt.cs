using System.Runtime.CompilerServices;

namespace Lampshore.Game;

/// <summary>Marks what other features already call, but nobody has written. Reaching it logs an error, which fails a test.</summary>
static class Unbuilt
{
    public static void Reached(object owner, [CallerMemberName] string member = "") =>
        Log.Error($"{owner.GetType().Name}.{member} is not built yet");
}

/// <summary>A screen of which only the signatures stand. It never opens, so its <c>Current</c> is always null.</summary>
public abstract class UnbuiltScreen<T>() : ScreenPanel<T>("", "") where T : UnbuiltScreen<T>, new()
{
    public override void Show(bool show)
    {
        if (show) Unbuilt.Reached(this);
    }
}

/// <summary>A lesson that screens already start. It never runs.</summary>
public abstract class UnbuiltLesson<T>() : Lesson<T>(Lessons.Chain, block: 0) where T : UnbuiltLesson<T>, new()
{
    protected override LessonStep[] Steps => [];

    public override void Show(bool show)
    {
        if (!show) return;
        Unbuilt.Reached(this);
        Guard.Run(act);
    }
}

namespace Lampshore.Game;

/// <summary>What screens know of a lesson: they start it, show it again after it has handed over, and ask whether it runs.</summary>
public abstract class Lesson<T>(LessonSlot slot, int block) : GuideBase(slot, block) where T : Lesson<T>, new()
{
    /// <summary>The lesson while it runs, shown or hidden.</summary>
    public static T? Current => Running.OfType<T>().FirstOrDefault();

    public static bool IsRunning => Current != null;

    /// <summary>The one that runs, or else a new one that has yet to be shown.</summary>
    public static T GetInstance() => Current ?? new T();

    /// <param name="then">For the lessons that hold their caller up.</param>
    public static void Start(Action? then = null)
    {
        var lesson = GetInstance();
        lesson.act = then ?? lesson.act;
        lesson.Show(true);
    }

    /// <summary>Shows it again if it is running.</summary>
    public static void Resume() => Current?.Show(true);
}

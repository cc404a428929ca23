namespace Lampshore.Game;

/// <summary>What screens know of a lesson: they start it, show it again when it has handed over to them, and ask whether it runs.</summary>
public abstract class Lesson<T> : GuideBase where T : Lesson<T>, new()
{
    static T instance;

    static Lesson() => Runtime.Stopped += () => instance = null;

    /// <summary>The lesson while it runs, shown or hidden.</summary>
    public static T Current => instance is { guideOver: false } ? instance : null;

    public static bool IsRunning => Current != null;

    public static T GetInstance() => instance ??= new T();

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

/*
 * Sorts components by reflection into one list per phase and ticks them from there. Add picks the
 * lists by which methods a component's type overrides, and caches that choice per type. Run ticks
 * one list, then drops what is dead or already started.
 */
using System.Reflection;

namespace Lampshore.Engine;

/// <summary>
/// Only the first four index the scheduler's lists; Run with a later one would throw.
/// </summary>
enum Phase { Started, Fixed, Update, Late, Created, Deactivated, Destroyed }

/// <summary>Knows which components want which calls, so that one without an update costs nothing in a frame.</summary>
static class Scheduler
{
    static readonly string[] methods = ["OnStarted", "FixedUpdate", "Update", "LateUpdate"]; // by Phase
    static readonly List<Component>[] lists = [[], [], [], []];
    static readonly Dictionary<Type, List<Component>[]> listsOfType = [];

    public static void Add(Component component)
    {
        var type = component.GetType();
        if (!listsOfType.TryGetValue(type, out var wanted))
            listsOfType[type] = wanted = [.. lists.Where((_, phase) => Overrides(type, methods[phase]))];
        foreach (var list in wanted) list.Add(component);
    }

    public static void Run(Phase phase)
    {
        var list = lists[(int)phase];
        bool anyGone = false;
        // The count is taken beforehand, so what a tick adds to this list waits for the next run.
        for (int i = 0, count = list.Count; i < count; i++)
        {
            var component = list[i];
            bool isNew = phase == Phase.Fixed ? component.BornInStep == Time.Step : component.BornInFrame == Time.Frame;
            if (component.IsRunning && !isNew) component.Tick(phase);
            anyGone |= !component.IsAlive || phase == Phase.Started && component.HasStarted;
        }
        // Removing during the loop would shift the indices.
        if (anyGone) list.RemoveAll(phase == Phase.Started ? static c => !c.IsAlive || c.HasStarted : static c => !c.IsAlive);
    }

    public static void Reset()
    {
        // Emptied, not replaced, because listsOfType keeps pointing to these same lists.
        foreach (var list in lists) list.Clear();
    }

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!
            .DeclaringType != typeof(Component);
}

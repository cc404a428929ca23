/*
 * Calls the delegates of a callback one by one, in the order they were added, and hands what one
 * throws to Report, so that those after it still run.
 */
namespace Lampshore.Engine;

/// <summary>Runs the game's callbacks so that a fault in one is logged with its source and ends only that call.</summary>
public static class Guard
{
    public static void Run(Action? callback)
    {
        // A null callback gives an empty list, so callers need no check of their own.
        foreach (var one in Delegate.EnumerateInvocationList(callback))
        {
            try { one(); }
            catch (Exception fault) { Report(one, fault); }
        }
    }

    public static void Run<T>(Action<T>? callback, T argument)
    {
        foreach (var one in Delegate.EnumerateInvocationList(callback))
        {
            try { one(argument); }
            catch (Exception fault) { Report(one, fault); }
        }
    }

    public static void Run<T1, T2>(Action<T1, T2>? callback, T1 first, T2 second)
    {
        foreach (var one in Delegate.EnumerateInvocationList(callback))
        {
            try { one(first, second); }
            catch (Exception fault) { Report(one, fault); }
        }
    }

    /// <summary>
    /// Names the method behind the delegate, not the event it was added to.
    /// </summary>
    static void Report(Delegate callback, Exception fault) =>
        Log.Error($"{callback.Method.DeclaringType?.Name}.{callback.Method.Name}", fault);
}

using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>The server's calls on their way to the main thread. A server that floods the game gets only so much memory.</summary>
public sealed class WaitingCalls
{
    public const int MostCalls = 10_000, MostBytes = 2 * DataToken.LongestBody;

    readonly Queue<Message> calls = new();
    int bytes;

    public bool IsEmpty
    {
        get
        {
            lock (calls) return calls.Count == 0;
        }
    }

    /// <exception cref="InvalidDataException">There is no room for it.</exception>
    public void Enqueue(Message call)
    {
        lock (calls)
        {
            if (calls.Count == MostCalls || bytes + SizeOf(call) > MostBytes)
                throw new InvalidDataException("The server sends more than can be handled");
            calls.Enqueue(call);
            bytes += SizeOf(call);
        }
    }

    public bool TryDequeue([MaybeNullWhen(false)] out Message call)
    {
        lock (calls)
        {
            if (!calls.TryDequeue(out call)) return false;
            bytes -= SizeOf(call);
            return true;
        }
    }

    public void Clear()
    {
        lock (calls)
        {
            calls.Clear();
            bytes = 0;
        }
    }

    static int SizeOf(Message call) => call.Argument?.Length ?? 0;
}

using System.Collections;

namespace Lampshore.Engine;

// Sequences and delayed actions. They end when the component's object is switched off or destroyed, not when it is hidden.
public abstract partial class Component
{
    List<Sequence>? sequences;

    /// <summary>
    /// Runs the code up to its first wait inside this call. An iterator runs once: starting it again does nothing, and neither
    /// does starting one on an object that is inactive or gone.
    /// </summary>
    public Sequence StartSequence(IEnumerator code, string? name = null) => Sequence.Start(this, code, name);

    /// <summary>Runs the action after the wait, never inside this call.</summary>
    public Sequence After(Wait wait, Action action) => StartSequence(Delayed(wait, action));

    /// <summary>Stops this component's sequences of that name (see <see cref="Sequence.Name"/>).</summary>
    public void StopSequence(string name) => sequences?.FindAll(s => s.Name == name).ForEach(s => s.Stop());

    public void StopAllSequences()
    {
        if (sequences is not { Count: > 0 }) return;
        foreach (var sequence in sequences.ToArray()) sequence.Stop();
    }

    internal void Keep(Sequence sequence) => (sequences ??= []).Add(sequence);

    internal void Forget(Sequence sequence) => sequences?.Remove(sequence);

    static IEnumerator Delayed(Wait wait, Action action)
    {
        if (wait.Condition != null) yield return Wait.NextFrame;
        yield return wait;
        Guard.Run(action);
    }
}

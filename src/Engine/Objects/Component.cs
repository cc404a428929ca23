namespace Lampshore.Engine;

/// <summary>
/// Behaviour attached to a <see cref="SceneObject"/>. It is called while it is enabled and its object is active, in the order
/// in which components were made, and for the first time in the frame (or fixed step) after the one that made it.
/// </summary>
public abstract partial class Component
{
    bool started, destroyed;

    public SceneObject Owner { get; private set; } = null!;

    /// <summary>Off: no frame calls and no drawing. Its sequences go on.</summary>
    public bool Enabled { get; set; } = true;

    public bool IsRunning => Enabled && !destroyed && Owner.ActiveInHierarchy;

    internal bool IsAlive => !destroyed;
    internal int BornInFrame { get; private set; }
    internal long BornInStep { get; private set; }

    /// <summary>Takes this component off its object.</summary>
    public void Destroy()
    {
        if (destroyed) return;
        destroyed = true;
        StopAllSequences();
        Owner.Forget(this);
        Call(Phase.Destroyed);
    }

    /// <summary>Inside the call that adds the component, once in its life: a pooled object keeps what it subscribed to here.</summary>
    protected virtual void OnCreated() { }

    /// <summary>Before the first frame or step, when the maker has set the fields.</summary>
    protected virtual void OnStarted() { }

    protected virtual void FixedUpdate() { }
    protected virtual void Update() { }
    protected virtual void LateUpdate() { }

    /// <summary>The object, or one above it, was switched off. Its sequences and tweens have ended.</summary>
    protected virtual void OnDeactivated() { }

    protected virtual void OnDestroyed() { }

    internal void Attach(SceneObject owner)
    {
        Owner = owner;
        BornInFrame = Time.Frame;
        BornInStep = Time.Step;
        Scheduler.Add(this);
        Call(Phase.Created);
    }

    internal bool HasStarted => started;

    internal void Tick(Phase phase)
    {
        if (!started)
        {
            started = true;
            Call(Phase.Started);
            if (!IsRunning) return;
        }
        if (phase != Phase.Started) Call(phase);
    }

    internal void Call(Phase phase)
    {
        try
        {
            switch (phase)
            {
                case Phase.Created: OnCreated(); break;
                case Phase.Started: OnStarted(); break;
                case Phase.Fixed: FixedUpdate(); break;
                case Phase.Update: Update(); break;
                case Phase.Late: LateUpdate(); break;
                case Phase.Deactivated: OnDeactivated(); break;
                case Phase.Destroyed: OnDestroyed(); break;
            }
        }
        catch (Exception fault)
        {
            Log.Error($"{this}, {phase}", fault);
        }
    }

    public override string ToString() => $"{GetType().Name} of '{Owner?.Name}'";
}

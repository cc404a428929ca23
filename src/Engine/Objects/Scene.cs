namespace Lampshore.Engine;

/// <summary>
/// A set of objects that is added to the world and removed as a whole. What it needs is loaded in the background; then it
/// waits at a progress of 0.9 until its activation is allowed.
/// </summary>
public sealed class Scene
{
    const float Ready = .9f;

    readonly Action<SceneObject> build;
    readonly int jobs;
    int jobsDone;
    bool unloaded;

    /// <param name="build">Makes the scene's objects under the root it is given, on the main thread.</param>
    /// <param name="preload">Runs on worker threads, side by side.</param>
    public Scene(string name, Action<SceneObject> build, params IReadOnlyList<Action> preload)
    {
        Name = name;
        this.build = build;
        jobs = preload.Count + 1;
        foreach (var job in preload) Resources.InBackground(job, JobDone);
        Runtime.Post(JobDone);
    }

    public string Name { get; }

    /// <summary>None before the activation.</summary>
    public SceneObject? Root { get; private set; }

    /// <summary>Nothing is missing but the activation.</summary>
    public bool IsLoaded => jobsDone == jobs;

    public float Progress => Root != null ? 1 : IsLoaded ? Ready : Ready * jobsDone / jobs;

    public bool AllowActivation
    {
        get;
        set
        {
            field = value;
            Runtime.Post(Activate);
        }
    } = true;

    /// <summary>All is loaded. Comes before the activation: the scene's objects do not exist yet.</summary>
    public event Action? Loaded;

    /// <summary>
    /// Destroys the scene's objects, or calls off the load; <paramref name="done"/> runs in the next frame, when they are gone.
    /// </summary>
    public void Unload(Action? done = null)
    {
        unloaded = true;
        Root?.Destroy();
        if (done != null) Runtime.Post(done);
    }

    void JobDone()
    {
        if (++jobsDone < jobs || unloaded) return;
        Guard.Run(Loaded);
        Activate();
    }

    void Activate()
    {
        if (!IsLoaded || !AllowActivation || unloaded || Root != null) return;
        Root = new SceneObject(Name);
        Guard.Run(build, Root);
    }
}

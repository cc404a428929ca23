namespace Lampshore.Engine;

/// <summary>
/// A named thing in the one object tree, with components that give it behaviour and looks. The UI's objects are of this kind
/// too. Three states must not be confused: an <i>invisible</i> object is not drawn but goes on ticking; an <i>inactive</i>
/// one gets no calls, and its sequences and tweens have ended; a <i>destroyed</i> one is gone for good.
/// </summary>
public partial class SceneObject
{
    static readonly List<SceneObject> none = [];

    List<SceneObject> children = none;
    Component[] components = []; // replaced, never changed: callbacks may add and remove while it is walked

    public SceneObject(string name = "", SceneObject? parent = null)
    {
        Name = name;
        Link(parent, int.MaxValue);
        ActiveInHierarchy = parent?.ActiveInHierarchy ?? true;
    }

    public string Name { get; set; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    public virtual bool Visible { get; set; } = true;

    public bool Active
    {
        get;
        set
        {
            field = value;
            RefreshActive();
        }
    } = true;

    /// <summary>This object and all above it are active.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>This object and all above it are active and visible.</summary>
    public bool ActiveInScene => ActiveInHierarchy && Visible && (Parent?.ActiveInScene ?? true);

    internal bool IsAlive { get; private set; } = true;

    /// <summary>Counts the times it was switched off; what was started in an earlier life is over.</summary>
    internal int Life { get; private set; }

    internal int RootIndex { get; set; }

    /// <summary>Moves it under another parent, or to the top for none; its local place stays.</summary>
    /// <param name="index">Among the parent's children; the default is behind all.</param>
    public void SetParent(SceneObject? parent, int index = int.MaxValue)
    {
        if (!IsAlive) return;
        if (parent?.IsWithin(this) == true) throw new InvalidOperationException($"'{Name}' cannot be put inside itself");
        var old = Parent;
        Unlink();
        Link(parent, index);
        RefreshActive();
        if (old != parent) old?.OnChildrenChanged();
        parent?.OnChildrenChanged();
    }

    /// <summary>Is this <paramref name="other"/> or somewhere below it?</summary>
    public bool IsWithin(SceneObject other) => this == other || (Parent?.IsWithin(other) ?? false);

    /// <summary>A direct child by name, or a deeper one by "child/grandchild".</summary>
    public SceneObject? Find(string path) =>
        path.Split('/').Aggregate((SceneObject?)this, (at, name) => at?.children.Find(child => child.Name == name));

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        components = [.. components, component];
        component.Attach(this);
        if (!IsAlive) component.Destroy();
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found) return found;
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The components of that type on this object and on all below it, depth first.</summary>
    public List<T> GetAllWithin<T>()
    {
        List<T> found = [];
        AddAllWithin(found);
        return found;
    }

    void AddAllWithin<T>(List<T> found)
    {
        foreach (var component in components)
        {
            if (component is T wanted) found.Add(wanted);
        }
        foreach (var child in children) child.AddAllWithin(found);
    }

    /// <summary>
    /// Gone at once, with its components. Its children rest until the end of the frame, so that those which belong to a pool can
    /// still be moved out.
    /// </summary>
    public void Destroy()
    {
        if (!IsAlive) return;
        var old = Parent;
        IsAlive = false;
        Unlink();
        RefreshActive();
        foreach (var component in components) component.Destroy();
        OnDestroyed();
        World.Bury(this);
        if (old.Exists()) old.OnChildrenChanged();
    }

    /// <summary>A child was moved in, out or about, or was destroyed. Not called for a child that is made with its parent given.</summary>
    protected virtual void OnChildrenChanged() { }

    protected virtual void OnDeactivated() { }

    protected virtual void OnDestroyed() { }

    internal void Forget(Component component) => components = Array.FindAll(components, c => c != component);

    void Link(SceneObject? parent, int index)
    {
        Parent = parent;
        if (parent == null)
        {
            World.AddRoot(this);
            return;
        }
        if (parent.children == none) parent.children = [];
        parent.children.Insert(Math.Clamp(index, 0, parent.children.Count), this);
        if (!parent.IsAlive) World.Bury(parent);
    }

    void Unlink()
    {
        if (Parent == null) World.RemoveRoot(this);
        else Parent.children.RemoveAt(Parent.children.LastIndexOf(this));
        Parent = null;
    }

    void RefreshActive()
    {
        bool active = IsAlive && Active && (Parent?.ActiveInHierarchy ?? true);
        if (active == ActiveInHierarchy) return;
        ActiveInHierarchy = active;
        if (!active)
        {
            Life++;
            foreach (var component in components)
            {
                component.StopAllSequences();
                component.Call(Phase.Deactivated);
            }
            OnDeactivated();
        }
        foreach (var child in children.ToArray()) child.RefreshActive();
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";
}

namespace Lampshore.Engine;

/// <summary>The top of the object tree.</summary>
public static class World
{
    static readonly List<SceneObject> roots = [];
    static readonly Queue<SceneObject> destroyed = [];

    /// <summary>The objects without a parent, in no particular order.</summary>
    public static IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>An active object of that name, wherever it hangs. It searches the whole tree: keep what it finds.</summary>
    public static SceneObject? Find(string name) => Search(roots, name);

    static SceneObject? Search(IReadOnlyList<SceneObject> among, string name) =>
        among.FirstOrDefault(o => o.ActiveInHierarchy && o.Name == name)
        ?? among.Where(o => o.ActiveInHierarchy).Select(o => Search(o.Children, name)).FirstOrDefault(found => found != null);

    internal static void AddRoot(SceneObject root)
    {
        root.RootIndex = roots.Count;
        roots.Add(root);
    }

    internal static void RemoveRoot(SceneObject root)
    {
        var last = roots[^1];
        roots[root.RootIndex] = last;
        last.RootIndex = root.RootIndex;
        roots.RemoveAt(roots.Count - 1);
    }

    internal static void Bury(SceneObject gone) => destroyed.Enqueue(gone);

    /// <summary>Destroys the children that are still hanging on destroyed objects.</summary>
    internal static void Sweep()
    {
        while (destroyed.TryDequeue(out var gone))
        {
            while (gone.Children.Count > 0) gone.Children[^1].Destroy();
        }
    }

    internal static void Reset()
    {
        while (roots.Count > 0 || destroyed.Count > 0)
        {
            if (roots.Count > 0) roots[^1].Destroy();
            Sweep();
        }
    }
}

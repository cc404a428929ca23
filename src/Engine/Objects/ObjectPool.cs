namespace Lampshore.Engine;

/// <summary>Objects at rest, by their name. They keep their components and what those subscribed to.</summary>
public sealed class ObjectPool
{
    readonly Dictionary<string, List<SceneObject>> resting = [];

    /// <summary>An object of that name, active again under <paramref name="parent"/>; none when none rests here.</summary>
    public SceneObject? Take(string name, SceneObject? parent = null)
    {
        while (resting.GetValueOrDefault(name) is [.., var last] list)
        {
            list.RemoveAt(list.Count - 1);
            if (!last.Exists()) continue;
            last.SetParent(parent);
            last.Active = true;
            return last;
        }
        return null;
    }

    /// <summary>Detaches the object and switches it off. False when it rests here already.</summary>
    public bool Return(SceneObject thing)
    {
        if (!resting.TryGetValue(thing.Name, out var list)) resting[thing.Name] = list = [];
        if (list.Contains(thing)) return false;
        thing.Active = false;
        thing.SetParent(null);
        list.Add(thing);
        return true;
    }

    /// <summary>Destroys the resting objects whose names start with <paramref name="prefix"/>.</summary>
    public void Clear(string prefix = "")
    {
        foreach (string name in resting.Keys.Where(name => name.StartsWith(prefix, StringComparison.Ordinal)).ToList())
        {
            resting.Remove(name, out var list);
            list!.ForEach(thing => thing.Destroy());
        }
    }
}

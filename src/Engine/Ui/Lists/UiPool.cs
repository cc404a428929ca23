namespace Lampshore.Engine.Ui;

/// <summary>
/// Components at rest, by their address. One that comes back no longer answers the pointer, and loses its sequences, tweens and transitions.
/// </summary>
public sealed class UiPool
{
    readonly Dictionary<string, List<UiComponent>> resting = [];

    static UiPool() => Runtime.Stopped += () => Shared = new();

    /// <summary>The one that all lists take their items from.</summary>
    public static UiPool Shared { get; private set; } = new();

    /// <summary>A component came back and is still active: the place to undo what the game has hung on it.</summary>
    public event Action<UiComponent>? Returned;

    /// <summary>A resting component, or a new one; visible, without a parent, and otherwise as its last user left it.</summary>
    public UiComponent Take(string address)
    {
        while (resting.GetValueOrDefault(UiLibrary.Current.Find(address)?.Address ?? address) is [.., var last] list)
        {
            list.RemoveAt(list.Count - 1);
            if (!last.Exists()) continue;
            last.Active = true;
            last.Visible = true;
            return last;
        }
        return UiPackages.Create(address);
    }

    /// <summary>One that a layout has placed and set up is not like the others of its address, and is destroyed instead.</summary>
    public void Return(UiObject thing)
    {
        if (thing is not UiComponent { Address: { } address, Origin.Tag: "component", IsAlive: true } item)
        {
            thing.Destroy();
            return;
        }
        if (!resting.TryGetValue(address, out var list)) resting[address] = list = [];
        if (list.Contains(item)) return;
        Guard.Run(Returned, item);
        ClearClicks(item);
        item.Active = false;
        item.SetParent(null);
        item.ResetPlace();
        list.Add(item);
    }

    /// <summary>Makes sure that so many rest here.</summary>
    public void Prefill(string address, int count) => Enumerable.Range(0, count).Select(_ => Take(address)).ToList().ForEach(Return);

    public void Clear()
    {
        foreach (var item in resting.Values.SelectMany(list => list)) item.Destroy();
        resting.Clear();
    }

    static void ClearClicks(UiObject thing)
    {
        thing.ClearClicks();
        thing.NoticesPointer = false;
        thing.StandsFor = null;
        foreach (var member in thing.Members) ClearClicks(member);
    }
}

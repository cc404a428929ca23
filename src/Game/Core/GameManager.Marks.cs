namespace Lampshore.Game;

/// <summary>The lists of the bag that can hold marks for new things.</summary>
public enum BagItemKind { Any, Potion, Material, RuneGift, MaterialGift }

// The marks that the save leaves for the screens. They last for the run, and need no application object.
public partial class GameManager
{
    /// <summary>Open screens add themselves here to be run after each day rollover.</summary>
    public static Action? RefreshDay;

    /// <summary>An offer is due after repeated defeats.</summary>
    public static bool pushTrigger;

    /// <summary>The main menu has to check the box-task period.</summary>
    public static bool needCheckBoxTask;

    /// <summary>What the upgrade of the save has given; the main menu shows it once.</summary>
    public static readonly List<string> showVersionNotice = [];

    /// <summary>What ended days and activities still owed and have given; the main menu shows it once.</summary>
    public static readonly List<Grant> handedOver = [];

    /// <summary>What is new in the bag; potions go by their reward kind.</summary>
    public static readonly HashSet<(BagItemKind Kind, int Id)> bagItemNew = [];

    /// <summary>True when it was not marked yet.</summary>
    public static bool AddBagItemNew(BagItemKind kind, int id)
    {
        if (kind == BagItemKind.Any) return false;
        return bagItemNew.Add((kind, id));
    }

    /// <summary>True when it was marked.</summary>
    public static bool RemoveBagItemNew(BagItemKind kind, int id) => bagItemNew.Remove((kind, id));

    public static bool BagItemNewContains(BagItemKind kind, int id) => bagItemNew.Contains((kind, id));

    public static bool BagItemNewNotEmpty(BagItemKind kind) => bagItemNew.Any(mark => kind == BagItemKind.Any || mark.Kind == kind);

    /// <summary>For progress that is a state and no event: reports an open master task whose target this step has reached.</summary>
    public static void MasterTaskJustFinish(TaskType type, int old, int now)
    {
        if (localdata.tasklist.Any(task => task.type == type && savedata.IsJustReached(task, old, now)))
            savedata.Tell(SaveData.Hooks.MasterTaskReached);
    }

    /// <summary>What the account that is left would otherwise tell the next one.</summary>
    static void ForgetMarks()
    {
        pushTrigger = false;
        needCheckBoxTask = false;
        showVersionNotice.Clear();
        handedOver.Clear();
        bagItemNew.Clear();
    }
}

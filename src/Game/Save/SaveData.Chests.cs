namespace Lampshore.Game;

// The chest row and the counters of chests and summons.
public sealed partial class SaveData
{
    /// <summary>How long the newcomer's ten-draw is on offer.</summary>
    const int FirstOfferDays = 2;

    public void InitBoxSave() =>
        Change(SaveTables.Box, () => boxsave.AddRange(Enumerable.Range(0, BoxSave.Slots).Select(id => new BoxSave { ID = id })));

    public int GetBoxCount() => boxsave.Count(slot => !slot.IsEmpty);

    /// <summary>The slot whose chest is being unlocked.</summary>
    public BoxSave? IsOpening() => boxsave.Find(slot => slot.IsUnlocking);

    public bool IsWaiting() => boxsave.Exists(slot => slot.iswaiting > 0);

    /// <summary>Puts a chest into the first empty slot and answers that slot's index; -1 when the row is full.</summary>
    public int GetBox(BoxType type)
    {
        var free = boxsave.Find(slot => slot.IsEmpty);
        Change(SaveTables.Box, free, slot =>
        {
            if (GetLastedClearLevelId() > 1 && !IsVip()) Tell(Hooks.MembershipWorthOffering);
            CheckTaskByType(TaskType.GetBox, 1);
            slot.type = type;
            BoxLineUp(slot.ID);
        });
        return free == null ? -1 : boxsave.IndexOf(free);
    }

    /// <summary>For members: one chest unlocks and all other locked ones queue behind it, that of this slot (-1: none) first.</summary>
    public void BoxLineUp(int id)
    {
        if (!IsVip()) return;
        Change(SaveTables.Box, () =>
        {
            foreach (var slot in boxsave.Where(slot => slot.IsLocked).OrderBy(slot => slot.ID != id))
            {
                if (IsOpening() == null) slot.starttime = Now;
                else slot.iswaiting = boxsave.Max(other => other.iswaiting) + 1;
            }
        });
    }

    /// <summary>Ends a chest's wait and moves the queue up.</summary>
    /// <param name="open">The chest is opened at once and leaves the row; otherwise it becomes ready.</param>
    /// <param name="overshoot">Seconds since it was due; the next chest has been unlocking for as long.</param>
    public void UnlockBox(int id, bool open, float overshoot) => Change(SaveTables.Box, ChestSlot(id), target =>
    {
        foreach (var behind in boxsave.FindAll(slot => slot.iswaiting > target.iswaiting))
        {
            if (--behind.iswaiting == 0) behind.starttime = Now.AddSeconds(-overshoot);
        }
        if (open) target.Empty();
        else
        {
            target.State = 1;
            target.iswaiting = 0;
        }
    });

    /// <summary>The chest has been opened.</summary>
    public void FinishBox(int id) => Change(SaveTables.Box, ChestSlot(id), slot => slot.Empty());

    /// <summary>Moves a queued chest to the head of the queue.</summary>
    public void BoxCutInLine(int id) => Change(SaveTables.Box, ChestSlot(id), target =>
    {
        foreach (var ahead in boxsave.FindAll(slot => slot.iswaiting >= 1 && slot.iswaiting < target.iswaiting)) ahead.iswaiting++;
        target.iswaiting = 1;
    });

    public void UpdateBoxStartTime(DateTime time, int id) => Change(SaveTables.Box, ChestSlot(id), slot => slot.starttime = time);

    /// <summary>Dissolves the queue, as when the membership has ended.</summary>
    public void ResetBoxWaitState() => Change(SaveTables.Box, () => boxsave.ForEach(slot => slot.iswaiting = 0));

    /// <summary>Counts an opened chest of the kind <paramref name="index"/> + 1.</summary>
    public void SetBoxNum(int index) => CountAt(account.box, index);

    public void AddCallHeroCount(int index) => CountAt(account.callhero, index);

    public void SetCallRewID(int id) => ChangeAccount(() => account.CallRewID = id);

    public void UpdateTCallRew() => ChangeAccount(() => account.TCallRew++);

    public void UpdateFreeCallDate() => ChangeAccount(() => account.freeCallHero = DayStartIn(1));

    public void UpdateFirstLTDDate() => ChangeAccount(() => account.firstLTD = Now.AddDays(FirstOfferDays));

    public void UpdateBuyFirst() => ChangeAccount(() => account.buyfirst++);

    /// <summary>Uses the one vocation offer; false when it has been used before.</summary>
    public bool UpdateVocLTD()
    {
        if (account.vocLTD > 0) return false;
        ChangeAccount(() => account.vocLTD++);
        return true;
    }

    BoxSave? ChestSlot(int id) => boxsave.Find(slot => slot.ID == id);

    void CountAt(List<int> counters, int index) => ChangeAccount(() =>
    {
        counters.PadTo(index + 1);
        counters[index]++;
    });
}

namespace Lampshore.Game;

// Runes held, rune pages and the counters of the rune machine.
public sealed partial class SaveData
{
    const int MostRuneSlots = 29;

    /// <summary>Every so many draws one is guaranteed to be of a higher level.</summary>
    const int DrawsPerGuarantee = 5;

    int SlotsPerRunePage => runepagelist.Count / Pages;

    public void InitRuneSave() => AddMissing(SaveTables.Rune, runesaves, Data.runelist, row => new() { ID = row.ID }, rune => rune.ID);

    public RuneSave? GetRuneSave(int id) => runesaves.Find(rune => rune.ID == id);

    /// <summary>The runes of a colour that the player has.</summary>
    public List<RuneSave> TypeRune(ColorRune type) => runesaves.FindAll(rune => rune.Count != 0 && ColourOf(rune.ID) == type);

    public int GetRuneNumber() => runesaves.Sum(rune => rune.Count);

    /// <summary>For each of the colours, the runes held.</summary>
    public int[] GetRuneCounts(List<ColorRune> colours) =>
        CountByColour(colours, runesaves.Where(rune => rune.Count > 0).Select(rune => (rune.ID, rune.Count)));

    /// <summary>For each of the colours, the runes on the page.</summary>
    public int[] GetRunePageCounts(int page, List<ColorRune> colours) =>
        CountByColour(colours, RunePageIndex(page).Where(slot => slot.ID > 0).Select(slot => (slot.ID, 1)));

    /// <summary>Adds or takes copies of a rune.</summary>
    public void UpdateRuneSaveCount(int id, int n) => Change(SaveTables.Rune, GetRuneSave(id), rune =>
    {
        if (rune.Count == 0 && rune.firstGain)
        {
            rune.firstGain = false;
            CheckTaskByType(TaskType.RuneTypeGain, 1, [Data.runelist.Known(id).Level], [true]);
        }
        CheckTaskByType(TaskType.HaveRune, n);
        rune.Count = Sum(rune.Count, n);

        // Whoever has runes by other ways needs no lesson on getting one.
        if (!Hooks.IsRuneGuideRunning()) SetGuide(Lessons.Runes.Index, Lessons.Runes.End);
    });

    public void ClearRuneCount() => Change(SaveTables.Rune, () => runesaves.ForEach(rune => rune.Count = 0));

    public List<RunePageInfo> RunePageIndex(int page) => runepagelist.FindAll(slot => slot.Page == page);

    public void InsertRunePageInfo(int page, int index, int id) =>
        Change(SaveTables.RunePage, () => runepagelist.Add(new() { ID = id, Page = page, index = index }));

    public void DeleteRunePageInfo(int page, int index) =>
        Change(SaveTables.RunePage, () => runepagelist.RemoveAll(slot => slot.Page == page && slot.index == index));

    /// <summary>Opens slots until every page has so many.</summary>
    public void RuneOn(int slots) => Atomically(() =>
    {
        int opened = SlotsPerRunePage;
        foreach (int page in PageNumbers)
        {
            for (int index = opened; index < Math.Min(slots, MostRuneSlots); index++) InsertRunePageInfo(page, index, 0);
        }
    });

    /// <summary>Gives every page exactly the slots that the account level unlocks.</summary>
    public void CheckRuneSlotUnlockState() => Atomically(() =>
    {
        int unlocked = Data.GetRuneSlotUnlockCountByLevel(0), opened = SlotsPerRunePage;
        for (int index = Math.Min(unlocked, opened); index < Math.Max(unlocked, opened); index++)
        {
            foreach (int page in PageNumbers)
            {
                if (index < unlocked) InsertRunePageInfo(page, index, 0);
                else DeleteRunePageInfo(page, index);
            }
        }
    });

    /// <summary>Puts a rune, or with 0 none, into a slot.</summary>
    public void UpdatePageInfo(int id, int page, int index) =>
        Change(SaveTables.RunePage, runepagelist.Find(slot => slot.Page == page && slot.index == index), slot => slot.ID = id);

    /// <summary>Takes a rune off every page.</summary>
    public void UnLoadPageRune(int id) => EmptyRuneSlots(runepagelist.Where(slot => slot.ID == id));

    /// <summary>Takes at most so many of a rune off one page.</summary>
    public void UpdatePageInfoResolve(int id, int page, int count) => EmptyRuneSlots(SlotsHolding(id, page).Take(count));

    /// <summary>After runes have been broken: no page holds more of them than are left.</summary>
    public void UpdateRunePageResolve(int id) => Atomically(() =>
    {
        foreach (int page in PageNumbers) UpdatePageInfoResolve(id, page, SlotsHolding(id, page).Count - (GetRuneSave(id)?.Count ?? 0));
    });

    public void ClearRunePage(int page) => EmptyRuneSlots(RunePageIndex(page));

    /// <summary>The most copies of a rune that any one page uses.</summary>
    public int GetMaxCountUse(int id) => PageNumbers.Max(page => SlotsHolding(id, page).Count);

    /// <summary>For each colour's position, whether some page has an empty slot there.</summary>
    public bool[] GetRunePageUnloadTypes() =>
        [.. Enumerable.Range(0, RuneInfo.Colours)
            .Select(colour => runepagelist.Exists(slot => slot.ID == 0 && slot.index % RuneInfo.Colours == colour))];

    public void UpdateRuneGroupName(int page, string name) => ChangeAccount(() =>
    {
        if (page == 1) account.rg1name = name;
        if (page == 2) account.rg2name = name;
        if (page == 3) account.rg3name = name;
    });

    public void UpdateRuneId() => StoreAccount();

    /// <summary>Counts draws paid with coins; true when the guarantee is due.</summary>
    public bool AddBuyTimesCoin(int n) => Atomically(() => CountDraws(ref account.btcoin, n));

    /// <summary>Counts draws paid with crystals; true when the guarantee is due.</summary>
    public bool AddBuyTimesNewCoin(int n) => Atomically(() => CountDraws(ref account.btnewcoin, n));

    public void ClearBuyTimesCoin() => ChangeAccount(() => account.btcoin = 0);

    public void ClearBuyTimesNewCoin() => ChangeAccount(() => account.btnewcoin = 0);

    public void ClearBuyTimes() => ChangeAccount(() => account.btcoin = account.btnewcoin = 0);

    /// <summary>Sets when the next free draw is due.</summary>
    public void UpdateBuyFreeCoin(DateTime time) => ChangeAccount(() => account.buytimefreecoin = time);

    static ColorRune? ColourOf(int rune) => Data.GetRuneInfo(rune)?.ColorType;

    static int[] CountByColour(List<ColorRune> colours, IEnumerable<(int Id, int Count)> runes)
    {
        int[] counts = new int[colours.Count > 0 ? colours.Count : RuneInfo.Colours];
        foreach (var (id, count) in runes)
        {
            if (ColourOf(id) is { } colour && colours.IndexOf(colour) is >= 0 and var index) counts[index] += count;
        }
        return counts;
    }

    List<RunePageInfo> SlotsHolding(int id, int page) => RunePageIndex(page).FindAll(slot => slot.ID == id);

    void EmptyRuneSlots(IEnumerable<RunePageInfo> slots) => Change(SaveTables.RunePage, () => slots.ToList().ForEach(slot => slot.ID = 0));

    bool CountDraws(ref int counter, int n)
    {
        bool due = counter + n >= DrawsPerGuarantee;
        counter += due ? n - DrawsPerGuarantee : n;
        StoreAccount();
        return due;
    }
}

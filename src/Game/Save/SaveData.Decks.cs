namespace Lampshore.Game;

// Decks and commanders. What may go into which slot is the deck screens' matter.
public sealed partial class SaveData
{
    public const int Pages = 3, DeckSlots = 12;

    /// <summary>The preset deck that a new player is given.</summary>
    const int StarterDeck = 1;

    static IEnumerable<int> PageNumbers => Enumerable.Range(1, Pages);

    public void InitEditorSave() => Change(SaveTables.EditorInfo, () =>
        editorsave.AddRange(PageNumbers.Select(page =>
            new EditorInfoSave { Page = page, CardGroup = 1, RunePage = 1, ChessPalyerID = 1 })));

    public void InitCardGroupSave() => Change(SaveTables.Deck, () => cardgroupsave.AddRange(
        from page in PageNumbers from slot in Enumerable.Range(0, DeckSlots) select new CardGroupSave { Page = page, Index = slot }));

    /// <summary>Gives the player the starter heroes.</summary>
    public void InitCardBag() => Atomically(() =>
    {
        foreach (var hero in StarterHeroes()) SaveCardCount(hero.id, GameManager.GetWholeHeroToPieceNum(hero.id), true);
    });

    /// <summary>Puts the starter heroes on page 1, the cheapest first.</summary>
    public void UpdateCardGroup1() => Atomically(() =>
    {
        foreach (var (slot, hero) in StarterHeroes().OrderBy(hero => hero.cost).ThenBy(hero => hero.id).Index())
            UpdateCardGroupInfo(hero.id, 1, slot);
    });

    public void UpdateCardGroupInfo(int id, int page, int index) =>
        Change(SaveTables.Deck, cardgroupsave.Find(slot => slot.Page == page && slot.Index == index), slot => slot.Put(id));

    public void UpdatCardGroup(List<CardGroupSave> slots) =>
        Atomically(() => slots.ForEach(slot => UpdateCardGroupInfo(slot.ID, slot.Page, slot.Index)));

    /// <summary>A hero has advanced: every deck keeps it.</summary>
    public void UpdateCardGroupNewId(int oldId, int newId) =>
        Change(SaveTables.Deck, () => cardgroupsave.FindAll(slot => slot.ID == oldId).ForEach(slot => slot.ID = newId));

    /// <summary>A page's slots, or copies that can be changed without touching the save.</summary>
    public List<CardGroupSave> CardPageIndex(int page, bool needCopy = false) =>
        [.. cardgroupsave.Where(slot => slot.Page == page).Select(slot => needCopy ? new(slot) : slot)];

    /// <summary>A page's heroes (the deck in use for a negative page). The list begins with 0 exactly when a slot is empty.</summary>
    public List<int> GetCardGroupHeroIdList(int groupId)
    {
        var heroes = CardPageIndex(groupId < 0 ? account.DeckId : groupId).ConvertAll(slot => slot.ID);
        if (heroes.Remove(0)) heroes.Insert(0, 0);
        return heroes;
    }

    public bool CardGroupIsFull(int groupId) => !GetCardGroupHeroIdList(groupId).Contains(0);

    public void UpdateCardGroupName(int page, string name) => ChangeAccount(() =>
    {
        if (page == 1) account.cg1name = name;
        if (page == 2) account.cg2name = name;
        if (page == 3) account.cg3name = name;
    });

    public void UpdateCardGroupChangeState(bool changed) => ChangeAccount(() => account.cardGroupChange = changed);

    public void UpdateDeckId() => StoreAccount();

    public void UpdateChessPlayerId() => StoreAccount();

    public void UpdateFormationId(int id) => ChangeAccount(() => account.formationId = id);

    public void UpdateMaxHistoryFightPower(int power)
    {
        if (power > account.MaxHisFP) ChangeAccount(() => account.MaxHisFP = power);
    }

    /// <summary>Finds the starting commander under its online and its offline id.</summary>
    public ChessPlayerSave? GetChessPlayerSave(int id) => StoredChessPlayer(GameManager.GetChessPlayerId(id));

    public int GetChessPlayerCount() => chessplayersave.Count(commander => commander.state == 1);

    /// <summary>A commander that has a record only takes the state.</summary>
    public void AddChessPlayer(int id, int state, int pieceCount) => Change(SaveTables.ChessPlayer, () =>
    {
        if (GetChessPlayerSave(id) is { } known) known.state = state;
        else chessplayersave.Add(new() { id = id, state = state, piececount = pieceCount });
    });

    public void UpdateChessPlayerLv(int id, int count) =>
        Change(SaveTables.ChessPlayer, StoredChessPlayer(id), commander => commander.lv += count);

    /// <summary>A negative count spends pieces.</summary>
    public void AddChessPlayerPiece(int id, int addCount) => Change(SaveTables.ChessPlayer, () =>
    {
        if (GetChessPlayerSave(id) is { } known) known.piececount = Sum(known.piececount, addCount);
        else AddChessPlayer(id, 0, addCount);
    });

    /// <summary>The whole values of those talents of a kind that the player's commander has reached.</summary>
    internal IEnumerable<int> TalentValues(int commander, AttributeAddValueType kind) => GetChessPlayerSave(commander) is not { } own ? [] :
        from id in Data.chessplayerlist.Known(own.id).talents
        let talent = Data.GetChessTalent(id)
        where talent.attributeAdd.addtype == kind && own.lv >= talent.activeLevel
        select (int)talent.attributeAdd.addvalue;

    static IEnumerable<HeroInfo> StarterHeroes() =>
        Data.basecardlist.Known(StarterDeck).CardGroup.Select(card => Data.herolist.Known(card.id));

    ChessPlayerSave? StoredChessPlayer(int id) => chessplayersave.Find(commander => commander.id == id);
}

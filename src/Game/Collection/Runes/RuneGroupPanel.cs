namespace Lampshore.Game;

/// <summary>A rune page: its board of sockets and what they add up to. It edits the player's pages, and shows anybody's.</summary>
public sealed partial class RuneGroupPanel() : ScreenPanel<RuneGroupPanel>("Rune", "RuneGroupPanel")
{
    const int LinesOverMachine = 3;

    const int GridColumns = 6;

    /// <summary>The board is a honeycomb, so a socket of a short row stands in two cells.</summary>
    static readonly string[] grid =
    [
        "green1", "green1", "green2", "green3", "green4", "green4",
        "red1", "red1", "red2", "green5", "blue1", "blue2",
        "red3", "red4", "green6", "green7", "blue3", "blue4",
        "red5", "red5", "red6", "green8", "blue5", "blue6",
        "red7", "red7", "red8", "blue7", "blue8", "blue8",
    ];

    public readonly List<ButtonItem> runelist = [];

    /// <summary>The player's page from 1, or the id of an opponent's ready-made one.</summary>
    public int index { get; private set; }

    bool ismainopen, caneditor;
    AIInfo? opponent;
    int countdownBelow;

    bool OffersUse => caneditor && !ismainopen && index != Save.account.RuneId;
    int OwnerLevel => opponent?.lv ?? Save.account.accountlv;

    /// <param name="ismainopen">Off when it is opened from the team choice, where the page can be taken into battle.</param>
    /// <param name="isai">The id of the computer player whose page it is; 0 for the player's own.</param>
    public void Open(int index, bool ismainopen, bool caneditor = true, int isai = 0)
    {
        this.index = index;
        this.ismainopen = ismainopen;
        this.caneditor = caneditor && isai == 0;
        opponent = isai == 0 ? null : Data.ailist.ById(isai);
        Show(true);
        control.downControl?.Focus(); // there only where the page can be taken into battle
        RuneGuide.Resume();
        countdownBelow = NormalCountdownPanel.Current?.GetControllerIndex("type") ?? NormalCountdownPanel.OverTeam;
        NormalCountdownPanel.Current?.ChangeType(NormalCountdownPanel.OverRunes);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        SetFocusRow().backBtn = Bind("CloseBtn", Close);
        runelist.AddRange(Enumerable.Range(0, ButtonItem.Count).Select(slot => new ButtonItem(gcom, slot)));
        GetController("c1").Page = OffersUse ? "spare" : "used";
        GetController("c2").Page = !caneditor ? "view" : ismainopen ? "menu" : "battle";
        if (caneditor) BindEditing();
        else ShowOwner();
        GenerateRunePage();
    }

    public void GenerateRunePage()
    {
        ShowSlots();
        UpdateText();
    }

    protected override void Closed()
    {
        Ui.ClearNotice();
        NormalCountdownPanel.Current?.ChangeType(countdownBelow);
    }

    void ShowOwner()
    {
        gcom.Text("ainame").Text = $"{(opponent == null ? Save.account.nickname : Leaderboard.NameOf(opponent))}的符文";
        foreach (var socket in runelist) socket.gcom.Controller("fixed").IsOn = true;
    }

    /// <summary>By slot; none where it is empty.</summary>
    List<RuneInfo?> RunesOnPage()
    {
        var ids = opponent == null
            ? Save.RunePageIndex(index).OrderBy(slot => slot.index).Select(slot => slot.ID)
            : Save.GetAISaveByRankID(opponent.id)?.runepage ?? Data.GetBaseRunePage(index)?.RuneID ?? [];
        return [.. ids.Take(Data.GetRuneSlotUnlockCountByLevel(OwnerLevel)).Select(Data.GetRuneInfo)];
    }

    void ShowSlots()
    {
        var runes = RunesOnPage();
        List<ColorRune> fillable = [.. Enum.GetValues<ColorRune>().Where(colour => caneditor && RuneStock.Spare(colour, index).Count > 0)];
        foreach (var (slot, socket) in runelist.Index()) socket.Refush(runes.ElementAtOrDefault(slot), OwnerLevel, fillable);
    }

    void UpdateText()
    {
        var runes = RunesOnPage().OfType<RuneInfo>().ToList();
        var bonuses = GameManager.MergeAttributeAdd(runes.SelectMany(rune => rune.Proprety));
        var lines = gcom.List("n151.n161");
        lines.ItemCount = bonuses.Count;
        foreach (var (line, bonus) in bonuses.Index())
        {
            lines[line].Text("n0").Text = bonus.NewGetDescribe();
            lines[line].Text("n2").Text = ValueText(bonus, bonus.addvalue);
        }
        gcom.Child("n151.empty").Visible = bonuses.Count == 0;
        gcom.Component("n151").Controller("few").IsOn = bonuses.Count <= LinesOverMachine;
        gcom.Text("n151.n99").Text = $"{runes.Sum(rune => rune.Level)}";
    }

    /// <summary>Rounded, or a sum of tenths would show as 0.90000004. Below 0 it is a loss.</summary>
    static string ValueText(AttributeAdd bonus, float amount) =>
        bonus.GetValueText(usenumberfont: false, appoint: MathF.Round(Math.Abs(amount), 2), reverse: amount < 0);
}

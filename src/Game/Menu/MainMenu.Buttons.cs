namespace Lampshore.Game;

// The buttons: which are shown, what they look like and how the arrows walk them.
public sealed partial class MainMenu
{
    const int BagHasNews = 3;
    const float DockMargins = 450;

    /// <summary>The chest slot, from 1, that lies beside each row of buttons.</summary>
    static readonly Dictionary<HubPlace, int> chestBeside = new() { [HubPlace.Far] = 1, [HubPlace.Near] = 3, [HubPlace.Dock] = 4 };

    enum ActivityTag { Locked, Special, Plain }

    public UiComponent ButtonOf(HubEntry entry) => gcom.Button(entry.Name);

    /// <summary>Darkens the buildings of locked features.</summary>
    public void RefreshBtnUnlock()
    {
        foreach (var entry in Entries.All.Where(entry => entry != Entries.Adventure))
            ButtonOf(entry).Get<HubIsle>()?.ShowLock(!entry.IsUnlocked);
        if (Entries.Summon.IsUnlocked) ButtonOf(Entries.Summon).Get<HubIsle>()?.ReceiveGuest();
    }

    /// <summary>Shows the buttons that are due and lays the focus table anew, with the focus on the adventure.</summary>
    /// <returns>What had the focus before.</returns>
    public TVBtnG? RefreshButtonControl()
    {
        var before = control.nowBtn;
        foreach (var entry in Entries.All) ButtonOf(entry).Visible = entry.IsShown;
        var dock = gcom.Child("bottom");
        dock.Visible = ShownAt(HubPlace.Dock).Any();
        dock.Width = gcom.Child("list").Width + DockMargins;

        UiComponent[][] rows =
            [[.. ShownAt(HubPlace.Far)], [.. ShownAt(HubPlace.Near)], [.. ShownAt(HubPlace.Dock), gcom.Button("CloseBtn")]];
        var first = Entries.Adventure.IsShown ? ButtonOf(Entries.Adventure) : rows.First(row => row.Length > 0)[0];
        HubFocus.Arrange(control, [.. rows.Where(row => row.Length > 0)], first);
        return before;
    }

    public void RefreshRedPoint()
    {
        foreach (var entry in Entries.All) RefreshBadge(entry);
        RefreshBagNewState();
    }

    public void RefreshBagNewState() =>
        ButtonOf(Entries.Bag).Controller("c1").Index = GameManager.BagItemNewNotEmpty(BagItemKind.Any) ? BagHasNews : 0;

    public void RefreshActivityButtonTag()
    {
        var activities = Entries.Activities;
        bool hasCarnival = CarnivalPack.Runs && CarnivalPack.TimeLeft > TimeSpan.Zero;
        bool isSpecial = ActivitySignCom.HasDaysLeft || hasCarnival || !OrangeOffer.IsOver;
        var tag = !IsPresented(activities) ? ActivityTag.Locked : isSpecial ? ActivityTag.Special : ActivityTag.Plain;
        ButtonOf(activities).Controller("c1").Index = (int)tag;
    }

    static bool IsPresented(HubEntry entry) => entry.IsUnlocked && LockedButtonController.IsPresented(entry.Lock.id);

    static void Press(HubEntry entry)
    {
        bool tasksComeFirst = entry == Entries.Shop && Lessons.Chain.Value == ChainState.MasterTasks;
        if (tasksComeFirst) Ui.AddNoticePanel("请前往大师之路", showno: false, yesact: null);
        else if (entry.OpensWhileLocked) entry.Open();
        else entry.Enter(entry.Open);
    }

    void BindButtons()
    {
        foreach (var entry in Entries.All)
        {
            var button = Bind(entry.Name, () => Press(entry));
            if (entry.Figure is { } figure) button.Add<HubIsle>().Build(figure, gcom.Component("buildings"));
        }
        Locks.InitLockedButtons(Entries.All.Where(entry => entry.Feature != null)
            .Select(entry => new GuideButton(entry.Lock.id, ButtonOf(entry))));
        Locks.RefreshAllButtonLockState();
        RefreshBtnUnlock(); // the hub may be built while the battle is still being unloaded
    }

    IEnumerable<UiComponent> ShownAt(HubPlace place) => Entries.All.Where(entry => entry.Place == place && entry.IsShown).Select(ButtonOf);

    void RefreshBadge(HubEntry entry) => GameManager.SetRedPointState(ButtonOf(entry), entry.IsShown && entry.Badge?.Invoke() == true);

    void Focus(HubEntry entry) => Focus(ButtonOf(entry).Get<TVBtnG>());

    /// <summary>A button that is not shown leaves the focus where it is. None is lit while the chests or a screen have the keys.</summary>
    void Focus(TVBtnG? button)
    {
        control.ChangeChooseBtn(button);
        if (control.IsLive) control.nowBtn?.ChooseNow(true, ani: false);
        else control.Deselect();
    }

    /// <summary>Takes the focus back from that chest slot, from 1, to the nearest row of buttons.</summary>
    internal void EnterFromChests(int slot)
    {
        var firsts = Enumerable.Range(1, control.YCount).Select(line => control.GetBtnBayXY(1, line)).OfType<TVBtnG>();
        control.ChangeChooseBtn(firsts.MinBy(button => Math.Abs(SlotBeside(button) - slot)));
        control.Focus();
    }

    static int SlotBeside(TVBtnG? button) =>
        chestBeside[Entries.All.FirstOrDefault(entry => entry.Name == button?.gobj.Name)?.Place ?? HubPlace.Dock];

    /// <summary>Left of the first button of a row lie the chests.</summary>
    void MoveLeft()
    {
        if (control.nowX == 0)
        {
            Chests.control.ChangeChooseBtn(1, SlotBeside(control.nowBtn));
            Chests.control.Focus();
        }
        else if (control.simulationKey(enterKey.Left))
        {
            ControlUITVG.OnMove();
        }
    }
}

using System.Collections;

namespace Lampshore.Game;

/// <summary>The four chest slots at the hub's left edge: an area of the hub, which comes out over any screen to take a chest in.</summary>
public sealed partial class BoxListPanel : GPanelBase
{
    static readonly Wait beforeBeam = Wait.RealSeconds(.2f), afterBeam = Wait.RealSeconds(.4f);

    readonly MainMenu hub;
    readonly List<BoxItem> boxitemlist;

    /// <summary>The first is playing.</summary>
    readonly Queue<(IEnumerator Show, Action? Complete)> arrivals = new();

    internal BoxListPanel(MainMenu hub)
    {
        this.hub = hub;
        Init(hub.gcom.Component("chests"));
        boxitemlist = Save.boxsave.ConvertAll(slot => new BoxItem(gcom.Button($"slots.box{slot.ID}"), slot));
        SetFocusGrid(columns: 1, boxitemlist.Select(item => item.gcom)).fromUI = hub.control;
        control.rightAction = LeaveToHub;
        control.backBtn = hub.control.backBtn;
        control.onAddOtherUI = hub.control.onAddOtherUI;
        control.onPanelBack = () =>
        {
            LeaveEmptySlot();
            hub.OnPanelBackNew(changeChooseBtn: false);
        };
    }

    public static BoxListPanel? Current => MainMenu.Current?.Chests;

    /// <summary>Presents the chests that a match has put into these slots. <paramref name="complete"/> runs also without a hub.</summary>
    public static void BattleAddBox(List<int> boxPos, Action? complete)
    {
        if (Current is { } row) row.Present(boxPos, row.BeamIn([.. boxPos]), complete);
        else Guard.Run(complete);
    }

    public void RefushBoxUi(bool needAni = false) => boxitemlist.ForEach(item => item.Refush(needAni));

    public override void Dispose()
    {
        base.Dispose();
        while (arrivals.TryDequeue(out var arrival)) Guard.Run(arrival.Complete);
    }

    /// <summary>After a chest has been opened, OK goes on with the next one that can be opened or started for nothing.</summary>
    void LeaveEmptySlot()
    {
        if (!Save.boxsave[control.nowY].IsEmpty) return;
        if (boxitemlist.Find(item => item.IsWaitingForPlayer) is { } next) control.ChangeChooseBtn(next.gcom.Get<TVBtnG>()!);
    }

    void LeaveToHub()
    {
        hub.EnterFromChests(control.nowY + 1);
        ControlUITVG.OnMove();
    }

    void Present(List<int> slots, IEnumerator show, Action? complete)
    {
        foreach (int slot in slots) boxitemlist[slot].ShowEmpty();
        arrivals.Enqueue((show, complete));
        if (arrivals.Count == 1) mono.StartSequence(PlayArrivals());
    }

    IEnumerator PlayArrivals()
    {
        while (arrivals.TryPeek(out var arrival))
        {
            int place = gcom.ChildIndex;
            Lock(true);
            gcom.MoveInto(UiRoot.Instance);
            gcom.SortingOrder = UiOrder.Flights;
            yield return Play("show");
            yield return arrival.Show;
            yield return Play("hide");

            gcom.SortingOrder = 0;
            gcom.Transition("hide").ShowAt(0);
            gcom.MoveInto(hub.gcom, place);
            Lock(false);
            Guard.Run(arrival.Complete);
            arrivals.TryDequeue(out _);
        }
    }

    /// <summary>Over the hub itself the row is in view already, and stays.</summary>
    Wait Play(string slide)
    {
        var transition = gcom.Transition(slide);
        if (!hub.gcom.Visible) transition.Play();
        return Wait.Until(() => !transition.IsPlaying);
    }

    IEnumerator BeamIn(List<int> slots)
    {
        foreach (var item in slots.Select(slot => boxitemlist[slot]))
        {
            yield return beforeBeam;
            Audio.PlaySound("ui/GiveUpB");
            item.Refush(needAni: true);
            item.gcom.Graph("beam").Sparkle("BeamUpCloudYellow2", 100);
            yield return afterBeam;
        }
    }
}

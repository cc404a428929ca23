namespace Lampshore.Game;

/// <summary>Walks through one real errand of ten seconds. Once its hero has left, a restart does not bring the lesson back.</summary>
public sealed class SendGuide() : Lesson<SendGuide>(Lessons.Dispatch, block: 5000)
{
    const int HeroHasLeft = 1;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Slip?.gcom, grow: 1.05f),
        new Say(0) { HandOver = HandOver.ToScreen, Then = () => SendPanel.Existing.iconlist[0].onClick() },
        OnDetail("conditiontext"),
        new Say(1),
        OnDetail("heroicon1"),
        new Say(2) { HandOver = HandOver.ToPlayer, Then = () => MissionDetailPanel.Existing.heroiconlist[0].OnClick() },
        OnDetail("fightpowertext"),
        new Say(3),
        OnDetail("rewardListBase"),
        new Say(4),
        OnDetail("rewardList"),
        new Say(5),
        OnDetail("SureBtn"),
        new Say(6) { Then = SendOff },
        new Spot(() => Slip?.gcom, grow: 1.05f),
        new Say(7) { KeepsLight = true },
        new Press(() => Slip?.gcom, grow: 1.05f) { Until = () => Slip?.save.state != SendMissionSave.UnderWay, AtOnce = true },
    ];

    static MissionIcon? Slip => SendPanel.Current?.iconlist.FirstOrDefault();

    static MissionDetailPanel? Detail => MissionDetailPanel.Current;

    /// <summary>With any errand but its own it would hold the keys for hours, so then it counts as over.</summary>
    public static void StartIfDue()
    {
        if (Lessons.Dispatch.Value != 0 || !LockedButtonController.IsPresented(MainMenu.Entries.Dispatch.Lock.id)) return;
        bool hasItsErrand = Slip?.save is { id: SendMissionDeal.GuideMission, state: SendMissionSave.NotStarted };
        if (hasItsErrand && Errands.FreeHeroes().Count > 0) Start();
        else Lessons.Dispatch.Set(Lessons.Dispatch.End);
    }

    protected override void Finished() => Slip?.onClick();

    static Spot OnDetail(string child) => new(() => Detail?.gcom.Child(child));

    static void SendOff() => Save.Atomically(() =>
    {
        MissionDetailPanel.Existing.StartMission();
        Lessons.Dispatch.Set(HeroHasLeft);
    });
}

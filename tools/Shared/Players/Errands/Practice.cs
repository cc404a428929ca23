/*
 * Fights one practice battle an outing. Begin chooses the battle and must run before Next and
 * Outcome, which both read that choice; Outcome then tells a win by the save that the battle has
 * left.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Each practice battle once, with the team as it stands.</summary>
sealed class Practice(Hands hands) : Outing(hands)
{
    const int StageForBosses = 10;

    readonly Dictionary<int, DateTime> tried = [];
    PracticeChallengeInfo practice = null!;

    public override bool IsDone => HasFought && base.IsDone;

    public override string Outcome => Save.GetPracticeSave(practice.id) == null ? "practice lost" : "practice won";

    protected override HubEntry Door => Doors.MasterTasks;

    protected override bool IsWanted => Save.GetLastedClearLevelId() >= StageForBosses && Untried != null;

    /// <summary>
    /// A battle without an entry in tried counts from the earliest date, so it is due at once. A
    /// lost one comes back after the 18 hours of NextDay, a won one not at all.
    /// </summary>
    PracticeChallengeInfo? Untried =>
        Data.practiceinfos.Find(info => Save.GetPracticeSave(info.id) == null && Now - tried.GetValueOrDefault(info.id) > NextDay);

    /// <summary>The button that starts a practice or takes its reward, or first its tab.</summary>
    public static UiObject ButtonOf(PracticeChallengeInfo practice, TaskGatherPanel screen)
    {
        bool isBoss = practice.type == PracticeType.BossType;
        var tab = isBoss ? TaskGatherPanelType.Boss : TaskGatherPanelType.Battle;
        // The tab is one key and the card's button another, so the cards are looked up only once
        // the right tab is showing.
        if (screen.GetController("c1").Index != (int)tab) return screen.GetButtonCom(tab);
        var cards = screen.gcom.List(isBoss ? "bosscom.list" : "battlecom.list").Items.Cast<UiComponent>();
        return cards.First(card => card.Text("name").Text == practice.name).Child("button");
    }

    public override void Begin()
    {
        base.Begin();
        // Held in a field because the stamp on the next line makes Untried pass over this battle.
        practice = Untried!;
        tried[practice.id] = Now;
    }

    protected override UiObject? Next(GPanelBase screen) => screen is TaskGatherPanel tasks ? ButtonOf(practice, tasks) : null;
}

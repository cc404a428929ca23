/*
 * Sends heroes on missions by naming one button for each screen, from the challenge entrance over
 * the mission board and a mission's detail to the list of heroes. The board picks the mission and
 * keeps it in a field for the two screens after it. The team is not kept: TeamFor works it out
 * anew before every key, and NextHero compares it with the places already filled.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Collects the missions that are over, and starts each that the heroes at home are sure to win.</summary>
sealed class Dispatch(Hands hands) : Errand(hands)
{
    SendMissionSave? mission;

    protected override HubEntry Door => Doors.Dispatch;

    protected override bool IsWanted => Save.sendmissionsaves.Exists(NeedsHim);

    protected override UiObject? Next(GPanelBase screen)
    {
        switch (screen)
        {
            case ChallengeEntrancePanel doors:
                return doors.sendBtn;
            case SendPanel board:
                var slip = board.iconlist.Find(icon => NeedsHim(icon.save));
                mission = slip?.save;
                return slip?.gcom;
            case MissionDetailPanel detail when mission != null:
                return NextHero() == 0 ? detail.sureBtn : detail.heroiconlist.Find(place => place.herosave == null)?.gcom;
            case SendCardChoosePanel heroes when mission != null:
                return heroes.heroiconlist.Find(icon => icon.herosave!.ID == NextHero())?.gcom;
            default:
                return null;
        }
    }

    /// <summary>
    /// A mission that has not started counts only while TeamFor finds a sure team, so one that is
    /// too hard does not make the errand due.
    /// </summary>
    static bool NeedsHim(SendMissionSave mission) => mission.state switch
    {
        SendMissionSave.NotStarted => TeamFor(mission).Count > 0,
        SendMissionSave.UnderWay => mission.TimeLeft() <= TimeSpan.Zero,
        var state => state == SendMissionSave.Finished,
    };

    /// <summary>As few as will do, of the suitable first and then of the strongest; none if that is not enough.</summary>
    static List<int> TeamFor(SendMissionSave mission)
    {
        var trial = new SendMissionSave(mission);
        var free = Errands.FreeHeroes().OrderByDescending(card => card.GetRat()).Select(card => card.ID).ToList();
        var suitable = free.Where(IsSuitable).Take(mission.GetInfo().heroCount).ToList();
        if (suitable.Count < mission.GetInfo().heroCount) return [];
        for (int size = suitable.Count; size <= SendMissionSave.Places; size++)
        {
            // Union keeps the order and drops repeats: suitable 7, 3 and free 9, 7, 3, 5 give 7,
            // 3, 9 at size 3.
            trial.heroIdList = [.. suitable.Union(free).Take(size)];
            if (trial.IsSure()) return trial.heroIdList;
        }
        return [];

        bool IsSuitable(int hero) => new SendMissionSave(mission) { heroIdList = [hero] }.GetConditionCount() > 0;
    }

    /// <summary>
    /// Find gives 0 when nobody is left to place, which Next takes as the sign to confirm.
    /// </summary>
    int NextHero() =>
        TeamFor(mission!).Find(hero => !MissionDetailPanel.Existing.heroiconlist.Exists(place => place.herosave?.ID == hero));
}

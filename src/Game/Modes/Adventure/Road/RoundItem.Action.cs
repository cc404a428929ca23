/*
 * Runs what follows when the commander is sent to a node. RoundToDo starts a sequence that first
 * walks him there and then branches on the goal, on Kind and on the reward. A fight goes over to
 * the battle screen, the goal to a dialog and then a win screen, a trader or an unopened chest to
 * its own panel. The rest settle the node at once and reach the map's EventEnd through EndWith.
 */
using System.Collections;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

// What happens when the commander walks up to a node. Every way leads to a battle, a win screen or the map's EventEnd.
public sealed partial class RoundItem
{
    const float ClashJitter = .02f;

    Sequence? doing;

    public void RoundToDo()
    {
        // A call during a running sequence is dropped, so the walk and what follows it do not
        // start twice.
        if (doing is { IsRunning: true }) return;
        map.BeginAction();
        doing = mono.StartSequence(ToDo());
    }

    IEnumerator ToDo()
    {
        yield return map.WalkTo(this);
        if (IsGoal)
        {
            yield return map.ChessPlayerFinalWin();
            var lines = Data.GetChallengeDialogInfoByDialogStepAndExtra(DialogStep.LevelEnd, AdventureRun.Run.BigLevel);
            DialogPanel.GetInstance().StartTalk(lines, FinishStage);
        }
        else if (Kind == ChallengeType.Monster)
        {
            Clash();
        }
        else if (Kind == ChallengeType.MysteriousTrader && Event != null)
        {
            // A trader without an event row falls through to the last branch, where the node is
            // passed and ends without a notice.
            MysteriousTraderPanel.GetInstance().Refresh(Event, save.id, npcSkin);
        }
        else if (Kind == ChallengeType.Reward && Round?.reward is { type: RewardType.Box } chest && !save.rewarded)
        {
            OpenBoxPanel.GetInstance().Open((BoxType)chest.id, act: () => EndWith(null), () => AdventureRun.TakeFind(save, find: null),
                makesOffers: false);
        }
        else if (Kind == ChallengeType.Reward)
        {
            var found = AdventureRun.TakeFind(save, Round?.reward);
            if (found != null) Audio.PlaySound("ui/getNeeded");
            EndWith(found == null ? null : $"获得奖励({found.GetName()}{found.count})");
        }
        else
        {
            // Events and questions have no effect: the commander reads what there is to read, and walks on.
            AdventureRun.Pass(save.id);
            EndWith(Event?.des);
        }
    }

    void EndWith(string? notice)
    {
        // The notice gets End for both of its answers, so the map goes on whichever is chosen.
        if (string.IsNullOrEmpty(notice)) End();
        else Ui.AddNoticePanel(notice, showno: false, End, noact: End);

        // The map is looked up at the moment of the call; if none is open by then, nothing
        // happens.
        void End() => RoundDetailPanel.Current?.EventEnd(save.id);
    }

    /// <summary>The two freeze and tremble, and the picture goes over into the battle.</summary>
    void Clash()
    {
        foreach (var figure in new[] { map.action, monsterGraph.Figure }.OfType<Figure>())
        {
            figure.Speed = 0;
            figure.Jitter = ClashJitter;
        }
        Audio.PlaySound("ui/SFX_shoot_lightning");
        map.gcom.Transition("startbattle").Play(() =>
        {
            // The node's id is stored before the battle is opened with the same id.
            Save.UpdateLevelPlayerInfoRoundID(save.id);
            BattleReadyPanel.BattleTest(1, BattleType.BattleChallenge, save.id);
        });
    }

    static void FinishStage()
    {
        App.backtype = BackMainType.Challenge;
        // The run is finished first, because its result decides which win screen opens.
        var clear = AdventureRun.Finish();
        if (clear.HasStars) BattleWinPanel.GetInstance().Refresh(clear);
        else BattleWinSmallPanel.GetInstance().Refresh(clear);
    }
}

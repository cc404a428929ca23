/*
 * Measures dispatch missions, training, the tower and ranked play. These screens need a state of
 * play behind them, so each leg first builds it in the shared save: heroes sent on missions, a
 * training slot, a tower run, a settled match. The order of the calls is therefore part of the
 * setup, and the changes stay in the save for later legs.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

partial class Tour
{
    const int PlacesClimbed = 5;
    /// <summary>
    /// Given to the rank changes in place of Dialog's usual time.
    /// </summary>
    const double SettlementSeconds = 4;

    void Training()
    {
        var heroes = Data.GetHeroInfoList(all: false, _ => true).ConvertAll(hero => hero.id);
        Grant.Give(heroes.ConvertAll(id => new Reward(RewardType.Hero, id, 1)));
        SendMissionDeal.RefreshData();
        // Chunks do not overlap, so no hero is sent twice. With 3 places and 8 heroes the teams
        // would have 3, 3 and 2. Zip stops at the shorter side: heroes left over stay at home, and
        // missions left over stay vacant.
        foreach (var (mission, team) in Save.sendmissionsaves.Zip(heroes.Chunk(SendMissionSave.Places)))
            Errands.Start(new(mission) { heroIdList = [.. team] });
        Screen("six missions under way", Hub.Dispatch);
        Page("the last of them", () => SendPanel.Existing.iconlist[^1].onChoose());
        var errand = Save.sendmissionsaves[0];
        // Collecting happens inside the measured action, so its cost counts towards the row.
        Dialog<MissionOverPanel>(panel => panel.Open(Errands.Collect(errand)));
        // First throws if all missions have a team, so this has to follow the collecting above.
        // The panel stays open for the choice of heroes.
        Page("a new one", () => MissionDetailPanel.GetInstance().Open(Save.sendmissionsaves.First(IsVacant), Nothing));
        Dialog("choice of its heroes", () => MissionDetailPanel.Existing.heroiconlist[0].OnClick());

        // The slot is added before the yard opens, because the next page reads the training of the
        // yard's first position.
        Save.AddTrainSave(Trainings.FreeSlot);
        Screen("training yard", Hub.Training);
        Page("choice of a hero", () => TrainCardChoosePanel.GetInstance().Open(TrainHeroPanel.Existing.posList[0].Train));
        Page("a training", () => TrainCardChoosePanel.Existing.Choose(heroes[0]));

        static bool IsVacant(SendMissionSave mission) => mission.Team().Count == 0;
    }

    void Tower()
    {
        Screen("challenges", Hub.Challenges);
        // Period, run and team are set up in this order before the tower is shown; Stop reads the
        // map of that run.
        TowerRun.BeginPeriod();
        Dialog<BcDegreePanel>();
        TowerRun.Start(0);
        TowerRun.FixTeam();
        Page("tower", () => BCRoundPanel.GetInstance().Show(true));
        Dialog("its opponents", () => BCReadyPanel.GetInstance().Refresh(Stop(BCRoundType.FIGHT)));
        Dialog<BCShopPanel>();
        Dialog<BCEquipListPanel>();
        Dialog<BCHeroHelpPanel>(panel => panel.Open(Stop(BCRoundType.HELPER)));
        Dialog<BCSpringMysteryPanel>(panel => panel.Open(Stop(BCRoundType.SPRING)));
        Dialog<BCDeadTipPanel>(panel => panel.Open(roundPanel: true));
        Dialog<BCChestPanel>(panel => panel.Open(Stop(BCRoundType.BOSS), Nothing));
        Dialog<BCOverPanel>(panel => panel.Open(Stop(BCRoundType.FIGHT), TowerResult.Lost));

        // Gives the first node of that type on the current run's map, and throws if the map has
        // none.
        static BCRoundSave Stop(BCRoundType type) => TowerRun.Run.map.First(node => node.type == type);
    }

    void Ranked()
    {
        Screen("ranked lobby", Hub.Ranked);
        Dialog("leaderboard", () => TopRankPanel.GetInstance().Show(true));
        Dialog("rank rewards", () => BigRankRewardPanel.GetInstance().Show(true));
        Dialog("history", () => HistoryRecordPanel.GetInstance().Show(true));
        Dialog<RankDescriptionPanel>();
        Dialog<PlayerDetailPanel>(panel => panel.Refresh(isPlayer: true, number: 0));
        Dialog<RankResultPanel>(panel => panel.Refresh(isVictory: true, gainScore: 30));
        Dialog<BattleMatchPanel>(panel => panel.Refresh(playerCount: 8, targetlist: null));

        Save.UpdateSettleAchievementInfo(new() { Achievement = [BattleAchievementType.Rich], isend = true });
        Save.UpdateMidQuitPositionInfo([1, 0]);
        Dialog<RankChangePanel>(panel => panel.Refresh(complete: null), SettlementSeconds);
        // Really grants the 70 coins and 5 crystals, and shows what Give returns.
        Dialog<RankRewardPanel>(panel => panel.Refresh(Data.ranklist[1], Grant.Give(Rewards), Nothing));
        // Passes a rank number 5 above the player's own: at rank 10 it would be 15.
        Dialog<TopChangePanel>(panel => panel.Refresh(Data.GetMyRank() + PlacesClimbed), SettlementSeconds);
    }
}

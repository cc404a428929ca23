/*
 * Times the dispatch board and then the hero training screens from a staged save. Run grants
 * heroes and starts dispatches before the board opens, so that it has teams to show. The training
 * screens build on one another through Current and must keep their order.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class TrainingBench : Command
{
    public override string Usage => "training [--cpu]";
    public override string Summary => "The dispatch board with six missions under way, each in focus, and the screens of hero training.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        Staging.Veteran();
        var heroes = GameManager.localdata.GetHeroInfoList(all: false, _ => true).ConvertAll(hero => hero.id);
        Grant.Give(heroes.ConvertAll(id => new Reward(RewardType.Hero, id, 1)));
        SendMissionDeal.RefreshData();
        // Chunk cuts the heroes into teams of at most Places, and Zip stops at the shorter list,
        // so a mission left without a team is not started.
        foreach (var (mission, team) in GameManager.savedata.sendmissionsaves.Zip(heroes.Chunk(SendMissionSave.Places)))
            Errands.Start(new(mission) { heroIdList = [.. team] });

        bench.MeasureOpening("the board", SendPanel.GetInstance().Open);
        foreach (var slip in SendPanel.Current.iconlist)
        {
            slip.onChoose();
            bench.Measure($"{slip.save.GetInfo().type}", pictures: 240);
        }
        SendPanel.Current.Close();

        // Added before the yard opens, because the choice is then opened for the training at
        // posList[0].
        GameManager.savedata.AddTrainSave(Trainings.FreeSlot);
        bench.MeasureOpening("the yard", () => TrainHeroPanel.GetInstance().Show(true));
        bench.MeasureOpening("the choice", () => TrainCardChoosePanel.GetInstance().Open(TrainHeroPanel.Current.posList[0].Train));
        bench.MeasureOpening("a training", () => TrainCardChoosePanel.Current.Choose(heroes[0]));
    }
}

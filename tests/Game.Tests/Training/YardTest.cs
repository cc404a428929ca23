using Lampshore.Game;

namespace Lampshore.Tests.Training;

/// <summary>Stages a player for the dispatch board and the training yard.</summary>
public abstract class YardTest : GameTest
{
    protected static TrainHeroPanel Yard => TrainHeroPanel.Current;

    protected static void GiveHeroes(int level)
    {
        var heroes = Data.GetHeroInfoList(all: false, _ => true);
        Grant.Give([.. heroes.Where(hero => Save.GetCardSave(hero.id)?.IsHaveHero() != true).Select(hero => new Reward(RewardType.Hero, hero.id, 1))]);
        Save.GetMyHerolist().ForEach(card => card.Level = level);
        Staging.Veteran();
    }

    protected void OpenBoard() => Enter(MainMenu.Entries.Dispatch);

    protected void OpenYard() => Enter(MainMenu.Entries.Training);

    void Enter(HubEntry entry)
    {
        OpenHub();
        entry.Enter(entry.Open);
        Settle();
    }
}

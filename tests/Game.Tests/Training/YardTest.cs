/*
 * Gives tests their heroes and opens the board or the yard as a player would, through the hub and
 * its challenges. Enter stops right after the door is chosen, so a lesson can be met there;
 * OpenBoard and OpenYard also let the screen settle.
 */
using Lampshore.Tests.Tutorial;

namespace Lampshore.Tests.Training;

/// <summary>Stages a player for the dispatch board and the training yard.</summary>
public abstract class YardTest : FeatureLessonTest
{
    protected static TrainHeroPanel Yard => TrainHeroPanel.Current;

    protected static void GiveHeroes(int level)
    {
        var missing = Data.GetHeroInfoList(all: false, hero => Save.GetCardSave(hero.id)?.IsHaveHero() != true);
        Grant.Give([.. missing.Select(hero => new Reward(RewardType.Hero, hero.id, 1))]);
        // Comes after the grant, so that new heroes get the level too.
        Save.GetMyHerolist().ForEach(card => card.Level = level);
        Veteran();
    }

    protected void OpenBoard()
    {
        Enter("SendBtn");
        Settle();
    }

    protected void OpenYard()
    {
        Enter("TrainHeroBtn");
        Settle();
    }

    protected void Enter(string door)
    {
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(Entries.Challenges));
        Choose(Front.gcom.Child(door));
    }
}

/*
 * Gives the deck tests a common starting account and short ways to read the saved deck, add heroes
 * and open or press things on the front screen.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Decks;

/// <summary>A player past all lessons, with few heroes beyond those of the first deck.</summary>
public abstract class DeckTest : GameTest
{
    protected DeckTest() => Staging.Veteran();

    /// <summary>
    /// Null once the editor has closed, which tests use as proof that it did.
    /// </summary>
    protected static CardGroupPanel Editor => CardGroupPanel.Current;

    protected static IEnumerable<HeroInfo> AllHeroes => Save.cardsaves.Select(card => card.GetInfo());

    protected static List<int> Deck(int page = 1) => Save.CardPageIndex(page).ConvertAll(slot => slot.ID);

    /// <summary>
    /// Heroes already owned are filtered out first, so a repeated call grants nothing for them.
    /// </summary>
    protected static void Own(params IEnumerable<int> heroes) =>
        Grant.Give([.. heroes.Where(id => !Save.GetCardSave(id)!.IsHaveHero()).Select(id => new Reward(RewardType.Hero, id, 1))]);

    protected static void OwnAll() => Own(AllHeroes.Select(hero => hero.id).ToList());

    protected static void BecomeMember() => Grant.Give([new Reward(RewardType.VIP, 0, 1)]);

    protected static void OpenEditor(int page = 1) => CardGroupPanel.GetInstance().Open(isPlayer: true, page, CardGroupPanel.FromMenu);

    protected UiComponent Part(string path) => Front.gcom.Component(path);

    protected void Press(string path) => Choose(Front.gcom.Child(path));
}

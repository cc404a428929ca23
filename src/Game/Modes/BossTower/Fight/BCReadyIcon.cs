using Lampshore.Engine.Effects;
using static Lampshore.Game.TowerRun;

namespace Lampshore.Game;

/// <summary>A unit's head with the health that it has left, on a "BossChallenge/Unit".</summary>
public sealed class BCReadyIcon : GPanelBase
{
    public const float HealSeconds = 1;

    const float HealZoom = 60, WallHeight = 460, LargestOnWall = 1.7f;

    readonly UiComponent head;

    BCReadyIcon(UiComponent component, CardGroup card, float health, int stars)
    {
        Init(component);
        cardgroup = card;
        head = gcom.Component("head");
        HeroIcon.ShowHead(head, card.heroinfo);
        HeroIcon.ShowInTower(head, card.heroinfo, health);
        head.Controller("star").Index = stars;
        head.Controller("c5").IsOn = stars == 0;
        head.Controller("c10").IsOn = card.ishero == 1 && HeroIcon.ShowsTreasure(card.heroinfo, card.personallv, card.personaluse);
        head.Text("lv").Text = $"Lv{card.lv}";
        gcom.Controller("dead").IsOn = health <= 0;
    }

    public CardGroup cardgroup { get; }

    /// <summary>Fills the list anew with units of the run.</summary>
    /// <param name="stars">They take the place of the level.</param>
    public static List<BCReadyIcon> Fill(UiList list, List<CardGroup> cards, int stars = 0)
    {
        list.DestroyChildren();
        return cards.ConvertAll(card => new BCReadyIcon(Add(list), card, HealthOf(card), stars));
    }

    /// <summary>Fills the list on a "BossChallenge/Rampart" with heads as large as its height allows.</summary>
    public static List<BCReadyIcon> FillWall(UiList list, List<CardGroup> cards)
    {
        var icons = Fill(list, cards);
        list.SetScale(Math.Min(LargestOnWall, WallHeight / list.Height));
        return icons;
    }

    /// <summary>Those who still stand.</summary>
    public static void FillEnemies(UiList list, BCRoundSave node)
    {
        foreach (var enemy in node.Enemies().Take(MostOnTeam).Where(enemy => enemy.Health > 0))
            _ = new BCReadyIcon(Add(list), enemy.Card, enemy.Health, stars: 0);
    }

    public static void AddEmpty(UiList list) => HeroIcon.ShowHead(Add(list).Component("head"), hero: null);

    public void RefreshStatus() => head.Controller("c3").IsOn = IsOnTeam(cardgroup);

    /// <summary>If the unit has been healed, its bar rises in a green light.</summary>
    public void RefreshHp()
    {
        var bar = head.Progress("hp");
        float health = HealthOf(cardgroup);
        if (health <= bar.Value) return;
        head.Loader("icon").Grayed = false;
        gcom.Controller("dead").IsOn = false;
        gcom.Graph("effect").Host(Effect.Create("skill/recover")?.Owner, HealZoom);
        head.Transition("hop").Play();
        bar.TweenValue(health, HealSeconds);
    }

    /// <summary>Not from the pool: these come with click handlers and running effects.</summary>
    static UiComponent Add(UiList list) => list.AddChild(UiPackages.Create("BossChallenge", "Unit"));
}

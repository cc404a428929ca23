using System.Globalization;
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>What came of a mystery: whom it has touched, if anybody.</summary>
public readonly record struct Mystery(CardGroup? Unit, bool IsRevival);

// Who is in the run, who is on the team, and what heals them. Health is in percent.
public static partial class TowerRun
{
    public const int SpringHealth = 15, MysteryHealth = 50, Stars = Hero.MostStars;

    const int Unhurt = BCJsonDataGrp.Unhurt;

    public static List<CardGroup> Deck => Team.GetPlayer().cardlist;

    /// <summary>Those who live, in the order in which they joined.</summary>
    public static List<CardGroup> Helpers => [.. Known(Team.teamhelper).Select(CardOf).Where(IsAlive)];

    public static List<CardGroup> Units => [.. Deck, .. Helpers];

    /// <summary>The team first and the fallen last, each by quality.</summary>
    public static List<CardGroup> UnitsInOrder =>
        [.. Units.OrderByDescending(IsOnTeam).ThenByDescending(IsAlive).ThenByDescending(card => card.heroinfo.quality)];

    /// <summary>For an entry of the team, of the helpers or of a camp's offers.</summary>
    public static CardGroup CardOf(JsonNode entry)
    {
        int isHero = entry.Int("IsHero"), treasure = entry.Int("PerEquipLv");
        var unit = new HeroMonster(entry.Int("ID"), isHero == 1).GetInfo();
        return new(unit, entry.Int("Lv"), treasure, [], treasure, isHero, heroEquipIds: null);
    }

    public static float HealthOf(CardGroup card) => Team.HealthOf(card.heroinfo.id, card.ishero == 1);

    public static bool IsAlive(CardGroup card) => HealthOf(card) > 0;

    /// <summary>On the team; -1 when it is not.</summary>
    public static int PlaceOf(CardGroup card) => Team.HasHeroOnTeam(card.heroinfo.id, card.ishero == 1);

    public static bool IsOnTeam(CardGroup card) => PlaceOf(card) >= 0;

    /// <summary>Who stands in that place of the team.</summary>
    public static CardGroup? MemberAt(int place)
    {
        if (Team.team.ElementAtOrDefault(place) is not { } entry || !IsKnown(entry)) return null;
        var card = CardOf(entry);
        card.lv = BCJsonDataGrp.LevelOf(entry);
        return card;
    }

    public static int RatingOf(CardGroup card) => GameManager.GetRating(card.heroinfo, card.lv, Stars, attack1Duration: 0);

    /// <summary>Takes the first empty place; false when there is none. The caller has the team stored.</summary>
    public static bool PutOnTeam(CardGroup card)
    {
        int place = Enumerable.Range(0, MostOnTeam).FirstOrDefault(place => Team.team.ElementAtOrDefault(place).Int("ID") == 0, -1);
        if (place < 0) return false;
        PutOnTeam(card, place);
        return true;
    }

    /// <summary>Whoever holds the place changes with the unit, or leaves the team for one that comes from outside.</summary>
    public static void PutOnTeam(CardGroup card, int place)
    {
        int origin = PlaceOf(card);
        while (Team.team.Count <= place) Team.team.Add(new JsonObject());
        if (origin >= 0) Team.team[origin] = Team.team[place]?.DeepClone();
        Team.team[place] = new JsonObject
        {
            ["ID"] = card.heroinfo.id,
            ["IsHero"] = card.ishero,
            ["Lv"] = card.lv,
            ["PerEquipLv"] = card.personallv,
        };
    }

    public static void TakeOffTeam(CardGroup card) => Team.team[PlaceOf(card)]!["ID"] = 0;

    public static List<JsonObject> OffersOf(BCRoundSave camp) => Known(camp.getdata() as JsonArray ?? []);

    public static void TakeHelper(BCRoundSave camp, int offer) => Save.Atomically(() =>
    {
        Team.teamhelper.Add(OffersOf(camp)[offer].DeepClone());
        SetStatus(camp, BCRoundSave.Passed);
    });

    /// <summary>A camp that can give no helper becomes a spring or a mystery, for good.</summary>
    public static void ReplaceIdleCamp(BCRoundSave node)
    {
        if (node.type != BCRoundType.HELPER || Team.TeamHelperCountAlive() < MostHelpers && OffersOf(node).Count > 0) return;
        node.type = Rng.Range(0, 100) < 50 ? BCRoundType.SPRING : BCRoundType.MYSTERY;
        Save.SaveBossChallenge();
    }

    public static void DrinkFromSpring(BCRoundSave node) => Save.Atomically(() =>
    {
        foreach (var unit in Units.Where(IsAlive)) Heal(unit, SpringHealth);
        SetStatus(node, BCRoundSave.Passed);
    });

    /// <summary>Raises one of the deck's fallen; else it heals whoever is hurt worst.</summary>
    public static Mystery TouchMystery(BCRoundSave node) => Save.Atomically(() =>
    {
        var fallen = Deck.FindAll(card => !IsAlive(card)).PickOrNone();
        var touched = fallen ?? Units.Where(card => HealthOf(card) < Unhurt).MinBy(HealthOf);
        if (fallen != null) SetHealth(fallen, $"{MysteryHealth}");
        else if (touched != null) Heal(touched, MysteryHealth);
        SetStatus(node, BCRoundSave.Passed);
        return new Mystery(touched, IsRevival: fallen != null);
    });

    /// <summary>The deck's heroes are whole again; helpers stay as they are. The caller pays.</summary>
    public static void Revive() => Save.Atomically(() =>
    {
        Deck.ForEach(card => SetHealth(card, $"{Unhurt}"));
        Save.UpdateBcReviveCount(add: true);
    });

    /// <summary>An older game may have saved a unit that the tables lack now. Nobody gets to see it.</summary>
    static List<JsonObject> Known(JsonArray units) => [.. units.OfType<JsonObject>().Where(IsKnown)];

    static bool IsKnown(JsonNode unit) => unit.Int("IsHero") == 1
        ? Data.GetHeroInfo(unit.Int("ID")) != null
        : Data.GetMonsterInfo(unit.Int("ID")) != null;

    static void Heal(CardGroup card, int gain)
    {
        float health = HealthOf(card) + gain;
        SetHealth(card, health > Unhurt ? $"{Unhurt}" : health.ToString("f2", CultureInfo.InvariantCulture));
    }

    /// <summary>Who has never fought has no record, and needs none.</summary>
    static void SetHealth(CardGroup card, string percent) => Team.HasTeamHp(card.heroinfo.id, card.ishero == 1)?["Hp"] = percent;
}

using System.Globalization;
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>The working documents of the tower run. In all of them a unit is the pair of "ID" and "IsHero" (0 or 1).</summary>
public sealed partial class BCJsonDataGrp
{
    /// <summary>In percent.</summary>
    public const int Unhurt = 100;

    /// <summary>The helpers who have joined: "ID", "IsHero", "Lv", "PerEquipLv".</summary>
    public JsonArray teamhelper = [];

    /// <summary>Every unit that has fought: "ID", "IsHero" and "Hp", the percentage left as text. Any other is unhurt.</summary>
    public JsonArray teamhp = [];

    /// <summary>The places of the team, shaped like the helpers; "ID" 0 is an emptied place.</summary>
    public JsonArray team = [];

    /// <summary>The hero ids of the run's deck.</summary>
    public JsonArray cardgroup = [];

    /// <summary>The shop's goods: "id", "type", "price", "count", "hasbuy".</summary>
    public JsonArray shopitem = [];

    /// <summary>Takes the documents from the record's texts; a text that does not parse leaves its document as it is.</summary>
    public void SynJson(BossChallengeSave bc)
    {
        static JsonArray Parse(string? text, JsonArray old) => Documents.Parse(text) as JsonArray ?? old;
        teamhelper = Parse(bc.teamhelper, teamhelper);
        teamhp = Parse(bc.teamhp, teamhp);
        team = Parse(bc.team, team);
        cardgroup = Parse(bc.cardgroup, cardgroup);
        shopitem = Parse(bc.shopitem, shopitem);
    }

    /// <summary>The unit's place in the team; -1 when it has none.</summary>
    public int HasHeroOnTeam(int id, bool isHero) => Find(team, id, isHero)?.GetElementIndex() ?? -1;

    public JsonNode? HasTeamHp(int id, bool isHero) => Find(teamhp, id, isHero);

    /// <summary>The percentage that the unit has left.</summary>
    public float HealthOf(int id, bool isHero) =>
        HasTeamHp(id, isHero) is { } record ? float.Parse((string)record["Hp"]!, CultureInfo.InvariantCulture) : Unhurt;

    /// <summary>
    /// Somebody of the team fights at the level of the player's card, if it is higher: a helper does not forget what he can when the
    /// player gets a card of him.
    /// </summary>
    public static int LevelOf(JsonNode member)
    {
        var own = IsHero(member) ? GameManager.savedata.GetCardSave(member.Int("ID")) : null;
        return Math.Max(member.Int("Lv"), own?.Level ?? 0);
    }

    public JsonNode? HasHeroOnTeamHelper(int id, bool isHero) => Find(teamhelper, id, isHero);

    public int TeamHelperCountAlive() => teamhelper.Count(helper => helper.Int("ID") != 0 && !HasFallen(helper));

    public int GetTeamHeroCount() => team.Count(member => member.Int("ID") > 0);

    /// <summary>Takes the fallen off the team.</summary>
    public void CheckHeroOff()
    {
        foreach (var member in team.OfType<JsonObject>().Where(HasFallen)) member["ID"] = 0;
    }

    /// <summary>Every hero of the deck and every helper has fallen.</summary>
    public bool CheckLose() =>
        cardgroup.Count + teamhelper.Count > 0
        && cardgroup.GetValues<int>().All(id => HasFallen(id, isHero: true)) && teamhelper.All(HasFallen);

    internal static bool IsUnit(JsonNode? entry, int id, bool isHero) => entry.Int("ID") == id && IsHero(entry) == isHero;

    static bool IsHero(JsonNode? entry) => entry.Int("IsHero") == 1;

    static JsonNode? Find(JsonArray units, int id, bool isHero) => units.FirstOrDefault(entry => IsUnit(entry, id, isHero));

    bool HasFallen(JsonNode? unit) => HasFallen(unit.Int("ID"), IsHero(unit));

    bool HasFallen(int id, bool isHero) => HealthOf(id, isHero) <= 0;
}

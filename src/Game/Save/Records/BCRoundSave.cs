using System.Text.Json.Nodes;

namespace Lampshore.Game;

public sealed record TowerEnemy(CardGroup Card, int Star, int Health);

/// <summary>A node of a tower floor.</summary>
public sealed class BCRoundSave
{
    /// <summary>Values of <see cref="status"/>. A lost fight stays <see cref="Entered"/>.</summary>
    public const int Untouched = 0, Entered = 4, Won = 1, Rewarded = 2, Passed = 3;

    /// <summary>Shown for a fight that has no enemies.</summary>
    const int StandInMonster = 101;

    public BCRoundType type;
    public int status;

    /// <summary>JSON: for a fight "id" and "roundid" of its round and the enemies' health, for helpers the offers.</summary>
    public string? _data;

    /// <summary>A new document; none when the node has no data.</summary>
    public JsonNode? getdata() => Documents.Parse(_data);

    public void setdata(JsonNode? data) => _data = data?.ToJsonString();

    /// <summary>What winning here gives. A fight that the tables lack still gives the challenge coins of the commander's talents.</summary>
    public List<Reward> GetReward()
    {
        var save = GameManager.savedata;
        var coins = save.TalentValues(save.bosschallengesave.chessplayer, AttributeAddValueType.ADDCHALLENGECOIN)
            .Select(count => new Reward(RewardType.SilverCoin, 0, count));
        return [.. (Round()?.rewardlist ?? []).Select(reward => new Reward(reward)), .. coins];
    }

    /// <summary>One of the enemies, for the loading screen.</summary>
    public MonsterIdStarInfo GetRandomMonsterIdStarInfo()
    {
        if (Round() is not { herolist.Count: > 0 } round) return new(StandInMonster, 1, false);
        int index = Rng.Range(0, round.herolist.Count);
        return new(round.herolist[index].id, round.herostarlist.Nth(index + 1, 1), round.herolist[index].ishero);
    }

    internal static BCRoundSave FromJson(JsonNode? node) =>
        new() { type = (BCRoundType)node.Int("type"), status = node.Int("status"), _data = (node as JsonObject)?["data"]?.ToJsonString() };

    internal JsonObject ToJson() => new() { ["type"] = (int)type, ["data"] = getdata(), ["status"] = status };

    /// <summary>The key under which a lost fight keeps an enemy's health.</summary>
    internal static string HealthKey(int enemyIndex) => "pos" + (enemyIndex + 1);

    /// <summary>The row of its fight; none for other nodes.</summary>
    public ChallengeRoundInfo? Round()
    {
        var data = getdata();
        return GameManager.localdata.GetCurrentRoundInfo(data.Int("id"), data.Int("roundid"), false);
    }

    /// <summary>In percent, as earlier attempts have left it.</summary>
    public int EnemyHealth(int index) =>
        getdata() is JsonObject wounds && wounds.ContainsKey(HealthKey(index)) ? wounds.Int(HealthKey(index)) : BCJsonDataGrp.Unhurt;

    /// <summary>All of its fight, the fallen too.</summary>
    public List<TowerEnemy> Enemies()
    {
        if (Round() is not { } round) return [];
        return [.. round.herolist.Select((unit, i) =>
        {
            int treasure = round.heroperequiplist.Nth(i + 1);
            var card = new CardGroup(unit.GetInfo(), round.herolvlist.Nth(i + 1, 1), treasure, round.GetAwakeLvList(i),
                treasure, unit.ishero ? 1 : 0, heroEquipIds: null);
            return new TowerEnemy(card, round.herostarlist.Nth(i + 1, 1), EnemyHealth(i));
        })];
    }

    public int FightPower() => Enemies().Sum(enemy => GameManager.GetRivalRating(enemy.Card.heroinfo, enemy.Card.lv, enemy.Star));
}

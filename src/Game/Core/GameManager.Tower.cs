using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>A unit offered in the boss tower.</summary>
public sealed record NewHeroInfo(HeroInfo info, bool ishero, bool ishelper);

// The rolls that fill a floor of the boss tower.
public partial class GameManager
{
    const int HelperOffers = 4;

    /// <summary>By difficulty: the weights of green to orange helpers, and the range of their level.</summary>
    static readonly (float[] Qualities, int Lowest, int Highest)[] helperOdds =
    [
        ([40, 50], 8, 11),
        ([20, 70, 10], 16, 17),
        ([0, 40, 60], 18, 21),
        ([0, 0, 95, 5], 35, 39),
        ([0, 0, 40, 60], 53, 56),
        ([0, 0, 0, 1], 68, 71),
    ];

    /// <summary>The difficulty of each of the tower's floors.</summary>
    public static List<int> GetBCDegree() =>
        [.. Enumerable.Range(1, helperOdds.Length).SelectMany(degree => Enumerable.Repeat(degree, BossChallengeSave.FloorsPerDifficulty))];

    /// <summary>A fight for a node, as "id" and "roundid" of its round.</summary>
    public static JsonObject randomBCFight(bool isboss, int floor, int difficulty)
    {
        var round = Rng.Pick(localdata.GetBcCurrentRoundInfoList(BossChallengeSave.FloorCode(difficulty, floor), isboss));
        return new() { ["id"] = round.id, ["roundid"] = round.roundid };
    }

    /// <summary>The offers of a helper node. They join <paramref name="helpers"/>, so that the floor's other nodes offer others.</summary>
    public static JsonArray randomBCHelper(List<NewHeroInfo> helpers, int floor, int difficulty)
    {
        var offers = new JsonArray();
        while (offers.Count < HelperOffers)
        {
            if (DrawHelper(helpers, GetInfoQuality(difficulty)) is not { } helper)
            {
                Log.Warning("帮手没有可选项");
                break;
            }
            helpers.Add(helper);
            bool hasTreasure = helper.ishero && helper.info.quality >= Quality.Purple && difficulty == helperOdds.Length;
            offers.Add(new JsonObject
            {
                ["Lv"] = GetBCHelperLv(difficulty),
                ["PerEquipLv"] = hasTreasure ? 1 : 0,
                ["ID"] = helper.info.id,
                ["IsHero"] = helper.ishero ? 1 : 0,
            });
        }
        return offers;
    }

    /// <summary>Draws a helper's quality.</summary>
    public static Quality GetInfoQuality(int difficulty)
    {
        float[] weights = HelperOdds(difficulty).Qualities;
        return Quality.Green + weights.IndexOfRoll(Rng.Range(0, (int)weights.Sum()));
    }

    /// <summary>Draws a helper's level.</summary>
    public static int GetBCHelperLv(int difficulty) => Rng.Range(HelperOdds(difficulty).Lowest, HelperOdds(difficulty).Highest + 1);

    /// <summary>A new stock for the tower's shop: one item for each position that has goods.</summary>
    public static JsonArray randomShopItem() =>
    [
        .. Enumerable.Range(1, localdata.GetBCShopItemMaxCount())
            .Select(position => localdata.GetBcShopCardInfoList(position).PickOrNone()).OfType<BCShopCardInfo>().Select(DrawShopItem),
    ];

    static JsonObject DrawShopItem(BCShopCardInfo goods)
    {
        var kind = goods.reward?.type ?? RewardType.Card;
        int id = goods.reward switch
        {
            null or { type: RewardType.Card } => DrawShopHero(goods).id,
            { type: RewardType.Material } some => Rng.Pick(localdata.GetMaterialInfoList(material => (int)material.quality == some.id)).id,
            var other => other.id,
        };
        return new() { ["id"] = id, ["type"] = (int)kind, ["price"] = goods.price, ["count"] = goods.count, ["hasbuy"] = 0 };
    }

    /// <summary>By the row's chance a hero that the player lacks; otherwise an owned one, and rather one that can still rise.</summary>
    static HeroInfo DrawShopHero(BCShopCardInfo goods)
    {
        var heroes = localdata.GetQuailtyCardDontLimit((Quality)goods.quality);
        int cap = GameConfig.GetInstance().MaxCardLevel;
        HeroInfo? Pick(Predicate<int> level) => heroes.FindAll(hero => level(savedata.GetCardSave(hero.id)?.Level ?? 0)).PickOrNone();

        var lacking = Rng.Range(0, 100) < goods.newCardProbability ? Pick(level => level == 0) : null;
        return lacking ?? Pick(level => level > 0 && level < cap) ?? Pick(level => level >= cap) ?? Rng.Pick(heroes);
    }

    static (float[] Qualities, int Lowest, int Highest) HelperOdds(int difficulty) =>
        helperOdds.HasIndex(difficulty - 1) ? helperOdds[difficulty - 1] : ([1], 20, 29);

    /// <summary>Somebody new to the player and to the run: of that quality if there is one, and a hero rather than a monster.</summary>
    static NewHeroInfo? DrawHelper(List<NewHeroInfo> offered, Quality quality) =>
        savedata.GetHeroInfoDontHave().Concat(localdata.monsterList.Where(monster => monster.canuse && !monster.boss))
            .Select(info => new NewHeroInfo(info, ishero: info is not MonsterInfo, ishelper: true))
            .Where(unit => !offered.Contains(unit) && savedata.bosschallengeJson.HasHeroOnTeamHelper(unit.info.id, unit.ishero) == null)
            .GroupBy(unit => (unit.info.quality == quality, unit.ishero))
            .MaxBy(group => group.Key)?.ToList().PickOrNone();
}

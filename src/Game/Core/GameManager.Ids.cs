using System.Text.Json.Nodes;

namespace Lampshore.Game;

// What the numbers of heroes, commanders and stages mean, and small helpers over lists.
public partial class GameManager
{
    /// <summary>An advanced form's id is its base hero's id plus a multiple of this.</summary>
    public const int HeroFormStep = 1000;

    public const int StagesPerChapter = 20;

    const int StagesPerBigLevel = 5;

    public static int GetBaseHeroId(int id) => IsAdvancedHero(id) ? id % HeroFormStep : id;

    public static bool IsAdvancedHero(int id) => id >= HeroFormStep;

    /// <summary>The starting commander has two rows: 0 serves online, 1 offline.</summary>
    public static int GetChessPlayerId(int id) => id is not (0 or 1) ? id : IsInternetVersion() ? 0 : 1;

    /// <summary>Only these stages earn stars for their scene.</summary>
    public static bool IsBigLevel(int id) => id % StagesPerBigLevel == 0;

    /// <summary>A stage as the player knows it: 25 is "2-5".</summary>
    public static string GetChallengTitle(int stage) =>
        $"{(stage - 1) / StagesPerChapter + 1}-{(stage % StagesPerChapter == 0 ? StagesPerChapter : stage % StagesPerChapter)}";

    public static string GetNpcName() => "zu";

    public static List<int> GetAwakeLvListByJsonData(JsonNode? item) =>
        (item as JsonObject)?["Awake"] is JsonArray levels ? [.. levels.GetValues<int>()] : [];

    /// <summary>The same items in a new list, in random order.</summary>
    public static List<T> RandomSort<T>(IEnumerable<T> items)
    {
        List<T> shuffled = [];
        foreach (var item in items) shuffled.Insert(Rng.Range(0, shuffled.Count + 1), item);
        return shuffled;
    }

    /// <summary>Copies of the bonuses, with those of one kind and target added up, in the order in which they first appear.</summary>
    public static List<AttributeAdd> MergeAttributeAdd(IEnumerable<AttributeAdd> bonuses)
    {
        List<AttributeAdd> merged = [];
        foreach (var bonus in bonuses)
        {
            if (!merged.Exists(sum => sum.CheckMerge(bonus, merge: true))) merged.Add(bonus.Clone());
        }
        return merged;
    }
}

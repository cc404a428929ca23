namespace Lampshore.Game;

/// <summary>A scene of the world map.</summary>
public sealed class MapSceneInfo(DesignRow row)
{
    const int StarBoxes = 10;

    public readonly int id = row.Int("ID"), isNight = row.Int("isNight"), bgtype = row.Int("BGType");
    public readonly string name = row.Text("Name"), title = row.Text("Title");

    /// <summary>Its stages in map order.</summary>
    public readonly List<int> LevelIds = row["Level"].Ints();

    /// <summary>What each star box holds.</summary>
    public readonly List<List<Reward>> rewardlist = [.. Enumerable.Range(1, StarBoxes).Select(box => row["BoxReward" + box].Rewards())];

    /// <summary>The stars that the player has earned here.</summary>
    public int GetStarTotalCount() =>
        LevelIds.Where(GameManager.IsBigLevel).Sum(stage => GameManager.savedata.GetNewLevelSave(stage)?.star ?? 0);
}

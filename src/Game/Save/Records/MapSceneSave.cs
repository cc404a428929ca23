namespace Lampshore.Game;

/// <summary>A scene of the world map as the server's format has it. The game makes none, but hands back what it was given.</summary>
public sealed class MapSceneSave
{
    public int id;
    public List<LevelSave> levelsavelist = [];
    public MapSceneRewardStat? crewardstat;
    public int challengeTimes;
}

public sealed class LevelSave
{
    public int id, star;
}

public sealed class MapSceneRewardStat
{
    public int id, BoxRewardStat;
}

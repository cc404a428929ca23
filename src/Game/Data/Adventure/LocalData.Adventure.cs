namespace Lampshore.Game;

public sealed partial class LocalData
{
    /// <summary>The answer of <see cref="ThisCardRoundIsCanUse"/> for a card that the stage never allows.</summary>
    public const int NeverUsableRound = 100;

    /// <summary>The tower's fights take one block of this many ids for each level and difficulty.</summary>
    const int TowerFightBlock = 100;

    public readonly DesignTable<MapSceneInfo> mapscenes = new(scene => scene.id);
    public readonly DesignTable<ChallengeLevelInfo> challengelevellist = new();
    public readonly DesignTable<ChallengeRoundInfo> changeroundlist = new(node => node.id);

    void ReadAdventure(DesignReader db)
    {
        mapscenes.Fill(db.Read("MapScene", row => new MapSceneInfo(row)));
        challengelevellist.Fill(db.Read("ChallengeLevel", row => new ChallengeLevelInfo(row)));
        changeroundlist.Fill(db.Read("LevelHero", row => new ChallengeRoundInfo(row)));
    }

    public MapSceneInfo? GetMapSceneInfo(int id) => mapscenes.ById(id);

    /// <summary>The adventure's final stage.</summary>
    public int GetLastLevel() => mapscenes[^1].LevelIds[^1];

    /// <summary>The id of the stage's scene; 1 when it has none.</summary>
    public int GetCurrentUnlockScene(int level) => SceneOf(level)?.id ?? 1;

    MapSceneInfo? SceneOf(int level) => mapscenes.Find(scene => scene.LevelIds.Contains(level));

    public ChallengeLevelInfo? GetLevelInfo(int id, bool ishard) =>
        challengelevellist.Find(stage => stage.id == id && stage.IsHard == ishard);

    /// <summary>For a stage that there is.</summary>
    public ChallengeLevelInfo KnownLevel(int id, bool ishard) => GetLevelInfo(id, ishard)
        ?? throw new KeyNotFoundException($"There is no {(ishard ? "hard" : "normal")} stage {id}");

    /// <summary>The stages that drop a material.</summary>
    public List<MaterialGain> GetMaterialWay(int id) =>
        challengelevellist.FindAll(stage => stage.Drops.Exists(drop => drop.id == id))
            .ConvertAll(stage => new MaterialGain(stage.id, stage.IsHard));

    public ChallengeRoundInfo? GetChallengeRoundInfo(int id) => changeroundlist.ById(id);

    /// <param name="round">A round code.</param>
    public ChallengeRoundInfo? GetCurrentRoundInfo(int level, int round, bool ishard) =>
        changeroundlist.Find(node => node.id == level && node.roundid == round && node.ishard == ishard);

    public List<ChallengeRoundInfo> GetCurrentRoundInfoList(int level, bool ishard) =>
        changeroundlist.FindAll(node => node.id == level && node.ishard == ishard);

    /// <summary>A stage's nodes of both difficulties, by round.</summary>
    public List<ChallengeRoundInfo> GetChallengeInfoByIndex(int index) =>
        [.. changeroundlist.Where(node => node.id == index).OrderBy(node => node.roundid)];

    /// <summary>The boss fights, or the other fights, of one block of the tower.</summary>
    public List<ChallengeRoundInfo> GetBcCurrentRoundInfoList(int level, bool boss) =>
        changeroundlist.FindAll(node => node.id / TowerFightBlock == level && node.IsBoss == boss);

    /// <summary>The round from which a stage allows the deck's card number <paramref name="index"/>.</summary>
    public int ThisCardRoundIsCanUse(int index, int levelid, bool ishard)
    {
        var nodes = GetChallengeInfoByIndex(levelid).FindAll(node => node.ishard == ishard);
        return nodes.FindIndex(node => node.cardcount >= index) switch
        {
            < 0 => NeverUsableRound,
            0 => 1,
            var first => nodes[first].GetCurrentRound(),
        };
    }
}

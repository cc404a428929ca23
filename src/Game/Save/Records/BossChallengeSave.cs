using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>The boss tower run.</summary>
public sealed partial class BossChallengeSave
{
    public const int FloorsPerDifficulty = 3;

    const int HighestDegree = 5, ReviveCostPerDegree = 5, CodesPerDifficulty = 10;

    /// <summary>The nodes in each row of a floor; the last row is the boss.</summary>
    static readonly int[] rowLengths = [2, 3, 2, 3, 2, 3, 2, 1];

    /// <summary>The start of the challenge period.</summary>
    [Column("StartTime", None = "0")] public DateTime starttime;

    /// <summary>The floor, counted through all difficulties; -1 before the first visit, 0 until a difficulty has been chosen.</summary>
    [Column("Level")] public int level = -1;

    [Column("StartBcGrade")] public int startBcGrade;
    [Column("BCMapId")] public int bcMapId;
    public List<BCRoundSave> map = [];

    /// <summary>Below 0 until the team has been chosen.</summary>
    [Column("ChessPlayer")] public int chessplayer = -1;

    [Column("RunePage")] public int runepage;

    /// <summary>When the shop was last restocked.</summary>
    [Column("ShopTime", None = "0")] public DateTime shoptime;

    /// <summary>The texts of <see cref="Documents"/>, filled only on the way to and from the server.</summary>
    public string? teamhelper, teamhp, team, cardgroup, shopitem;

    [Column("CurrentHelperCount")] public int currentHelperCount;
    [Column("ReviveCount")] public int reviveCount;
    public List<EquipInfoVo> equipList = [];
    [Column("UsedEquipList")] public List<int> usedEquipList = [];

    internal BCJsonDataGrp Documents { get; } = new();

    [Column] JsonArray TeamHelper { get => Documents.teamhelper; set => Documents.teamhelper = value; }
    [Column] JsonArray TeamHp { get => Documents.teamhp; set => Documents.teamhp = value; }
    [Column] JsonArray Team { get => Documents.team; set => Documents.team = value; }
    [Column] JsonArray CardGroup { get => Documents.cardgroup; set => Documents.cardgroup = value; }
    [Column] JsonArray ShopItem { get => Documents.shopitem; set => Documents.shopitem = value; }

    [Column]
    List<int> EquipList
    {
        get => GetEquipList();
        set => equipList = value.ConvertAll(id => new EquipInfoVo { id = id, lv = 1 });
    }

    /// <summary>A floor that cannot be read ends the run.</summary>
    [Column(None = "0")]
    string Map
    {
        get => map.Count > 0 ? new JsonArray([.. map.Select(node => node.ToJson())]).ToJsonString() : "";
        set
        {
            var nodes = value == "" ? [] : Game.Documents.Parse(value) as JsonArray;
            map = [.. (nodes ?? []).Select(BCRoundSave.FromJson)];
            if (nodes != null) return;
            Log.Error($"魔王挑战数据错误:{value}");
            level = 0;
        }
    }

    /// <summary>The block of the adventure's table that holds a floor's fights.</summary>
    /// <param name="floor">Within its difficulty. Both count from 1.</param>
    public static int FloorCode(int difficulty, int floor) => CodesPerDifficulty * difficulty + floor;

    public List<int> GetEquipList() => equipList.ConvertAll(card => card.id);

    public void SynJson(BCJsonDataGrp json)
    {
        teamhelper = json.teamhelper.ToJsonString();
        teamhp = json.teamhp.ToJsonString();
        team = json.team.ToJsonString();
        cardgroup = json.cardgroup.ToJsonString();
        shopitem = json.shopitem.ToJsonString();
    }

    /// <summary>The node's row on the floor, from 1.</summary>
    public int GetCurrentRound(BCRoundSave node)
    {
        int row = 1;
        for (int left = map.IndexOf(node); row < rowLengths.Length && left >= rowLengths[row - 1]; row++) left -= rowLengths[row - 1];
        return row;
    }

    public BCMapInfo? GetBcMapInfo() => GameManager.localdata.GetBCMapInfoByID(bcMapId);

    /// <summary>The step of the revive price: the two highest difficulties share one.</summary>
    public int GetDegree() => Math.Clamp((level - 1) / FloorsPerDifficulty + 1, 1, HighestDegree);

    public int GetReviveDiamond() => (GameConfig.GetInstance().BCReviveDiamond + ReviveCostPerDegree * GetDegree()) * (reviveCount + 1);

    public bool CurrentFloorFinish() => map is [.., { status: BCRoundSave.Passed }];

    /// <summary>The last floor of the difficulty has been passed.</summary>
    public bool Finish() => CurrentFloorFinish() && level % FloorsPerDifficulty == 0;

    public bool CurrentFloorHasStart() => map.Exists(node => node.status != BCRoundSave.Untouched);
}

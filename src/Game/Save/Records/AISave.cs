namespace Lampshore.Game;

/// <summary>A computer opponent of the ranked ladder.</summary>
public sealed class AISave
{
    [Column("ID")] public int id;

    /// <summary>Its place on the leaderboard.</summary>
    [Column("RankNum")] public int ranknum;

    [Column("HighestRank")] public int highestrank;
    [Column("CardGroupID")] public int cardgroupid;
    [Column("CardGroup", None = "0")] public List<int> cardgroup = [];
    [Column("RunePage", None = "0")] public List<int> runepage = [];
    [Column("Rank")] public int rank;
    [Column("Score")] public int score;
    [Column("Name")] public string name = "";
    public int chessplayer;
}

/// <summary>All that the server keeps of an opponent; the rest comes from the static tables at each start.</summary>
public sealed class NetAISave
{
    public int id;
    public string name = "";
    public int chessplayer;
}

/*
 * Holds one computer opponent, parsed whole from its row at construction and not changed
 * afterwards. LocalData.ReadRanks picks the table by network mode and sorts the records, and the
 * opponent draws then filter them by rank.
 */
namespace Lampshore.Game;

/// <summary>A computer player of the ranked ladder.</summary>
public sealed class AIInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name");

    /// <summary>Its place on the leaderboard.</summary>
    public readonly int ranknumber = row.Int("RankNumber");

    /// <summary>
    /// Records are sorted by rank and then score, both descending, so a higher rank number is the
    /// better one.
    /// </summary>
    public readonly int rank = row.Int("Rank"), score = row.Int("Score"), highestRank = row.Int("HighestRank");

    /// <summary>How well it plays.</summary>
    public readonly int degree = row.Int("Grade");

    public readonly int cardgroup = row.Int("CardGroup"), runepage = row.Int("RunePage");
    public readonly int chessplayer = GameManager.GetChessPlayerId(row.Int("ChessPlayer")), chessPlayerLv = row.Int("ChessPlayerLv");

    // What its profile shows.
    public readonly int lv = row.Int("Lv");
    public readonly bool vip = row.Int("Vip") > 0;
    /// <summary>
    /// The cell is parsed once per field, in the order copper, silver, gold.
    /// </summary>
    public readonly int copperCupCount = Cups(row)[0], silverCupCount = Cups(row)[1], goldCupCount = Cups(row)[2];
    public readonly int chessPlayerCollection = row.Int("ChessPlayerCollection"), heroCollection = row.Int("HeroCollection");

    /// <summary>
    /// Fewer than three numbers raise a FormatException, which DesignReader reports with the row
    /// and column; further numbers are ignored.
    /// </summary>
    static List<int> Cups(DesignRow row) => row["CupCount"].Ints(atLeast: 3);
}

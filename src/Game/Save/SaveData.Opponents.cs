namespace Lampshore.Game;

// The computer opponents of the ranked ladder.
public sealed partial class SaveData
{
    /// <summary>Online, so many opponents have a name and commander of their own on the server.</summary>
    const int NamedOnlineOpponents = 10;

    /// <summary>Each day the opponents at the top move, and those so near the player's place.</summary>
    const int TopOpponents = 30, NearPlaces = 25;

    const int OpponentScoreStep = 5, OpponentScoreSteps = 18;

    public AISave? GetAISaveByRankID(int id) => aisave.Find(opponent => opponent.id == id);

    /// <summary>Builds the opponents from the static table.</summary>
    public void InitAISave() => Change(IsOnline ? SaveTables.OnlineOpponents : SaveTables.Opponents, () =>
    {
        aisavenet.ReplaceWith(Data.ailist.Where((row, index) => IsOnline && (index < NamedOnlineOpponents || row.name == account.nickname))
            .Select(row => new NetAISave { id = row.id, name = row.name, chessplayer = row.chessplayer }));
        AISaveFill();
        RenameNamesakes();
    });

    /// <summary>Rebuilds the opponents in memory from the static table, with the names and commanders that the server has.</summary>
    public void AISaveFill() => aisave.ReplaceWith(Data.ailist.Select(NewOpponent));

    /// <summary>The daily change: offline the ladder shifts, online the opponents change commanders.</summary>
    public void UpdateAISaves()
    {
        if (IsOnline) Change(SaveTables.OnlineOpponents, ChangeCommanders);
        else Change(SaveTables.Opponents, ShiftLadder);
    }

    AISave NewOpponent(AIInfo row)
    {
        var online = aisavenet.FindLast(opponent => opponent.id == row.id);
        return new()
        {
            id = row.id,
            name = online?.name ?? row.name,
            chessplayer = online?.chessplayer ?? row.chessplayer,
            rank = row.rank,
            highestrank = row.highestRank,
            ranknum = row.ranknumber,
            score = row.score,
            cardgroupid = row.cardgroup,
            cardgroup = Data.GetBaseBagCard(row.cardgroup)?.ConvertAll(card => card.id) ?? [],
            runepage = RunesOf(row),
        };
    }

    /// <summary>Takes in the opponents that the table has gained since the ladder was built.</summary>
    void AddNewOpponents()
    {
        int known = aisave.Count;
        if (known > 0) AddMissing(SaveTables.Opponents, aisave, Data.ailist, NewOpponent, opponent => opponent.id);
        if (aisave.Count == known) return;
        SortOpponents();
        NumberPlaces();
        RenameNamesakes();
    }

    static List<int> RunesOf(AIInfo row) => [.. Data.GetBaseRunePage(row.runepage)?.RuneID ?? []];

    void ShiftLadder()
    {
        int mine = Data.GetMyRank();
        foreach (var opponent in aisave.Where((opponent, index) => index < TopOpponents || Math.Abs(opponent.ranknum - mine) < NearPlaces))
        {
            if (Data.getAiInfoByID(opponent.id) is not { } row) continue;
            opponent.rank = Math.Clamp(row.rank + Rng.Range(-1, 2), 1, Data.ranklist.Count);
            opponent.highestrank = Math.Max(opponent.highestrank, opponent.rank);
            opponent.score = OpponentScoreStep * Rng.Range(0, OpponentScoreSteps);
            opponent.runepage = RunesOf(row);
        }
        SortOpponents();
        NumberPlaces();
    }

    void NumberPlaces()
    {
        foreach (var (index, opponent) in aisave.Index()) opponent.ranknum = index + 1;
    }

    void ChangeCommanders()
    {
        foreach (var online in aisavenet)
        {
            online.chessplayer = GameManager.GetChessPlayerId(Rng.Pick(Data.chessplayerlist).id);
            if (GetAISaveByRankID(online.id) is { } opponent) opponent.chessplayer = online.chessplayer;
        }
    }

    void SortOpponents() => aisave.ReplaceWith(aisave.OrderByDescending(opponent => (opponent.rank, opponent.score)));

    /// <summary>Nobody on the ladder is called what the player is.</summary>
    void RenameNamesakes()
    {
        foreach (var opponent in aisave.Where(opponent => opponent.name == account.nickname))
        {
            Change(SaveTables.Opponents, () => opponent.name = Data.RandomName());
            Change(SaveTables.OnlineOpponents, aisavenet.FindLast(online => online.id == opponent.id),
                online => online.name = opponent.name);
        }
    }
}

namespace Lampshore.Game;

/// <summary>The computer players of the save, with the player among them.</summary>
static class Leaderboard
{
    public static int Length => Save.aisave.Count + 1;

    /// <summary>The place at which the computer player of that number stands: the player pushes those behind down by one.</summary>
    public static int PlaceOf(int number) => number < Data.GetMyRank() ? number : number + 1;

    /// <summary>The table's name, unless that is the player's too.</summary>
    public static string NameOf(AIInfo computer) => Save.GetAISaveByRankID(computer.id)?.name ?? computer.name;

    /// <summary>Shows whoever holds the place; hides the row beyond the end.</summary>
    public static void Show(RankInfoShow row, int place)
    {
        int mine = Data.GetMyRank();
        row.curRankBtn.Visible = place <= Length;
        if (place == mine) row.Refresh(place);
        else if (place <= Length) row.Refresh(Save.aisave[place < mine ? place - 1 : place - 2], place);
    }
}

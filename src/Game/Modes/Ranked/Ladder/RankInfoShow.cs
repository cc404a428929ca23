/*
 * Fills one leaderboard widget with a participant's name, rank, score, place and commander or
 * head. Both Refresh overloads, for the player and for a computer player, go through
 * RefreshBaseInfo and then set the isPlayer flag and the click that opens the details.
 * RefreshRankNum also works alone, which TopChangePanel uses while the player's row climbs.
 * Besides the widget and showChess nothing is kept, so a new instance may wrap a widget that was
 * filled before.
 */
namespace Lampshore.Game;

/// <summary>Somebody on the leaderboard: a row of the list, or with <paramref name="showChess"/> a figure on the podium.</summary>
public sealed class RankInfoShow(UiComponent rankBtn, bool showChess)
{
    internal const int PodiumPlaces = 3;
    const int TopPlaces = 10;
    const float CommanderZoom = 100;

    static readonly string[] bigRanks = ["坚韧黑铁", "倔强青铜", "秩序白银", "荣耀黄金", "尊贵铂金", "永恒钻石", "至尊星耀", "最强王者"];

    /// <summary>From the lowest; after the last comes another big rank.</summary>
    static readonly string[] divisions = ["V", "IV", "III", "II", "I", ""];

    public UiComponent curRankBtn => rankBtn;

    /// <summary>The player.</summary>
    public void Refresh(int position)
    {
        var account = Save.account;
        RefreshBaseInfo(account.nickname, account.rank, account.score, account.ChessPlayerId, position);
        rankBtn.Controller("isPlayer").IsOn = true;
        rankBtn.SetClick(() => PlayerDetailPanel.GetInstance().Refresh(isPlayer: true, CardGroupPanel.BeforeBattle));
    }

    public void Refresh(AISave aiInfo, int position)
    {
        RefreshBaseInfo(aiInfo.name, aiInfo.rank, aiInfo.score, aiInfo.chessplayer, position);
        rankBtn.Controller("isPlayer").IsOn = false;
        rankBtn.SetClick(() => PlayerDetailPanel.GetInstance().Refresh(isPlayer: false, aiInfo.id));
    }

    public void RefreshRankNum(int position)
    {
        rankBtn.Text("position").Text = $"{position}";
        // Places 1 to 3 get pages 0 to 2, places 4 to 10 share page 3, and later ones page 4.
        // Places must start at 1, for 0 would ask for page -1.
        rankBtn.Controller("rankPosition").Index = position <= PodiumPlaces ? position - 1 : position <= TopPlaces ? 3 : 4;
    }

    void RefreshBaseInfo(string name, int rank, int score, int chessPlayerId, int position)
    {
        var tier = Data.getRankInfoByID(rank);
        // Ranks count from 1, hence the minus one: with five to a big rank, rank 7 gives big rank
        // index 1 and division 1, "IV". A rank past the last name yields the error text instead of
        // an exception.
        string bigRank = bigRanks.ElementAtOrDefault((rank - 1) / RankInfo.RanksPerBigRank) ?? "段位错误请联系客服";
        int division = Math.Max(0, rank - 1) % RankInfo.RanksPerBigRank;
        rankBtn.Text("name").Text = GameManager.WithoutMarkup(name);
        rankBtn.Text("rank").Text = showChess ? bigRank + divisions[division] : bigRank;
        rankBtn.Loader("medal").Source = RankInfoCom.MedalOf(tier);
        RefreshRankNum(position);
        if (showChess)
        {
            rankBtn.Text("score").Text = $"{score}";
            RankedLooks.ShowCommander(rankBtn.Graph("chessPlayer"), chessPlayerId, CommanderZoom);
            return;
        }

        var bar = rankBtn.Progress("rankpoint");
        bar.Max = tier.upneedscore;
        bar.Value = score;
        bar.Text("value").Text = $"{score}/{tier.upneedscore}";
        rankBtn.Text("rankNow").SetVar("degree", divisions[division]);
        // RanksPerBigRank may be 5 at most, or the last division would index past the end of the
        // array here.
        rankBtn.Text("rankAfter").SetVar("degree", divisions[division + 1]);
        rankBtn.Controller("upRank").IsOn = division == RankInfo.RanksPerBigRank - 1;
        rankBtn.Component("head").Icon = GameManager.GetHeadIcon($"{chessPlayerId}");
        rankBtn.Component("head").Controller("type").Index = (int)(Data.GetChessPlayerById(chessPlayerId)?.quality ?? 0);
    }
}

/*
 * Fills one profile screen from either of two sources: the player's save, or a computer player's
 * table row overlaid with its entry in the saved ladder. Refresh picks the source, and each branch
 * calls Show before it writes to the controls. Both then go through the same small Show methods,
 * so the layout is set in one place, and bind the deck and rune buttons to the person shown.
 */
namespace Lampshore.Game;

/// <summary>The profile of the player or of a computer player, from which deck and runes can be looked at.</summary>
public sealed class PlayerDetailPanel() : ScreenPanel<PlayerDetailPanel>("PlayerDetail", "PlayerDetailPanel")
{
    const float CommanderZoom = 170;

    /// <param name="number">For the player the way in which the decks are shown; otherwise the computer player's id.</param>
    public void Refresh(bool isPlayer, int number)
    {
        // The number is checked against the range of deck views only for the player; for a
        // computer player it is an id, which is looked up in the table.
        if (!isPlayer) RefreshAiSaveDate(number);
        else if (number is >= CardGroupPanel.FromMenu and <= CardGroupPanel.ReadOnly) RefreshPlayerSaveData(number);
        else Log.Warning("参数传递错误: " + number);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        // These two buttons get their actions later, in the branch for the person shown.
        SetFocusRow(gcom.Button("showCardGroupBtn"), gcom.Button("showRuneGroupBtn")).backBtn = Bind("closeBtn", Close);
    }

    void RefreshPlayerSaveData(int deckView)
    {
        var account = Save.account;
        Show(true);
        GetController("vip").IsOn = Save.IsVip();
        // Without an owned commander only the figure and its caption are left unset; the rest of
        // the profile is still filled.
        if (Save.GetChessPlayerSave(account.ChessPlayerId) is { state: >= 1 } commander) ShowCommander(account.ChessPlayerId, commander.lv);
        else Log.Warning("棋手未获得！");
        ShowPerson(account.nickname, account.accountlv, Data.GetMyRank());
        ShowCollections(Save.GetChessPlayerCount(), Save.GetCardNum());

        // The two achievement groups are added by metal: 3 and 4 copper cups show as x7. The total
        // is the account's own rewardcup, not the sum of these.
        CupCount[] cups = [Save.GetAchievementCount(0), Save.GetAchievementCount(1)];
        ShowCups(cups.Sum(kind => kind.copper), cups.Sum(kind => kind.silver), cups.Sum(kind => kind.gold), account.rewardcup);
        ShowTiers(account.rank, account.highestRank);
        Bind("showCardGroupBtn", () => CardGroupPanel.GetInstance().Open(isPlayer: true, account.DeckId, deckView));
        Bind("showRuneGroupBtn", () => OpenRunes(account.RuneId, opponent: 0));
    }

    /// <summary>Of one who is not on the save's ladder, the table's row tells everything.</summary>
    void RefreshAiSaveDate(int id)
    {
        // An unknown id returns before Show, so no empty profile opens.
        if (Data.getAiInfoByID(id) is not { } row)
        {
            Log.Warning($"读取rank位置为{id}的AI信息失败！");
            return;
        }
        // The entry may be null. Where it exists, its commander, place and tiers win over the
        // row's; level, collections, cups and rune page come from the row either way.
        var entry = Save.GetAISaveByRankID(id);
        Show(true);
        GetController("vip").IsOn = row.vip;
        ShowCommander(entry?.chessplayer ?? row.chessplayer, row.chessPlayerLv);
        // PlaceOf makes room for the player: with the player at 5, number 4 stays 4 and number 5
        // shows as 6.
        ShowPerson(Leaderboard.NameOf(row), row.lv, Leaderboard.PlaceOf(entry?.ranknum ?? row.ranknumber));
        ShowCollections(row.chessPlayerCollection, row.heroCollection);
        ShowCups(row.copperCupCount, row.silverCupCount, row.goldCupCount, row.copperCupCount + row.silverCupCount + row.goldCupCount);
        ShowTiers(entry?.rank ?? row.rank, entry?.highestrank ?? row.highestRank);
        Bind("showCardGroupBtn", () => CardGroupPanel.GetInstance().Open(isPlayer: false, id, CardGroupPanel.ReadOnly));
        Bind("showRuneGroupBtn", () => OpenRunes(row.runepage, opponent: id));
    }

    /// <summary>
    /// An opponent of 0 stands for the player's own runes; otherwise it is the computer player's
    /// id.
    /// </summary>
    static void OpenRunes(int page, int opponent) =>
        RuneGroupPanel.GetInstance().Open(page, ismainopen: true, caneditor: false, isai: opponent);

    void ShowCommander(int id, int level)
    {
        // An id missing from the table leaves the name blank and still shows the level.
        gcom.Text("chessPlayerNameLvText").Text = $"{Data.GetChessPlayerById(id)?.name} {GameManager.Digits(level)}级";
        RankedLooks.ShowCommander(gcom.Graph("chessPlayerGraph"), id, CommanderZoom);
    }

    void ShowPerson(string name, int level, int place)
    {
        gcom.Text("nicknameText").Text = GameManager.WithoutMarkup(name);
        gcom.Text("levelText").Text = $"{level}";
        gcom.Text("rankText").Text = $"{place}";
    }

    void ShowCollections(int commanders, int heroes)
    {
        gcom.Text("chessPlayerCollectionText").Text = $"{commanders}/{Data.chessPlayerList.Count}";
        // The total is the count of card entries in the player's save, for computer players too.
        gcom.Text("heroCollectionText").Text = $"{heroes}/{Save.cardsaves.Count}";
    }

    void ShowCups(int copper, int silver, int gold, int total)
    {
        gcom.Text("copperCupCountText").Text = $"x{copper}";
        gcom.Text("silverCupCountText").Text = $"x{silver}";
        gcom.Text("goldCupCountText").Text = $"x{gold}";
        gcom.Text("totalCupCountText").Text = $":{total}";
    }

    void ShowTiers(int current, int highest)
    {
        new RankInfoCom(gcom.Component("curRankInfo")).Refresh(current);
        new RankInfoCom(gcom.Component("highRankInfo")).Refresh(highest);
    }
}

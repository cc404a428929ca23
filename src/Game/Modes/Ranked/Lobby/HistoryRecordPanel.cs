/*
 * Lists the saved ranked matches with place, rank, score change and team, along with the player's
 * present rank. Init fills it all from Save.rankHistory, and RenderHistoryRecordListItem draws one
 * match or a blank row. The focus stays on the close button while the keys scroll the list.
 */
namespace Lampshore.Game;

/// <summary>The player's last matches, the newest first.</summary>
public sealed class HistoryRecordPanel() : ScreenPanel<HistoryRecordPanel>("battleready", "HistoryRecordPanel")
{
    const int FewestRows = 6;
    const float ScrollPixels = 284;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var close = Bind("closeBtn", Close);
        SetFocusRow(close).backBtn = close;

        // Enumerable.Reverse leaves the saved history as it is, whereas Reverse() on a List would
        // turn it round in place. Entries without a recordInfo are dropped, for the rows read its
        // fields.
        var entries = Enumerable.Reverse(Save.rankHistory).Where(entry => entry.recordInfo != null).ToList();
        var list = gcom.List("historyRecordList");
        // Two matches still make six rows; ElementAtOrDefault gives null for the last four, which
        // stay blank.
        list.ItemCount = Math.Max(entries.Count, FewestRows);
        for (int i = 0; i < list.ItemCount; i++) RenderHistoryRecordListItem(list[i], entries.ElementAtOrDefault(i));
        RankedLooks.ScrollByKeys(control, list.Scroll, ScrollPixels);

        GetController("empty").IsOn = entries.Count == 0;
        new RankInfoCom(gcom.Component("rankInfo")).Refresh(Save.account.rank);
    }

    static void RenderHistoryRecordListItem(UiComponent row, RankRecordInfo? entry)
    {
        row.Controller("State").IsOn = entry != null;
        if (entry == null) return;
        var record = entry.recordInfo;
        row.Loader("head").Source = GameManager.GetHeadIcon($"{record.chessPlayerId}");
        // rankPosition counts from 1, the pages from 0.
        row.Controller("RankPosition").Index = record.rankPosition - 1;
        row.Text("rankNameText").Text = Data.getRankInfoByID(record.rank).name;
        row.Text("addScoreText").Text = RankedLooks.Signed(entry.addScore);
        row.Controller("ScoreState").Index = RankedLooks.SignPage(entry.addScore);
        RankedLooks.ShowTeam(row.List("heroList"), record.battleRecordHeroInfo);
    }
}

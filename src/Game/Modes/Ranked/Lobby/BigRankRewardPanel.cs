/*
 * Lists the big ranks with their rewards and lets the player claim those reached. Init sorts the
 * rows, and RefreshControl draws them through ShowRow, which also collects the cells for the
 * focus. Focusing a cell calls Present for that row's badge; the claim button calls Claim, which
 * passes the rewards on, redraws the rows and updates the lobby's red point. Rows count from 0 and
 * big ranks from 1, so the code relies on ids that run from 1 without gaps.
 */
namespace Lampshore.Game;

/// <summary>The eight medals and what each gives once. They can be claimed up to the big rank that the player holds now.</summary>
public sealed class BigRankRewardPanel() : ScreenPanel<BigRankRewardPanel>("battleready", "BigRankRewardPanel")
{
    /// <summary>The pages of a row's "gainState".</summary>
    enum Gain { NotReached, Claimable, Claimed }

    List<BigRankReward> rows;
    UiList list;

    static int CurBigRank => Data.getRankInfoByID(Save.account.rank).GetBigRank();

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        rows = [.. Data.bigRankRewardList.OrderBy(row => row.id)];
        list = gcom.List("bigRankRewardList");
        list.ItemCount = rows.Count;
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("closeBtn", Close);
        RefreshControl(CurBigRank - 1);
        list.ScrollTo(CurBigRank - 1, animated: false, asFirst: true);
    }

    /// <summary>
    /// With CurBigRank 3, rows 0 to 2 are reached and row 3 is not, even if it was claimed before a
    /// fall in rank. A reached row that has no entry in bigReward counts as claimed.
    /// </summary>
    static Gain StateOf(int index) =>
        index >= CurBigRank ? Gain.NotReached
        : Save.account.bigReward.HasIndex(index) && !Save.account.bigReward[index] ? Gain.Claimable
        : Gain.Claimed;

    /// <summary>
    /// The last rank within the big rank: with five to each, id 2 gives rank 10.
    /// </summary>
    static RankInfo TopTierOf(BigRankReward row) => Data.getRankInfoByID(row.id * RankInfo.RanksPerBigRank);

    /// <summary>
    /// The start is set to the far right because ShowRow puts the claim button last. Claiming
    /// changes which cells a row offers, so the rows are collected anew each time.
    /// </summary>
    void RefreshControl(int focusRow) => control.FillRows([.. rows.Select(ShowRow)], startX: int.MaxValue, startY: focusRow);

    /// <summary>Answers what may take the focus in it.</summary>
    List<UiObject> ShowRow(BigRankReward row, int index)
    {
        var item = list[index];
        item.Loader("medal").Source = RankInfoCom.MedalOf(TopTierOf(row));
        item.Text("normalRankName").Text = row.name;
        item.Controller("state").IsOn = row.id == CurBigRank;
        item.Controller("gainState").Index = (int)StateOf(index);
        item.Button("gainButton").SetClick(() => Claim(index));

        List<UiObject> cells = [.. RewardItem.Fill(item.List("rewardList"), row.rewardList).Select(reward => reward.gcom)];
        if (StateOf(index) == Gain.Claimable) cells.Add(item.Button("gainButton"));
        foreach (var button in cells.Select(cell => UIManager.AddTvBtnG(cell)))
        {
            button.Preview(() =>
            {
                if (button.MayScroll) list.ScrollTo(index, animated: true);
                Present(index);
            });
        }
        return cells;
    }

    void Present(int index)
    {
        var badge = new RankInfoCom(gcom.Component("rankInfo"));
        badge.RefreshIcon(TopTierOf(rows[index]));
        badge.SetName(rows[index].name);
    }

    void Claim(int index)
    {
        // The click is set on each row's button whatever its state, so the state is checked again
        // here.
        if (StateOf(index) != Gain.Claimable) return;
        RewardPubPanel.Claim(rows[index].rewardList, _ => Save.UpdateBigRankReward(index, true));
        RefreshControl(index);
        BattleReadyPanel.Current?.RefreshRedPoint();
    }
}

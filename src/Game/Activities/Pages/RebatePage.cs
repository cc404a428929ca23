/*
 * Shows the rebate's tiers as lanterns and lets the player claim one or all that are reached. Each
 * Refresh hangs the lanterns anew, binds their clicks and focus, and lays out the focus rows.
 * ClaimOne and ClaimAll both end in Claim, which grants the rewards, marks their tiers and
 * refreshes. Tiers are known by their index in the saved list throughout.
 */
namespace Lampshore.Game;

/// <summary>The recharge rebate: a reward for each amount paid since it began. The amount is the reward's extra value.</summary>
public sealed class RebatePage(UiComponent component) : LanternPage(component)
{
    /// <summary>
    /// The amount at the last refresh; Tick compares it with the save and redraws the page just
    /// when a payment has changed it.
    /// </summary>
    int shownPaid;

    public static bool Runs => Account.actbrewardSm.IsSet() && Account.actbrewardEm.IsSet() && Tiers.Count > 0;

    public static bool IsOver => !Runs || Account.actbrewardEm <= Now;

    public override bool HasEnded => IsOver;

    static List<Reward> Tiers => Save.backRewardSave.rewards;

    /// <summary>
    /// Begins at the first unclaimed tier. If all are claimed, FindIndex gives -1 and Max turns it
    /// into the first column.
    /// </summary>
    public override void Selected() => Refresh(column: Math.Max(0, Tiers.FindIndex(tier => tier.state == 0)), row: 1);

    /// <summary>
    /// Keeps the focus where the player has it.
    /// </summary>
    public override void Refresh() => Refresh(control.nowX, control.nowY);

    public override void Tick()
    {
        if (Account.brewardpay != shownPaid) Refresh();
    }

    public override string End()
    {
        Save.ClearNetBackReward();
        return "充值返利活动已结束";
    }

    static ClaimState StateOf(int index) => TaskPage.StateOf(Tiers[index].state != 0, Account.brewardpay >= Tiers[index].extravalue);

    /// <summary>
    /// Goes through all the tiers, also those past the seventh lantern, so claiming all can include
    /// rewards that are not on show.
    /// </summary>
    static List<int> Claimable() => [.. Enumerable.Range(0, Tiers.Count).Where(index => StateOf(index) == ClaimState.Claimable)];

    static string TitleOf(int index) => $"充值{Tiers[index].extravalue}元";

    void Refresh(int column, int row)
    {
        if (!Runs) return;
        shownPaid = Account.brewardpay;
        gcom.Text("paid").SetVar("count", shownPaid);
        var lanterns = Hang(Tiers, TitleOf, StateOf, $"活动时间:{Account.actbrewardSm:yyyy年M月d日}-{Account.actbrewardEm:yyyy年M月d日}");
        // Until a lantern takes the focus, the last one's reward is exhibited.
        Exhibit(lanterns.Count - 1);
        foreach (var (index, lantern) in lanterns.Index())
        {
            lantern.SetClick(() => ClaimOne(index));
            UIManager.AddTvBtnG(lantern).Preview(() => Exhibit(index));
        }
        var all = Bind("allbtn", ClaimAll);
        all.Controller("kind").Page = Claimable().Count > 0 ? "gold" : "plain";
        // Lanterns form the first row and the button the second, so row 1 in Selected starts on
        // the button.
        control.FillRows([lanterns, [all]], column, row);
    }

    void Exhibit(int index)
    {
        if (Tiers.HasIndex(index)) Exhibit(Tiers[index], TitleOf(index));
    }

    void ClaimOne(int index)
    {
        var state = StateOf(index);
        if (state == ClaimState.Claimable) Claim([index]);
        else Ui.Notice(state == ClaimState.Claimed ? "已领取" : "未完成");
    }

    void ClaimAll()
    {
        if (Claimable() is [_, ..] reached) Claim(reached);
        else Ui.Notice("没有可以领取的奖励");
    }

    void Claim(List<int> indexes)
    {
        // Rewards are merged for granting, but each tier is marked by its own index.
        RewardPubPanel.Claim(Reward.Merged(indexes.Select(index => Tiers[index])),
            _ => indexes.ForEach(index => Save.SetBackRewardState(Save.backRewardSave, index)));
        Refresh();
    }
}

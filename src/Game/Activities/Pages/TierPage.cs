namespace Lampshore.Game;

/// <summary>A page of rewards for reaching amounts: of money paid, or of coins or diamonds spent.</summary>
public abstract class TierPage(UiComponent component) : ActivityPage(component)
{
    /// <summary>As a column: the last of each row, where its button is.</summary>
    const int ButtonColumn = int.MaxValue;

    /// <summary>More icons than three have to be smaller.</summary>
    const float IconScale = .58f, RoomForIcons = 3 * IconScale;

    readonly UiList list = component.List("list");
    int shownTotal;

    /// <param name="Mark">Records the claim, in the transaction that grants the rewards.</param>
    protected sealed record Tier(int Target, List<Reward> Rewards, bool IsClaimed, Action<Grant> Mark);

    protected abstract int Total { get; }
    protected abstract TimeSpan TimeLeft { get; }
    protected abstract IEnumerable<Tier> Tiers { get; }

    List<Tier> Rows => [.. Tiers.OrderBy(tier => tier.Target)];

    public static string CountdownText(TimeSpan left) => "刷新倒计时:" + left switch
    {
        { Days: > 0 } => $"{left.Days}天{left.Hours}小时",
        { Hours: > 0 } => $"{left.Hours}小时{left.Minutes}分{left.Seconds}秒",
        _ => $"{left.Minutes}分{left.Seconds}秒",
    };

    public override void Selected()
    {
        int current = Math.Max(0, Rows.CurrentTier(tier => !tier.IsClaimed));
        Refresh(current);
        if (list.ItemCount > 0) list.ScrollTo(current);
        if (!HasEnded) Tick();
    }

    public override void Refresh() => Refresh(control.nowY);

    public override void Tick()
    {
        if (Total != shownTotal) Refresh();
        ShowTime(CountdownText(TimeLeft));
    }

    /// <summary>Opens the feature over the activities, or says what unlocks it.</summary>
    protected static void GoTo(HubEntry feature, Action open)
    {
        if (feature.IsUnlocked) open();
        else Ui.Tell($"通过冒险模式{GameManager.GetChallengTitle(feature.Lock.unlockcondition)}后解锁");
    }

    /// <param name="amount">In digit pictures.</param>
    protected abstract string TitleOf(string amount);

    /// <summary>Leads to where the total can be raised.</summary>
    protected abstract void GoOn();

    static string Short(int amount) => GameManager.ConvertNumberToLegalUnit(amount, bottom: false);

    void Refresh(int focusedRow)
    {
        shownTotal = Total;
        gcom.Component("stage").Title = Short(Total);
        var rows = Rows;
        list.ItemCount = rows.Count;
        control.FillRows([.. rows.Select(ShowRow)], ButtonColumn, focusedRow);
    }

    /// <returns>What may take the focus in it.</returns>
    List<UiObject> ShowRow(Tier tier, int index)
    {
        var row = list[index];
        int reached = tier.IsClaimed ? tier.Target : Math.Min(Total, tier.Target);
        row.Controller("c1").Index = (int)TaskPage.StateOf(tier.IsClaimed, Total >= tier.Target);
        row.Title = TaskGoal.OnPaper(TitleOf(GameManager.Digits(Short(tier.Target))));
        row.Text("progress").Text = $"{Short(reached)}/{Short(tier.Target)}";
        row.Progress("bar").Value = TaskGoal.Percent(reached, tier.Target);
        row.Button("Button").SetClick(() => Press(index));

        row.List("list").SetScale(Math.Min(IconScale, RoomForIcons / tier.Rewards.Count));
        List<UiObject> cells = [.. RewardItem.Fill(row.List("list"), tier.Rewards, named: false).Select(item => item.gcom)];
        if (!tier.IsClaimed) cells.Add(row.Button("Button"));
        foreach (var cell in cells) UIManager.AddTvBtnG(cell).RevealBy(() => list.ScrollTo(index, animated: true));
        return cells;
    }

    void Press(int index)
    {
        if (Rows.ElementAtOrDefault(index) is not { IsClaimed: false } tier) return;
        if (Total < tier.Target)
        {
            GoOn();
            return;
        }
        RewardPubPanel.Claim(tier.Rewards, tier.Mark);
        List<int> claimable = [.. Rows.Index().Where(row => !row.Item.IsClaimed && Total >= row.Item.Target).Select(row => row.Index)];
        Refresh(claimable.OrderBy(row => row < index).FirstOrDefault(index + 1));
        if (claimable.Count == 0) LeaveAfterRewards();
    }
}

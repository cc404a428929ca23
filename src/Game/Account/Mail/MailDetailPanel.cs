/*
 * Shows one letter and lets its rewards be taken. Refresh stores the letter, shows the panel,
 * whose Init fills it, and has MailPanel mark it as read. MailPanel also does the granting, and
 * calls RefreshState after a status change.
 */
namespace Lampshore.Game;

/// <summary>An opened letter, over the mailbox. Up and down scroll a long text, left and right a long row of rewards.</summary>
public sealed class MailDetailPanel() : ScreenPanel<MailDetailPanel>("mail", "MailDetailPanel")
{
    const float TextStep = 200, RewardStep = 400;

    MailItem mail;

    public void Refresh(MailItem opened)
    {
        // Set before Show, because Init reads it.
        mail = opened;
        Show(true);
        MailPanel.Existing.MarkRead(mail);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.Title = mail.data.Title ?? "";
        gcom.Text("page.n22").Text = mail.data.Content ?? "";
        var rewardlist = gcom.List("n35");
        foreach (var reward in mail.Rewards) ShowReward(rewardlist.AddItem(), reward);
        RefreshState();

        SetFocusRow(Bind("n23", RecieveMail)).backBtn = Bind("CloseBtn", Close);
        var page = gcom.Component("page");
        control.upAction = () => page.Scroll.ScrollAlong(-TextStep);
        control.downAction = () => page.Scroll.ScrollAlong(TextStep);
        control.leftAction = () => rewardlist.Scroll.ScrollAlong(-RewardStep);
        control.rightAction = () => rewardlist.Scroll.ScrollAlong(RewardStep);
    }

    /// <summary>
    /// No rewards give "plain"; otherwise a status below Received gives "due", and from Received on
    /// "taken".
    /// </summary>
    public void RefreshState() => GetController("c1").Page = mail.Rewards.Count == 0 ? "plain" : mail.HasRewardsToTake ? "due" : "taken";

    static void ShowReward(UiComponent frame, Reward? reward)
    {
        var item = new RewardItem();
        item.Init(frame);
        if (reward == null) item.RefreshUnknown();
        else item.Refresh(reward);
        item.Form = reward?.type == RewardType.RandomCard ? RewardForm.Named : RewardForm.Counted;
    }

    /// <summary>
    /// While rewards are due the button claims them and leaves the letter open; afterwards, or
    /// without rewards, it closes. A refused claim leaves them due.
    /// </summary>
    void RecieveMail()
    {
        if (mail.HasRewardsToTake) MailPanel.Existing.Take([mail]);
        else Close();
    }
}

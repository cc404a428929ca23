namespace Lampshore.Game;

/// <summary>The mailbox in the attic. The server keeps the mails; their rewards are granted here, and it is told afterwards.</summary>
public sealed class MailPanel() : ScreenPanel<MailPanel>("mail", "MailPanel")
{
    const int MostListed = 50;

    /// <summary>As they are listed.</summary>
    readonly List<MailItem> itemlist = [];

    UiList list;
    UiComponent takeallbtn;
    bool hasList;

    public void Open()
    {
        if (NetManager.Session == null || Current != null) return;
        Show(true);
        MailTipPanel.GetInstance().Dismiss();
        ClientCommand.MailsResultAct = GetMailOver;
        ClientCommand.MailCreatedAct = MailCreated;
        ClientCommand.MailUpdatedAct = ClientCommand.MailReceivedAct = mail => ChangeStatus(mail.Id, mail.Status);
        ClientCommand.MailListReceivedAct = changed => changed.Items.ForEach(mail => ChangeStatus(mail.Id, mail.Status));
        NetManager.Session.GetMails(new() { Index = 0, Count = MostListed });
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        list = gcom.List("n22");
        takeallbtn = Bind("takeall", TakeAll);
        SetFocusRow(takeallbtn).backBtn = Bind("CloseBtn", Close);
        gcom.Text("n8").Text = "";
    }

    public override void Dispose()
    {
        ClientCommand.MailsResultAct = null;
        ClientCommand.MailCreatedAct = ClientCommand.MailUpdatedAct = ClientCommand.MailReceivedAct = null;
        ClientCommand.MailListReceivedAct = null;
        base.Dispose();
    }

    /// <summary>Grants and shows the rewards of these mails together; or, if one of them is unknown, none.</summary>
    /// <returns>False when it has refused.</returns>
    public bool Take(IEnumerable<MailItem> mails)
    {
        var due = mails.Where(mail => mail.HasRewardsToTake).ToList();
        if (due.Exists(mail => mail.NeedsNewerVersion))
        {
            Ui.Tell("存在新版本专属奖励\n请前往应用商店更新版本后领取！");
            return false;
        }
        if (due.Count == 0) return true;

        var rewards = Reward.MergedForGrant(due.SelectMany(mail => mail.Rewards).OfType<Reward>());
        RewardPubPanel.Claim(rewards, _ => Save.MarkMailsTaken(due.Select(mail => mail.data.Id)));
        due.ForEach(StrikeOff);
        return true;
    }

    public void MarkRead(MailItem mail)
    {
        if (!mail.IsUnread) return;
        NetManager.Session?.ReadMail(new() { Id = mail.data.Id });
        ChangeStatus(mail.data.Id, MailStatus.Read);
    }

    void GetMailOver(GetMailsResponse response)
    {
        Log.Info($"邮件{response.Items.Count}封,总数:{response.Total}");
        itemlist.ReplaceWith(MailItem.Sorted(response.Items.Take(MostListed).Select(mail => new MailItem(mail))));
        hasList = true;
        ShowList(focused: 1);

        // The link broke between the upload of their rewards and the word to the server.
        itemlist.FindAll(mail => mail.HasRewardsToTake && Save.account.takenMails.Contains(mail.data.Id)).ForEach(StrikeOff);
    }

    /// <summary>The session sends the save first. Each goes by its id, because "receive all" would also take those not listed.</summary>
    void StrikeOff(MailItem mail)
    {
        NetManager.Session?.ReceiveMail(new() { Id = mail.data.Id });
        ChangeStatus(mail.data.Id, MailStatus.Received);
    }

    void MailCreated(MailData mail)
    {
        if (!hasList || itemlist.Exists(item => item.data.Id == mail.Id)) return; // the list that is on its way has it
        itemlist.Insert(0, new(mail));
        int row = control.nowY;
        ShowList(focused: row > 0 || itemlist.Count == 1 ? row + 1 : 0); // the mail that the player is at has moved down
    }

    /// <param name="focused">The row: 0 for the button above the mails, then the mails.</param>
    void ShowList(int focused)
    {
        list.ReturnItems();
        foreach (var mail in itemlist)
        {
            mail.Init(list.AddItem());
            mail.gcom.SetClick(() => MailDetailPanel.GetInstance().Refresh(mail));
        }
        control.Fill(columns: 1, [takeallbtn, .. itemlist.Select(mail => mail.gcom)], startY: focused);
        gcom.Text("n8").Text = $"邮件数:{itemlist.Count}";
        RefreshSummary();
    }

    void ChangeStatus(long id, MailStatus status)
    {
        if (itemlist.Find(item => item.data.Id == id) is not { } mail)
        {
            Log.Info($"没有找到匹配的邮件{id}");
            return;
        }
        mail.Refresh(status);
        MailDetailPanel.Current?.RefreshState();
        RefreshSummary();
    }

    /// <summary>The hub's badge follows at once: the hub reads it before this screen hears that it has closed.</summary>
    void RefreshSummary()
    {
        int unread = itemlist.Count(mail => mail.IsUnread);
        bool hasRewards = itemlist.Exists(mail => mail.HasRewardsToTake);
        App.notReadMailCount = unread;
        RedPointState.mailRedPoint = unread > 0;
        takeallbtn.Controller("state").Page = hasRewards ? "up" : "locked";
        GetController("post").Page = itemlist.Count == 0 ? "none" : unread > 0 || hasRewards ? "waiting" : "read";
    }

    void TakeAll()
    {
        if (Take(itemlist)) itemlist.ForEach(MarkRead);
    }
}

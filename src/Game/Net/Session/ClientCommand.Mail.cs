namespace Lampshore.Game;

// The mailbox's replies, and new mail.
public sealed partial class ClientCommand
{
    /// <summary>A mail that comes so soon after a payment is taken for its goods.</summary>
    const int SecondsAfterPayment = 10;

    public void GetMailsResult(GetMailsResponse response)
    {
        if (TakeReply()) MailsResultAct?.Invoke(response);
    }

    public void MailCreated(MailData mail)
    {
        if (!NetManager.IsLogin()) return;
        Log.Info($"收到了邮件{mail.Id}");
        MailCreatedAct?.Invoke(mail);
        RedPointState.mailRedPoint = true;
        MainMenu.Current?.RefreshRedPoint();
        MailTipPanel.GetInstance().DisplayAddOne();

        if (Time.Game - NetManager.lastPayResultTime < SecondsAfterPayment)
        {
            NetManager.lastPayResultTime = (int)Time.Game;
            if (UncoverPayScreen())
            {
                GameManager.Ask(new("收到了新邮件\n是否立即前往查看", Yes: () => MailPanel.GetInstance().Open(), No: () => { }));
                return;
            }
        }
        Ui.Inform("收到了新邮件!");
    }

    public void MailUpdated(MailData mail)
    {
        EndRequest();
        Log.Info($"邮件更新了{mail.Id}");
        MailUpdatedAct?.Invoke(mail);
    }

    public void MailReceived(MailData mail)
    {
        EndRequest();
        Log.Info($"邮件已领奖{mail.Id}");
        MailReceivedAct?.Invoke(mail);
    }

    public void MailListReceived(AbstractMailDataListResponse response)
    {
        EndRequest();
        Log.Info($"邮件批量被领取{response.Items.Count}");
        MailListReceivedAct?.Invoke(response);
    }

    public void MailDeleted(IdMessage message) => Log.Info($"邮件删除了{message.Id}");

    public void MailListDeleted(AbstractMailDataListResponse response) => Log.Info($"有邮件被删除{response.Items.Count}");

    /// <summary>
    /// Closes the popups down to the screen that the purchase was made on; false if that is no longer open. The session's own
    /// questions stay, because closing one of those answers it.
    /// </summary>
    static bool UncoverPayScreen()
    {
        foreach (var panel in UIControlG.OpenPanels().SkipLast(1))
        {
            if (panel.checkPay) return true;
            if (panel.gcom.SortingOrder > 0 && !panel.MustBeAnswered) panel.Close();
        }
        return false;
    }
}

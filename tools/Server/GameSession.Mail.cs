/*
 * Answers the client's calls about the mails of the character it plays, and redeems gift codes
 * into new mails. A call that changes something alters the character in memory, stores the state
 * and then replies, so the client hears of nothing that is not yet in the file. Reading and
 * receiving one mail both go through Advance.
 */
namespace Lampshore.Server;

// The mailbox, and the gift codes that fill it.
public sealed partial class GameSession
{
    /// <summary>What is done with comes last: the game asks for one page only, and no reward may lie behind it for good.</summary>
    public void GetMails(GetMailsRequest request)
    {
        var response = new GetMailsResponse { Total = Mine.Mails.Count, Index = request.Index };
        // False sorts before true and the sort is stable, so open mails come first and both groups
        // stay newest first. Index counts mails, not pages.
        response.Items.AddRange(Mine.Mails.OrderBy(IsDone).Skip(request.Index).Take(request.Count));
        Client.GetMailsResult(response);
    }

    public void ReadMail(IdMessage message) => Advance(message.Id, MailStatus.Read, Client.MailUpdated);

    public void ReceiveMail(IdMessage message) => Advance(message.Id, MailStatus.Received, Client.MailReceived);

    public void ReceiveAllMail()
    {
        var open = Mine.Mails.FindAll(mail => mail.Status != MailStatus.Received && mail.AwardString != null);
        open.ForEach(mail => mail.Status = MailStatus.Received);
        server.Store();
        Client.MailListReceived(ListOf(open));
    }

    public void DeleteMail(IdMessage message)
    {
        Mine.Mails.RemoveAll(mail => mail.Id == message.Id);
        server.Store();
        Client.MailDeleted(message);
    }

    public void DeleteAllMail(DeleteAllMailRequest request)
    {
        // Unless forced, this spares mails that were read but never received, even those without a
        // reward.
        var deleted = Mine.Mails.FindAll(mail => request.Forcible || mail.Status == MailStatus.Received);
        Mine.Mails.RemoveAll(deleted.Contains);
        server.Store();
        Client.MailListDeleted(ListOf(deleted));
    }

    public void CheckGift(CheckGiftRequest request)
    {
        // " welcome " becomes "WELCOME", so the keys of GiftCodes must be in upper case to be
        // found.
        string code = (request.Gift ?? "").Trim().ToUpperInvariant();
        var status = code == "" ? GiftStatus.NULLSTR
            : !State.GiftCodes.ContainsKey(code) ? GiftStatus.FAIL
            : Mine.UsedCodes.Contains(code) ? GiftStatus.USED
            : GiftStatus.SUCCESS;
        if (status == GiftStatus.SUCCESS)
        {
            // Marked before the mail is sent, because SendMail does the storing: code and reward
            // reach the file in one write.
            Mine.UsedCodes.Add(code);
            server.SendMail(Mine.Id, "礼包码奖励", "礼包码兑换成功，请收下这份礼物。", new Reward(RewardType.Diamond, 0, State.GiftCodes[code]));
        }
        Client.CheckGift(new() { Status = status });
    }

    static bool IsDone(MailData mail) => mail is { Status: MailStatus.Received } or { Status: MailStatus.Read, AwardString: null };

    static AbstractMailDataListResponse ListOf(List<MailData> mails)
    {
        var list = new AbstractMailDataListResponse();
        list.Items.AddRange(mails.Select(mail => new AbstractMailData { Id = mail.Id, Status = mail.Status }));
        return list;
    }

    /// <summary>A mail's state only goes forward.</summary>
    void Advance(long id, MailStatus status, Action<MailData> reply)
    {
        if (Mine.Mails.Find(mail => mail.Id == id) is not { } mail)
        {
            Client.ShowError(new() { Message = "邮件不存在" });
            return;
        }
        // Compares the enum's order: reading a mail already received leaves it received, yet still
        // gets a reply.
        if (mail.Status < status) mail.Status = status;
        server.Store();
        reply(mail);
    }
}

/*
 * Reads mails and takes their rewards by keys, against a test server whose state can be reached
 * directly. The constructor enters the hub; a test then puts mails on the server with Keep, or
 * sends them with Push so that the client hears of them, and opens the mailbox from the hub.
 * Afterwards it compares the player's diamonds, the status of the mails on the server and the
 * unread count. Keep needs the session's character, so it works only after the login.
 */
using static Lampshore.Game.RewardType;

namespace Lampshore.Tests.Account;

public class MailTests : AccountTest
{
    const string NeedsUpdate = "存在新版本专属奖励\n请前往应用商店更新版本后领取！";

    public MailTests() => EnterHub();

    static MailPanel Mailbox => MailPanel.Current;

    /// <summary>
    /// Titles from top to bottom as the list shows them, to check the sorting and to wait for
    /// arrivals.
    /// </summary>
    static string[] Envelopes => [.. Mailbox.gcom.List("n22").Items.Select(mail => mail.Title)];

    /// <summary>Puts a mail on the server without a push, as if it had come while the player was away.</summary>
    MailData Keep(string title, string? awards = null, MailStatus status = MailStatus.None, string content = "小灯匠：\n奖品随信附上。")
    {
        // The last id is added to the clock so that mails kept within the same moment still differ
        // in age, the later one being newer.
        var mail = new MailData
        {
            Id = Server.State.NextId(), Title = title, Content = content, AwardString = awards, Status = status,
            CreationTimestamp = Server.Clock() + Server.State.LastId,
        };
        Session.Character!.Mails.Insert(0, mail);
        return mail;
    }

    /// <summary>
    /// Writes the two forms of a reward: without an id an ObjectAward with its numbers in quotes,
    /// as in "Count":"1" for (Coin, 0, 1), and with an id a FullAward with bare numbers. Several
    /// rewards become one JSON array.
    /// </summary>
    static string Awards(params (RewardType Kind, int Id, int Count)[] rewards) => "[" + string.Join(',', rewards.Select(reward =>
        reward.Id == 0 ? $$"""{"ClassName":"ObjectAward","Type":"{{(int)reward.Kind}}","Count":"{{reward.Count}}"}"""
        : $$"""{"ClassName":"FullAward","Type":{{(int)reward.Kind}},"TypeID":{{reward.Id}},"Count":{{reward.Count}}}""")) + "]";

    void Push(string title) => Server.SendMail(NetManager.GetCharacterId(), title, "");

    [Fact]
    public void Mails_are_sorted_read_and_taken_once()
    {
        // The mails are kept in an order unlike the expected one: unread first with the newest on
        // top, then read with rewards still to take, then read, then taken.
        Keep("taken", Awards((Coin, 0, 1)), MailStatus.Received);
        Keep("older");
        Keep("read with rewards", Awards((Coin, 0, 1)), MailStatus.Read);
        Keep("read", status: MailStatus.Read);
        // The long letter ends in an unfinished tag, which must not upset its layout.
        var newest = Keep("排位赛季奖励", Awards((Diamond, 0, 100), (Coin, 0, 8000), (RewardType.Card, 521, 5), (RewardType.RandomCard, 45, 20),
            (Crystal, 0, 9)),
            content: string.Concat(Enumerable.Repeat("本季你下到了黄金棋王，棋会上下都很意外。", 12)) + "[color=#");
        int diamonds = Account.diamond;
        OpenFromHub(MainMenu.Entries.Mail);
        Assert.Equal(["排位赛季奖励", "older", "read with rewards", "read", "taken"], Envelopes);
        Picture("mailbox");

        Keys(Key.Return);
        var letter = Front;
        Picture("letter");
        Keys(Key.Return);
        BackTo(letter);
        Picture("letter-taken");
        // Another Return on a letter already taken must not pay again; the sum below allows for
        // 100 diamonds once.
        Keys(Key.Return);
        Assert.Empty(Unreachable(Front));
        BackTo(Hub);
        AwaitServer();
        // The one unread mail is "older", which nobody opened, so the red point stays on.
        Assert.Equal((diamonds + 100, MailStatus.Received, 1, true),
            (Account.diamond, newest.Status, Manager.notReadMailCount, RedPointState.mailRedPoint));
    }

    /// <summary>
    /// Of 51 mails the oldest, with 1000 diamonds, falls off the list of fifty. The 49 others with
    /// rewards give 49 × 2 = 98, and the plain one is only marked as read. Once those are dealt
    /// with, the second round reaches the oldest: 98 + 1000 = 1098.
    /// </summary>
    [Fact]
    public void Taking_all_merges_the_listed_fifty_and_leaves_the_rest_on_the_server()
    {
        var unlisted = Keep("unlisted", Awards((Diamond, 0, 1000)));
        var plain = Keep("plain");
        for (int i = 0; i < 49; i++) Keep($"{i}", Awards((Diamond, 0, 2)));
        int diamonds = Account.diamond;
        OpenFromHub(MainMenu.Entries.Mail);
        Choose("takeall");
        AwaitServer();
        BackTo(Mailbox);
        Keys(Key.Return);
        BackTo(Hub);
        Assert.Equal((diamonds + 98, MailStatus.None, MailStatus.Read), (Account.diamond, unlisted.Status, plain.Status));
        Assert.True(NetManager.IsEnterMain());

        OpenFromHub(MainMenu.Entries.Mail);
        Choose("takeall");
        AwaitServer();
        Assert.Equal((diamonds + 1098, MailStatus.Received), (Account.diamond, unlisted.Status));
    }

    [Fact]
    public void A_link_that_dies_between_the_upload_and_the_word_to_the_server_does_not_pay_a_mail_twice()
    {
        var mail = Keep("gems", Awards((Diamond, 0, 100)));
        int diamonds = Account.diamond;
        OpenFromHub(MainMenu.Entries.Mail);
        bool isCut = false;
        // Returning true swallows the call, so the server never learns that the mail was taken and
        // goes on offering it, although its reward may already be in the uploaded save.
        Server.Mischief.Swallows = (session, call, _) =>
        {
            if (call != nameof(session.ReceiveMail)) return false;
            session.Peer.Close();
            isCut = true;
            return true;
        };
        Choose("takeall");
        // Both are awaited, since the client notices the closed link only some time after the cut.
        Await(() => isCut && NetManager.IsDisconnected(act: false));
        Assert.NotEqual(MailStatus.Received, mail.Status);

        Server.Mischief.Swallows = null;
        RestartOnline(otherDevice: true);
        Enter();
        OpenHub();
        AwaitServer();
        OpenFromHub(MainMenu.Entries.Mail);
        Choose("takeall");
        AwaitServer();
        // Taking it on the other device must settle the mail and leave 100 diamonds in all, not
        // 200.
        Assert.Equal((diamonds + 100, MailStatus.Received), (Account.diamond, mail.Status));
    }

    [Fact]
    public void A_payment_is_reported_until_the_service_answers_and_mailed_once()
    {
        const string Path = "/api/orderapi/pay_success";
        var pack = PayProp.All[0];
        var reports = StatisticsManager.Instance;
        NetManager.statisticOpen = true;
        // A null reply stands for a service that does not answer. Nothing may be mailed until the
        // entry is removed and a later attempt gets through.
        Server.Mischief.WebReplies[Path] = null;
        // The form is kept so that the very same report can be posted a second time below.
        string form = reports.PayGetInput(pack.id, pack.price / PayProp.FenPerYuan);
        reports.PaySuccess(pack);
        Host.Run(2);
        Assert.Empty(Session.Character!.Mails);

        Server.Mischief.WebReplies.Remove(Path);
        Await(() => Server.Reports.Count == 1);
        GameHttp.GetInstance().PostUntilAnswered(ServerFile.Current!.Statistics + "orderapi/pay_success?", form); // a repeat
        Await(() => Server.Reports.Count == 2);
        // Both reports arrived, but they speak of one payment, so there is one mail.
        Assert.Single(Session.Character.Mails);
    }

    [Fact]
    public void The_keys_come_back_after_a_level_and_a_hero_by_mail()
    {
        Keep("level", Awards((Exp, 0, 5000), (RewardType.Hero, 901, 1)));
        int level = Account.accountlv;
        OpenFromHub(MainMenu.Entries.Mail);
        Choose("takeall");
        // Getting back to the hub is the point here: whatever a new level and a new hero bring up
        // must hand the keys back.
        BackTo(Hub);
        Assert.True(Account.accountlv > level);
    }

    /// <summary>
    /// In turn: an unknown class, an unknown id, a negative count, a readable reward followed by an
    /// incomplete one, and broken JSON. The fourth shows that one bad reward holds back the whole
    /// mail.
    /// </summary>
    [Theory]
    [InlineData("""[{"ClassName":"NewAward"}]""")]
    [InlineData("""[{"ClassName":"FullAward","Type":18,"TypeID":99999,"Count":1}]""")]
    [InlineData("""[{"ClassName":"ObjectAward","Type":2,"Count":-5}]""")]
    [InlineData("""[{"ClassName":"ObjectAward","Type":2,"Count":5},{"ClassName":"ObjectAward"}]""")]
    [InlineData("{")]
    public void Rewards_that_this_release_cannot_read_stay_on_the_server(string awards)
    {
        var good = Keep("good", Awards((Diamond, 0, 1)));
        var odd = Keep("odd", awards);
        int diamonds = Account.diamond;
        OpenFromHub(MainMenu.Entries.Mail);
        // The odd mail was kept last and so is on top: the first Return opens it, the second tries
        // to take it.
        Keys(Key.Return, Key.Return);
        Assert.Equal(NeedsUpdate, FrontName);
        BackTo(Mailbox);
        Choose("takeall");
        Assert.Equal(NeedsUpdate, FrontName);
        AwaitServer();
        // Taking all is refused as a whole, so the good mail too stays untouched and its diamond
        // unpaid. The odd one was opened, hence read, but never received.
        Assert.Equal((diamonds, MailStatus.None, MailStatus.Read), (Account.diamond, good.Status, odd.Status));
    }

    [Fact]
    public void A_new_mail_goes_to_the_top_of_an_open_mailbox_without_a_banner()
    {
        OpenFromHub(MainMenu.Entries.Mail);
        Picture("mailbox-empty");
        // With no mail to stand on, the focus is on the button; the first arrival draws it to
        // itself.
        Assert.Equal("takeall", Focused!.Name);
        Push("new");
        Await(() => Envelopes.Length == 1);
        Assert.Equal(("new", "邮件数:1"), (Focused.Title, TextOf(Mailbox, "n8")));
        Assert.Null(MailTipPanel.Current);
        Keys(Key.Return, Key.Return);
        BackTo(Mailbox);
        Push("newer");
        Await(() => Envelopes.Length == 2);
        // The list grew above the focused mail, and the focus must stay with that mail and not
        // with its row.
        Assert.Equal("new", Focused.Title);
        Keys(Key.Up, Key.Return, Key.Return);
        BackTo(Hub);
        Assert.Equal((0, false), (Manager.notReadMailCount, RedPointState.mailRedPoint));
    }

    [Fact]
    public void The_banner_counts_each_arrival_and_waits_for_the_end_of_a_load()
    {
        Manager.notReadMailCount = 3;
        // The pushes arrive while the loading screen is up, so the banner has to hold them back
        // until it is gone.
        LoadingPanel.GetInstance().LoadingFake(() => Hub.Show(true));
        for (int i = 0; i < 3; i++) Push("new");
        AwaitPushes();
        Await(() => LoadingPanel.Current == null);

        var said = new List<string>();
        Host.Run(.4f);
        Picture("mail-tip");
        // The condition is asked again and again while time runs, which makes it a recorder: it
        // notes the banner's text each time until the banner hides.
        Host.RunUntil(() =>
        {
            said.Add(TextOf(MailTipPanel.Current, "notRead"));
            return !MailTipPanel.Current.IsShow();
        });
        // Repeated readings collapse into one, and only the digits are kept: from 3 unread mails,
        // the arrivals count 4, 5, 6.
        Assert.Equal(["4", "5", "6"], said.Distinct().Select(text => string.Concat(text.Where(char.IsDigit))));
    }
}

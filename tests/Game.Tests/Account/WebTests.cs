/*
 * Checks the game's traffic with its servers: downloads, form posts, signed statistics reports,
 * the login link, activities, the clock and gateway replies. The tests prepare the server's
 * answers through Server.Mischief before the call is made. As an answer comes later, through a
 * callback or into one of the server's lists, they then wait with Await until it shows. Two tests
 * use a bare TcpListener instead, where a peer has to stay silent or the exact bytes of a request
 * matter.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Account;

public class WebTests : AccountTest
{
    static GameHttp Http => GameHttp.GetInstance();

    /// <summary>
    /// Hashes the UTF-8 bytes and gives lower-case hex, so the expected tokens are worked out here
    /// without the game's own signing code.
    /// </summary>
    static string Md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// Gathers the replies in a list rather than one variable. The three further steps after the
    /// first reply give a second callback time to arrive, and Assert.Single would then fail.
    /// </summary>
    string Get(string url)
    {
        var replies = new List<string>();
        Http.Get(url, replies.Add);
        Await(() => replies.Count > 0);
        Host.Step(3);
        return Assert.Single(replies);
    }

    [Fact]
    public void Every_failure_is_one_Error_also_in_a_pause()
    {
        TimeScale.Pause("test");
        // 5 << 20 is 5,242,880 characters. A body of this size has to end as "Error", while an
        // empty body is a valid reply and comes back as "".
        Server.Mischief.WebReplies["/huge"] = new('x', 5 << 20);
        Server.Mischief.WebReplies["/empty"] = "";
        Assert.Equal("", Get(Server.WebAddress + "empty"));
        Assert.All([Server.WebAddress + "missing", Server.WebAddress + "huge", "no address"], url => Assert.Equal("Error", Get(url)));

        // Port 0 lets the system pick a free port. The listener accepts nothing, so the connection
        // opens but no answer follows, and only the time-out can end the request. It is shortened
        // just here, after the other requests have run with the usual one.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        NetPace.TimeOut = TimeSpan.FromSeconds(.2);
        Assert.Equal("Error", Get($"http://{silent.LocalEndpoint}/"));
    }

    [Fact]
    public void A_form_is_posted_as_it_stands_and_the_game_does_not_wait_for_it()
    {
        using var service = new TcpListener(IPAddress.Loopback, 0);
        service.Start();
        // Nothing has accepted the connection yet. A Post that waited for its answer would hold up
        // this thread before it could reach AcceptSocket.
        Http.Post($"http://{service.LocalEndpoint}/api/orderapi/buyitem?", "act=水晶 x5&group=7", _ => { });

        using var client = service.AcceptSocket();
        // Receive blocks, so without this limit a request that stops halfway would hang the test
        // instead of failing it.
        client.ReceiveTimeout = (int)NetPace.TimeOut.TotalMilliseconds;
        byte[] received = new byte[1024];
        // TCP may deliver the request in pieces, so each read is appended at length until the
        // body's last field is there. Decoding from the start each time also mends a Chinese
        // character that was split between two reads.
        int length = 0;
        while (!Encoding.UTF8.GetString(received, 0, length).EndsWith("group=7")) length += client.Receive(received.AsSpan(length));
        string request = Encoding.UTF8.GetString(received, 0, length);
        Assert.StartsWith("POST /api/orderapi/buyitem? HTTP/1.1\r\n", request);
        Assert.Contains("Content-Type: application/x-www-form-urlencoded\r\n", request);
        // The body follows the blank line with its space and Chinese characters unescaped,
        // although the header calls it a urlencoded form.
        Assert.EndsWith("\r\n\r\nact=水晶 x5&group=7", request);
    }

    [Fact]
    public void The_reports_have_their_fields_in_order_and_are_signed()
    {
        Enter();
        var reports = StatisticsManager.Instance;
        string key = Server.State.StatisticsKey, release = Config.releaseVer;
        long id = NetManager.GetCharacterId(), time = TimeUtil.UnixNow;
        // Clock carries no zone, so it is read as UTC+8 before it is compared in Unix seconds.
        Assert.InRange(time - new DateTimeOffset(Clock, TimeSpan.FromHours(8)).ToUnixTimeSeconds(), -1, 1);

        // Splitting "equipment=abc&channel=online" at both signs gives "abc" at index 1. The test
        // takes whatever value stands there, but demands the same one in the signature.
        string equipment = reports.LoginGetInput().Split('&', '=')[1];
        Assert.Equal($"equipment={equipment}&channel=online&AccountID={id}&game_id=1&version={release}&time={time}"
            + $"&token={Md5($"{equipment}online{id}1{release}{time}{key}")}", reports.LoginGetInput());
        // The signed order is not the form's order: PropID 18 and money 40 enter the hash as
        // "1840" before the time, though they follow it in the form.
        Assert.Equal($"AccountID={id}&channel=online&game_id=1&version={release}&time={time}&PropID=18&money=40"
            + $"&token={Md5($"{id}online1{release}1840{time}{key}")}", reports.PayGetInput(18, 40));
        // The version is a field of this form but not part of its signature, unlike in the two
        // reports above.
        Assert.Equal($"act=水晶x5&group=7&cid={id}&game_id=1&version={release}&time={time}&token={Md5($"水晶x57{id}1{time}{key}")}",
            reports.BuyItemGetInput(StatisticsBuyItemType.CrystalExchange, "水晶x5"));
    }

    [Fact]
    public void Only_what_the_server_wants_is_reported()
    {
        Enter();
        var reports = StatisticsManager.Instance;
        var pack = PayProp.All[0];
        // Called while the reports are still off, so it must leave no trace in the list compared
        // at the end.
        reports.UserLogin();
        NetManager.statisticOpen = true;
        // Money is sent in whole units of a hundred: 1999 becomes "19", and 99, which makes no
        // whole unit, is not reported.
        reports.PaySuccess(pack with { price = 99 });
        reports.PaySuccess(pack with { price = 1999 });
        // Waiting here fixes the order of the two reports and lets the first arrive before the
        // switch is turned off. The error report has to come through even so.
        Await(() => Server.Reports.Count > 0);
        NetManager.statisticOpen = false;
        reports.UploadError("坏了");
        Await(() => Server.Reports.Count > 1);
        Assert.Equal(["pay_success", "information_error"], Server.Reports.Select(report => report.Kind));
        Assert.Equal(("19", "坏了"), (Server.Reports[0].Form["money"], Server.Reports[1].Form["error_message"]));
    }

    [Fact]
    public void A_tool_can_wait_for_the_login_endpoints_reply()
    {
        Server.Mischief.LoginReply = new() { ErrCode = LoginStatusCode.NotOpen };
        using var link = new Connection(Server.LoginEndpoint);
        link.Connect(() => { });
        Await(link.IsConnected);
        Assert.Equal(LoginStatusCode.NotOpen, link.Request<LoginResponse>(new LoginRequest()).ErrCode);
    }

    [Fact]
    public void A_summon_for_diamonds_is_reported_and_one_for_a_voucher_is_recorded()
    {
        var records = new List<string>();
        EnterHub();
        NetManager.statisticOpen = true;
        // The hook is used only to listen: it notes the action and returns false, so that the call
        // is not swallowed.
        Server.Mischief.Swallows = (_, name, call) =>
        {
            if (name == "BehaviorRecord") records.Add(ProtoSerializer.Deserialize<RecordRequest>(call.Argument)!.ActionType);
            return false;
        };
        Grant.Give([new(RewardType.Diamond, 0, 50), new(RewardType.OneDiamondVoucher, 0, 1)]);
        CallHeroPanel.GetInstance().Open(CallHeroSelType.NORMALDIA);
        var hall = Front;
        var once = hall.gcom.Shown.Single(button => button.Name == "onebtn");
        Choose(once);
        BackTo(hall);
        Choose(once);
        Choose("notice.YesBtn");
        // Both presses leave a record but only one a report. The second press, unlike the first,
        // has to be confirmed in a notice.
        Await(() => Server.Reports.Count > 0 && records.Count == 2);
        Assert.Equal(["onecell ", "diaOne"], records);
        Assert.Equal(("9", "钻石单抽"), (Server.Reports.Single().Form["group"], Server.Reports[0].Form["act"]));
    }

    [Fact]
    public void The_stand_in_runs_all_nine_activities_and_a_new_day_fetches_them_again()
    {
        EnterHub();
        Assert.Empty(Save.payrewardsaves);
        // Puts the login stamp one day, 86,400 seconds, ahead of the server's clock, which is what
        // sets off the fetch.
        NetManager.loginTimeStamp = Server.Clock() + 86_400;
        Await(() => Save.payrewardsaves.Count > 0);

        var served = GameManager.netdata;
        // These eight lists and the payrewardsaves awaited above make up the nine kinds. The lotto
        // comes in two halves: the right one is counted here, the left one must bring eight
        // prizes.
        int[] counts =
        [
            served.netActivitySign.Count, served.NetHolidayGiftBagList.Count, served.netVocationLTDList.Count, served.netRandUpList.Count,
            served.netCoinCostList.Count, served.netDiamondCostList.Count, served.netBackReward.Count, served.lottoActivityRightList.Count,
        ];
        Assert.DoesNotContain(0, counts);
        Assert.Equal(8, served.baseLottoActivityLeft!.rewardList.Count);
    }

    /// <summary>
    /// 86400 seconds after the epoch is 2 January 1970, hence day 2. "soon" is no number, so the
    /// clock stays on day 15, yet the callback must still come.
    /// </summary>
    [Theory]
    [InlineData("86400", 2)]
    [InlineData("soon", 15)]
    public void The_clock_follows_a_time_that_can_be_read(string reply, int day)
    {
        Server.Mischief.WebReplies["/gateway/api/gettimestamp"] = reply;
        bool isOver = false;
        NetManager.SynTime(() => isOver = true);
        Await(() => isOver);
        Assert.Equal(day, TimeUtil.GetNowTime().Day);
    }

    [Fact]
    public void The_gateways_own_accounts_codes_and_mails_are_read()
    {
        var replies = Server.Mischief.WebReplies;
        var accounts = new List<GatewayAccount?>();
        foreach (string? reply in (string?[])["""{"status":1,"data":[]}""", """{"status":1,"data":[{"AccountID":7}]}""", null])
        {
            replies["/gateway/api/getdata"] = reply;
            // The wait goes by the count and not by the value, because a null account is a valid
            // outcome here.
            int before = accounts.Count;
            Http.getsave("a&b", accounts.Add, showLoading: false);
            Await(() => accounts.Count > before);
        }
        replies["/gateway/account/createrole"] = """{"status":-2}""";
        Http.CreateNewCharacter("a", accounts.Add);
        Await(() => accounts.Count == 4);
        Assert.Equal([new(1), new(1, "7"), null, new(-2)], accounts);

        replies["/gateway/api/activecode"] = """{"status":false,"data":502}""";
        GiftCodes.SubmitcdKey("code", "7");
        AwaitDialog("礼包码已使用");

        var mail = new EmailInfo(JsonNode.Parse("""
            {"MailID":1,"title":"","content":"","SendTime":0,"type":2,"is_use":0,
             "awards":[{"P_ID":4,"itemid":9,"num":2},{"P_ID":8,"num":3}]}
            """)!);
        // An award of kind 4 keeps its kind and item. Kind 8 has no itemid and is turned into kind
        // 1 with id 9, of which there are 3.
        Assert.Equal(["4,9,2", "1,9,3"], mail.rewardlist.Select(reward => reward.ToSaveStr()));
    }
}

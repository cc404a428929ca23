/*
 * Tests a purse of play money that grows by 20 each week up to 100 and pays for packs of diamonds.
 * Its content is read from the question before a payment, so every look at it walks from the hub
 * to that question and back. ComeBack restarts the game with another clock or with changed files,
 * which is how the tests cover clocks set back, kills in mid-payment, full disks and damaged
 * settings. Throughout, a payment must end with either the money or the goods, and no restart may
 * give either of them twice.
 */
using System.Text.RegularExpressions;

namespace Lampshore.Tests.Shop;

/// <summary>The purse, by what the question before a payment says is in it, and by what it buys.</summary>
public sealed class PocketMoneyTests : ShopTest
{
    /// <summary>
    /// The diamonds in the largest pack and what it costs in yuan. The price equals one week's
    /// money, so a single purchase empties a new purse.
    /// </summary>
    const int LargestPack = 250, Price = 20;

    [Fact]
    public void Each_week_brings_its_money_once_wherever_the_clock_goes()
    {
        Assert.Equal(20, Purse());
        ComeBack(new(2030, 5, 19, 3, 59, 0)); // a Sunday, and a game day begins at four
        Assert.Equal(20, Purse());
        // From 3:59 to 4:01 the Sunday's game day begins, and with it the new week's 20.
        Clock += TimeSpan.FromMinutes(2);
        Assert.Equal(40, Purse());
        // A clock set back a month neither takes money away nor pays a week again.
        ComeBack(Clock.AddDays(-30));
        Assert.Equal(40, Purse());

        // More than half a year at 20 a week would far exceed 100, where the purse stops. After a
        // purchase, going back to the first start and returning to the same day leaves 80; a week
        // further on it is full again.
        ComeBack(new(2030, 12, 1, 12, 0, 0));
        Assert.Equal(100, Purse());
        BuyLargestPack();
        ComeBack(FirstStart);
        Assert.Equal(80, Purse());
        ComeBack(new(2030, 12, 1, 13, 0, 0));
        Assert.Equal(80, Purse());
        ComeBack(Clock.AddDays(7));
        Assert.Equal(100, Purse());
    }

    [Fact]
    public void What_it_cannot_pay_fails_with_a_kind_word_and_can_be_had_next_week()
    {
        BuyLargestPack();
        AskForLargestPack();
        Picture("purse-empty");
        Assert.Equal("250钻石￥20，荷包空了。\n不急，每周日都会再添￥20。", FrontName);
        Keys(Key.Return);
        Assert.Equal(("ShopPanel", true, LargestPack), (FrontName, Rivizide.GetInstance().cancontrol, Account.diamond));
        Clock += TimeSpan.FromDays(7);
        BackTo(Hub);
        BuyLargestPack();
        Assert.Equal(2 * LargestPack, Account.diamond);
    }

    /// <summary>From the press that pays to the goods on the screen, each frame leaves what a kill would find.</summary>
    [Fact]
    public void Killed_at_any_moment_the_player_has_either_the_money_or_the_goods()
    {
        const int Frames = 60;
        string KilledAt(int frame) => Path.Join(Host.UserFolder + "-killed", $"{frame}");
        AskForLargestPack();
        Settle();
        // Fed directly, so that the loop below takes every step after the press and copies the
        // user folder after each one.
        Input.Feed.Press(Key.Return);
        for (int frame = 0; frame < Frames; frame++)
        {
            Host.Step();
            UserFolders.Copy(Host.UserFolder, KilledAt(frame));
        }
        // Confirms that 60 frames were enough for the goods to arrive.
        Assert.Equal(LargestPack, Account.diamond);

        List<(int, int)> found = [];
        for (int frame = 0; frame < Frames; frame++)
        {
            // Frames that wrote nothing are skipped, as each remaining one costs two restarts of
            // the game.
            if (frame > 0 && SameFiles(KilledAt(frame - 1), KilledAt(frame))) continue;
            ComeBack(Clock, () => UserFolders.Copy(KilledAt(frame), Host.UserFolder));
            found.Add((Purse(), Account.diamond));
            // A second start from the repaired state must change nothing, or an interrupted
            // payment would be refunded or delivered again each time.
            ComeBack(Clock);
            Assert.Equal(found[^1], (Purse(), Account.diamond));
        }
        Directory.Delete(Host.UserFolder + "-killed", recursive: true);
        Assert.Equal([(Price, 0), (0, LargestPack)], found.Distinct());
        Assert.True(found.Count > 2, "the moment between paying and receiving was not among them");
    }

    /// <summary>The order in the save is what would bring the money back.</summary>
    [Fact]
    public void A_save_that_cannot_be_written_costs_nothing()
    {
        using var disk = Database.Open(Save.saveData);
        // Makes every insert into PayStrList fail, as a full disk would, while the rest of the
        // save stays usable. Dropping the trigger later shows that the same purchase then
        // succeeds.
        disk.Execute("CREATE TRIGGER Full BEFORE INSERT ON PayStrList BEGIN SELECT RAISE(FAIL, 'the disk is full'); END");
        AskForLargestPack();
        Assert.Equal(SaveTexts.WriteFailed, FrontName);
        Keys(Key.Return, Key.Return);
        Assert.StartsWith("存档写不进去", FrontName);
        Picture("purse-save-fails");
        BackTo(Hub);
        Assert.Equal((Price, 0), (Purse(), Account.diamond));
        Assert.NotEmpty(TakeLog());

        disk.Execute("DROP TRIGGER Full");
        BuyLargestPack();
        Assert.Equal((0, LargestPack), (Purse(), Account.diamond));
    }

    [Fact]
    public void Money_that_a_full_disk_does_not_take_back_comes_with_a_later_start()
    {
        // A directory under this name stands in the way of the file that the settings would be
        // written to.
        string draft = Path.Join(Host.UserFolder, "settings.txt.new");
        // Leaves an order paid and recorded but not delivered. The first start gives the 20 back
        // although it cannot write that down; the second can, and must still arrive at 20 and not
        // 40.
        PocketMoney.Pay(order: 7, Price * PayProp.FenPerYuan);
        Save.InsertPayStr(new() { orderid = "7", propid = "3" }); // and the game is killed
        ComeBack(Clock, () => Directory.CreateDirectory(draft));
        Assert.Equal(Price, Purse());
        ComeBack(Clock, () => Directory.Delete(draft));
        Assert.Equal(Price, Purse());
        Assert.NotEmpty(TakeLog());
    }

    /// <summary>
    /// The purse holds 60 after two more weeks. An emptied file or an unreadable amount starts
    /// again at 20, a huge amount is cut to 100, a negative one counts as 0, and a lost week keeps
    /// the 60 without adding to it.
    /// </summary>
    [Theory]
    [InlineData(@"(?s).*", "", 20)]
    [InlineData(@"PocketMoney=\d+", "PocketMoney=8x", 20)]
    [InlineData(@"PocketMoney=\d+", "PocketMoney=2000000000", 100)]
    [InlineData(@"PocketMoney=\d+", "PocketMoney=-5", 0)]
    [InlineData(@"PocketMoneyWeek=\d+", "?", 60)]
    public void A_damaged_file_neither_stops_the_game_nor_fills_it(string line, string damage, int left)
    {
        ComeBack(Clock.AddDays(14));
        Assert.Equal(60, Purse());
        ComeBack(Clock, () =>
        {
            string file = Path.Join(Host.UserFolder, "settings.txt");
            File.WriteAllText(file, new Regex(line).Replace(File.ReadAllText(file), damage, 1));
        });
        Assert.Equal(left, Purse());
    }

    [Fact]
    public void A_full_purse_reaches_every_present_for_topping_up() =>
        Assert.All(Data.payrewardinfos, present => Assert.InRange(present.PayNum, 1, PlatformConfig.GetInstance().mostPocketMoney));

    [Fact]
    public void The_test_kind_of_build_is_not_limited()
    {
        Config.testType = TestType.Kaldor;
        // Three packs cost 60, three times what a new purse holds.
        for (int time = 1; time <= 3; time++)
        {
            BuyLargestPack();
            Assert.Equal(time * LargestPack, Account.diamond);
        }
    }

    void AskForLargestPack()
    {
        // Stops at the question before the payment, or at the message that the purse is empty, and
        // leaves the answer to the caller.
        Choose(Hub.ButtonOf(MainMenu.Entries.TopUp));
        Keys(Key.Return);
        Agree();
    }

    void BuyLargestPack()
    {
        AskForLargestPack();
        Keys(Key.Return);
        Host.Run(.5f);
        BackTo(Hub);
    }

    int Purse()
    {
        AskForLargestPack();
        // The empty purse has a text of its own without the usual amount. Any other unexpected
        // text makes int.Parse throw, so it cannot pass for a number.
        int purse = FrontName.Contains("荷包空了") ? 0 : int.Parse(Regex.Match(FrontName, @"荷包里..￥(\d+)").Groups[1].Value);
        BackTo(Hub);
        return purse;
    }

    /// <summary>The program is closed, something happens to the device, and the player opens the shop's door again.</summary>
    void ComeBack(DateTime clock, Action? meanwhile = null)
    {
        Restart(() =>
        {
            // The device is changed while the game is down and before the engine reads its
            // settings, or the damage would go unnoticed. DeviceClock reads Clock at each call, so
            // later changes to Clock count without another restart.
            meanwhile?.Invoke();
            Host.Restart(); // the engine reads its settings anew
            Clock = clock;
            TimeUtil.DeviceClock = () => Clock;
        });
        OpenHub();
    }

    /// <summary>
    /// Compares relative paths and bytes, not file times, because each frame's copy was written
    /// separately.
    /// </summary>
    static bool SameFiles(string one, string other) =>
        Directory.GetFiles(one, "*", SearchOption.AllDirectories).All(file =>
            File.Exists(Path.Join(other, Path.GetRelativePath(one, file)))
            && File.ReadAllBytes(file).AsSpan().SequenceEqual(File.ReadAllBytes(Path.Join(other, Path.GetRelativePath(one, file)))));
}

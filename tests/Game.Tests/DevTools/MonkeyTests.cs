/*
 * Plays at random from fixed seeds and expects an empty list of faults, with and without kills in
 * between. A second class checks the watcher that tells half-finished save actions from whole
 * ones, by making some of each on purpose.
 */
namespace Lampshore.Tests.DevTools;

/// <summary>Short runs of <c>tools/bench monkey</c> and <c>kills</c>. A seed says whether the save is new, middle or late.</summary>
public sealed class MonkeyTests : EngineTest
{
    readonly Tally tally = new();

    public static TheoryData<int> Seeds => [0, 1, 2];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Random_keys_and_clicks_get_about_and_find_no_fault(int seed)
    {
        Assert.Equal("", string.Join('\n', new Monkey(Host, seed, tally).Play(1000)));
        // A run that got stuck early would find no fault either, so it must also have reached more
        // than 12 places.
        Assert.True(tally.Reached.Count > 12, $"Only {string.Join(", ", tally.Reached.Keys)}");
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void A_kill_in_random_play_leaves_no_half_of_an_action(int seed)
    {
        Assert.Equal("", string.Join('\n', new Monkey(Host, seed, tally).Play(400, kills: 4)));
        Assert.Equal(4, tally.Counts["kills"]);
    }
}

public sealed class CommitWatchTests : GameTest
{
    [Fact]
    public void It_tells_half_actions_from_whole_ones()
    {
        List<string> reports = [];
        Save.AddCoin(100);
        // Created after the coins are added, so that this gift is not reported.
        var watch = new CommitWatch(report => reports.Add(report.Split('\n')[0]));

        Save.Atomically(() =>
        {
            Save.AddCoin(-10);
            Save.AddSticket(1);
        });
        Assert.Empty(reports);

        // Outside Atomically each change stands alone and is reported. Using a voucher that is not
        // there gives two lines, and the nickname, set without storing, comes up in the final
        // check.
        Save.AddCoin(-10);
        Save.AddSticket(1);
        Save.UseOneCoinVoucher(1);
        Account.nickname = "灯";
        watch.CheckAllIsStored();

        Assert.Equal(
            [
                "a payment without its goods", "goods without a payment or a mark", "a negative purse: coin vouchers",
                "a payment without its goods", "changed but not stored: Account.NickName",
            ],
            reports);
    }
}

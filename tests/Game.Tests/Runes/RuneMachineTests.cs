/*
 * Checks the rune machine: the sure fifth roll, the timed free draw, payment, and the reveal of
 * drawn runes. Rules of chance and price are tested by calling RuneMachine directly, while the
 * free draw and the wheel go through the panel by way of OpenMachine. Several tests restart in the
 * middle, so what they assert afterwards must come from the save and not from memory. The counters
 * btcoin and btnewcoin hold the draws since the last top-level rune, one for each currency.
 */
namespace Lampshore.Tests.Runes;

public class RuneMachineTests : RuneTest
{
    /// <summary>
    /// Reads whichever panel is in front, so the machine must be there when this is used.
    /// </summary>
    string FreeText => Front.gcom.Text("n14").Text;

    void OpenMachine()
    {
        OpenMenu();
        Press("RuneDrawBtn");
    }

    /// <summary>
    /// Four draws are already counted. A single draw for coins then gives level 3 and one for
    /// crystals level 5; in a five-draw for crystals the first rune is of level 4.
    /// </summary>
    [Theory]
    [InlineData(false, 1, 3)]
    [InlineData(false, 5, 3)]
    [InlineData(true, 1, 5)]
    [InlineData(true, 5, 4)]
    public void The_fifth_roll_is_sure_also_after_a_restart(bool crystals, int count, int level)
    {
        Stage(level: 5);
        Save.AddCoin(Config.CoinFive);
        Save.AddCrystal(Config.NewCoinFive);
        if (crystals) Save.AddBuyTimesNewCoin(4);
        else Save.AddBuyTimesCoin(4);
        Restart();
        var drawn = (crystals ? RuneMachine.DrawForCrystals(count) : RuneMachine.DrawForCoins(count))!;
        Assert.Equal((count, level), (drawn.Count, drawn[0].Level));
        // For a single draw the range is 0 to 0: the sure roll must have reset the counter.
        Assert.InRange(crystals ? Account.btnewcoin : Account.btcoin, 0, count - 1);
    }

    [Theory]
    [InlineData(false, 1, 3)]
    [InlineData(true, 3, 5)]
    public void Only_the_top_level_of_a_currency_starts_its_count_anew(bool crystals, int lowest, int top)
    {
        const int Draws = 600;
        Stage(level: 5);
        Save.AddCoin(Draws * Config.CoinOne);
        Save.AddCrystal(Draws * Config.NewCoinOne);
        List<int> unsure = [];
        for (int i = 0, since = 0; i < Draws; i++)
        {
            int level = (crystals ? RuneMachine.DrawForCrystals(1) : RuneMachine.DrawForCoins(1))!.Single().Level;
            // After four draws without the top level the next one is sure and would distort the
            // share. With levels 1, 1, 2, 1, 3 the first four are kept and the fifth is left out;
            // the 2 does not reset the count.
            if (since < 4) unsure.Add(level);
            since = level == top ? 0 : since + 1;
            Assert.Equal(since, crystals ? Account.btnewcoin : Account.btcoin);
        }
        Assert.All(unsure, level => Assert.InRange(level, lowest, top));
        // The lowest level is expected in about 80 percent of the chance draws, with 8 points of
        // tolerance either way.
        Assert.InRange(unsure.Count(level => level == lowest) / (double)unsure.Count, .72, .88);
    }

    [Fact]
    public void The_free_draw_comes_every_twelve_hours_whatever_the_clock_does()
    {
        Stage(level: 5);
        // The price of a draw is at hand, so unchanged coins prove that the draw was free and that
        // the extra press bought nothing.
        Save.AddCoin(Config.CoinOne);
        int coins = Account.coin;
        OpenMachine();
        Assert.Equal("本次免费", FreeText);
        Picture("machine-free");
        Press("CoinBtn1");
        Keys(Key.Return);
        PressOnceTooOften();
        BackTo(Machine);
        Assert.Equal((1, coins, "closeBtn"), (Save.GetRuneNumber(), Account.coin, Focused!.Name)); // the next draw is not free
        Assert.StartsWith("下次免费:11:59:5", FreeText);

        Restart(() => Clock += TimeSpan.FromHours(3));
        OpenMachine();
        PressOnceTooOften();
        Assert.StartsWith("下次免费:08:59:", FreeText);
        // Setting the clock back must not lengthen the wait: it stays just under nine hours, so
        // nine hours forward from the earlier time end it. Once earned, the free draw also
        // survives a step back.
        Clock -= TimeSpan.FromDays(3);
        Host.Step();
        Assert.StartsWith("下次免费:08:59:", FreeText);

        Clock += TimeSpan.FromHours(9);
        Host.Step();
        Assert.Equal("本次免费", FreeText);
        Restart(() => Clock -= TimeSpan.FromHours(5));
        Assert.Equal((true, coins), (RuneMachine.IsFree, Account.coin));
    }

    [Fact]
    public void A_draw_is_paid_and_granted_before_the_wheel_turns_and_a_second_press_does_nothing()
    {
        Stage(level: 5);
        // Brings the balance to exactly two five-draws, so a second purchase would be possible and
        // would show.
        Save.AddCrystal(2 * Config.NewCoinFive - Account.crystal);
        OpenMachine();
        Assert.Empty(Unreachable(Machine));
        Press("NewCoinBtn5");
        Host.Press(Key.Return);
        Host.Press(Key.Escape);
        Assert.NotNull(Machine);
        Picture("machine-turning");
        // Restarting while the wheel turns shows that price and runes were stored at the press.
        Restart();
        Assert.Equal((5, Config.NewCoinFive), (Save.GetRuneNumber(), Account.crystal));
    }

    [Fact]
    public void A_shortage_moves_nothing()
    {
        Stage(level: 5);
        Save.AddCrystal(Config.NewCoinFive - 1 - Account.crystal);
        Save.AddCoin(Config.CoinFive - 1 - Account.coin);
        // Comparing the stored account as a whole also catches a changed draw counter, not just
        // changed money.
        string stored = Save.GetJsonByName("Account");
        Assert.Null(RuneMachine.DrawForCrystals(5));
        Assert.Null(RuneMachine.DrawForCoins(5));
        Assert.Equal((0, stored), (Save.GetRuneNumber(), Save.GetJsonByName("Account")));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(12)]
    public void The_reveal_takes_no_key_until_the_last_rune_has_turned(int count)
    {
        Stage(level: 5);
        OpenMachine();
        int closed = 0;
        var reveal = RewardRunePanel.GetInstance();
        reveal.Refresh([.. Data.runelist.Where((_, row) => row % 4 == 0).TakeLast(count)], () => closed++, isdraw: true);
        // This Escape comes too early; the reveal must still be in front after the first runes
        // have turned.
        Host.Press(Key.Escape);
        Host.RunUntil(() => reveal.rewarditemlist.Take(3).All(item => item.info != null));
        Picture($"turning-{count}");
        Assert.Same(reveal, Front);
        Assert.All(reveal.rewarditemlist, item => Assert.Equal(item.info.Level == 5, item.GetController("c4").IsOn));
        Picture($"turned-{count}");
        Keys(Key.Escape);
        // The callback has run exactly once, so the early Escape was not kept for later.
        Assert.Equal(("RuneDrawPanel", 1), (FrontName, closed));
    }
}

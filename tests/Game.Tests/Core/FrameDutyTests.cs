/*
 * Tests the duties the game does as frames pass: returning stamina, noticing a new day, noting the
 * time, showing rolling messages and counting minutes of play. The tests move Clock for the date
 * and use Host.Step or Host.Run to let frames go by. Restart takes an action that changes the
 * clock while the game is closed.
 */
namespace Lampshore.Tests.Core;

public class FrameDutyTests : GameTest
{
    static int Cap => Data.CurrentMaxPower();

    /// <summary>
    /// A point takes 6 minutes to return: after 13 minutes two are back and one minute of the next
    /// has passed, which leaves 5. At or above the cap there is no next point, so null is expected.
    /// </summary>
    [Theory]
    [InlineData(5, 5, -5, 1)]
    [InlineData(5, 13, -3, 5)]
    [InlineData(5, 8 * 60, 0, null)]
    [InlineData(-15, 13, 15, null)]
    public void StaminaReturnsUpToTheCapWhileTheGameIsClosed(int spent, int minutes, int aboveCap, int? minutesToNext)
    {
        // One of these two calls gets a negative amount and must ignore it; otherwise 5 spent
        // would end ten below the cap.
        Save.UsePower(spent);
        Save.AddPower(-spent);
        Restart(() => Clock += TimeSpan.FromMinutes(minutes));
        Host.Step();
        Assert.Equal((Cap + aboveCap, minutesToNext * 60), (Account.power, GameManager.SecondsToNextPower()));
    }

    [Fact]
    public void AClockSetBackCostsOneStepOfStaminaAtMost()
    {
        Save.UsePower(5);
        Clock -= TimeSpan.FromDays(1);
        // The game must take up the earlier time here, or the next point would have to wait until
        // the lost day has passed again.
        Host.Step();
        Assert.Equal(Cap - 5, Account.power);

        Clock += TimeSpan.FromMinutes(Config.recoverPowerSpace);
        Host.Step();
        Assert.Equal(Cap - 4, Account.power);
    }

    [Fact]
    public void AStepOfNoLengthIsReportedOnce()
    {
        Save.UsePower(5);
        Config.recoverPowerSpace = 0;
        Host.Step(3);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void ANewDayWaitsForTheEndOfTheBattle()
    {
        int days = 0;
        GameManager.RefreshDay += () => days++;
        Manager.IsInScene = true;
        Clock += TimeSpan.FromDays(1);
        Host.Step(2);
        Assert.Equal(0, days);

        Manager.IsInScene = false;
        Host.Step(2);
        Assert.Equal(1, days);
    }

    /// <summary>A device without a battery starts with the wrong date.</summary>
    [Fact]
    public void TheTimeIsNotedEveryMinuteSoThatTheNextStartGoesOnFromIt()
    {
        Clock += TimeSpan.FromHours(5);
        Host.Run(61);
        var closed = Clock;
        Restart(() => Clock -= TimeSpan.FromDays(2));
        Assert.InRange(TimeUtil.GetNowTime(), closed.AddMinutes(-1), closed.AddMinutes(1));
    }

    [Fact]
    public void OnlyTheServersNewsComeDuringABattle()
    {
        Manager.IsInScene = true;
        Manager.RollMessageQue.Enqueue("local");
        NetManager.RollMessageQue.Enqueue("server");
        Host.Run(20);
        Assert.Equal((1, 0), (Manager.RollMessageQue.Count, NetManager.RollMessageQue.Count));

        Manager.IsInScene = false;
        Host.Step();
        Assert.Empty(Manager.RollMessageQue);
    }

    [Fact]
    public void MinutesOfPlayCountAlsoInAPause()
    {
        var task = Save.dailytasksaves.First(own => own.GetInfo().type == TaskType.OnlineTime);
        TimeScale.Pause("test");
        // 125 seconds hold two full minutes, and the pause must not hold them back.
        Host.Run(125);
        Assert.Equal(2, task.progress);
    }
}

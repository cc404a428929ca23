namespace Lampshore.Game;

// Stamina returns in steps by the game's clock, also while the program is closed.
public partial class GameManager
{
    static TimeSpan PowerStep => TimeSpan.FromMinutes(GameConfig.GetInstance().recoverPowerSpace);

    static TimeSpan SinceLastPowerStep => TimeUtil.GetNowTime() - savedata.account.powerRecoverTime;

    static int MissingPower => localdata.CurrentMaxPower() - savedata.account.power;

    /// <summary>For countdowns; none while stamina is full.</summary>
    public static int? SecondsToNextPower() =>
        MissingPower > 0 ? (int)Math.Ceiling(Math.Max(0, (PowerStep - SinceLastPowerStep).TotalSeconds)) : null;

    /// <summary>Adds the steps that have passed, up to the cap. What has passed of the next step is kept.</summary>
    public static void doPowerRecoverUpdate()
    {
        savedata.UpdateRelatePowerTime();
        int missing = MissingPower, perStep = GameConfig.GetInstance().recoverPowerCount;
        if (missing <= 0) return;
        if (PowerStep <= TimeSpan.Zero || perStep < 1)
        {
            Log.Once(LogLevel.Error, "Stamina cannot return: recoverPowerSpace and recoverPowerCount must be at least 1");
            return;
        }

        long steps = SinceLastPowerStep.Ticks / PowerStep.Ticks;
        if (steps < 1) return;
        var last = savedata.account.powerRecoverTime;
        savedata.RecoverPower((int)Math.Min(steps * perStep, missing), last.IsSet() ? last + PowerStep * steps : TimeUtil.GetNowTime());
    }
}

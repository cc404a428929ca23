namespace Lampshore.Game;

/// <summary>The orange hero on offer. The day that it lasts begins with the player's first look at it.</summary>
public static class OrangeOffer
{
    static readonly TimeSpan lasts = TimeSpan.FromDays(1);

    /// <summary>None also for a hero who has no price.</summary>
    public static OrangeActivityInfo? Current => Data.GetOrangeActivityInfoByID(Account.CurrentOrangeActID);

    /// <summary>The first hero who waits to be offered, but those whom the player has got meanwhile come last.</summary>
    public static int Next => Account.OrangeActIDList.OrderBy(id => Save.GetCardSave(id)?.IsHaveHero() == true).FirstOrDefault();

    public static TimeSpan TimeLeft
    {
        get
        {
            Save.UpdateRelateTimeOrangeActivity();
            return Account.OrangeActTime.IsSet() ? Account.OrangeActTime + lasts - TimeUtil.GetNowTime() : lasts;
        }
    }

    public static bool IsOver => TimeLeft <= TimeSpan.Zero || Current == null;

    static Account Account => Save.account;

    /// <summary>Its start stays: the next offer waits from there.</summary>
    public static void EndIfOver()
    {
        if (!IsOver || Account.CurrentOrangeActID == 0) return;
        Save.Atomically(() =>
        {
            Save.UpdateOrangeActivityID(Account.CurrentOrangeActID, add: false, clear: false);
            Save.UpdateCurrentOrangeID(0);
            Save.UpdateOrangeActivityState(0);
        });
    }
}

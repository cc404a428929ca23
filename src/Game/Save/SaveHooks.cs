namespace Lampshore.Game;

/// <summary>
/// All that the save tells the rest of the game, and the little that it asks. The save works with nobody listening. What it tells
/// is told after the outermost transaction has been committed, and not at all when that is undone.
/// </summary>
public sealed class SaveHooks
{
    readonly Queue<string> untold = new();
    Action<string>? notice;

    /// <summary>The account bars are out of date.</summary>
    public Action? AccountChanged;

    /// <summary>The account level has risen; <see cref="SaveData.rewardlist"/> holds what that brought.</summary>
    public Action? LevelRose;

    /// <summary>The level has been set without a celebration; feature locks are out of date.</summary>
    public Action? LevelSet;

    /// <summary>A master task of the current stage can now be claimed.</summary>
    public Action? MasterTaskReached;

    /// <summary>An achievement has advanced; the flag asks to show the notice at once rather than only to queue it.</summary>
    public Action<(CardNotice Notice, bool Show)>? AchievementAdvanced;

    /// <summary>The daily reset has run: the server's activities and paid totals are due again.</summary>
    public Action? DayReset;

    /// <summary>There are new daily tasks to offer.</summary>
    public Action? DailyTasksDealt;

    /// <summary>A material has been marked as new in the bag.</summary>
    public Action? BagMarked;

    /// <summary>A player who is no member has won a chest that a member could have queued.</summary>
    public Action? MembershipWorthOffering;

    /// <summary>A reward has extended the membership.</summary>
    public Action? MembershipGranted;

    public Action? TowerResetsChanged;

    /// <summary>Online: a material's count has changed, as a behaviour record for the developers' channel.</summary>
    public Action<(string Action, string Value, string EndValue)>? MaterialRecorded;

    /// <summary>Online: the table of this name has changed and is to be sent, see <see cref="SaveData.GetJsonByName"/>.</summary>
    public Action<string>? UploadDue;

    /// <summary>Online: an account is logged in, so changes go to the server and not to the file.</summary>
    public Func<bool> IsLoggedIn = () => false;

    /// <summary>Online: the tiers of each top-up activity that the server runs.</summary>
    public Func<List<List<PayRewardInfo>>> ServerPayTiers = () => [];

    public Func<bool> IsRuneGuideRunning = () => false;

    /// <summary>The ranked match being played; none during any other kind of battle.</summary>
    public IRankedMatch? RankedMatch;

    /// <summary>A transaction has ended, and the file does not have it yet: for the tools that look for half actions.</summary>
    internal Action? Committed;

    /// <summary>A fault that the player must know of. What is said before anybody listens waits for the first listener.</summary>
    public event Action<string> Notice
    {
        add
        {
            notice += value;
            while (untold.TryDequeue(out string? text)) Guard.Run(value, text);
        }
        remove => notice -= value;
    }

    internal void Notify(string text)
    {
        if (notice == null) untold.Enqueue(text);
        else Guard.Run(notice, text);
    }
}

/// <summary>What the save records of a ranked match after each round.</summary>
public interface IRankedMatch
{
    int Round { get; }

    /// <summary>Fills the record's lists with the present standings.</summary>
    void Describe(BattleRecordInfo record);
}

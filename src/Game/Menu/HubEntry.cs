namespace Lampshore.Game;

/// <summary>Where the button of an entry stands. The first three are the rows that the arrows walk.</summary>
public enum HubPlace
{
    Far,
    Near,
    Dock,

    /// <summary>In a corner, for the pointer alone.</summary>
    Corner,

    /// <summary>In the screen of another feature; the hub only announces it.</summary>
    Elsewhere,
}

/// <summary>One feature as the hub sees it: a line of <see cref="HubEntries"/>.</summary>
/// <param name="Name">Of its button in the layout, and of its row among the features that begin locked.</param>
public sealed record HubEntry(string Name, HubPlace Place)
{
    /// <summary>Shows the feature's screen.</summary>
    public required Action Open { get; init; }

    public bool HasLock { get; init; } = true;

    /// <summary>Its own screen explains the lock.</summary>
    public bool OpensWhileLocked { get; init; }

    /// <summary>It is an isle with this building.</summary>
    public string? Figure { get; init; }

    public Func<bool>? Badge { get; init; }

    /// <summary>What its screen leaves in <see cref="GameManager.backtype"/> to have the focus come back to its button.</summary>
    public BackMainType? Marker { get; init; }

    /// <summary>Whether this player, in this mode, is to see the button.</summary>
    public Func<bool> IsOffered { get; init; } = () => true;

    public bool IsShown => Place != HubPlace.Elsewhere && IsOffered();

    public bool IsUnlocked => !HasLock || LockedButtonController.IsOpen(Name);

    public GuideInfo? Feature => GameManager.localdata.GetGuideInfoByName(Name);

    /// <summary>Its row, for one that is known to begin locked.</summary>
    public GuideInfo Lock => GameManager.localdata.KnownFeature(Name);

    /// <summary>Runs <paramref name="open"/> when the feature is unlocked, and otherwise tells the player what it takes.</summary>
    public void Enter(Action open)
    {
        if (IsUnlocked) open();
        else if (Feature is { locktype: (int)LockKind.Stage } feature)
            Ui.Notice($"通过冒险模式{GameManager.GetChallengTitle(feature.unlockcondition)}后解锁");
        else Ui.AddNoticePanel("请完成新手引导解锁！", showno: false, yesact: null);
    }
}

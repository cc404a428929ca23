namespace Lampshore.Game;

/// <summary>What a feature's condition counts; the numbers are those of <see cref="GuideInfo.locktype"/>.</summary>
public enum LockKind { Guide = 1, Level, Stage }

/// <summary>The hub's button of a feature that begins locked.</summary>
public sealed record GuideButton(int id, UiComponent button);

/// <summary>
/// Answers whether a feature is open, from the tables and the save alone, and so at any time. While there is a hub it also keeps the
/// locked look of its buttons. A question of one kind about a feature of another is a mistake: it is logged and answered "locked".
/// </summary>
public sealed partial class LockedButtonController
{
    static LockedButtonController? _instance;

    List<GuideButton> buttons = [];

    static LockedButtonController() => Runtime.Stopped += () => _instance = null;

    public static LockedButtonController GetInstance() => _instance ??= new();

    /// <summary>By the feature's name, whatever its kind.</summary>
    public static bool IsOpen(string name)
    {
        var feature = Data.GetGuideInfoByName(name);
        if (feature == null) Log.Once(LogLevel.Error, $"No feature is called '{name}', so it stays locked.");
        return feature != null && IsMet(feature);
    }

    /// <summary>The popup has presented the feature, or need not.</summary>
    public static bool IsPresented(int id) => Save.GetGuideSaveByID(id) is null or { state: 1 };

    public void InitLockedButtons(IEnumerable<GuideButton> lockable) => buttons = [.. lockable];

    public void RefreshGuideButtonLockState() => Features(LockKind.Guide).ForEach(ShowLock);
    public void RefreshLvButtonLockState() => Features(LockKind.Level).ForEach(ShowLock);
    public void RefreshChallengeButtonLockState() => Features(LockKind.Stage).ForEach(ShowLock);

    public void RefreshAllButtonLockState()
    {
        RefreshGuideButtonLockState();
        RefreshLvButtonLockState();
        RefreshChallengeButtonLockState();
        if (!App.IsInScene) MainMenu.Current?.RefreshBtnUnlock();
    }

    /// <summary>The open features that have yet to be presented or to finish their lesson, by kind and then by id.</summary>
    public List<int> CurrentUnLockButton() =>
    [
        .. Enum.GetValues<LockKind>().SelectMany(Features)
            .Where(feature => IsMet(feature) && Save.GetGuideSaveByID(feature.id) is { state: 0 } or { finish: 0 })
            .Select(feature => feature.id),
    ];

    static List<GuideInfo> Features(LockKind kind) => Data.GetGuideListByType((int)kind);

    static bool IsMet(GuideInfo feature) => (LockKind)feature.locktype switch
    {
        LockKind.Guide => Lessons.Chain.Value >= feature.unlockcondition,
        LockKind.Level => Save.account.accountlv >= feature.unlockcondition,
        _ => feature.IsOpenByStage,
    };

    static string Hint(GuideInfo feature) => (LockKind)feature.locktype switch
    {
        LockKind.Guide => $"完成引导{feature.unlockcondition}解锁",
        LockKind.Level => $"等级{feature.unlockcondition}解锁",
        _ => $"通过冒险{GameManager.GetChallengTitle(feature.unlockcondition)}后解锁",
    };

    /// <summary>An open feature keeps its locked look until it has been presented.</summary>
    void ShowLock(GuideInfo feature)
    {
        if (buttons.Find(lockable => lockable.id == feature.id)?.button is not { } button || !button.Exists()) return;
        button.Controller("lock").IsOn = !IsMet(feature) || !IsPresented(feature.id);
        button.Find<UiText>("notice")?.Text = Hint(feature);
    }
}

/*
 * Answers for, or redraws, a single feature given by lock kind and id. The questions go through
 * Find and the redraws through ShowLock. Both search just the rows of the kind asked for, so an id
 * that belongs to another kind is logged as a warning and read as locked, or leaves the buttons as
 * they were.
 */
namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class LockedButtonController
{
    public bool GetGuideBtnLockState(int id) => Find(LockKind.Guide, id) is { } feature && IsMet(feature);

    public bool GetLvBtnLockState(int id) => Find(LockKind.Level, id) is { } feature && IsMet(feature);

    public bool GetChallengeBtnLockState(int id) => Find(LockKind.Stage, id) is { } feature && IsMet(feature);

    /// <summary>
    /// A result of 0 can mean an unknown id, after the warning, as well as a row whose condition is
    /// 0.
    /// </summary>
    public int GetLvUnlockCondition(int id) => Find(LockKind.Level, id)?.unlockcondition ?? 0;

    public int GetChallengeUnlockCondition(int id) => Find(LockKind.Stage, id)?.unlockcondition ?? 0;

    public void SetGuideBtnLockState(params int[] ids) => Array.ForEach(ids, id => ShowLock(LockKind.Guide, id));

    public void SetLvBtnLockState(int id) => ShowLock(LockKind.Level, id);

    public void SetChallengeBtnLockState(int id) => ShowLock(LockKind.Stage, id);

    static GuideInfo? Find(LockKind kind, int id)
    {
        var found = Features(kind).Find(feature => feature.id == id);
        if (found != null) return found;
        Log.Warning(kind switch
        {
            LockKind.Guide => "引导解锁条件的index错误，越界了！",
            LockKind.Level => "等级解锁条件的index错误，越界了！",
            _ => "挑战解锁条件-1错误，越界了！",
        });
        return null;
    }

    void ShowLock(LockKind kind, int id)
    {
        if (Features(kind).Find(feature => feature.id == id) is { } found)
        {
            // This is the overload for a row, which returns silently if no button is registered
            // for the id.
            ShowLock(found);
            return;
        }
        Log.Warning(kind switch
        {
            LockKind.Guide => "引导按钮的index错误，越界了！",
            LockKind.Level => "等级按钮的index错误，越界了！",
            _ => "挑战按钮-1错误，越界了！",
        });
    }
}

namespace Lampshore.Tests.Tutorial;

/// <summary>Lessons over the real screens, for a player who knows all but the one under test.</summary>
public abstract class FeatureLessonTest : GameTest
{
    protected static HubEntries Entries => MainMenu.Entries;

    protected static void Unlearn(int stages, params LessonSlot[] slots)
    {
        Veteran(stages);
        Array.ForEach(slots, slot => slot.Set(0));
    }

    /// <summary>The hub has presented the feature, and its lesson is still to come.</summary>
    protected static void AwaitLesson(HubEntry entry)
    {
        Save.Atomically(() =>
        {
            Save.guidesave.Clear();
            Save.InitGuideState(0);
            foreach (int id in LockedButtonController.GetInstance().CurrentUnLockButton())
            {
                Save.UpdateGuideSaveState(id);
                if (id != entry.Feature!.id) Save.UpdateGuideSaveFinish(id);
            }
        });
    }

    protected static bool IsTaught(HubEntry entry) => Save.GetGuideSaveByID(entry.Feature!.id)!.finish == 1;

    /// <summary>Follows a lesson that must have so many lines, and leave nothing running.</summary>
    protected void FollowToEnd(int lines, bool byMouse = false)
    {
        Assert.Equal(lines, FollowLesson(byMouse).Count);
        Assert.Empty(GuideBase.Running);
        Assert.False(UIControlG.IsOnGuideControl);
    }

    protected void FollowPages(int pages)
    {
        for (int page = 0; page < pages; page++)
        {
            Assert.NotNull(NextPage());
            Host.Press(Key.Return);
        }
    }
}

namespace Lampshore.Game;

/// <summary>
/// Sorting orders on the UI root; higher lies in front. Ordinary screens have 0 and lie in the order in which they opened.
/// </summary>
public static class UiOrder
{
    public const int Flights = 200, Rewards = 201, LevelUp = 202, MasterNotice = 497, AchievementNotice = 500,
        Loading = 498, Lesson = 498, Dialog = 499, Finger = 499, FocusFrame = 500,
        Bubble = 500, MailTip = 500, AutoPlayTip = 501, Toast = 502, Marquee = 503, ServerWait = 1000;
}

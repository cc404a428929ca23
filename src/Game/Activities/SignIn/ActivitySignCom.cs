namespace Lampshore.Game;

/// <summary>The newcomer's seven days. Only their popup claims one; the tab shows how far the player has come.</summary>
public sealed class ActivitySignCom(UiComponent component) : LanternPage(component)
{
    const string ChineseNum = "一二三四五六七";

    public static bool HasDaysLeft => Account.ActivitySign < Days.Count;

    static List<Reward> Days => Save.activitySignSave.rewards;

    public override void Refresh()
    {
        Hang(Days, TitleOf, day => TaskPage.StateOf(day < Account.ActivitySign, reached: false), "每天登陆都可以获得丰厚大礼哦");
        if (Days.Count > 0) Exhibit(Days[^1], TitleOf(Days.Count - 1));
    }

    /// <summary>Grants the next day's reward at once, and then lights its lantern.</summary>
    public void GetReward(Action done)
    {
        int day = Account.ActivitySign;
        Refresh();
        Save.Atomically(() =>
        {
            Save.UpdateActivitySignCan(false);
            if (!HasDaysLeft) return;
            Save.UpdateActivitySignCount(add: true);
            if (Days[day].type != RewardType.Box) Grant.Give([Days[day]]);
        });
        if (day == Account.ActivitySign)
        {
            done();
            return;
        }
        Exhibit(Days[day], TitleOf(day));
        Lantern(day).Controller("c1").Index = (int)ClaimState.Claimable;
        Lantern(day).Transition("t0").Play(() =>
        {
            Lantern(day).Controller("c1").Index = (int)ClaimState.Claimed;
            Audio.PlaySound("ui/mission");
            Ui.RefreshAccount();
            done();
        });
    }

    static string TitleOf(int day) => $"第{ChineseNum[day]}天";
}

/*
 * Gives the market's tests their common start, short ways to its screen, and builders for activity
 * replies. The builders nest: Gift or Coins go into Item, Item into Activity, and Serve writes the
 * whole as JSON and hands it straight to ActivityReply.Apply, with no network between. The names
 * in the anonymous objects are the reply's field names, so renaming one changes what the game
 * reads.
 */
using System.Text.Json;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Activities;

/// <summary>A veteran, the market's screen, and replies in the activity server's form.</summary>
public abstract class ActivityTest : GameTest
{
    protected ActivityTest() => Staging.Veteran();

    protected static ActivityPanel Market => ActivityPanel.Current;
    protected static NetData Net => GameManager.netdata;
    protected static UiComponent Page => Market.Page.gcom;

    protected static bool Badge(ActivityPanelType tab) => Market.GetButtonCom(tab)!.Controller("redPoint").IsOn;

    /// <summary>
    /// Adds the difference, which may be negative: with 80 held and 50 wanted it adds -30.
    /// </summary>
    protected static void SetDiamonds(int count) => Save.AddDiamond(count - Account.diamond);

    protected static void GoOnline()
    {
        GameManager.gamenettype = GameNetType.INTERNET;
        Save.ClearPayRewardTask();
    }

    /// <summary>
    /// What extra means depends on the activity; a rebate, for one, takes it as the payment its
    /// tier needs.
    /// </summary>
    protected static object Gift(RewardType kind, int count, int extra = 0, int id = 0) =>
        new { type_id = (int)kind, targetid = $"{id}", num = count, extravalue = extra };

    protected static object Coins(int count, int extra = 0) => Gift(RewardType.Coin, count, extra);

    protected static object Item(int target, params object[] rewards) => new { MissionTarget = target, asw = rewards };

    protected static object Activity(NetActivityType type, params object[] items) => Activity(type, days: 3, items);

    /// <summary>It began at the first start.</summary>
    protected static object Activity(NetActivityType type, int days, params object[] items)
    {
        // FirstStart is local time at UTC+8, so the epoch is taken as 08:00 to get Unix seconds.
        // With days at 0 the period ends as it begins.
        long start = (long)(FirstStart - new DateTime(1970, 1, 1, 8, 0, 0)).TotalSeconds;
        return new { type_id = (int)type, note = "灯节[b同乐", start_time = start, end_time = start + days * 86400, acttype = 2, asws = items };
    }

    protected static void Serve(params object[] activities) =>
        Assert.True(ActivityReply.Apply(JsonSerializer.Serialize(new { status = true, data = activities })));

    /// <summary>
    /// Ends with the focus on the tab's button, from where the tests go on by keys.
    /// </summary>
    protected void OpenMarket(ActivityPanelType tab)
    {
        if (MainMenu.Current == null) OpenHub();
        Choose(MainMenu.Current!.ButtonOf(MainMenu.Entries.Activities));
        Settle();
        MoveTo(Market.GetButtonCom(tab)!);
    }

    /// <summary>Presses the button, and backs out of all that follows.</summary>
    protected void Press(UiObject button)
    {
        var screen = Front;
        Choose(button);
        BackTo(screen);
    }

    /// <summary>The player is told once, and the tab goes.</summary>
    protected void AssertEnds(ActivityPanelType tab, string told)
    {
        // The end is noticed while the host runs, not when Clock is set. Once the message is
        // closed, the focus must land on the first tab still shown.
        Host.Step(2);
        Assert.Equal(told, FrontName);
        Keys(Key.Escape);
        Assert.Same(Market, Front);
        Assert.DoesNotContain(tab, Market.ShownTabs);
        Assert.Same(Market.GetButtonCom(Market.ShownTabs.First()), Focused);
    }
}

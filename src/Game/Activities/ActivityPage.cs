namespace Lampshore.Game;

/// <summary>What a tab of the activities shows. It keeps no state of its activity: that is in the save.</summary>
public abstract class ActivityPage : GPanelBase
{
    protected const string Over = "活动已结束";

    protected ActivityPage(UiComponent component)
    {
        Init(component);
        control = ControlUITVG.On(gcom);
    }

    /// <summary>The activity's time is up, or the server has withdrawn it.</summary>
    public virtual bool HasEnded => false;

    protected static Account Account => Save.account;

    /// <summary>Its tab has been chosen, for the first time or again.</summary>
    public virtual void Selected() => Refresh();

    /// <summary>Shows the save anew, and leaves the focus where it is.</summary>
    public abstract void Refresh();

    /// <summary>Runs in every frame while its tab is chosen and its activity has not ended.</summary>
    public virtual void Tick() { }

    /// <summary>Clears an ended activity out of the save.</summary>
    /// <returns>What the player is told.</returns>
    public virtual string End() => Over;

    internal static void Report(string purchase) => StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.Activity, purchase);

    /// <summary>A price in diamonds, to stand in a question.</summary>
    protected static string Diamonds(int price) =>
        GameManager.GetIconUbb(RewardType.Diamond, scale: 90) + GameManager.Digits($"x{price}");

    protected void ShowTime(string text) => gcom.Text("booth.time").Text = text;

    /// <summary>When the rewards that are on screen close, the focus is on the tab: what the page offers next has to be paid for.</summary>
    protected void LeaveAfterRewards() => control.fromUI?.SetLastSelcetUITV(control.fromUI);

    /// <summary>Puts a reward on the stage, in large.</summary>
    protected RewardItem Exhibit(Reward reward, string caption)
    {
        gcom.Text("stage.caption").Text = caption;
        gcom.Component("stage").Title = reward.GetName();
        return RewardItem.On(gcom.Component("stage.prize"), reward, RewardForm.Counted, named: false);
    }
}

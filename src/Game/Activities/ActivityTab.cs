/*
 * Holds the table from which ActivityPanel builds its tabs. The panel filters All by Runs when it
 * is initialised, calls MakePage the first time a tab is shown, and asks Badge again on each
 * update; an entry without a Badge never shows a mark. The Description texts of the enum become
 * the tab titles.
 */
using System.ComponentModel;
using static Lampshore.Game.ActivityPanelType;
using static Lampshore.Game.RedPointState;

namespace Lampshore.Game;

/// <summary>
/// The numbers matter: ActivityPanel sets the button's "type" controller to the value less one, so
/// Lotto gives 0 and signIn gives 8. Inserting or moving a member shifts those after it. The order
/// of the tabs comes from ActivityTab.All instead.
/// </summary>
public enum ActivityPanelType
{
    [Description("夺宝奇兵")] Lotto = 1,
    [Description("累计充值")] Pay,
    [Description("充值返利")] BackReward,
    [Description("狂欢礼包")] Carnival,
    [Description("限时橙卡")] Orange,
    [Description("金币消耗")] CoinCost,
    [Description("钻石消耗")] DiamondCost,
    [Description("新手七日")] ActivitysignIn,
    [Description("每日签到")] signIn,
}

/// <summary>One activity as its screen sees it.</summary>
/// <param name="Layout">The page's component in the package "Activity".</param>
/// <param name="Runs">The tab is there for this player.</param>
public sealed record ActivityTab(
    ActivityPanelType Type, string Layout, Func<UiComponent, ActivityPage> MakePage, Func<bool> Runs, Func<bool>? Badge = null)
{
    /// <summary>In the order of the tabs.</summary>
    public static readonly ActivityTab[] All =
    [
        new(Lotto, "lottoCom", view => new LottoPanel(view), () => LottoDraw.Runs, GetLottoState),
        new(Pay, "paycom", view => new PayRewardPanel(view), () => Save.payrewardsaves.Count > 0, GetPayRewardState),
        new(BackReward, "activitybackrewardcom", view => new RebatePage(view), () => RebatePage.Runs, GetBackRewardState),
        new(Carnival, "carnivalcom", view => new CarnivalActivityPanel(view), () => CarnivalPack.Runs),
        new(Orange, "orangeactivitycom", view => new OrangeActivityPanel(view), () => OrangeOffer.Current != null, GetOrangeState),
        new(CoinCost, "coinCom", view => new MouldDataPanel(view, isCoin: true), () => Save.coinCostSaves.Count > 0, GetCoinCostState),
        new(DiamondCost, "diamondCom", view => new MouldDataPanel(view, isCoin: false), () => Save.diamondCostSaves.Count > 0,
            GetDiamondCostState),
        new(ActivitysignIn, "activitysigncom", view => new ActivitySignCom(view), () => ActivitySignCom.HasDaysLeft),
        new(signIn, "signInCom", view => new SignInComponent(view), () => true, GetSignInState),
    ];
}

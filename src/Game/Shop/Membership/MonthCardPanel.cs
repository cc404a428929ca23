/*
 * Takes a purchase from the button through a question (Ask) and the payment call (Pay) to a
 * message of success (Welcome), which itself refreshes no screen. AfterBuy is static and brings
 * the other screens up to date once the membership is granted, whether or not this panel is open.
 * RefreshState redraws the status and the end time, both in Init and after a purchase outside
 * battle.
 */
using System.Globalization;

namespace Lampshore.Game;

/// <summary>Sells the membership, and tells a member how long it lasts.</summary>
public sealed class MonthCardPanel() : ScreenPanel<MonthCardPanel>("monthcard", "MonthCardPanel")
{
    readonly PayProp product = Rivizide.GetInstance().GetMonthCardPayProp();

    /// <summary>The membership's last day counts in full.</summary>
    public static DateTime End => Save.account.monPassExpTime.Date.AddDays(1);

    /// <summary>A membership has been granted. Screens that are not named here look again when they get the focus.</summary>
    public static void AfterBuy()
    {
        // Passes -1 when no box detail is open.
        Save.BoxLineUp(BoxDetailPanel.Current?.Slot ?? -1);
        BoxListPanel.Current?.RefushBoxUi();
        // During a battle the player gets the VIP flag, the ready cards redraw and this panel
        // closes; the return then skips the menu refreshes below.
        if (BattlePanel.Current is { } battle)
        {
            BattleField.mine?.player.isvip = true;
            battle.readyherolist.ForEach(cell => cell.Refresh());
            Current?.CloseAtOnce();
            return;
        }
        MainMenu.StartMonthlyPassRemainTimeCountdown();
        ShopPanel.Current?.SetMonthlyPassBuyState(hasBuy: true);
        ShopPanel.Current?.RefreshMemberBoxRedPoint();
        Ui.RefreshAccount();
        Current?.RefreshState();
        CardGroupPanel.RefreshDeckViews();
        MissionPanel.Current?.boxTaskPanel?.RefreshVipReward();
    }

    /// <param name="showTip">The player has tried to buy something that is for members.</param>
    public void Open(bool showTip)
    {
        Show(true);
        if (showTip) gcom.Transition("tip").Play();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        checkPay = true;
        // Opening this screen uses up the hub's membership prompt, as closing PushPanel does.
        MainMenu.Current?.showMonthCard = false;
        gcom.Text("body.price").SetVar("price", $"{product.ExchangePrice}");
        gcom.Text("body.price").SetVar("unit", product.ExchangeName);
        gcom.Text("body.n51").SetVar("day", Rivizide.GetMonthCardDayCount());
        gcom.Text("body.n69").SetVar("count", product.addDiamond);
        gcom.Text("body.n69").SetVar("copies", PayProp.MemberCardCopies);
        MonthCardItem.Render(gcom.Component("body.card"), needShow: false);
        SetFocusRow(Bind("body.SureBtn", Ask)).backBtn = Bind("body.CloseBtn", Close);
        RefreshState();
    }

    public void RefreshState()
    {
        GetController("state").IsOn = Save.IsVip();
        // End is a midnight: an expiry at 14:00 on the 3rd shows as 00:00 on the 4th. The
        // invariant culture keeps "/" and ":" from turning into local separators.
        gcom.Text("body.maturityTimeText").SetVar("time", End.ToString("yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture));
    }

    static void Welcome(PayInfo payment, PayResultInfo result)
    {
        Audio.PlaySound("ui/ui_rune_levelup");
        Ui.Inform("已获得会员所有权益");
    }

    void Ask() => Ui.AddNoticePanel($"是否花费{product.PriceText}购买会员", showno: true, Pay, isMoney: true);

    void Pay() => Rivizide.GetInstance().CallPay(product, Welcome);
}

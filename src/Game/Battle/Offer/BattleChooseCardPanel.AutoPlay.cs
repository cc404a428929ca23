using System.Collections;

namespace Lampshore.Game;

// Automatic summoning. The field decides on each step; the stall shows with the focus what is about to be pressed, and presses it.
public sealed partial class BattleChooseCardPanel
{
    const float PointingSeconds = .2f;

    IEnumerable<OfferSlot> OfferSlots => uilist.Select(card => new OfferSlot(card.info, card.RoundCanUse));

    /// <returns>Whether it was running.</returns>
    public static bool StopAutoPlay()
    {
        if (!Match.AutoHandle) return false;
        BattleManager.Mine.CancelAutoHandle();
        return true;
    }

    /// <summary>While it runs, only Back and the close button are listened to, and either stops it.</summary>
    internal void ShowAutoPlay(bool running)
    {
        AutoBtnState();
        ShowWayLeft(Arrow.Faint);
        if (running) gcom.Transition("auto").Play(times: -1);
        else gcom.Transition("auto").Stop(toEnd: true, complete: false);
    }

    internal bool AutoBuy(HeroInfo hero)
    {
        if (uilist.Find(card => card.IsAvailable && card.info == hero) is not { } card) return false;
        Focus(card);
        AutoHandle(() => ClickListItem(card));
        return true;
    }

    internal void AutoRefresh()
    {
        Focus(callbtn);
        AutoHandle(() =>
        {
            CallBtn();
            Buyer.AutoRefreshLList(OfferSlots);
        });
    }

    internal void AutoSell(Hero hero)
    {
        int slot = Buyer.readyherolist.IndexOf(hero) + 1;
        if (slot > 0) LeaveForBench(slot);
        else TeamPanel.GetInstance().OpenByTeam(grid: hero.currentgrid);
        AutoHandle(() =>
        {
            if (slot > 0) Buyer.Sell(BattleField.PriceOf(hero), hero);
            else Buyer.SellFromBoard(hero);
            TakeFocus();
        });
    }

    internal void AutoFinish()
    {
        Focus(closebtn);
        AutoHandle(() =>
        {
            Match.canauto = false;
            StopAutoPlay();
            Ui.Inform("自动召唤已完成");
            Close();
        });
    }

    /// <returns>Whether the focus had gone to the team.</returns>
    internal bool ReturnFocus()
    {
        if (HasFocus) return false;
        TakeFocus();
        return true;
    }

    static Action ByHand(Action press) => () =>
    {
        if (!Match.AutoHandle) press();
    };

    void CloseBtn()
    {
        if (!StopAutoPlay()) Close();
    }

    void AutoBtn()
    {
        if (!Match.canauto)
        {
            Ui.Notice(TooFewCoins);
        }
        else if (Save.account.firstAutohandle != 0)
        {
            StartAutoPlay();
        }
        else
        {
            BattleTipPanel.GetInstance().Open(BattleTip.Confirm, "是否使用自动召唤功能？\n（当能量不足时将自动停止）", () =>
            {
                Save.UpdateAutoHandle(1);
                StartAutoPlay();
            });
        }
    }

    void StartAutoPlay()
    {
        Ui.fingerChoose.Hide();
        HideBenchFullNotice();
        Buyer.MineAutoHandle(OfferSlots);
    }

    /// <summary>Beside the stall the mouse reaches the bench, unless the player has no say there.</summary>
    void AutoBtnState()
    {
        GetController("AutoState").Page = Match.canauto && !Match.AutoHandle ? "ready" : "off";
        gcom.Opaque = Match.AutoHandle || Match.IsTeamLocked;
    }

    void AutoHandle(Action step) => mono.StartSequence(Handle(step));

    IEnumerator Handle(Action step)
    {
        double due = Time.Real + PointingSeconds;
        while (Match.AutoHandle && Time.Real < due) yield return Wait.NextFrame;
        if (IsOpen) step();
        Match.cannext = true;
    }
}

namespace Lampshore.Game;

/// <summary>One slot of the chest row. It ends its chest's unlocking when the time has come, also what passed while it was away.</summary>
public sealed partial class BoxItem : GPanelBase
{
    const float ChestScale = 62, StickOutDistance = 29, StickOutSeconds = .2f;

    readonly BoxSave save;
    readonly float restX;

    public BoxItem(UiComponent component, BoxSave slot)
    {
        Init(component);
        save = slot;
        restX = gcom.X;
        gcom.SetClick(Click);
        mono.OnUpdate = Tick;
        Refush(needAni: false);
    }

    /// <summary>Where its chest stands.</summary>
    public UiGraph box => gcom.Graph("n14");

    internal bool IsWaitingForPlayer => save.IsReady || CanStart;

    bool CanStart => save.IsLocked && Save.IsOpening() == null;

    /// <summary>Draws, grants and counts a chest in one transaction with what marks it as opened, and shows what it held.</summary>
    /// <param name="price">None for a chest that is ready.</param>
    public static bool Open(BoxType type, Action mark, MoneyVo? price = null, string useway = "")
    {
        var grant = price == null ? Save.Atomically(Give) : Wallet.Buy(price, Give, useway);
        if (grant == null) return false;
        BoxListPanel.Current?.RefushBoxUi();
        RewardPubPanel.GetInstance().Refresh(grant.Rewards, dontsave: true, grant.Steps, type: type);
        return true;

        Grant Give()
        {
            var given = Grant.Give(ChestDraw.Of(type));
            mark();
            return given;
        }
    }

    /// <summary>Empties the slot of a chest that is not ready. Only one that is unlocking or queued has others waiting for it.</summary>
    public static void TakeEarly(BoxSave slot)
    {
        if (slot.IsUnlocking || slot.iswaiting > 0) Save.UnlockBox(slot.ID, open: true, overshoot: 0);
        else Save.FinishBox(slot.ID);
    }

    public void Refush(bool needAni)
    {
        if (save.IsEmpty)
        {
            ShowEmpty();
            return;
        }
        bool canQueue = save.IsLocked && Save.IsVip() && !Save.IsWaiting();
        GetController("c1").Page = "chest";
        GetController("c2").Page = save.IsReady ? "ready" : save.IsUnlocking ? "unlocking" : save.IsLocked ? "locked" : "queued";
        GetController("c4").Page = CanStart ? "start" : canQueue ? "queue" : "none";
        gcom.Text("n16").Text = save.type.Description();
        gcom.Text("n8").SetVar("index", save.iswaiting);
        box.Host(GameManager.InitChest(save.type, save.IsReady ? "idle1" : CanStart ? "idle3" : "idle2").Owner, ChestScale);
        StickOut(save.IsReady || save.IsLocked, needAni);
        if (save.IsUnlocking) ShowCountdown();
    }

    /// <summary>Also for a slot whose chest is still on its way.</summary>
    public void ShowEmpty()
    {
        GetController("c1").Page = "empty";
        GetController("c2").Page = "locked";
        GetController("c4").Page = "none";
        box.Host(null);
        StickOut(false, animated: false);
    }

    public void Click()
    {
        Tick(); // a chest that has just become ready must still move the queue on
        if (save.IsEmpty) Ui.Notice(MainMenu.Entries.Ranked.IsUnlocked ? "请参加棋王争霸赛获取宝箱吧" : "快去解锁棋王争霸赛获取宝箱吧");
        else if (save.IsReady) Open(save.type, () => Save.FinishBox(save.ID));
        else BoxDetailPanel.GetInstance().Open(save);
    }

    void Tick()
    {
        if (save.IsEmpty || !save.IsUnlocking) return;
        var now = TimeUtil.GetNowTime();
        if (now < save.starttime) Save.UpdateBoxStartTime(now, save.ID);
        if (!save.IsReady)
        {
            ShowCountdown();
            return;
        }
        Save.UnlockBox(save.ID, open: false, overshoot: -save.SecondsLeft);
        BoxListPanel.Current?.RefushBoxUi(needAni: true);
    }

    void ShowCountdown()
    {
        gcom.Text("n2").Text = GameManager.ClockText(TimeSpan.FromSeconds(Math.Max(0, save.SecondsLeft)));
        gcom.Text("n18").SetVar("cost", save.OpenNowPrice);
    }

    void StickOut(bool stickOut, bool animated)
    {
        float x = restX + (stickOut ? StickOutDistance : 0);
        Tween.KillAll(gcom);
        if (animated) gcom.TweenX(x, StickOutSeconds);
        else gcom.X = x;
    }
}

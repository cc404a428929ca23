namespace Lampshore.Game;

/// <summary>A won chest, which flies into the row. When that is full, it can be opened at once for diamonds or given up.</summary>
public sealed class RewardBoxPanel : WonChestPanel<RewardBoxPanel>
{
    const int IconPercent = 90, PlacesWithChest = 2, RanksPerTier = 9;

    Action? other, othersecond, hideComplete;
    bool mustopen;

    /// <param name="otheract">Marks the chest as taken; it runs in the transaction that stores or opens it.</param>
    /// <param name="otheractSecond">Runs when it has landed in its slot; <paramref name="hideComplete"/> when the row has gone.</param>
    /// <param name="mustopen">It is opened at once, for nothing.</param>
    public void Refresh(BoxType boxType, Action? otheract, Action? otheractSecond = null, bool mustopen = false,
        Action? hideComplete = null)
    {
        other = otheract;
        othersecond = otheractSecond;
        this.mustopen = mustopen;
        this.hideComplete = hideComplete;
        ShowChest(boxType, boxType.Description(), Data.GetBoxInfo((int)boxType).des);
    }

    /// <summary>The chest for a first or second place in the last ranked match. Dormant: the settlement gives its own.</summary>
    public void RefreshForPlace()
    {
        int place = Save.GetMidQuitPositionInfo(0);
        if (place is < 1 or > PlacesWithChest) return;
        var best = ((Save.account.rank - 1) / RanksPerTier) switch
        {
            2 or 3 => BoxType.GoldBox,
            4 or 5 or 6 => BoxType.DiamondBox,
            _ => BoxType.SilverBox,
        };
        Refresh(best - (place - 1), otheract: null);
        gcom.Text("rankPosition").Visible = true;
        gcom.Text("rankPosition").SetVar("position", place);
    }

    protected override void Confirm()
    {
        if (mustopen) OpenAtOnce();
        else if (Save.boxsave.Exists(slot => slot.IsEmpty)) PutIntoRow();
        else OfferToOpen();
    }

    void OpenAtOnce()
    {
        OpenBoxPanel.GetInstance().Open(boxType, act: null, other);
        CloseAtOnce();
    }

    void PutIntoRow()
    {
        int slot = Save.Atomically(() =>
        {
            int taken = Save.GetBox(boxType);
            other?.Invoke();
            return taken;
        });
        BoxListPanel.AddBox(gcom.Child("box").RootCenter, slot, othersecond, hideComplete);
        CloseAtOnce();
    }

    void OfferToOpen()
    {
        var price = new MoneyVo(MoneyVo.Diamond, GameManager.OpenNeedCost(boxType));
        string question = $"宝箱栏已满，是否花费{GameManager.GetIconUbb(RewardType.Diamond, IconPercent)}x{price.count}\n立即打开当前宝箱";
        Ui.AddNoticePanel(question, showno: true, () => Wallet.Pay(price, OpenAtOnce), defaultno: true,
            noact: () => Ui.AddNoticePanel("要放弃这个宝箱吗", showno: true, Close, defaultno: true));
    }
}

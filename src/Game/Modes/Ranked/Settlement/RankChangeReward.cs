/*
 * Shows one prize and moves it through the pages of stateCtl: from "ahead" to "reached" or
 * "waiting" when the counted total passes its score, and from "waiting" to "opened" after a paid
 * rescue. Pass drives the first step; OpenBox, Rescue and the payment drive the second. The page
 * is the only record of the state, so IsWaiting and the panel's focus both depend on it.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>A prize on the settlement's score bar. A chest that found no room can be opened here for diamonds.</summary>
public sealed class RankChangeReward
{
    const float ChestZoom = 96;

    readonly UiComponent com;
    readonly RankSettlement.Prize prize;
    readonly Controller stateCtl;
    readonly Figure? chest;
    readonly Action rescued;

    public RankChangeReward(UiComponent com, RankSettlement.Prize prize, Action rescued)
    {
        this.com = com;
        this.prize = prize;
        this.rescued = rescued;
        stateCtl = com.Controller("state");
        com.Text("scoreTarget").SetVar("score", prize.Score);
        com.Controller("type").Page = prize.Reward == null ? "chest" : "reward";
        if (prize.Reward != null)
        {
            com.Text("boxName").Text = RewardItem.On(com.Component("reward"), prize.Reward).Name;
            // A plain reward leaves chest null, which is why later uses of it check for that.
            return;
        }

        chest = GameManager.InitChest(prize.Chest, "idle2");
        // Gray until Pass finds the score reached.
        chest.Tint = chest.Tint with { GrayPhase = 1 };
        com.Graph("box").Host(chest.Owner, ChestZoom);
        com.Text("boxName").Text = prize.Chest.Description();
        PriceButton.Show(OpenButton, Price);
        OpenButton.SetClick(OpenBox);
    }

    public bool IsWaiting => stateCtl.Page == "waiting";

    public UiComponent OpenButton => com.Button("open");

    MoneyVo Price => new(MoneyVo.Diamond, GameManager.OpenNeedCost(prize.Chest));

    /// <summary>The total has been counted up to this score.</summary>
    public void Pass(int score)
    {
        // Called for every step of the count, so a slot that has left "ahead" must not hop again.
        // A prize the settlement did not grant stays as it is.
        if (!prize.IsReached || score < prize.Score || stateCtl.Page != "ahead") return;
        stateCtl.Page = prize.NeedsRescue ? "waiting" : "reached";
        chest?.Tint = chest.Tint with { GrayPhase = 0 };
        com.Transition("hop").Play();
    }

    void OpenBox()
    {
        if (IsWaiting) Wallet.Ask($"是否消耗钻石<img src='ui://Lib/diamond' width=75% height=75% />x{Price.count}\n立即打开宝箱", Price, Rescue);
    }

    void Rescue()
    {
        Grant? grant = null;
        // The question may have stood open for a while, so the state is checked again before
        // anything is paid.
        if (!IsWaiting) return;
        // Open fills grant during the payment, and the lines below rely on that. If Pay returns
        // false, the chest keeps waiting and can be tried again.
        if (!Wallet.Pay(Price, Open, "savebox")) return;
        StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.BoxRescue, prize.Chest.Description() + "(拯救)");
        // Must change before rescued runs, as that rebuilds the focus from the slots still
        // waiting.
        stateCtl.Page = "opened";
        chest?.Play("open3");
        rescued();
        RewardPubPanel.GetInstance().Refresh(grant!.Rewards, dontsave: true, grant.Steps);

        void Open()
        {
            Save.CheckTaskByType(TaskType.OpenBoxDiamondSpeedUp, 1);
            grant = Grant.Give(ChestDraw.Of(prize.Chest));
            RewardPubPanel.CountOpening(prize.Chest);
        }
    }
}

namespace Lampshore.Game;

/// <summary>Offers to clear a mastered stage once or ten times without playing it. It stays open under the sweep, for another.</summary>
public sealed class ChallengeCleanDetailPanel() : ScreenPanel<ChallengeCleanDetailPanel>("main", "ChallengeCleanDetailPanel")
{
    const int Many = 10;

    ChallengeLevelInfo info;
    EquipMaterialItem? materialItem;

    /// <summary>The number of sweeps whose cost is shown.</summary>
    int currentCount = 1;

    /// <param name="ischallengeopen">It comes from the stage's detail, to which the world map then returns.</param>
    /// <param name="materialItem">The material that the player is collecting, if any.</param>
    public void Open(ChallengeLevelInfo info, bool ischallengeopen, EquipMaterialItem? materialItem = null)
    {
        this.info = info;
        this.materialItem = materialItem;
        Show(true);
        if (ischallengeopen) MapScenePanel.Current?.ReopenStage(info.id, info.IsHard);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: false, canbeHiden: false);
        WaitsForLevelUp = true;
        gcom.Text("stageName").Text = info.Title;
        gcom.Text("costpowercount").Text = $"{info.powercost}";
        gcom.Text("coststicketcount").Text = $"{info.sticket}";
        StageRewards.ShowDrops(gcom.List("rewardList"), info, StageRewards.LikelyWhenHard);

        SetFocusRow(BindCount("startButtonone", 1), BindCount("startButtonten", Many)).backBtn = Bind("CloseBtn", Close);
        control.onPanelBack = RefreshData;
        RefreshData();
    }

    public void RefreshData()
    {
        ShowStock("currentPowerBeforeText", "currentPowerAfterText", Save.account.power, info.powercost);
        ShowStock("before", "end", Save.account.Sticket, info.sticket);
    }

    public void Clean(int count)
    {
        if (!StageCosts.CheckPower(count * info.powercost)) return;
        if (!StageCosts.CheckTickets(count * info.sticket, "扫荡券不足")) return;
        int held = materialItem == null ? 0 : EquipMaterialItem.Held(materialItem.materialId);
        var sweep = Sweep.Pay(info, count);
        Ui.RefreshAccount();
        RefreshData();
        StartCleanPanel.GetInstance().Open(sweep, materialItem, held);
    }

    UiComponent BindCount(string name, int count)
    {
        var button = Bind(name, () => Clean(count));
        UIManager.AddTvBtnG(button).Preview(() =>
        {
            currentCount = count;
            RefreshData();
        });
        return button;
    }

    void ShowStock(string before, string after, int stock, int cost)
    {
        int left = stock - currentCount * cost;
        gcom.Text(before).Text = $"{stock}";
        gcom.Text(after).Text = StageCosts.RedIf(left < 0, left);
    }
}

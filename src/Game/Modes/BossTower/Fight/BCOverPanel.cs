namespace Lampshore.Game;

/// <summary>The result of a fight in the tower: what it has paid, or who still stands in the way. Leaving it ends the battle.</summary>
public sealed class BCOverPanel() : ScreenPanel<BCOverPanel>("BossChallenge", "BCOverPanel")
{
    public void Open(BCRoundSave currentround, TowerResult type)
    {
        bool won = type != TowerResult.Lost;
        var paid = won ? TowerRun.PayFight(currentround) : null;
        PausePanel.Current?.CloseAtOnce();
        Ui.CloseAllNoticePanel();
        Show(true);

        SetControllerState("c1", (int)type);
        if (paid != null) RewardItem.Fill(gcom.List("reward"), Reward.Merged(paid.Rewards));
        else BCReadyIcon.FillEnemies(gcom.List("rival"), currentround);
        RoundOverPanel.Announce(gcom.Graph("banner"), won);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        var sure = Bind("sure", () => RoundOverPanel.LeaveBattle(this));
        SetFocusRow(sure).backBtn = sure;
    }

    protected override void Closed() => Audio.SetVolume(volumLevel.Nomrl);
}

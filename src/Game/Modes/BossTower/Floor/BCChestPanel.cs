/*
 * Opens a floor's chest and shows what was in it. Open grants the rewards first and then displays
 * them, so closing the game on this panel does not depend on the button. The button closes the
 * panel and runs the caller's action.
 */
namespace Lampshore.Game;

/// <summary>The chest behind a floor's boss. What it holds is the player's as it opens.</summary>
public sealed class BCChestPanel() : ScreenPanel<BCChestPanel>("BossChallenge", "BCChestPanel")
{
    public const float ZoomOnMap = 200;

    const float Zoom = 270;

    public static BoxType Kind => TowerRun.IsLastFloor ? BoxType.DiamondBox : BoxType.GoldBox;

    /// <param name="act">Runs when the player has confirmed.</param>
    public void Open(BCRoundSave currentround, Action act)
    {
        var grant = TowerRun.OpenChest(currentround);
        Ui.CloseAllNoticePanel();
        Show(true);
        GetController("c1").IsOn = TowerRun.IsLastFloor;
        RewardItem.Fill(gcom.List("reward"), grant.Rewards).ForEach(item => item.Form = RewardForm.Named);
        AdventureLooks.Stand(gcom.Graph("chest"), GameManager.InitChest(Kind, "open", loop: false), Zoom);
        Bind("sure", () =>
        {
            // Closed before the action, which may close the map or open the next panel.
            CloseAtOnce();
            act();
        });
        ResultSounds.Play("battle/dg_clear");
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        // Going back presses the same button, so the caller's action cannot be skipped that way.
        SetFocusRow(gcom.Child("sure")).backBtn = gcom.Child("sure");
    }

    protected override void Closed()
    {
        Audio.SetVolume(volumLevel.Nomrl);
        Ui.RefreshAccount();
    }
}

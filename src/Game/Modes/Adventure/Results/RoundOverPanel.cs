namespace Lampshore.Game;

/// <summary>The result of a battle that the run survives, or of a practice. Leaving it ends the battle.</summary>
public sealed class RoundOverPanel() : ScreenPanel<RoundOverPanel>("Challenge", "RoundOverPanel")
{
    const float BannerZoom = 120;

    /// <param name="hp">Like <paramref name="coin"/>, it is the round map's to show.</param>
    /// <param name="rewardcoin">The coins that the next round brings.</param>
    public void Open(int hp, int coin, int rewardcoin, bool iswin)
    {
        PausePanel.Current?.CloseAtOnce();
        Ui.CloseAllNoticePanel();
        Show(true);
        GetController("c1").Page = iswin ? "won" : "lost";
        GetController("c2").IsOn = rewardcoin > 0;
        gcom.Text("rewardcoin").Text = $"获得<img src='ui://sjk2lohrmqzrvpnkga' width='80%' height='80%'/>x{rewardcoin}";
        Announce(gcom.Graph("n25"), iswin);
        Guide01.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        var close = Bind("CloseBtn", () => LeaveBattle(this));
        SetFocusRow(close).backBtn = close;
    }

    protected override void Closed() => Audio.SetVolume(volumLevel.Nomrl);

    /// <summary>The banner and the sound of a fight's end.</summary>
    internal static void Announce(UiGraph place, bool won)
    {
        var banner = GameManager.InitUISkeleton("winfail", null, BannerZoom, won ? "UI_win" : "UI_fail");
        AdventureLooks.Stand(place, banner, BannerZoom).Perform(won ? "win" : "fail");
        ResultSounds.Play(won ? "battle/ui_dragon_level_up" : "ui/GiveUpB");
    }

    /// <summary>The hub's return marker leads on to where the battle was started.</summary>
    internal static void LeaveBattle(GPanelBase result)
    {
        result.CloseAtOnce();
        BattleManager.GetInstance().EndBattle();
        LoadingPanel.OnlyUnloadScene();
        UIControlG.CloseAllButHub();
        MainMenu.GetInstance().Show(true);
    }
}

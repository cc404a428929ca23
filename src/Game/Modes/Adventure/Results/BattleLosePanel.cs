/*
 * Shows a lost run and leads back to the hub, directly or by a shortcut. Show silences the fight
 * and Init builds the grid of buttons from the shortcuts table. Follow leaves the destination in
 * App.backtype and a hero in the hub's SkipCardID, then takes the same way out as the back button,
 * CloseHandle.
 */
namespace Lampshore.Game;

/// <summary>The run is lost. Back at the inn's counter, the hostess has a menu of ways to get stronger.</summary>
public sealed class BattleLosePanel() : ScreenPanel<BattleLosePanel>("battlelose", "ChallengeLosePanel")
{
    const int Columns = 3;
    const float CommanderZoom = 200;

    /// <summary>In the order of the grid. Only the summons are left for the hub to refuse.</summary>
    static readonly Shortcut[] shortcuts =
    [
        new("heroget", "CallBtn", BackMainType.SkipShop, IsChecked: false),
        new("heroup", "HeroBtn", BackMainType.SkipCard, Suits: RedPointState.CanLevelUp),
        new("awake", "HeroBtn", BackMainType.SkipCardAwake, Suits: CardGrowth.CanAwaken),
        new("chessup", "ChessPlayerBtn", BackMainType.SkipChessPlayer),
        new("heroadvance", "HeroBtn", BackMainType.SkipCardAdvance, Suits: card => card.CanUp()),
        new("rune", "RuneOnBtn", BackMainType.SkipRune),
    ];

    /// <summary>It reads the run, which is cleared right afterwards.</summary>
    public override void Init(UiComponent component)
    {
        base.Init(component);
        OpenAlphaAnim = true;
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var back = Bind("BackBtn", CloseHandle);
        // Six shortcuts make two rows of three, and the back button fills the whole third row, so
        // that going down from any column reaches it.
        control = ControlUITVG.On(gcom).Fill(Columns, [.. shortcuts.Select(BindShortcut), .. Enumerable.Repeat(back, Columns)], startX: 1);
        control.backBtn = back;

        var run = AdventureRun.Run;
        gcom.Text("stageName").Text = $"{Data.KnownLevel(run.BigLevel, run.IsHard).Title} · 止步第 {Save.GetUnLockCurrentRound()} 回合";
        AdventureLooks.StandCommander(gcom.Graph("commander"), run.chessplayer, CommanderZoom).Play("dead");
        gcom.Graph("npc").Figure?.Perform("serve");
    }

    public override void Show(bool show)
    {
        if (show)
        {
            PausePanel.Current?.CloseAtOnce();
            Ui.CloseAllNoticePanel();
            ResultSounds.Play("battle/shibai");
            // Must follow Play, which lowers the volume; this sets it to normal again. The other
            // way round, the defeat music would stay low.
            ResultSounds.EndFightMusic(won: false);
        }
        base.Show(show);
    }

    UiComponent BindShortcut(Shortcut shortcut)
    {
        var button = Bind(shortcut.Button, () => Follow(shortcut));
        // The summons' button shows its lock too, although Follow lets a press on it through.
        button.Controller("c2").IsOn = LockedButtonController.IsOpen(shortcut.Feature);
        return button;
    }

    void Follow(Shortcut shortcut)
    {
        if (shortcut.IsChecked && !LockedButtonController.IsOpen(shortcut.Feature))
        {
            Ui.Notice($"通过冒险模式{GameManager.GetChallengTitle(Data.KnownFeature(shortcut.Feature).unlockcondition)}后解锁");
            return;
        }
        App.backtype = shortcut.Target;
        // 0 stands for no particular hero. Both values have to be set before CloseHandle, which
        // brings up the hub.
        MainMenu.GetInstance().SkipCardID = shortcut.Suits == null ? 0 : CardMenuPanel.FirstWho(shortcut.Suits);
        CloseHandle();
    }

    /// <summary>
    /// The battle is ended and its scene unloaded before the hub is shown, and other screens are
    /// closed first so that none is left over it.
    /// </summary>
    void CloseHandle()
    {
        Close();
        BattleManager.GetInstance().EndBattle();
        LoadingPanel.OnlyUnloadScene();
        UIControlG.CloseAllButHub();
        LoadingPanel.GetInstance().LoadingFake(() => MainMenu.GetInstance().Show(true), next: MainMenu.GetInstance());
    }

    /// <param name="Suits">Of a shortcut to a hero: whom it is of use to right now.</param>
    sealed record Shortcut(string Button, string Feature, BackMainType Target, bool IsChecked = true, Func<HeroSave, bool>? Suits = null);
}

using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// The screen that lies over the boards for the whole of a battle (docs/battle-screen.md). It shows one field, and runs nothing:
/// the rules call it through <see cref="LiveBattleScreen"/>. This file holds its life; each of the others holds one concern.
/// </summary>
public sealed partial class BattlePanel() : ScreenPanel<BattlePanel>("battle", "BattlePanel", stacking: Stacking.Root)
{
    /// <summary>A unit so far beyond the screen's edge may still reach into it.</summary>
    const float ViewMargin = 200;

    const string LastSecond = "last second of the preparation";

    public UiComponent self, HeroDetial, heroStatusCollection;
    public BattleHeroDetialPanel info;

    /// <summary>The match is decided, and its results have the screen.</summary>
    public bool IsFrozen { get; private set; }

    /// <summary>Labels and status bars rest here between their uses.</summary>
    internal UiPool Pool { get; } = new();

    /// <summary>
    /// The heroes on the screen are the player's to move and sell now. In a test battle those of every field are, unless the computer
    /// plays it: that would sell a hero from under an open menu.
    /// </summary>
    public static bool CanArrange =>
        BattleField.current is { progress: RoundProgress.PREPARE, hp: > 0 }
        && (Viewed == Mine || Match.battletype == BattleType.BattleTest && !Match.isAI);

    internal static bool IsForDevelopers => TestBuild.IsOn;

    static BattleManager Match => BattleManager.GetInstance();
    static BattleField Mine => BattleManager.Mine;
    static BattleField Viewed => BattleManager.Viewed;
    static bool IsOfferOpen => BattleScreen.Current.IsOfferOpen;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        self = gcom.Component("self");
        heroStatusCollection = gcom.Component("HeroStatusCollection");
        HeroDetial = gcom.Component("n94");
        info = new BattleHeroDetialPanel();
        info.Init(HeroDetial);

        UiObject[] overBoard = [heroStatusCollection, Numbers, Words, gcom.Child("herocount"), gcom.Child("rivalcount")];
        foreach (var thing in overBoard) thing.Roams = true;

        InitDisplay();
        InitButtons();
        InitTables();
        InitBench();
        InitTestAids();
        gcom.Add<BoardPointer>();
        mono.OnLateUpdate = Follow;
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (!show) return;
        Audio.ChangeBGM("bgm_dungeon_ready");
        RollMessagePanel.Current?.Dispose(); // what still runs from the menus would cover the top bar
    }

    public override void Dispose()
    {
        if (gcom.Exists()) HideTipArrow();
        Pool.Clear();
        UIControlG.ReleaseKeys(CurtainFalls);
        UIControlG.ReleaseKeys(LastSecond);
        UIControlG.CanResponseKeyControlUITVNoBack = true;
        base.Dispose();
    }

    /// <summary>Keeps keys and pointer off the screen, or lets them on again.</summary>
    public void BlockInput(bool blocked)
    {
        blocked |= IsFrozen;
        control.StopReceivingTouch = controlright.StopReceivingTouch = controlreadyhero.StopReceivingTouch = blocked;
        if (blocked) controlright.WakesAt = Time.Real;
        gcom.Touchable = !blocked && GameConfig.GetInstance().touchable;
    }

    /// <summary>The last second of a preparation takes no keys, until its fights begin or the match is over.</summary>
    public void HoldLastSecond(bool hold)
    {
        if (hold && !IsFrozen) UIControlG.HoldKeys(LastSecond);
        else UIControlG.ReleaseKeys(LastSecond);
    }

    public void ControlSetNull()
    {
        IsFrozen = true;
        HoldLastSecond(false);
        controlright.showChooseBtn(false);
        HideTipArrow();
        BlockInput(true);
    }

    /// <summary>Closes all that lies over the screen, and gives the focus to the bar.</summary>
    public void CloseAllAbove()
    {
        Ui.CloseAllNoticePanel();
        LiveBattleScreen.ClosePreparation();
        EquipListPanel.Current?.Open(false, Match.IsAdventure, true);
        foreach (var panel in UIControlG.OpenPanels().OfType<ScreenPanel>().Where(panel => panel != this)) panel.CloseAtOnce();
        if (IsOnBench) FocusBar();
        ShowHeroDetial(null);
    }

    internal static bool IsInView(Vector3 world) =>
        Math.Abs(Camera.Main.WorldToScreen(world).X - Screen.Width / 2f) < Screen.Width / 2f + ViewMargin;

    /// <summary>What stands over the board keeps up with its units and the camera.</summary>
    void Follow()
    {
        if (BattleField.current == null) return;
        RefreshHeroStatusUis();
        FollowSigns();
        FitToPhase();
        roundNoteGroup.Alpha = Ui.simplenoticeList.Count > 0 ? 0 : 1; // a toast takes its place
        if (IsForDevelopers) RefreshReadOuts();
    }
}

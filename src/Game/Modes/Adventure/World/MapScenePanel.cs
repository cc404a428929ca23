using static Lampshore.Game.AdventureRun;

namespace Lampshore.Game;

/// <summary>
/// The world map (docs/adventure.md): one scene at a time, with its stages along a road. Left and right walk the stages that matter, up
/// and down change the scene. What happens when the player comes back to it is in its other file.
/// </summary>
public sealed partial class MapScenePanel() : ScreenPanel<MapScenePanel>("Challenge", "MapScenePanel")
{
    const int Slots = 20, NoStage = -1;
    const int LastStageWithArrow = 9, DifficultyLessonStage = 3;
    const float GateZoom = 80, BarSeconds = .3f;

    /// <summary>One for each stage of the scene that is shown.</summary>
    public readonly List<NewLevelItem> items = [];

    public readonly List<RewadBoxItem> RewadBoxs = [];

    /// <summary>It was opened from the hub's button, and not on the way back from a battle.</summary>
    public bool mainonclikopen;

    ScrollPane ComScrollPane;
    UiComponent top, down, start;
    AccountUI accountUi;

    public int SceneIndex { get; private set; } = 1;

    MapSceneInfo Scene => Data.mapscenes.Known(SceneIndex);

    /// <summary>The stage's place that has the focus, from 1; 0 for the gate back to the inn.</summary>
    int Column => control.nowX;

    public void Open()
    {
        mainonclikopen = true;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("CloseBtn", Close);
        control.upAction = Up;
        control.downAction = Down;
        control.leftAction = Left;
        control.rightAction = Right;
        control.onPanelBack = OnPanelBack;
        mono.OnUpdate = RunDueChecks;

        top = Bind("top", Up);
        down = Bind("down", Down);
        ComScrollPane = gcom.Component("Background").Scroll;
        accountUi = Ui.AddAccountBar(gcom.Component("account"));
        for (int i = 0; i < SceneRewardState.Boxes; i++) RewadBoxs.Add(new(gcom.Component($"box{i}"), i));

        if (mainonclikopen) MoveToNewestStage();
        SceneIndex = Data.GetMapSceneInfo(Run.SceneID)?.id ?? NewestScene;
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (!show) return;
        Audio.ChangeBGM("BGM_MAIN_MAP");
        App.backtype = BackMainType.Challenge;
        Refresh(SceneIndex);
        if (Guide01.IsRunning) App.CheckGuide();
    }

    /// <summary>Shows the stage's scene with the focus on that stage.</summary>
    public void ChooseItem(int id) => Refresh(Data.GetCurrentUnlockScene(id), itemid: id);

    public void OnClickItemByID(int id, bool ishard)
    {
        isopengain = null;
        items.Find(item => item.LevelID == id)?.onclickopoen(ishard);
    }

    /// <param name="index">The scene.</param>
    /// <param name="nocheck">See <see cref="CheckBox"/>.</param>
    /// <param name="itemid">The stage to focus, if not the one that the player is at.</param>
    public void Refresh(int index, bool nocheck = true, int itemid = NoStage)
    {
        SceneIndex = index;
        ShowScene();
        RefreshRedPoint();
        RefreshBox(ani: false);
        RefreshAccountUI();

        var chosen = FirstChoice(itemid);
        control.Fill(int.MaxValue, [start, .. items.Select(item => item.gcom)], startX: chosen.index);
        Center(chosen.gcom, animated: false);
        BattleLoading();
        CheckBox(nocheck);
    }

    /// <summary>Stamina is not mentioned before it is asked for.</summary>
    public void RefreshAccountUI()
    {
        accountUi.Refresh();
        accountUi.gcom.Visible = Save.GetLastedClearLevelId() > 0 && GameManager.TeamChooseUnlock();
    }

    /// <summary>Marks the stage whose run is under way.</summary>
    public void BattleLoading()
    {
        bool isShown = IsUnderWay && (Lessons.Chain.Value > ChainState.FirstFight || Run.BigLevel != 1);
        foreach (var item in items) item.GetController("battleloading").IsOn = isShown && item.LevelID == Run.BigLevel;
        RefreshTipArrowState();
    }

    /// <summary>An arrow shows a beginner the newest stage, unless a run is under way in this scene.</summary>
    public void RefreshTipArrowState()
    {
        bool isTaught = UIControlG.IsOnGuideControl || Guide01.IsRunning || Guide02Extra.IsRunning;
        bool isBusy = Run.Isstart && items.Exists(item => item.LevelID == Run.BigLevel);
        bool points = !isTaught && !isBusy && Save.GetLastedClearLevelId() <= LastStageWithArrow;
        foreach (var item in items) item.ShowFinger(points && item.LevelID == NewestStage);
    }

    public void Up() => TurnTo(SceneIndex - 1);

    public void Down() => TurnTo(SceneIndex + 1);

    public void Left()
    {
        if (Column > 0) MoveTo(items.FindLast(item => item.index < Column && item.isbig)?.gcom ?? start);
    }

    public void Right()
    {
        bool isPassed = Column == 0 || items[Column - 1].LevelID <= Save.GetLastedClearLevelId();
        if (isPassed && items.Find(item => item.index > Column && !item.isfinish) is { } next) MoveTo(next.gcom);
    }

    public bool CheckChallengeDifficultyGuide() =>
        !Lessons.Difficulty.IsOver && mainonclikopen && Save.GetLastedClearLevelId() >= DifficultyLessonStage;

    /// <summary>A battle that follows has set its own sound by now.</summary>
    protected override void Closed()
    {
        if (App.backtype == BackMainType.BattleChallenge) return;
        Audio.ChangeBGM("bgm_dungeon_ready");
        Audio.ChangeAmbience("inn");
    }

    void ShowScene()
    {
        top.Visible = SceneIndex > 1;
        down.Visible = SceneIndex < NewestScene;
        GetController("turns").IsOn = NewestScene > 1;
        gcom.Text("name").SetVar("name", Scene.name);
        SetControllerState("bg", Scene.bgtype);
        SetControllerState("region", AdventureLooks.RegionOf(SceneIndex));
        GetController("lamp").IsOn = Save.GetNewLevelSave(Scene.LevelIds[^1])?.star > 0;
        AdventureLooks.PlayAmbience(SceneIndex);

        var road = gcom.Component($"Background.map{Scene.bgtype + 1}");
        BindGate(road.Component("start"));
        items.Clear();
        for (int slot = 1; slot <= Slots; slot++)
        {
            var node = road.Component($"n{slot}");
            node.Visible = slot <= Scene.LevelIds.Count;
            if (node.Visible) items.Add(new(node, Scene.LevelIds[slot - 1], slot));
        }
    }

    void BindGate(UiComponent gate)
    {
        start = gate;
        start.SetClick(Close);
        var figure = AdventureLooks.Stand(start.Graph("di"), GameManager.InitUISkeleton("Challenge", "idle1", GateZoom), GateZoom);
        var button = UIManager.AddTvBtnG(start);
        button.Preview(() => figure.Play("idle2", loop: true));
        button.tvchoosefalse = () => figure.Play("idle1", loop: true);
    }

    NewLevelItem FirstChoice(int itemid)
    {
        NewLevelItem? Of(int stage) => items.Find(item => item.LevelID == stage);
        return Of(itemid) ?? Of(Run.BigLevel) ?? Of(NewestStage)
            ?? items.FindLast(item => Save.GetNewLevelSave(item.LevelID)?.star > 0) ?? items[0];
    }

    /// <summary>The arrows to other scenes tell of boxes that wait there.</summary>
    void RefreshRedPoint()
    {
        var waiting = Data.mapscenes.FindAll(scene => RewadBoxItem.Claimable(scene).Count > 0);
        top.Controller("redPoint").IsOn = waiting.Exists(scene => scene.id < SceneIndex);
        down.Controller("redPoint").IsOn = waiting.Exists(scene => scene.id > SceneIndex);
    }

    /// <param name="ani">The new stars are landing. Until then they are left out of the total.</param>
    void RefreshBox(bool ani)
    {
        RewadBoxs.ForEach(box => box.Refresh(Scene));
        int stars = Scene.GetStarTotalCount();
        if (!ani && RewadBoxs.Exists(box => box.needGet)) stars = Math.Max(0, stars - challengeNewStar);
        gcom.Text("totalstar").Text = $"{stars}";

        var bar = gcom.Progress("starprogress");
        int percent = stars * 100 / RewadBoxs[^1].Threshold;
        if (ani) bar.TweenValue(percent, BarSeconds);
        else bar.Value = percent;
    }

    void TurnTo(int scene)
    {
        if (scene < 1 || scene > NewestScene) return;
        ControlUITVG.OnMove();
        challengeNewStar = 0;
        Refresh(scene);
        gcom.Transition("turn").Play();
    }

    /// <summary>The glide is set last, because taking the focus only scrolls as far as it must.</summary>
    void MoveTo(UiComponent node)
    {
        ControlUITVG.OnMove();
        control.ChangeChooseBtn(node.Get<TVBtnG>());
        Center(node, animated: true);
    }

    void Center(UiObject node, bool animated) => ComScrollPane.SetX(node.Center.X - ComScrollPane.ViewSize.X / 2, animated);
}

using static Lampshore.Game.AdventureRun;

namespace Lampshore.Game;

/// <summary>
/// The round map (docs/adventure.md): the nodes of the run along a road, and the commander on the last one played. It keeps nothing of
/// its own, so it may close at any moment. This file builds it; the others hold its flow, the commander and what lies over the road.
/// </summary>
public sealed partial class RoundDetailPanel() : ScreenPanel<RoundDetailPanel>("Challenge", "ChooseRoundPanel")
{
    const int Margin = 200, RoadY = 760, MostNodesInView = 6, WideSpacing = 420, RoadPictureWidth = 7372;

    /// <summary>The states of the first lessons from which the map can be left.</summary>
    const int ClosableFromState = ChainState.Rows;

    /// <summary>The start node, one for each round, and the goal.</summary>
    public readonly List<RoundItem> roundlists = [];

    public UiComponent forwardBtn;
    public ScrollPane ComScrollPane;

    int ID;
    bool checkguide, isStart, needeffect;
    ChallengeLevelInfo challengeLevelInfo;
    UiComponent chessPlayerCom, closebtn;

    static int LessonState => Lessons.Chain.Value;

    int RoundCount => roundlists.Count - 2;

    bool IsGoalOpen => Save.GetUnLockCurrentRound() > RoundCount;

    /// <param name="id">The run's stage.</param>
    /// <param name="checkguide">Lessons may start here.</param>
    /// <param name="isStart">The run is new: it shows the road and tells the stage's story.</param>
    public void Open(int id, bool checkguide = true, bool isStart = false, bool needeffect = false)
    {
        if (gcom.Exists()) return;
        ID = id;
        this.checkguide = checkguide;
        this.isStart = isStart;
        this.needeffect = needeffect;
        Resume();
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        control = ControlUITVG.On(gcom);
        control.backBtn = closebtn = Bind("CloseBtn", Leave);
        control.onPanelBack = OnPanelBack;
        control.onAddOtherUI = Ui.fingerChoose.Hide;
        closebtn.Visible = false;
        mono.OnUpdate = HintWhenIdle;

        chessPlayerCom = gcom.Loader("n750").Inner!;
        ComScrollPane = chessPlayerCom.Scroll;
        LayOutRoad();
        gchess = chessPlayerCom.Graph("n753");
        gchess.BringToFront();
        InitInterface();
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (!show) return;
        Lock(true);
        if (needeffect) gcom.Transition("t4").Play(Arrive);
        else Arrive();
    }

    /// <param name="isain">The road glides to the commander.</param>
    /// <param name="needDelayHandle">The node that is next is presented, which gives the keys back.</param>
    /// <param name="needrefresh">The nodes are laid out anew.</param>
    /// <param name="refreshBtnChoose">The road scrolls to the commander.</param>
    public void Refresh(bool isain = false, bool needDelayHandle = true, bool needrefresh = true, bool refreshBtnChoose = true)
    {
        Lock(true);
        if (needrefresh) RefreshNodes();
        RefreshInterface();
        InitChess();
        if (refreshBtnChoose) CenterOn(StandNode, isain);
        ContinueDelayhandle(needDelayHandle);
    }

    /// <param name="round">A node's id; by default that of the open node.</param>
    public RoundItem GetCurrentRoundItem(int round = 0)
    {
        int step = round > 0 ? round / ChallengeRoundInfo.CodesPerRound : Save.GetUnLockCurrentRound();
        return roundlists.ElementAtOrDefault(step) ?? roundlists[0];
    }

    protected override void Closed() => Ui.fingerChoose.Hide();

    void Arrive()
    {
        if (Save.roundsave.Count <= RoundCount)
        {
            Log.Error($"The run of stage {ID} has {Save.roundsave.Count} nodes for {RoundCount} rounds");
            Ui.AddNoticePanel("关卡出错请联系客服", showno: false, Abandon);
            return;
        }
        CheckEventEnd();
        App.ShowAchievementNotice();
    }

    /// <summary>The nodes do not fit the stage. Without them, the stage can at least be started again.</summary>
    void Abandon()
    {
        Save.Atomically(() =>
        {
            Save.ClearLevelRoundSave();
            Save.UpdateChallengeStartState(false);
            Save.UpdateLevelPlayerInfoRoundID(0);
        });
        Close();
    }

    void Leave()
    {
        if (LessonState >= ClosableFromState) Close();
        else Ui.AddNoticePanel("请点击前进按钮继续游戏", showno: false, yesact: null);
    }

    void LayOutRoad()
    {
        int nodes = Rounds.Count + 2;
        if (nodes == 2) Log.Warning($"没找到连线方式{ID}");
        int spacing = nodes > MostNodesInView ? WideSpacing : ((int)gcom.Width - 2 * Margin) / (nodes - 1);
        for (int i = 0; i < nodes; i++)
        {
            var node = chessPlayerCom.AddChild(UiPackages.Create("Challenge", "RoundItem"));
            node.XY = new(Margin + i * spacing, RoadY);
            roundlists.Add(new(node, this, i));
        }
        PaintRoad(Math.Max((int)gcom.Width, 2 * Margin + (nodes - 1) * spacing));
    }

    /// <summary>The last picture is cut to the road's length, which is how far the map scrolls.</summary>
    void PaintRoad(int length)
    {
        int scene = Data.GetCurrentUnlockScene(ID);
        int weather = Data.mapscenes.Known(scene).bgtype;
        SetControllerState("c2", weather);
        for (int left = length; left > 0; left -= RoadPictureWidth)
        {
            var picture = chessPlayerCom.List("bgList").AddItem();
            picture.Width = Math.Min(left, RoadPictureWidth);
            picture.Controller("region").Index = AdventureLooks.RegionOf(scene);
            picture.Controller("weather").Index = weather;
        }
    }

    void RefreshNodes()
    {
        roundlists[0].Refresh(new() { state = true });
        foreach (var (node, record) in roundlists.Skip(1).Zip(Save.roundsave)) node.Refresh(record);
    }

    void CenterOn(RoundItem node, bool animated) => ComScrollPane.SetX(node.gcom.X - ComScrollPane.ViewSize.X / 2, animated);
}

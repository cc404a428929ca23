/*
 * Draws one stone of the map and opens the panel that belongs to its node. Refresh asks the route
 * what the stone looks like and whether it can be chosen, sets the pages and the click, and makes
 * a new figure only when something about it has changed. OnClick settles an idle camp first and
 * then chooses by the node's type. Figures stand still until the focus sets their speed to 1.
 */
namespace Lampshore.Game;

/// <summary>A stone of the floor's map, and what waits on it. Only the figure with the focus moves.</summary>
public sealed class BCRoundItem : GPanelBase
{
    const float Zoom = 72, BossZoom = 78, Tallest = 140, TallestBoss = 170, OutOfReach = .62f;

    /// <summary>The page of "c1" after those of the nodes' types.</summary>
    const int IdleCampPage = 8;

    readonly UiGraph graph;

    /// <summary>What the figure was made for.</summary>
    (BCRoundSave? Node, int Page, bool IsFogged, bool HasCommander) standing;

    /// <summary>
    /// The focus only changes the speed of the figure, which may be missing on an empty or fogged
    /// stone.
    /// </summary>
    public BCRoundItem(UiComponent component)
    {
        Init(component);
        graph = gcom.Graph("graph");
        tvbtng = UIManager.AddTvBtnG(gcom);
        tvbtng.Preview(() => graph.Figure?.Speed = 1);
        tvbtng.tvchoosefalse = () => graph.Figure?.Speed = 0;
    }

    public BCRoundSave roundsave { get; private set; }
    public TVBtnG tvbtng { get; }
    public bool canchoose { get; private set; }

    /// <summary>
    /// May be called as often as needed with the same node; the pages and the click are set each
    /// time.
    /// </summary>
    public void Refresh(BCRoundSave node, TowerRoute route)
    {
        var look = route.LookOf(node);
        // Read before roundsave and the page change below. It keeps the fall for a stone that was
        // seen with this same node, not for one that is empty from the start.
        bool wasInSight = roundsave == node && GetControllerIndex("c1") != (int)BCRoundType.EMPTY;
        int page = look == BCRoundType.HELPER && route.MayBeIdleCamp(node) ? IdleCampPage : (int)look;
        bool hasCommander = node == route.Taken.LastOrDefault(), isFogged = route.IsFogged(node);
        roundsave = node;
        canchoose = route.CanChoose(node);

        SetControllerState("c1", page);
        GetController("c4").IsOn = canchoose;
        GetController("c6").IsOn = isFogged;
        GetController("here").IsOn = hasCommander;
        if (look == BCRoundType.EMPTY && wasInSight) gcom.Transition("fall").Play();
        gcom.Touchable = canchoose;
        if (canchoose) gcom.SetClick(OnClick);
        else gcom.ClearClicks();

        // Keeps the figure while nothing about it has changed. The first call always differs, as
        // no node has been recorded yet.
        if (standing != (node, page, isFogged, hasCommander))
        {
            standing = (node, page, isFogged, hasCommander);
            graph.Host(null);
            // The commander takes the place of the node's own figure. Under fog, and on a camp
            // that may be idle, no figure is made.
            if (hasCommander) AdventureLooks.StandCommander(graph, TowerRun.Run.chessplayer, Zoom);
            else if (!isFogged && page != IdleCampPage) Stand(look);
        }
        if (graph.Figure is not { } figure || hasCommander) return;
        // Figures out of reach are darkened to 62 percent; the boss stays bright even when it
        // cannot be chosen yet.
        float light = canchoose || look == BCRoundType.BOSS ? 1 : OutOfReach;
        figure.Tint = new() { Color = new(light, light, light, 1) };
        figure.Speed = 0;
    }

    void Stand(BCRoundType look)
    {
        if (look is BCRoundType.HELPER or BCRoundType.SPRING or BCRoundType.MYSTERY) TowerLooks.StandStop(graph, look, Zoom);
        else if (look is BCRoundType.FIGHT or BCRoundType.BOSS) StandEnemy();
    }

    /// <summary>
    /// A node without data for its fight gets a warning in the log and no figure, and OnClick does
    /// not open it either.
    /// </summary>
    void StandEnemy()
    {
        var round = roundsave.Round();
        gcom.Text("fp").Text = round == null ? "" : $"{roundsave.FightPower()}";
        if (round == null) Log.Warning("没有挑战关卡数据");
        else AdventureLooks.StandLeader(graph, round, round.IsBoss ? BossZoom : Zoom, round.IsBoss ? TallestBoss : Tallest);
    }

    void OnClick()
    {
        // Comes before the switch, which has to see the type that the node has after the call.
        TowerRun.ReplaceIdleCamp(roundsave);
        switch (roundsave.type)
        {
            case BCRoundType.FIGHT or BCRoundType.BOSS when roundsave.Round() != null:
                BCReadyPanel.GetInstance().Refresh(roundsave);
                break;
            case BCRoundType.HELPER:
                BCHeroHelpPanel.GetInstance().Open(roundsave);
                break;
            case BCRoundType.SPRING or BCRoundType.MYSTERY:
                // Redraws this stone from a fresh route before the panel opens over it.
                Refresh(roundsave, new(TowerRun.Run));
                BCSpringMysteryPanel.GetInstance().Open(roundsave);
                break;
        }
    }
}

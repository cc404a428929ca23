using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lampshore.Engine.Figures;
using static Lampshore.Game.AdventureRun;

namespace Lampshore.Game;

// The commander on the road: its figure, its health, its walk and the labels that rise from it.
public sealed partial class RoundDetailPanel
{
    const float CommanderZoom = 110, CommanderHeight = 230;
    const float WalkSeconds = .8f, StepSeconds = .25f, LabelSeconds = 1.2f;

    static readonly Vector2 offTheMap = new(500, 0), labelRise = new(0, -90);

    UiGraph gchess;
    ChessPlayerStatusUI? status;
    int shownCommander = -1;
    bool isPlaced;

    /// <summary>The commander's figure.</summary>
    [AllowNull] public Figure action { get; private set; }

    UiComponent hpBar => field ??= chessPlayerCom.AddChild(UiPackages.Create("Lib", "chessplayerhp"));

    /// <summary>The last node that has been played; at first the start.</summary>
    RoundItem StandNode => roundlists.FindLast(node => node.save.state) ?? roundlists[0];

    public void InitChess()
    {
        int commander = isStart ? Save.account.ChessPlayerId : Run.chessplayer;
        if (commander != shownCommander) action = AdventureLooks.StandCommander(gchess, commander, CommanderZoom);
        shownCommander = commander;
        if (status == null)
        {
            status = new();
            status.Init(hpBar);
        }
        RefreshChessPlayerHp();
    }

    public void RefreshChessPlayerHp() => status?.RefreshHp(Run.Hp, Run.MaxHp);

    /// <summary>A gain or loss of health, or else of coins, rises from the commander.</summary>
    public void InitChessShow(int value, bool hp, Action? complete = null)
    {
        if (value == 0)
        {
            complete?.Invoke();
            return;
        }
        var label = chessPlayerCom.AddChild(UiPackages.Create("Lib", hp ? "chessdamage" : "coinreward"));
        label.Title = $"{value:+0;-0}";
        label.Center = hpBar.Center - new Vector2(0, label.Height / 2);
        label.TweenXY(label.XY + labelRise, LabelSeconds).Eased(Ease.CubicOut).OnComplete(() =>
        {
            label.Destroy();
            complete?.Invoke();
        });
    }

    /// <summary>The road follows once the commander would pass the middle of the screen.</summary>
    internal IEnumerator WalkTo(RoundItem node)
    {
        ComScrollPane.GlideTime = WalkSeconds;
        if (node.gcom.X - ComScrollPane.X > ComScrollPane.ViewSize.X / 2) CenterOn(node, animated: true);
        var walk = Walk(node.StandingPoint, WalkSeconds);
        yield return Wait.Until(() => !walk.IsRunning);
    }

    /// <summary>The commander cheers and sets off beyond the goal; nobody waits until it is gone.</summary>
    internal IEnumerator ChessPlayerFinalWin()
    {
        yield return Wait.RealSeconds(action.Perform("victory"));
        Walk(gchess.XY + offTheMap, WalkSeconds);
    }

    /// <summary>A commander who has waited before a node steps onto it; any other is simply there.</summary>
    void PlaceCommander()
    {
        var spot = StandNode.StandingPoint;
        Tween.KillAll(gchess);
        if (isPlaced && spot.X > gchess.X) Walk(spot, StepSeconds);
        else gchess.XY = spot;
        isPlaced = true;
        FollowWithHpBar();
    }

    Tween Walk(Vector2 to, float seconds)
    {
        Tween.KillAll(gchess);
        action.Play("run", loop: true);
        return gchess.TweenXY(to, seconds).Eased(Ease.Linear).OnUpdate(FollowWithHpBar)
            .OnComplete(() => action.Play(AdventureLooks.Idle, loop: true));
    }

    /// <summary>It does not go along beyond the goal.</summary>
    void FollowWithHpBar()
    {
        hpBar.Center = gchess.XY - new Vector2(0, CommanderHeight + hpBar.Height / 2);
        hpBar.Visible = gchess.X <= roundlists[^1].gcom.X;
    }
}

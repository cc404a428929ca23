using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

readonly record struct Stage(int Id, bool IsHard)
{
    public ChallengeLevelInfo Info => GameManager.localdata.GetLevelInfo(Id, IsHard)!;

    public BigLevelSave Record => GameManager.savedata.GetNewLevelSave(Id)!;

    public bool HasAllStars => Record.star == 3;

    public bool IsAffordable => GameManager.savedata.account.power >= Info.powercost;

    public static IEnumerable<Stage> Big(bool hard) => GameManager.savedata.BigLevelSaves
        .Where(stage => stage.star > 0 && GameManager.IsBigLevel(stage.id)).Select(stage => new Stage(stage.id, hard));

    /// <summary>On the world map, where the arrows turn the scenes and leap from one big stage to the next.</summary>
    public void Approach(MapScenePanel map, Hands hands)
    {
        int id = Id, scene = GameManager.localdata.GetCurrentUnlockScene(Id);
        if (map.items.Find(item => item.LevelID == id) is not { } node) hands.Press(scene < map.SceneIndex ? Key.Up : Key.Down);
        else if (Hands.Focused == node.gcom) hands.Press(Key.Return);
        else hands.Press(node.index < map.control.nowX ? Key.Left : Key.Right);
    }

    /// <summary>That button of the stage's detail, or first the switch between its two modes.</summary>
    public UiObject OnDetail(ChallengeLevelDetailPanel detail, string button) =>
        detail.GetController("c1").Page == "hard" == IsHard ? detail.gcom.Child(button) : detail.switchBtn;
}

/// <summary>One run through a stage. What he has tried in vain he leaves alone for a while.</summary>
abstract class StageOuting(Hands hands, TimeSpan patience) : Outing(hands)
{
    readonly Dictionary<Stage, DateTime> tried = [];
    Stage stage;

    public override bool IsDone => HasFought && !AdventureRun.IsUnderWay;

    public override string Outcome => $"{base.Outcome} {(Open.Contains(stage) ? "lost" : "won")}";

    protected override HubEntry Door => Doors.Adventure;

    protected override bool IsWanted => Choices.Any();

    /// <summary>The stages that this outing is about and that he has not yet mastered, the first to try first.</summary>
    protected abstract IEnumerable<Stage> Open { get; }

    IEnumerable<Stage> Choices => Open.Where(open => open.IsAffordable && Now - tried.GetValueOrDefault(open) > patience);

    static int BestCommander => Data.chessPlayerList.Where(commander => Commanders.IsOwned(commander.id))
        .MaxBy(commander => Commanders.LevelOf(commander.id) + (int)commander.quality)!.id;

    public override void Begin()
    {
        base.Begin();
        stage = Choices.First();
        tried[stage] = Now;
    }

    public override void Move(GPanelBase screen)
    {
        if (screen is MapScenePanel map) stage.Approach(map, Hands);
        else if (screen is TeamChoosePanel && Hands.Focused?.Name == "operationBtn") TakeBestCommander();
        else base.Move(screen);
    }

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        ChallengeLevelDetailPanel detail => stage.OnDetail(detail, "startChallengeBtn"),
        TeamChoosePanel team when BestCommander != Account.ChessPlayerId => team.useChessPlayerBtn,
        MysteriousTraderPanel trader when AdventureRun.Run.equipList.Count == 0 =>
            MysteriousTraderPanel.PriceOf(trader.shopItems[0]) <= AdventureRun.Run.Coin ? trader.gcom.Child("shop0") : null,
        _ => null,
    };

    void TakeBestCommander()
    {
        int turns = BestCommander - Account.ChessPlayerId;
        for (int turn = 0; turn < Math.Abs(turns); turn++) Hands.Press(turns < 0 ? Key.Left : Key.Right);
        Hands.Press(Key.Return);
    }
}

/// <summary>The newest stage.</summary>
sealed class Road(Hands hands) : StageOuting(hands, patience: NextSitting)
{
    protected override IEnumerable<Stage> Open =>
        Save.BigLevelSaves.Where(stage => stage.star == 0 && Data.GetLevelInfo(stage.id, ishard: false) != null)
            .Select(stage => new Stage(stage.id, IsHard: false));
}

/// <summary>A big stage again, for its missing stars.</summary>
sealed class Stars(Hands hands) : StageOuting(hands, patience: 3 * NextDay)
{
    protected override IEnumerable<Stage> Open => Stage.Big(hard: false).Where(stage => !stage.HasAllStars);
}

/// <summary>The hard form of a big stage.</summary>
sealed class Hard(Hands hands) : StageOuting(hands, patience: 2 * NextDay)
{
    protected override IEnumerable<Stage> Open =>
        Stage.Big(hard: true).Where(stage => stage.HasAllStars && !stage.Record.finishdifficulty);
}

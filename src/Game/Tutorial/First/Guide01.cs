using SkiaSharp;
using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>From the inn into the first fight and out of it. Each screen on the way shows it again.</summary>
public sealed class Guide01() : Lesson<Guide01>(Lessons.Chain, block: 100)
{
    /// <summary>The step that is saved once the player has a name.</summary>
    public const int NamedStep = 1;

    /// <summary>Before this step the lesson shows the road itself, which keeps still meanwhile.</summary>
    public const int RoadShownStep = 13;

    const int LeavesInn = 6;

    const int FirstStage = 1, FirstOffer = 0;

    static readonly SKSize goalSize = new(420, 560), monsterSize = new(340, 360);

    protected override int? DoneValue => ChainState.SecondFight;

    protected override bool Resumes => true;

    static RoundDetailPanel? Road => RoundDetailPanel.Current;

    protected override LessonStep[] Steps =>
    [
        // In the inn. The first page is the choice of a name.
        new Do(),
        new Say(0) { Mark = NamedStep, Delay = Settling }, new Say(1), new Say(2), new Say(3), new Say(4),
        new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Adventure), grow: 1.15f) { Mark = LeavesInn, Checkpoint = true },
        new Say(5) { HandOver = HandOver.ToScreen, Then = () => MapScenePanel.GetInstance().Show(true) },

        // On the world map
        new Spot(FirstStages) { Delay = Settling, AtOnce = true },
        new Say(6),
        new Spot(() => MapScenePanel.Current?.items[0].gcom, grow: 1.8f) { Round = true },
        new Say(7) { HandOver = HandOver.ToScreen, Then = EnterFirstStage },

        // On the road
        new Spot(() => Over(Road?.roundlists[^1], goalSize)) { Before = () => ScrollRoad(share: 1), Delay = Settling },
        new Say(8) { Mark = RoadShownStep, HandOver = HandOver.ToPlayer, Then = LetTheRoadTellItsStory },
        new Spot(() => Over(Road?.roundlists[1], monsterSize)) { Round = true },
        new Say(9),
        new Spot(() => Road?.forwardBtn),
        new Say(10) { HandOver = HandOver.ToPlayer, InvitesPress = true, OkPresses = true },

        // In the battle
        new Spot(() => AreaOf(Field.rivalherolist.FirstOrDefault())) { Delay = Landing, Round = true },
        new Say(11),
        new Spot(() => Panel?.callbtn),
        new Say(12) { HandOver = HandOver.ToScreen, Then = () => BattleChooseCardPanel.GetInstance().Open(FirstOffer) },
        new Spot(() => Stall?.gcom.Child("purse")) { Delay = Settling },
        new Say(13),
        new Spot(() => Stall?.uilist[0].gcom.Child("card.cost"), grow: 1.7f) { Round = true },
        new Say(14) { HandOver = HandOver.ToPlayer, Then = () => BattleChooseCardPanel.Existing.GuideShowButton(showclose: false) },
        new Spot(() => Half(rivals: false)),
        new Say(15),
        new Spot(() => Panel?.herocountText, grow: 1.8f) { Round = true },
        new Say(16),
        new Spot(Bench),
        new Say(17),
        new Spot(() => Stall?.closebtn),
        new Say(18) { BackContinues = true, HandOver = HandOver.ToScreen, Then = () => BattleChooseCardPanel.Existing.Close() },
        new Spot(() => Panel?.readybtn),
        new Say(19) { HandOver = HandOver.ToPlayer, Then = () => BattlePanel.Existing.ReadyBtn() },

        // On its result. The round is saved by now, so the lesson must not come again.
        new Spot(() => RoundOverPanel.Current?.gcom.Child("rewardcoin"))
            { Before = () => Lessons.Chain.RaiseTo(ChainState.SecondFight), Delay = Landing },
        new Say(20),
    ];

    static SKRect? FirstStages() => MapScenePanel.Current?.items is [var first, _, _, var fourth, ..]
        ? SKRect.Inflate(SKRect.Union(first.gcom.RootBounds, fourth.gcom.RootBounds), 40, 40)
        : null;

    /// <summary>A node of the road is only its step; what stands on it reaches further up.</summary>
    static SKRect? Over(RoundItem? node, SKSize size) => node?.gcom.RootBounds is { } step
        ? SKRect.Create(new(step.MidX - size.Width / 2, step.Bottom + 20 - size.Height), size)
        : null;

    static void EnterFirstStage()
    {
        AdventureRun.Start(FirstStage, hard: false);
        RoundDetailPanel.GetInstance().Open(FirstStage, isStart: true);
    }

    static void ScrollRoad(float share) => Road?.ComScrollPane.SetX(Road.ComScrollPane.Range.X * share, true);

    static void LetTheRoadTellItsStory()
    {
        ScrollRoad(share: 0);
        RoundDetailPanel.Existing.ContinueDelayhandle(true);
    }
}

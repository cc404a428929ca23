using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Has the player bring the first hero who had to sit on the bench onto the board.</summary>
public sealed class Guide01Trigger3() : Lesson<Guide01Trigger3>(Lessons.Deployment, block: 3700)
{
    /// <summary>The lesson that follows writes it.</summary>
    protected override int? DoneValue => null;

    protected override bool BelongsToBattle => true;

    static ReadyHeroGrid? Waiting => BattlePanel.Existing.readyherolist.Find(slot => slot.hero != null);

    /// <summary>The board's cursor opens on the cell that is meant: a free one, or else the first hero's.</summary>
    static TeamBtn? Goal => TeamPanel.Current?.currentbtn;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Seat(Waiting)) { Delay = Settling, Round = true },
        new Say(0),
        new Press(() => Seat(Waiting)) { Round = true, AtOnce = true, HandOver = HandOver.ToScreen, Then = OpenMenu },
        new Press(() => Menu?.up)
        {
            Before = LightMenu, AtOnce = true, Arrow = enterKey.Up,
            HandOver = HandOver.ToScreen, Then = () => DirChoosePanel.Existing.UpBtn(),
        },
        new Press(() => AreaOf(Goal?.grid)) { Round = true, Purpose = "放在这儿", KeepsLight = true, Then = () => Goal!.OnClick() },
        new Say(1) { Delay = Settling },
    ];

    protected override void Finished() => Guide04Extra.Start();

    static void OpenMenu()
    {
        var waiting = Waiting!;
        BattleChooseCardPanel.Existing.LeaveForBench(waiting.id);
        waiting.OnClick();
    }
}

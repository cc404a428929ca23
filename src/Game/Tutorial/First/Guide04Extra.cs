using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>
/// Has the player move the hero who has just come: one who fights hand to hand along the front row, any other along the back. It follows
/// <see cref="Guide01Trigger3"/>, and ends that too.
/// </summary>
public sealed class Guide04Extra() : ChainLesson<Guide04Extra>(block: 5800, ChainState.Arranging)
{
    const int FrontColumn = BoardLayout.FirstRivalColumn - 1, GoalRow = 2;

    static TeamPanel? Cursor => TeamPanel.Current;

    /// <summary>A hero who stands there already goes one cell on.</summary>
    static TeamBtn? Goal => Cursor?.teambtnlist.Find(button =>
        button.grid.xindex == GoalColumn && button.grid.yindex >= GoalRow && !button.grid.hidden && button.grid != CellOf(Newest));

    static int GoalColumn => Newest?.heroinfo.attrange > 1 ? 0 : FrontColumn;

    static Hero? Newest => Field.myherolist.LastOrDefault();

    protected override LessonStep[] Steps =>
    [
        new Press(() => AreaOf(Newest))
            { Round = true, AtOnce = true, Purpose = "选中这位", HandOver = HandOver.ToScreen, Then = OpenMenu },
        new Press(() => Menu?.left)
        {
            Before = LightMenu, AtOnce = true, Arrow = enterKey.Left,
            HandOver = HandOver.ToScreen, Then = () => DirChoosePanel.Existing.LeftBtn(),
        },
        new Press(() => AreaOf(Goal?.grid))
            { Before = () => TeamPanel.Existing.Focus(Goal!.grid), Round = true, Purpose = "放在这儿", Then = () => Goal!.OnClick() },
        new Spot(() => Stall?.closebtn) { Before = ReturnToStall, Delay = Settling },
        new Say(0) { InvitesPress = true },
    ];

    protected override void Record() => Lessons.Deployment.RaiseTo(Lessons.Deployment.End);

    /// <summary>The bar gets the button that leads to the team.</summary>
    protected override void Finished()
    {
        BattlePanel.Existing.ChangeFieldBtns(Field);
        ReturnToStall();
    }

    static void OpenMenu()
    {
        TeamPanel.GetInstance().OpenByTeam(grid: Newest!.currentgrid);
        TeamPanel.Existing.currentbtn.OnClick();
    }

    static void ReturnToStall()
    {
        if (!BattleChooseCardPanel.IsOpen) return;
        var stall = BattleChooseCardPanel.Existing;
        stall.TakeFocus();
        stall.Focus(stall.closebtn);
    }
}

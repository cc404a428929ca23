namespace Lampshore.Game;

/// <summary>On the first visit to the commanders: their pieces.</summary>
public sealed class Guide04() : Lesson<Guide04>(Lessons.Commander, block: 400)
{
    const int FirstTask = 1;

    protected override LessonStep[] Steps =>
        [new Spot(() => ChessPlayerMenuPanel.Current?.gcom.Child("pieceSign"), grow: 1.1f), new Say(PrizeHelps ? 0 : 1)];

    /// <summary>The first task's prize pays for a level. To players of older releases it brought no pieces.</summary>
    static bool PrizeHelps =>
        Save.GetTaskStateByID(FirstTask) is not { state: 1 } || Save.chessplayersave.Exists(held => held.piececount > 0);
}

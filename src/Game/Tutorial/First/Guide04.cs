namespace Lampshore.Game;

/// <summary>On the first visit to the commanders: their pieces.</summary>
public sealed class Guide04() : Lesson<Guide04>(Lessons.Commander, block: 400)
{
    protected override LessonStep[] Steps =>
        [new Spot(() => ChessPlayerMenuPanel.Current?.gcom.Child("pieceSign"), grow: 1.1f), new Say(0)];
}

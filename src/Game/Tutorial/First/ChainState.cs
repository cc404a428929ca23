namespace Lampshore.Game;

/// <summary>The values of <see cref="Lessons.Chain"/>, each named after the lesson that it waits for.</summary>
public static class ChainState
{
    public const int Story = 0, FirstFight = 1, SecondFight = 2, Summoning = 3, MasterTasks = 4, ThreeOfAKind = 5, Rows = 6;
    public const int Refreshing = 7, SecondMerge = 8, Formations = 9, Deploying = 10, Arranging = 11, Ranked = 12, Done = 16;
}

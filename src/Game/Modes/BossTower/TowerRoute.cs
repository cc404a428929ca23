namespace Lampshore.Game;

/// <summary>The way across a floor, as the states of its nodes tell it at this moment: one node of each column, left to right.</summary>
public sealed class TowerRoute
{
    /// <summary>By node, from the top. A step leads to a neighbouring lane.</summary>
    static readonly int[] lanes = [1, 3, 0, 2, 4, 1, 3, 0, 2, 4, 1, 3, 0, 2, 4, 1, 3, 2];

    readonly BossChallengeSave run;

    public TowerRoute(BossChallengeSave run)
    {
        this.run = run;
        Taken = run.map.FindAll(node => node.status is BCRoundSave.Won or BCRoundSave.Rewarded or BCRoundSave.Passed);
        Entered = run.map.Find(node => node.status == BCRoundSave.Entered);
    }

    /// <summary>One for each column that has been passed.</summary>
    public List<BCRoundSave> Taken { get; }

    /// <summary>The fight that has been begun and not won. There is no way round it.</summary>
    public BCRoundSave? Entered { get; }

    public BCRoundSave? Last => Entered ?? Taken.LastOrDefault();

    /// <summary>The column that is being crossed, from 1.</summary>
    public int Round => Math.Min(Taken.Count + 1, run.GetCurrentRound(run.map[^1]));

    public bool CanChoose(BCRoundSave node)
    {
        if (ColumnsAhead(node) != 0) return false;
        if (Entered != null) return node == Entered;
        return Last == null || Math.Abs(LaneOf(node) - LaneOf(Last)) <= 1;
    }

    public bool IsFogged(BCRoundSave node) => node.type != BCRoundType.BOSS && ColumnsAhead(node) > 1;

    /// <summary>What the map shows in its place.</summary>
    public BCRoundType LookOf(BCRoundSave node) =>
        Taken.Contains(node) ? BCRoundType.FLAG
        : ColumnsAhead(node) > 0 || CanChoose(node) ? node.type
        : BCRoundType.EMPTY;

    /// <summary>A camp that the run may reach with no room for another helper.</summary>
    public bool MayBeIdleCamp(BCRoundSave node)
    {
        int campsOnTheWay = run.map.Count(other => LookOf(other) == BCRoundType.HELPER && ColumnsAhead(other) < ColumnsAhead(node));
        return node.type == BCRoundType.HELPER && campsOnTheWay + run.Documents.TeamHelperCountAlive() >= TowerRun.MostHelpers;
    }

    int ColumnsAhead(BCRoundSave node) => run.GetCurrentRound(node) - 1 - Taken.Count;

    int LaneOf(BCRoundSave node) => lanes[run.map.IndexOf(node)];
}

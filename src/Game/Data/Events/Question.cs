namespace Lampshore.Game;

/// <summary>A choice on the round map.</summary>
public sealed class Question(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string title = row.Text("Title"), des = row.Text("Des");
    public readonly List<Answer> ans = [ReadAnswer(row["Ans1"]), ReadAnswer(row["Ans2"]), ReadAnswer(row["Ans3"])];

    static Answer ReadAnswer(DesignCell cell)
    {
        var parts = cell.Split('/', atLeast: 2);
        return new(parts[0].Int(), parts[1].Text ?? "");
    }
}

/// <param name="ansevent">The <see cref="TouchEvent"/> that it leads to.</param>
public sealed record Answer(int ansevent, string detail);

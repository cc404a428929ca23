namespace Lampshore.Game;

/// <summary>What a buff does, to whom and for how long. Every skill that lays it shares the one record.</summary>
public sealed partial class BuffInfo
{
    /// <summary>As a duration: the whole battle.</summary>
    public const float WholeBattle = 999;

    public BuffType bufftype;
    public TargetType targettype;

    /// <summary>It goes to the targets of its skill instead of picking its own.</summary>
    public bool followSkill;

    /// <summary>The number of targets by level, and the amount by star.</summary>
    public List<int> targetvalue = [], buffvalue = [];

    /// <summary>The seconds that it lasts, by star.</summary>
    public List<float> bufftime = [];

    /// <summary>The further numbers that some kinds need.</summary>
    public List<float> extraList = [];

    public string bufffx = "";

    /// <summary>How other buffs' texts mention it.</summary>
    public string note = "";

    internal static BuffInfo Read(DesignRow row) => new()
    {
        bufftype = (BuffType)row.Int("BuffType"),
        targettype = (TargetType)row.Int("TargetType"),
        followSkill = row.Flag("FollowSkill"),
        targetvalue = row["TargetValue"].Ints(),
        buffvalue = row["BuffValue"].Ints(),
        bufftime = row["BuffTime"].Reals(),
        extraList = Numbers(row["Extra"]),
        bufffx = row.Text("BuffFx"),
        note = row.Text("Note"),
    };

    public int GetTargetValueByLv(int lv) => targetvalue.Nth(lv);

    public int GetBuffValueByStar(int star) => buffvalue.Nth(star);

    public float GetBuffTimeByStar(int lv) => bufftime.Nth(lv);

    /// <param name="outRetZero">An index outside the list gives 0 instead of the nearest entry.</param>
    public float GetExtra(int index, bool outRetZero) => outRetZero ? extraList.ElementAtOrDefault(index) : extraList.Nth(index + 1);

    /// <summary>Pieces that are no numbers are left out.</summary>
    static List<float> Numbers(DesignCell cell)
    {
        List<float> numbers = [];
        foreach (var piece in cell.Split(','))
        {
            if (piece.TryReal() is { } number) numbers.Add(number);
        }
        return numbers;
    }
}

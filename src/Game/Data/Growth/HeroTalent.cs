namespace Lampshore.Game;

/// <summary>A bonus that a hero gains with a star.</summary>
public sealed class HeroTalent(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name"), des = row.Text("Des"), icon = row.Text("Icon");

    public AttributeAdd attributeAdd { get; private set; } =
        AttributeAdd.Read(row, row["AddValues"].Reals()[0], row.Optional("ExtraValue").Reals());

    public List<float> addValueList { get; private set; } = row["AddValues"].Reals();

    /// <summary>The rating that goes with each of those values.</summary>
    public List<int> qualifiedList { get; private set; } = row.Optional("Qualified").Ints();

    /// <summary>Its bonus at a talent level as a sentence. The last value stands for the levels beyond the list.</summary>
    public string Describe(int level, bool white) => attributeAdd.GetDescribe(
        customvalue: (int)MathF.Round(addValueList[Math.Min(level, addValueList.Count - 1)]), valueWhiteColor: white);

    /// <summary>One whose bonus a battle may change.</summary>
    public HeroTalent Copy()
    {
        var copy = (HeroTalent)MemberwiseClone();
        copy.attributeAdd = attributeAdd.Clone();
        copy.addValueList = [.. addValueList];
        copy.qualifiedList = [.. qualifiedList];
        return copy;
    }
}

namespace Lampshore.Game;

/// <summary>A commander: the figure beside the board, with a skill and talents of its own.</summary>
public sealed class ChessPlayerInfo(DesignRow row)
{
    public const int MaxLevel = 5;

    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name"), des = row.Text("Des"), desgift = row.Text("DesGift");
    public readonly Quality quality = (Quality)row.Int("Quality");
    public readonly int lv = row.Int("Lv"), price = row.Int("Price"), diamondprice = row.Int("DiamondPrice");
    public readonly int skill = row.Int("Skill");
    public readonly List<int> talents = row.Optional("Talent").Ints(), talentSkills = row.Optional("TalentSkill").Ints();

    /// <summary>The pieces that each level-up takes, from the one that leaves level 1.</summary>
    public readonly List<int> levelUpCount = row["lvUpCount"].Ints(atLeast: MaxLevel - 1);

    public string GetUbbColorNameByQuality() => $"[color={GameManager.GetQualityColor(quality)}]{name}[/color]";
}

namespace Lampshore.Game;

public enum SendType { Explore, Defense, Attack, Gather, Boss }

/// <summary>A timed mission that heroes are sent on.</summary>
public sealed class SendMissionInfo(DesignRow row)
{
    const int VocationIconScale = 66;

    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name"), des = row.Text("Des"), win = row.Text("Win"), lose = row.Text("Lose");
    public readonly SendType type = (SendType)row.Int("Type");
    public readonly Quality missionquality = (Quality)row.Int("MissionQuality");

    /// <summary>The tier of its pool: 1 to 6, or 801 to 806 for the special pools.</summary>
    public readonly int difficulty = row.Int("Difficulty");

    /// <summary>In seconds.</summary>
    public readonly int needTime = row.Int("NeedTime");

    public readonly int rewardExp = row.Int("RewardExp"), failExp = row.Int("FailExp");
    public readonly int fightPower = row.Int("FightPower"), heroCount = row.Int("HeroCount");

    /// <summary>The quality and the vocation that it asks for; 0 for any.</summary>
    public readonly int heroQuality = row.Int("HeroQuality"), heroSoldierType = row.Int("HeroSoldierType");

    public readonly List<int> monsterid = row["Monster"].Unless("0").Ints();
    public readonly List<Reward> rewardList = row.NumberedRewards("Reward", 4);

    /// <summary>Whom it asks for, as rich text.</summary>
    public string GetConditionDes() => QualityText((Quality)heroQuality) + VocationText((VocationType)heroSoldierType) + "[/color]";

    string QualityText(Quality quality) => quality switch
    {
        Quality.All => heroSoldierType == 0 ? "任意" : "",
        >= Quality.Green and <= Quality.Orange => $"[color={GameManager.GetItemQualityColor(quality)}]{quality.Description()}",
        _ => quality.Description(),
    };

    static string VocationText(VocationType vocation) => vocation switch
    {
        VocationType.NULL => "英雄",
        >= VocationType.WARRIOR and <= VocationType.CURE =>
            $" {GameManager.VocationImage(vocation, VocationIconScale)}{vocation.Description()}",
        _ => vocation.Description(),
    };
}

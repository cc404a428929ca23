namespace Lampshore.Game;

// Offered, but called by nothing at present.

public sealed partial class BCJsonDataGrp
{
    public int GetShopItemCount() => shopitem.Count;
}

public sealed partial class BossChallengeSave
{
    public List<int> GetEquipIdList() => GetEquipList();
}

public sealed partial class DailyTaskSave
{
    public double GetProgress() => progress;
}

public sealed partial class LuckyBoxReward
{
    /// <summary>A hero of that quality from the stored foretaste; 0 when it has none but those of <paramref name="exclude"/>.</summary>
    public static int GetLuckyByQuality(Quality quality, List<Reward> exclude)
    {
        var shown = Save.account.luckyboxreward?.relist ?? [];
        var left = shown.FindAll(hero => Data.GetHeroInfo(hero.id)?.quality == quality && !exclude.Exists(other => other.id == hero.id));
        return left.PickOrNone()?.id ?? 0;
    }
}

public static partial class SendMissionDeal
{
    /// <summary>Puts the tutorial's mission into the first slot, whatever is there.</summary>
    public static void setMissionByGuide() => Save.saveSendMission(new() { id = GuideMission, index = 1 });
}

public sealed partial class SendMissionSave
{
    public bool GetQualified() => heroIdList.Count(hero => hero > 0) >= GetInfo().heroCount;
}

namespace Lampshore.Game;

/// <summary>Draws the missions of the dispatch board, whether or not it is open.</summary>
public static partial class SendMissionDeal
{
    public const int missionCount = 6;

    /// <summary>The tutorial's mission, which is never drawn.</summary>
    public const int GuideMission = 1;

    /// <summary>When so many missions have been collected, the next comes from the special pool.</summary>
    public const int SpecialAfter = 50;

    static bool GuideIsDue => Lessons.Dispatch.Value == 0;

    /// <summary>The board that the tutorial is going to show stays as it is.</summary>
    public static void onNextDay()
    {
        if (!GuideIsDue || Save.sendmissionsaves.Count == 0) RefreshData();
    }

    /// <summary>Gives a new mission to every slot that is not in use.</summary>
    public static void RefreshData() => Save.Atomically(() =>
    {
        for (int slot = 1; slot <= missionCount; slot++)
        {
            if (Save.GetSendMissionSaveByIndex(slot)?.state is SendMissionSave.UnderWay or SendMissionSave.Finished) continue;
            if (randomMission(slot, isGuide: slot == 1 && GuideIsDue) is { } mission) Save.saveSendMission(mission);
        }
    });

    /// <summary>A mission for the slot that no other slot has, not saved yet; none when the pool has run dry.</summary>
    public static SendMissionSave? randomMission(int index, bool isGuide)
    {
        // By name, because one errand is in several pools, and the strong draw from more than one.
        List<string?> taken = [.. Save.sendmissionsaves.Where(held => held.index != index).Select(held => held.GetInfo()?.name)];
        var pool = Data.GetSendMissionByDiff(Save.account.SendTask >= SpecialAfter ? 1 : 0);
        pool.RemoveAll(row => row.id == GuideMission || taken.Contains(row.name));
        if (pool.Count == 0)
        {
            Log.Error($"没有对应等级的派遣任务：{Save.account.accountlv}");
            return null;
        }

        var fitting = pool.FindAll(row => FitsSlot(row.missionquality, index));
        var drawn = Rng.Pick(fitting.Count > 0 ? fitting : pool);
        var mission = new SendMissionSave { id = isGuide ? GuideMission : drawn.id, index = index };
        Log.Info($"派遣任务刷新:等级{drawn.difficulty}");
        Log.Info($"派遣任务刷新:任务id{mission.id}");
        return mission;
    }

    static bool FitsSlot(Quality quality, int slot) => slot switch
    {
        1 or 2 => quality == Quality.Green,
        3 or 4 => quality == Quality.Blue,
        _ => quality is Quality.Purple or Quality.Orange,
    };
}

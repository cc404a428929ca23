namespace Lampshore.Game;

/// <summary>What came of a collected mission. Its rewards are in the save.</summary>
public sealed record ErrandResult(SendMissionSave Mission, bool IsWin, Grant Grant, bool RaisesLevel);

/// <summary>The rules of a dispatch mission from its start to its pay, without screens.</summary>
public static class Errands
{
    public const int NoChange = -1;

    public static TimeSpan TimeLeft(this SendMissionSave mission) =>
        mission.beginTime.AddSeconds(mission.GetInfo().needTime) - TimeUtil.GetNowTime();

    /// <param name="changeIndex">With <paramref name="changeHeroId"/>: were that place (from 0) given to that hero.</param>
    public static bool IsSure(this SendMissionSave mission, int changeIndex = NoChange, int changeHeroId = 0) =>
        mission.GetSuccessRate(changeIndex, changeHeroId) >= SendMissionSave.SureRate;

    /// <summary>How many of its heroes are of the kind that it asks for.</summary>
    public static int GetConditionCount(this SendMissionSave mission, int changeIndex = NoChange, int changeHeroId = 0)
    {
        var info = mission.GetInfo();
        return mission.heroIdList
            .Select((id, place) => place == changeIndex ? changeHeroId : id)
            .Where(id => id > 0)
            .Select(Data.GetHeroInfo).OfType<HeroInfo>()
            .Count(hero => (int)hero.quality >= info.heroQuality && (info.heroSoldierType == 0 || info.AsksForVocationOf(hero)));
    }

    public static bool AsksForVocationOf(this SendMissionInfo info, HeroInfo hero) => (int)hero.vocation == info.heroSoldierType;

    public static List<int> Team(this SendMissionSave mission) => mission.heroIdList.FindAll(id => id > 0);

    public static List<HeroSave> FreeHeroes() => Save.GetMyHerolist().FindAll(card => !Save.IsOnSendMission(card.ID));

    /// <summary>The experience stands in the place of the table's first reward.</summary>
    public static List<Reward> WinRewards(this SendMissionInfo info) =>
        [new(RewardType.Exp, 0, info.rewardExp), .. info.rewardList.Skip(1)];

    public static List<Reward> FailRewards(this SendMissionInfo info) => [new(RewardType.Exp, 0, info.failExp)];

    /// <summary>Sends the heroes of a working copy off, unless the board has meanwhile been dealt anew.</summary>
    public static bool Start(SendMissionSave copy) => Save.Atomically(() =>
    {
        if (Save.GetSendMissionSaveByIndex(copy.index) is not { state: SendMissionSave.NotStarted } own || own.id != copy.id) return false;
        copy.beginTime = TimeUtil.GetNowTime();
        Save.SaveDailyTaskProgress();
        Save.SendHeroToSendMission(copy, copy.heroIdList);
        Save.CheckTaskByType(TaskType.StartSendCount, 1);
        return true;
    });

    /// <summary>Marks a mission under way as finished when its time is up, and answers whether it did.</summary>
    public static bool FinishIfDue(SendMissionSave mission)
    {
        if (mission.state != SendMissionSave.UnderWay) return false;
        if (mission.beginTime > TimeUtil.GetNowTime()) Save.UpdateRelateTimeSendMission(mission.id);
        if (mission.TimeLeft() > TimeSpan.Zero) return false;
        Save.saveSendMission(new(mission) { state = SendMissionSave.Finished });
        return true;
    }

    /// <summary>Rolls, pays and deals the slot anew, all or nothing.</summary>
    public static ErrandResult Collect(SendMissionSave mission) => Save.Atomically(() =>
    {
        var done = new SendMissionSave(mission);
        bool isWin = Rng.Range(1, SendMissionSave.SureRate + 1) <= done.GetSuccessRate(NoChange, 0);
        Save.SetUpdateSendTaskCount(add: Save.account.SendTask < SendMissionDeal.SpecialAfter);

        int level = Save.account.accountlv;
        var grant = Grant.Give(isWin ? done.GetInfo().WinRewards() : done.GetInfo().FailRewards());
        if (isWin) Save.CheckTaskByType(TaskType.FinishSendCount, 1);
        Redraw(done);
        return new ErrandResult(done, isWin, grant, Save.account.accountlv > level);
    });

    /// <summary>When nothing can be drawn, the slot stays marked as collected, so that it cannot pay again.</summary>
    public static void Redraw(SendMissionSave mission) => Save.saveSendMission(
        SendMissionDeal.randomMission(mission.index, isGuide: false)
        ?? new() { id = mission.id, index = mission.index, state = SendMissionSave.Collected });
}

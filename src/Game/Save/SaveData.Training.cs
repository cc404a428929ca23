using System.Globalization;

namespace Lampshore.Game;

// Training slots, practice battles and dispatch missions.
public sealed partial class SaveData
{
    IEnumerable<SendMissionSave> MissionsUnderWay => sendmissionsaves.Where(mission => mission.state == SendMissionSave.UnderWay);

    public TrainSave? GetTrainSave(int id) => trainHeroSave.Find(slot => slot.id == id);

    public bool IsOnTrain(int heroId) => heroId > 0 && trainHeroSave.Exists(slot => slot.heroid == heroId);

    /// <summary>Unlocks a slot.</summary>
    public void AddTrainSave(int id)
    {
        if (GetTrainSave(id) == null) Change(SaveTables.Train, () => trainHeroSave.Add(new() { id = id }));
    }

    public void DeleteTrainSave(int id) => Change(SaveTables.Train, GetTrainSave(id), slot => trainHeroSave.Remove(slot));

    /// <summary>Starts a training. Its length, price and yield follow from the card as it is now.</summary>
    public void SetTrainHero(int id, int heroid) => Change(SaveTables.Train, GetTrainSave(id), slot =>
    {
        slot.heroid = heroid;
        slot.traintime = TimeUtil.ToText(Now);
        slot.needtime = GameManager.TrainCardCostTime(heroid).ToString(CultureInfo.InvariantCulture);
        slot.speedcost = GameManager.TrainSpeedTimeCost(heroid);
        slot.rewardcount = GameManager.TrainCardRewardCount(heroid);
    });

    /// <summary>The training starts anew, now.</summary>
    public void UpdateTrainTime(int id) => Change(SaveTables.Train, GetTrainSave(id), slot => slot.traintime = TimeUtil.ToText(Now));

    public void SetTrainOver(int id) =>
        Change(SaveTables.Train, GetTrainSave(id), slot => slot.Free());

    /// <summary>A hero who advances while it trains or is on a mission stays there, and is not free for a second.</summary>
    public void UpdateAbsentHeroNewId(int oldId, int newId)
    {
        Change(SaveTables.Train, trainHeroSave.Find(slot => slot.heroid == oldId), slot => slot.heroid = newId);
        Change(SaveTables.SendMission, sendmissionsaves.Find(mission => mission.heroIdList.Contains(oldId)),
            mission => mission.heroIdList[mission.heroIdList.IndexOf(oldId)] = newId);
    }

    /// <summary>The order of the heroes to choose from: 0 by rising level, 1 by falling.</summary>
    public void UpdateTrainChooseType(int type) => ChangeAccount(() => account.trainChoose = type);

    public PracticeSave? GetPracticeSave(int id) => practicesaves.Find(practice => practice.id == id);

    /// <summary>A practice battle has been won.</summary>
    public void AddPracticeSave(int id)
    {
        if (GetPracticeSave(id) == null) Change(SaveTables.Practice, () => practicesaves.Add(new() { id = id }));
    }

    public void UpdatePracticeSave(int id, int state) =>
        Change(SaveTables.Practice, GetPracticeSave(id), practice => practice.state = state);

    public SendMissionSave? GetSendMissionSaveByIndex(int slot) => sendmissionsaves.Find(mission => mission.index == slot);

    /// <summary>The places that heroes fill, over all missions.</summary>
    public int IsCanUseSendMission() => sendmissionsaves.Sum(mission => mission.heroIdList.Count(hero => hero != 0));

    public bool IsOnSendMission(int heroId) =>
        heroId > 0 && sendmissionsaves.Exists(mission => mission.state > SendMissionSave.NotStarted && mission.heroIdList.Contains(heroId));

    /// <summary>The record of that slot takes this one's values; when the slot has none, this one becomes it.</summary>
    public void saveSendMission(SendMissionSave save) => Change(SaveTables.SendMission, () =>
    {
        if (GetSendMissionSaveByIndex(save.index) is { } own) own.CopyFrom(save);
        else sendmissionsaves.Add(save);
    });

    /// <summary>Starts a mission; false when it has been started before.</summary>
    public bool SendHeroToSendMission(SendMissionSave save, List<int> heroes)
    {
        if (save.state != SendMissionSave.NotStarted)
        {
            Log.Warning($"派遣失败 任务状态：{save.state}");
            return false;
        }
        save.heroIdList = heroes;
        save.state = SendMissionSave.UnderWay;
        saveSendMission(save);
        return true;
    }

    /// <summary>Counts a collected mission, or with false begins again at 1.</summary>
    public void SetUpdateSendTaskCount(bool add) => ChangeAccount(() => account.SendTask = add ? account.SendTask + 1 : 1);
}

using System.Text.Json.Nodes;

namespace Lampshore.Game;

// Identity, the counters of paying and playing, tutorials and small marks.
public sealed partial class SaveData
{
    /// <summary>Members of the account's action record.</summary>
    public const string Paid = "pay", DaysUnpaid = "nopayday", DaysPlayed = "playdays", PaidLately = "dontadd", DrawLuck = "drawLuck";

    /// <summary>Small purchases count as a payment once they add up to so many yuan.</summary>
    const int NotablePayment = 21;

    /// <summary>Days after a payment in which no newcomer gift is pushed.</summary>
    const int GiftPauseDays = 5;

    /// <summary>The id is the device's, so it goes to the file and causes no upload. The next online start logs in with it.</summary>
    public void SetUID(string uid) => Atomically(() =>
    {
        account.uid = uid;
        committed[SaveTables.Account] = SaveTables.Account.TakeImage(this);
        unwritten.Add(SaveTables.Account);
    });

    public void SetNickName(string name) => ChangeAccount(() =>
    {
        account.nickname = name;
        unwritten.Add(SaveTables.Account);
        RenameNamesakes();
        Tell(Hooks.AccountChanged);
    });

    /// <summary>Only so many are remembered: more than the mailbox lists.</summary>
    public void MarkMailsTaken(IEnumerable<long> ids) => ChangeAccount(() =>
    {
        const int MostRemembered = 200;
        account.takenMails.ReplaceWith([.. account.takenMails.Concat(ids).TakeLast(MostRemembered)]);
    });

    public void SetAction(string s) => ChangeAccount(() => account.action = s);

    /// <summary>A number of the action record, as text; "0" when it has none of that name.</summary>
    public string GetAction(string name) => $"{ActionNumber(name)}";

    public void AddNoPayDay() => AddToAction(DaysUnpaid, 1);

    public void AddPlayDay() => AddToAction(DaysPlayed, 1);

    /// <summary>Counts an offline purchase.</summary>
    public void AddPayCount(int yuan) => Atomically(() =>
    {
        AddToAction(Paid, yuan);
        DontAddPay(yuan);
    });

    public void DontAddPay(int yuan) => Atomically(() =>
    {
        AddToAction(PaidLately, yuan);
        if (ActionNumber(PaidLately) < NotablePayment) return;
        SetActionNumber(PaidLately, 0);
        ClearNoPayDay();
    });

    public void ClearNoPayDay() => ChangeAccount(() =>
    {
        SetActionNumber(DaysUnpaid, 0);
        account.OrangeActIDList.Clear();
        account.ncNextCheckDay = GiftPauseDays;
    });

    /// <summary>Takes the server's lifetime total in yuan; what is new in it counts for the running activities.</summary>
    public void SetPayCount(int total) => ChangeAccount(() =>
    {
        int fresh = total - ActionNumber(Paid);
        if (fresh > 0)
        {
            if (account.payrewardtime.IsSet()) account.ActTotlePay += fresh;
            if (account.actbrewardSm.IsSet() && account.actbrewardEm.IsSet() && backRewardSave.rewards.Count > 0)
                account.brewardpay += fresh;
            ClearNoPayDay();
        }
        SetActionNumber(Paid, total);
    });

    public void SetGuide(int guideindex, int value) => ChangeAccount(() =>
    {
        account.guide[guideindex] = value;
        if (guideindex == 0) AddNewCanShowTips(TipType.Guide);
    });

    public void SetGuideStep(int guideindex, int step) => ChangeAccount(() => account.guidestep[guideindex] = step);

    /// <summary>Adds the lockable features from that row of their table on.</summary>
    public void InitGuideState(int index) => AddMissing(SaveTables.GuideLock, guidesave, Data.guideinfolist.Skip(index),
        row => new() { id = row.id, state = row.needshow ? 0 : 1, finish = row.haveguide == 1 ? 0 : 1 }, feature => feature.id);

    public GuideSave? GetGuideSaveByID(int id) => guidesave.Find(feature => feature.id == id);

    public void UpdateGuideSaveState(int id) => Change(SaveTables.GuideLock, GetGuideSaveByID(id), feature => feature.state = 1);

    public void UpdateGuideSaveFinish(int id) => Change(SaveTables.GuideLock, GetGuideSaveByID(id), feature => feature.finish = 1);

    /// <summary>Every feature counts as presented and taught.</summary>
    public void UpdateGuideFinish() => Change(SaveTables.GuideLock, () => guidesave.ForEach(feature => feature.state = feature.finish = 1));

    public void UpdateAutoHandle(int value) => ChangeAccount(() => account.firstAutohandle = value);

    public void UpdateBcHandle(int value) => ChangeAccount(() => account.firstbchandle = value);

    public void UpdateSendHandle() => ChangeAccount(() => account.firstsendhandle++);

    /// <summary>Notes a defeat of some kind, or with kind 0 a victory; two equal ones in a row lead to an offer.</summary>
    public void UpdatePushState(int type, bool trigger) => ChangeAccount(() =>
    {
        account.pushLoseTwice = type == account.pushType;
        account.pushType = type;
        GameManager.pushTrigger = trigger;
    });

    public void UpdatePushTrigger(bool trigger) => ChangeAccount(() => GameManager.pushTrigger = trigger);

    static string StartingAction() =>
        new JsonObject { [Paid] = 0, [DaysUnpaid] = Config.NoPayDay, [DaysPlayed] = 0, [PaidLately] = 0, [DrawLuck] = 0 }.ToJsonString();

    /// <summary>One more, or back to 0.</summary>
    static void CountOrReset(ref int counter, bool add) => counter = add ? counter + 1 : 0;

    int ActionNumber(string name) => Documents.Parse(account.action).Int(name);

    void AddToAction(string name, int amount) => SetActionNumber(name, ActionNumber(name) + amount);

    void SetActionNumber(string name, int value)
    {
        var record = Documents.Parse(account.action) as JsonObject ?? [];
        record[name] = value;
        SetAction(record.ToJsonString());
    }
}

namespace Lampshore.Game;

// Stamina, experience and the account level.
public sealed partial class SaveData
{
    static int MaxPower => Data.CurrentMaxPower(0);

    public void InitPower() => ChangeAccount(() => account.power = Config.initPower);

    /// <summary>May go beyond the cap.</summary>
    public void AddPower(int n) => ChangeAccount(() => account.power = Sum(account.power, Math.Max(0, n)));

    public void UsePower(int n)
    {
        if (n < 1) return;
        ChangeAccount(() =>
        {
            bool wasFull = account.power >= MaxPower;
            account.power = Math.Max(0, account.power - n);
            if (wasFull && account.power < MaxPower) RestartRecovery();
            if (account.lottoTime.IsSet()) UpdateNetLottoPower(n);
            Tell(Hooks.AccountChanged);
        });
    }

    public void BuyPower(int n)
    {
        if (n < 1) return;
        Atomically(() =>
        {
            if (IsRecoveryInFuture) Log.Info($"购买体力时，修复时间{TimeUtil.ToText(Now)}");
            UpdateRelatePowerTime();
            AddPower(n);
        });
    }

    /// <summary>Stamina that time has brought, up to the cap; <paramref name="t"/> is the moment of its last point.</summary>
    public void RecoverPower(int n, DateTime t)
    {
        if (n < 1) return;
        ChangeAccount(() =>
        {
            account.powerRecoverTime = t;
            if (account.power < MaxPower) account.power = Math.Min(MaxPower, account.power + n);
            Log.Info($"恢复体力: {n} {t:yyyy-MM-dd HH-mm-ss}");
            Tell(Hooks.AccountChanged);
        });
    }

    /// <summary>Fills stamina up to the cap.</summary>
    public void SetNextDaypower()
    {
        if (account.power >= MaxPower) return;
        ChangeAccount(() => account.power = MaxPower);
        Tell(Hooks.AccountChanged);
    }

    public void UpdateBuyPowerCount(bool add) => ChangeAccount(() => CountOrReset(ref account.buypowercount, add));

    /// <summary>True when the level rose.</summary>
    public bool AddExperience(int exp)
    {
        int old = account.accountlv;
        ChangeAccount(() =>
        {
            account._uselastexperience = account._Exp;
            account.uselastaccountlv = old;
            account._Exp += exp;
            while (Data.UpNeedExp(account.accountlv) is > 0 and var need && account._Exp >= need)
            {
                account._Exp -= need;
                account.accountlv++;
            }
            if (account.accountlv == old) return;

            if (account.uncelebratedLevel == 0) account.uncelebratedLevel = old;
            AddNewCanShowTips(TipType.AccountLevel);
            Tell(Hooks.LevelRose);
            RewardLevelsSince(old);
        });
        return account.accountlv > old;
    }

    /// <summary>The popup has shown the present level.</summary>
    public void MarkLevelCelebrated() => ChangeAccount(() =>
    {
        account.uncelebratedLevel = 0;
        account.uselastaccountlv = account.accountlv;
    });

    /// <summary>For the developers' tools: so many levels, without experience.</summary>
    public void UpLevel(int n) => ChangeAccount(() =>
    {
        account.accountlv += n;
        RewardLevelsSince(account.accountlv - n);
        Tell(Hooks.LevelSet);
    });

    /// <summary>When <see cref="rewardlist"/> has a reward of this kind and id, adds this one's count to it and answers true.</summary>
    public bool IsHaveRewardType(Reward reward)
    {
        if (rewardlist.Find(held => held.type == reward.type && held.id == reward.id) is not { } same) return false;
        same.count += reward.count;
        return true;
    }

    /// <summary>Every level gained fills the stamina once more, and brings the goods of the level that it leaves.</summary>
    void RewardLevelsSince(int old)
    {
        // One gift can bring hundreds of thousands of levels. Those beyond the table are alike.
        int last = Data.explist[^1].level + 1;
        foreach (var (level, times) in Enumerable.Range(old + 1, account.accountlv - old).CountBy(level => Math.Min(level, last)))
            AddPower(times * Data.CurrentMaxPower(level));
        RuneOn(Data.GetRuneSlotUnlockCountByLevel(0));

        rewardlist = [];
        foreach (var reward in Data.GetLevelExpsSince(old).SelectMany(row => row.rewardlist))
        {
            if (!IsHaveRewardType(reward)) rewardlist.Add(GameManager.Drawn(reward));
        }
        pro = GameManager.ToGetReward(rewardlist, true, true);
    }

    void RestartRecovery() => account.powerRecoverTime = account.powerRecoverBeginTime = Now;
}

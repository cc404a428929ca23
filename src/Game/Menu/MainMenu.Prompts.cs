namespace Lampshore.Game;

// The steps of the chains. Each answers whether it has shown something.
public sealed partial class MainMenu
{
    const int AdventureTipFromState = ChainState.ThreeOfAKind;
    const int AwakeningHero = 102, MostNewHeroes = 5;
    const float PopupDelay = .2f, SignInBuildDelay = .45f, SignInDelay = .6f, CarnivalDelay = .5f;

    static bool CanSignIn => Save.CheckCanSignIn(checkTicket: false, checkVip: true) > 0;

    /// <summary>The features that are open and not yet done with.</summary>
    static List<int> NewFeatures => Locks.CurrentUnLockButton();

    /// <summary>A return to the hub would bring a popup. A feature that only waits for its lesson does not count.</summary>
    public static bool HasUnlockToPresent =>
        !GameConfig.GetInstance().skipguide && !NewFeatures.TrueForAll(LockedButtonController.IsPresented);

    /// <summary>The activities bring the day's sign-in along when they are presented.</summary>
    internal static void Presented(int id)
    {
        if (id == Entries.Activities.Feature?.id && CanSignIn) SignInPanel.GetInstance().Show(true);
    }

    static bool OpensIf(bool isDue, Action screen)
    {
        if (isDue) screen();
        return isDue;
    }

    static bool ResumeRuneLesson() => OpensIf(Lessons.Runes is { IsOver: false, Step: > 0 }, Entries.Runes.Open);

    bool ContinueSummonLesson()
    {
        if (!SummonGuide.IsRunning) return false;
        newheroids.Clear();
        uplevelheroid = SummonGuide.heroid;
        return TipLevelUp();
    }

    bool OfferNewHeroes()
    {
        if (newheroids.Count == 0) return false;
        List<int> best = [.. newheroids.OrderByDescending(id => Data.GetBaseHeroInfo(id)?.quality).Take(MostNewHeroes)];
        newheroids.Clear();
        NewCardToUsePanel.GetInstance().Open(null, best, NewCardToUsePanel.NewHeroes, null, null);
        return true;
    }

    bool TipLevelUp()
    {
        if (uplevelheroid == 0) return false;
        int hero = uplevelheroid;
        uplevelheroid = 0;
        bool hasLevelledSince = !SummonGuide.IsRunning && !Save.KnownCard(hero).HasCopiesForNextLevel;
        return OpensIf(!hasLevelledSince, () => CardCanLvUpTipPanel.GetInstance().Refresh(hero));
    }

    /// <summary>Something new takes the place of whatever the player was returning to.</summary>
    bool PresentUnlock()
    {
        if (UIControlG.IsOnGuideControl || GameConfig.GetInstance().skipguide) return false;
        var marker = App.backtype;
        App.backtype = BackMainType.ROOT;
        if (ShowCurrentUnLockButton()) return true;
        App.backtype = marker;
        return false;
    }

    /// <summary>The lesson of a presented feature comes first; one that does not start holds nothing up.</summary>
    bool ShowCurrentUnLockButton()
    {
        if (NewFeatures is [var first, ..] && LockedButtonController.IsPresented(first))
        {
            if (App.CheckGuide()) return true;
        }

        // Read anew: the chain may just have moved on, and opened a feature.
        if (NewFeatures.SkipWhile(LockedButtonController.IsPresented).ToList() is not [var id, ..]) return false;
        HoldInput(true);
        Focus(Entries.OfFeature(id));
        mono.RunDelayed(PopupDelay, () =>
        {
            HoldInput(false);
            if (IsInFront) UnLockShowPanel.GetInstance().Open(id);
        });
        return true;
    }

    /// <summary>Not on the way back from a fight on the road, as it would lead the player away from his run.</summary>
    static bool TipAdventure() => OpensIf(
        !Lessons.AdventureTip.IsOver && Lessons.Chain.Value >= AdventureTipFromState && Save.GetLastedClearLevelId() <= 1
            && App.backtype != BackMainType.BattleChallenge,
        () => ChallengeTipGuide.Start());

    static bool NoticeAwakening() => NoticeAwakening(leaving: null);

    /// <summary>It comes again and again until its lesson has begun.</summary>
    /// <param name="leaving">Closes the screen that asks in the hub's place.</param>
    internal static bool NoticeAwakening(Action? leaving)
    {
        if (Save.GetLastedClearLevelId() != CardGrowth.AwakeningStage) return false;
        if (!Lessons.Awakening.IsUntouched || !AwakeGuide.Suits(Save.GetCardSave(AwakeningHero))) return false;
        var notice = NoticeNpcPanel.GetInstance();
        notice.Refresh("英雄已经可以觉醒了，快来看看吧!", showno: false, () =>
        {
            leaving?.Invoke();
            CardMenuPanel.OpenOnHero(AwakeningHero);
        });
        notice.ChangeToAwakeType();
        return true;
    }

    static bool NoticeDailyTasks()
    {
        if (!TodayLogin || !TodayLoginCanGetReward() || !Entries.Missions.IsUnlocked) return false;
        TodayLogin = false;
        var notice = NoticeNpcPanel.GetInstance();
        notice.Refresh("每日任务完成了，快来看看吧!", showno: true, () => MissionPanel.GetInstance().Open(MissionShowType.Daily));
        notice.SetControllerState("c2", 1);
        return true;
    }

    /// <summary>Once in a run; and once more on each new day, if the program is left open that long.</summary>
    bool OfferSignIn()
    {
        if (signInDay.IsSet() && signInDay != TimeUtil.GetToday())
        {
            signInDay = TimeUtil.GetToday();
            checkSignIn = true;
        }
        if (!checkSignIn || !IsPresented(Entries.Activities) || !CanSignIn) return false;
        HoldInput(true); // the hub's first picture, building this screen and showing it: any two in one frame would halt the picture
        mono.RunDelayed(SignInBuildDelay, SignInPanel.GetInstance().Prepare);
        mono.RunDelayed(SignInDelay, () =>
        {
            HoldInput(false);
            if (IsInFront)
            {
                SignInPanel.GetInstance().Show(true);
            }
            else if (SignInPanel.Current?.IsShow() != true)
            {
                // Another screen has come up since. The sign-in waits for the way back.
                SignInPanel.Current?.Dispose();
                checkSignIn = true;
            }
        });
        return true;
    }

    static bool OfferActivitySignIn()
    {
        if (!CheckActivitySign() || !Entries.Activities.IsUnlocked) return false;
        ActivitySignPanel.GetInstance().Show(true);
        return true;
    }

    bool NoticeCarnival()
    {
        if (Account.CarnivalActNeedNot != 1) return false;
        HoldInput(true);
        mono.RunDelayed(CarnivalDelay, () =>
        {
            HoldInput(false);
            if (IsInFront) CarnivalNoticePanel.GetInstance().Open(iscarnival: true);
        });
        return true;
    }

    static bool OfferOrangeCard()
    {
        if (!CheckOrangeActivity()) return false;
        Save.Atomically(() =>
        {
            Save.UpdateOrangeActivityTime(default);
            Save.UpdateCurrentOrangeID(OrangeOffer.Next);
        });
        NewCardToUsePanel.GetInstance()
            .Open("是否立即前往获得此英雄", [Account.CurrentOrangeActID], NewCardToUsePanel.Offer, OpenOrangeCard, Noact: null);
        return true;
    }

    static void OpenOrangeCard()
    {
        ActivityPanel.GetInstance().Show(true);
        ActivityPanel.Current?.ToChooseOrangeActivity();
        App.backtype = BackMainType.Activity;
    }

    bool RenewBoxTasks()
    {
        if (!GameManager.needCheckBoxTask) return false;
        GameManager.needCheckBoxTask = false;
        return !CheckBoxTask(notice: true);
    }

    bool ShowHandedOver()
    {
        if (GameManager.handedOver.Count == 0) return false;
        List<Reward> rewards = [.. GameManager.handedOver.SelectMany(grant => grant.Rewards)];
        List<RewardProcess> steps = [.. GameManager.handedOver.SelectMany(grant => grant.Steps)];
        GameManager.handedOver.Clear();
        dontcheck = true; // the chain goes on after the rewards, not after the dialog
        Ui.AddNoticePanel("有些奖励到期了还没领，\n都给你留着呢。", showno: false,
            () => RewardPubPanel.GetInstance().Refresh(rewards, dontsave: true, steps));
        return true;
    }

    /// <summary>A player who has just been at the summons needs no word about them.</summary>
    bool PushSummons()
    {
        if (GameManager.pushTrigger && control.WhereToMeControlUITVG?.Gpanel is CallHeroPanel) Save.UpdatePushTrigger(false);
        return OpensIf(GameManager.pushTrigger, () => PushPanel.GetInstance().Open(PushPanel.Summons));
    }

    /// <summary>While a new feature is being introduced, the membership's own screen takes the place of its advertisement.</summary>
    bool OfferMembership() => OpensIf(showMonthCard && Entries.Ranked.IsUnlocked && !Save.IsVip(),
        NewFeatures.Count > 0 ? Entries.Membership.Open : () => PushPanel.GetInstance().Open(PushPanel.Membership));

    /// <summary>Not to a player who has just left the tasks.</summary>
    bool NoticeMasterTask()
    {
        if (!needmasternotice || control.WhereToMeControlUITVG?.Gpanel is TaskGatherPanel) return false;
        if (!IsPresented(Entries.MasterTasks) || !RedPointState.GetMasterTrainState()) return false;
        needmasternotice = false;
        MasterNoticePanel.GetInstance().Refresh("大师之路任务已完成，是否前往领奖", yes: () => { }, no: null);
        return true;
    }
}

namespace Lampshore.Game;

// The two orders in which prompts are tried: when the hub opens, and when the focus comes back to it. Every step answers whether it has
// shown something, and a chain stops at the first that has.
public sealed partial class MainMenu
{
    const int GiftedCount = 10;

    /// <summary>The release whose notice comes with a gift.</summary>
    static readonly Release giftedRelease = new(1, 3);

    static readonly int[] giftedMaterials = [85, 89, 93];

    public void LoginHandle()
    {
        isGreeting = false;
        bool shown = DontSkipType()
            ? ShowFirst(ResumeRuneLesson, PresentUnlock, TipAdventure, NoticeAwakening, NoticeDailyTasks, OfferSignIn, OfferOfTheDay,
                RenewBoxTasks, ShowHandedOver)
            : ShowFirst(ResumeRuneLesson, TipAdventure, NoticeAwakening, OfferSignIn, AdvanceOffersUnseen);
        if (!shown) StartHandle();
        StartMonthlyPassRemainTimeCountdown();
    }

    /// <param name="changeChooseBtn">False when the focus has come back to the chests.</param>
    public void OnPanelBackNew(bool changeChooseBtn)
    {
        HoldInput(false);
        RefreshActivityButtonTag();
        if (dontcheck) dontcheck = false;
        else if (!UIControlG.IsOnGuideControl && !isGreeting) Backhandle(changeChooseBtn);
    }

    public void Backhandle(bool changeChooseBtn)
    {
        if (!IsInFront) return; // what lies over the hub brings the next pass when it closes
        bool shown = ShowFirst(ContinueSummonLesson, OfferNewHeroes, TipLevelUp, PresentUnlock, TipAdventure, NoticeAwakening,
            NoticeDailyTasks, OfferSignIn, OfferOfTheDay, RenewBoxTasks, ShowHandedOver, Advertise);
        if (!shown) OnPanelBack(changeChooseBtn, refreshRedPoint: true, doEthor: true);
    }

    static bool ShowFirst(params ReadOnlySpan<Func<bool>> steps)
    {
        foreach (var step in steps)
        {
            if (step()) return true;
        }
        return false;
    }

    /// <summary>Not right after the player has turned the master's notice down.</summary>
    bool Advertise()
    {
        if (UIControlG.IsOnGuideControl || control.WhereToMeControlUITVG?.Gpanel is MasterNoticePanel) return false;
        return ShowFirst(PushSummons, OfferMembership, NoticeMasterTask);
    }

    void StartHandle()
    {
        if (App.CheckGuide()) return;
        bool shown = ShowFirst(DontSkipType() ? [PushSummons, NoticeMasterTask] : []);
        if (!shown) OnPanelBack(changeChooseBtn: true, refreshRedPoint: true, doEthor: true);
    }

    bool OfferOfTheDay() =>
        ShowFirst(OfferActivitySignIn, OfferNewHolidayGift, RemindOfHolidayGift, OfferComerGift, NoticeCarnival, OfferOrangeCard);

    /// <summary>Gifts and the orange card begin and end even while nothing may be shown. A gift that has begun is at its button.</summary>
    bool AdvanceOffersUnseen()
    {
        CheckComerGift();
        ShowsGift = HasGift;
        CheckOrangeActivity();
        return false;
    }

    void GreetNewVersion()
    {
        List<string> lines = [.. GameManager.showVersionNotice];
        GameManager.showVersionNotice.Clear();
        isGreeting = true;
        int[] gifted = Release.Current == giftedRelease ? giftedMaterials : [];
        List<Reward> gift = [.. gifted.Select(id => new Reward(RewardType.Material, id, GiftedCount))];
        NoticeHeroLevelPanel.GetInstance().Open(lines, () => Give(gift, then: LoginHandle));
    }
}

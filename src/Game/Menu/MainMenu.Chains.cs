namespace Lampshore.Game;

// The two orders in which prompts are tried: when the hub opens, and when the focus comes back to it. Every step answers whether it has
// shown something, so a chain is one condition that stops at the first.
public sealed partial class MainMenu
{
    /// <summary>The release whose notice comes with a gift.</summary>
    const decimal GiftedRelease = 1.3m;

    const int GiftedCount = 10;

    static readonly int[] giftedMaterials = [85, 89, 93];

    public void LoginHandle()
    {
        isGreeting = false;
        bool free = DontSkipType();
        bool shown = ResumeRuneLesson() || free && PresentUnlock() || TipAdventure() || NoticeAwakening()
            || free && NoticeDailyTasks() || OfferSignIn() || OfferOfTheDay(free) || free && RenewBoxTasks();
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
        bool shown = ContinueSummonLesson() || OfferNewHeroes() || TipLevelUp() || PresentUnlock() || TipAdventure() || NoticeAwakening()
            || NoticeDailyTasks() || OfferOfTheDay(free: true) || RenewBoxTasks()
            || MayAdvertise && (PushSummons() || OfferMembership() || NoticeMasterTask());
        if (!shown) OnPanelBack(changeChooseBtn, refreshRedPoint: true, doEthor: true);
    }

    /// <summary>Not right after the player has turned the master's notice down.</summary>
    bool MayAdvertise => !UIControlG.IsOnGuideControl && control.WhereToMeControlUITVG?.Gpanel is not MasterNoticePanel;

    void StartHandle()
    {
        bool shown = Game.CheckGuide() || DontSkipType() && (PushSummons() || NoticeMasterTask());
        if (!shown) OnPanelBack(changeChooseBtn: true, refreshRedPoint: true, doEthor: true);
    }

    /// <param name="free">Without it nothing is shown, but gifts and the orange card still begin and end.</param>
    bool OfferOfTheDay(bool free) => free && (OfferActivitySignIn() || OfferNewHolidayGift() || RemindOfHolidayGift())
        || CheckComerGift() && free && OfferComerGift() || free && NoticeCarnival() || CheckOrangeActivity() && free && OfferOrangeCard();

    void GreetNewVersion()
    {
        List<string> lines = [.. GameManager.showVersionNotice];
        GameManager.showVersionNotice.Clear();
        isGreeting = true;
        bool hasGift = decimal.TryParse(GameConfig.GetInstance().releaseVer, out decimal release) && release == GiftedRelease;
        List<Reward> gift = hasGift ? [.. giftedMaterials.Select(id => new Reward(RewardType.Material, id, GiftedCount))] : [];
        NoticeHeroLevelPanel.GetInstance().Open(lines, () => Give(gift, then: LoginHandle));
    }
}

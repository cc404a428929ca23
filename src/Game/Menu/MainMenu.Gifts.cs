namespace Lampshore.Game;

// The gifts for diamonds: when a newcomer's box or a holiday's bag is due, and the button that leads back to them.
public sealed partial class MainMenu
{
    public const int RandomGift = -1;

    /// <summary>The first box, which comes once, after that stage.</summary>
    const int SpecialGift = 1, SpecialGiftStage = 6;

    static readonly TimeSpan endingSoon = TimeSpan.FromHours(2);

    /// <summary>The gift button is on screen.</summary>
    public bool ShowsGift
    {
        get => GetController("c2").IsOn;
        private set
        {
            if (value == ShowsGift) return;
            GetController("c2").IsOn = value;
            Focus(RefreshButtonControl());
        }
    }

    /// <summary>The row of the box on offer.</summary>
    public static NewComerGift? ComerGift => Account.ncgift.IsSet() ? Data.comergiftlist.Find(gift => gift.id == Account.ncid) : null;

    /// <summary>Nothing for a box that has run out, or whose row is gone.</summary>
    public static TimeSpan ComerGiftTimeLeft
    {
        get
        {
            Save.UpdateRelateTimeNewComerGift();
            return ComerGift is { } gift ? Account.ncgift.AddSeconds(gift.time) - Now : TimeSpan.Zero;
        }
    }

    /// <summary>Something is on offer for the gift button to lead to.</summary>
    public static bool HasGift => ComerGiftTimeLeft > TimeSpan.Zero || OpenHolidayGifts.Any();

    static bool HasComerGiftRunOut => Account.ncid != 0 && ComerGiftTimeLeft <= TimeSpan.Zero;

    /// <summary>The holiday bags that run, the latest first.</summary>
    static IEnumerable<ActivityData> HolidayGifts =>
        Enumerable.Reverse(GameManager.netdata.NetHolidayGiftBagList).Where(bag => bag.endTime > Now);

    /// <summary>Those that have been shown and not bought.</summary>
    public static IEnumerable<ActivityData> OpenHolidayGifts =>
        HolidayGifts.Where(bag => Save.GetHolidayGiftBagState(bag.startTime) is { state: 0 });

    /// <param name="isnotice">One to remind of, instead of one that has never been shown.</param>
    public static ActivityData? CheckHolidayGift(bool isnotice) =>
        (isnotice ? OpenHolidayGifts : HolidayGifts.Where(bag => Save.GetHolidayGiftBagState(bag.startTime) == null)).FirstOrDefault();

    /// <summary>Puts a box on offer without showing it, unless one is on offer or today's is used up.</summary>
    /// <param name="giftId">Its row, or <see cref="RandomGift"/> for any that has not been bought.</param>
    public static bool StartNewComerGift(Action? success, int giftId)
    {
        if (Account.ncgift.IsSet() || Account.nccount >= 1) return false;
        var gift = giftId < 0 ? Data.GetNewComerGiftCanuse().PickOrNone() : Data.comergiftlist.Find(row => row.id == giftId);
        if (gift == null) return false;
        Save.Atomically(() =>
        {
            Save.SetUpdateNewComerGiftID(gift.id);
            Save.UpdateNewComerGift(Now);
            success?.Invoke();
        });
        return true;
    }

    /// <param name="usesUpTheDay">No other box comes before tomorrow.</param>
    public static void EndComerGift(bool usesUpTheDay) => Save.Atomically(() =>
    {
        if (usesUpTheDay) Save.SetUpdateNewComerGiftCount(add: true);
        Save.UpdateNewComerGift(default);
        Save.SetUpdateNewComerGiftID(0);
    });

    /// <summary>Is a box to be shown now? This ends one that has run out, and may start the next.</summary>
    public bool CheckComerGift()
    {
        if (HasComerGiftRunOut) EndComerGift(usesUpTheDay: false);
        if (Account.ncgift.IsSet()) return checkComerGiftTime;
        if (Account.ncspecial == 0 && Data.comergiftlist.Any(gift => gift.id == SpecialGift))
        {
            if (Save.GetNewLevelSave(SpecialGiftStage) is not { star: > 0 }) return false;
            return StartNewComerGift(Save.SetUpdateNewComerGiftSpecial, SpecialGift);
        }

        int daysUnpaid = int.Parse(Save.GetAction(SaveData.DaysUnpaid));
        if (daysUnpaid < Account.ncNextCheckDay) return false;
        return StartNewComerGift(() => Save.UpdateNewComerGiftNextCheckDay(daysUnpaid + 1), RandomGift);
    }

    /// <summary>The gift flies from its popup to its button; then the prompts go on.</summary>
    public void PlayNewComerGift()
    {
        HoldInput(true);
        gcom.Transition("t0").Play(() =>
        {
            ShowsGift = true;
            HoldInput(false);
            Backhandle(changeChooseBtn: true);
        });
    }

    void NewcomerState()
    {
        if (HasComerGiftRunOut) EndComerGift(usesUpTheDay: true);
        ShowsGift = HasGift;
    }

    void WatchGifts()
    {
        if (!ShowsGift) return;
        if (HasComerGiftRunOut) EndComerGift(usesUpTheDay: false);
        ShowsGift = HasGift;
        GetController("c3").IsOn =
            Account.ncid != 0 && ComerGiftTimeLeft <= endingSoon || OpenHolidayGifts.Any(bag => bag.endTime - Now <= endingSoon);
    }

    bool OfferNewHolidayGift()
    {
        if (CheckHolidayGift(isnotice: false) is not { } bag || !Entries.Activities.IsUnlocked) return false;
        HolidayOffer.MarkShown(bag);
        return OfferHolidayGift(bag);
    }

    bool RemindOfHolidayGift()
    {
        if (!checkHolidayGift || CheckHolidayGift(isnotice: true) is not { } bag) return false;
        return OfferHolidayGift(bag);
    }

    bool OfferHolidayGift(ActivityData bag)
    {
        checkHolidayGift = false;
        return OfferGift(new HolidayOffer(bag));
    }

    bool OfferComerGift()
    {
        if (!CheckComerGift()) return false;
        checkComerGiftTime = false;
        if (ComerGift is not { } box) return false;
        return OfferGift(new ComerOffer(box));
    }

    bool OfferGift(GiftOffer offer)
    {
        ShowsGift = false;
        HoldInput(true);
        mono.RunDelayed(PopupDelay, () => HolidayAndBoxGiftPanel.GetInstance().Open(offer));
        return true;
    }
}

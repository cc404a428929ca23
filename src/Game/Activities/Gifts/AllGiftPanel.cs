namespace Lampshore.Game;

/// <summary>All gifts that can still be bought: the holiday bags, the one last shown first, and then the newcomer's box.</summary>
public sealed class AllGiftPanel() : GiftStall<AllGiftPanel>("AllGiftPanel")
{
    public void Open()
    {
        var states = Save.account.HolidayGiftBagState;
        int ended = states.RemoveAll(own => own.state == 0 && BagOf(own) == null);
        if (ended > 0) Save.SaveHolidayState();

        var open = states.Where(own => own.state == 0).Reverse().Select(BagOf).OfType<ActivityData>();
        List<GiftOffer> gifts = [.. open.Select(bag => new HolidayOffer(bag))];
        if (MainMenu.ComerGift is { } box) gifts.Add(new ComerOffer(box));
        if (gifts.Count > 0) Sell(gifts);
        else Ui.Tell("活动已结束");
    }

    static ActivityData? BagOf(HolidayGiftState own) => MainMenu.OpenHolidayGifts.FirstOrDefault(bag => bag.startTime == own.time);
}

namespace Lampshore.Game;

/// <summary>A gift that has just come up. The hub has put its gift button away, and waits for the gift to fly there.</summary>
public sealed class HolidayAndBoxGiftPanel() : GiftStall<HolidayAndBoxGiftPanel>("HolidayAndBoxGiftPanel")
{
    protected override bool IsAskedFor => false;

    public void Open(GiftOffer gift)
    {
        Sell([gift]);
        Audio.PlaySound("ui/mission");
    }

    protected override void Hidden()
    {
        if (MainMenu.Current is { } hub && MainMenu.HasGift)
        {
            hub.dontcheck = true;
            closeAct += hub.PlayNewComerGift;
        }
        base.Hidden();
    }
}

namespace Lampshore.Game;

/// <summary>A gift that has just come up. The hub has put its gift button away, and waits for the gift to fly there.</summary>
public sealed class HolidayAndBoxGiftPanel() : GiftStall<HolidayAndBoxGiftPanel>("HolidayAndBoxGiftPanel")
{
    /// <summary>It comes unasked and sells without a question, so an OK that was meant for the screen before must not buy.</summary>
    const float DeafSeconds = 1;

    public void Open(GiftOffer gift)
    {
        Sell([gift]);
        control.setOnOpenClickTime(DeafSeconds);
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

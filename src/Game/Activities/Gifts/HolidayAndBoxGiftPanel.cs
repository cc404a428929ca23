namespace Lampshore.Game;

/// <summary>Sells the gifts of the main menu: the one that has just come up, or all that are on offer, page by page.</summary>
public sealed class HolidayAndBoxGiftPanel() : ScreenPanel<HolidayAndBoxGiftPanel>("NewComerGift", "HolidayAndBoxGiftPanel")
{
    List<GiftOffer> offers;
    int page;

    /// <summary>The hub has put its gift button away, and waits for the gift to fly there.</summary>
    bool needani;

    GiftOffer Offer => offers[page];

    /// <summary>The holiday bags first, then the newcomer's box.</summary>
    public static void OpenAll()
    {
        List<GiftOffer> all = [.. MainMenu.OpenHolidayGifts.Select(bag => new HolidayOffer(bag))];
        if (MainMenu.ComerGift is { } box) all.Add(new ComerOffer(box));
        if (all.Count > 0) GetInstance().Open(all, fliesToButton: false);
        else UIManager.GetInstance().AddNoticePanel("活动已结束", showno: false, yesact: null);
    }

    public void Open(List<GiftOffer> gifts, bool fliesToButton)
    {
        (offers, needani) = (gifts, fliesToButton);
        Show(true);
        GameManager.GetInstance().backtype = BackMainType.NewComer;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var close = Bind("gift.CloseBtn", Close);
        SetFocusRow(Bind("gift.buybutton", Buy), close).backBtn = close;
        UIManager.GetInstance().AddAccountBar(gcom.Component("account"));
        GetController("many").IsOn = offers.Count > 1;
        if (offers.Count > 1)
        {
            control.leftAction = Bind("gift.left", () => Turn(-1)).Click;
            control.rightAction = Bind("gift.right", () => Turn(1)).Click;
        }
        mono.OnUpdate = ShowState;
        Turn(0);
    }

    protected override void Hidden()
    {
        if (needani && MainMenu.Current is { } hub && MainMenu.HasGift)
        {
            hub.dontcheck = true;
            closeAct += hub.PlayNewComerGift;
        }
        base.Hidden();
    }

    void Turn(int by)
    {
        page = (page + by + offers.Count) % offers.Count;
        (gcom.Component("gift.heading").Title, gcom.Text("gift.note").Text) = (Offer.Title, Offer.Note);
        (gcom.Text("gift.oriprice").Text, gcom.Button("gift.buybutton").Title) = ($"{Offer.Worth}", $"{Offer.Price}");
        var list = gcom.List("gift.list");
        list.ReturnItems();
        foreach (var reward in Offer.Rewards)
        {
            var item = new RewardItem();
            item.Init(list.AddItem());
            item.Refresh(reward);
        }
        ShowState();
    }

    void ShowState()
    {
        var left = Offer.TimeLeft;
        GetController("c1").Page = Offer.IsBought ? "bought" : left <= TimeSpan.Zero ? "ended" : "open";
        gcom.Text("gift.endtime").Text =
            GameManager.TimeShowText((int)left.TotalSeconds, showChinese: false, needUbb: false, dontshowh: false);
    }

    void Buy()
    {
        var ui = UIManager.GetInstance();
        if (Offer.IsBought) ui.Notice(Offer.BoughtAlready);
        else if (Offer.TimeLeft <= TimeSpan.Zero) ui.Notice("活动已结束");
        else if (Offer.Buy() is { } grant) RewardCardPanel.GetInstance().Open(grant.Rewards, dontsave: true, pro: grant.Steps);
    }
}

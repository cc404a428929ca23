namespace Lampshore.Game;

/// <summary>The stall at which gifts are sold, one in view at a time.</summary>
public abstract class GiftStall<T>(string item) : ScreenPanel<T>("NewComerGift", item) where T : GiftStall<T>, new()
{
    List<GiftOffer> offers;
    UiComponent stall;
    int page;

    /// <summary>
    /// The hub then has the focus on the gifts' button. Off, the stall came by itself, and the hub's focus stays where it was: the next OK
    /// may be meant for that.
    /// </summary>
    protected virtual bool IsAskedFor => true;

    GiftOffer Offer => offers[page];

    public override void Init(UiComponent component)
    {
        base.Init(component);
        stall = gcom.Component("gift");
        var close = Bind("gift.CloseBtn", Close);
        bool isMany = offers.Count > 1;
        control = ControlUITVG.On(gcom).Fill(isMany ? 1 : 2, [Bind("gift.buybutton", Buy), close], startX: 1, startY: 1);
        control.backBtn = close;
        Ui.AddAccountBar(gcom.Component("account"));
        stall.Controller("many").IsOn = isMany;
        if (isMany)
        {
            var back = Bind("gift.left", () => Turn(-1));
            control.leftAction = () =>
            {
                if (control.nowBtn?.gobj == close) control.ChangeChooseBtn(control.buttons[0]); // which lies on its left
                else back.Click();
            };
            control.rightAction = Bind("gift.right", () => Turn(1)).Click;
        }
        mono.OnUpdate = ShowState;
        ShowOffer();
    }

    protected void Sell(List<GiftOffer> gifts)
    {
        offers = gifts;
        Show(true);
        if (IsAskedFor) App.backtype = BackMainType.NewComer;
        else control.Sleep(); // though the player's own press may have closed the screen before it
    }

    void Turn(int by)
    {
        page = (page + by + offers.Count) % offers.Count;
        ShowOffer();
        stall.Transition(by < 0 ? "fromLeft" : "fromRight").Play();
    }

    void ShowOffer()
    {
        stall.Component("heading").Title = Offer.Title;
        stall.Text("note").Text = Offer.Note;
        stall.Text("place").Text = $"{page + 1}/{offers.Count}";
        stall.Text("oriprice").Text = $"{Offer.Worth}";
        PriceButton.Show(stall.Button("buybutton"), new(MoneyVo.Diamond, Offer.Price));
        RewardItem.Fill(stall.List("wares.list"), Offer.Rewards, RewardForm.Named);
        ShowState();
    }

    void ShowState()
    {
        stall.Controller("c1").Page = Offer.IsBought ? "bought" : Offer.TimeLeft <= TimeSpan.Zero ? "ended" : "open";
        stall.Text("endtime").Text = Offer.TimeLeftText;
    }

    void Buy()
    {
        if (Offer.IsBought) Ui.Notice(Offer.BoughtAlready);
        else if (Offer.TimeLeft <= TimeSpan.Zero) Ui.Notice("活动已结束");
        else Wallet.Ask(question: null, new(MoneyVo.Diamond, Offer.Price), Pay);
    }

    void Pay()
    {
        if (Offer.Buy() is not { } grant) return;
        if (offers.Count == 1) control.ChangeChooseBtn(control.backBtn.Get<TVBtnG>()!); // nothing is left to buy here
        Present(grant);
    }

    /// <summary>A mixed pack is shown whole first; new heroes and offers are left to the reveal of its cards.</summary>
    void Present(Grant grant)
    {
        ActivityPage.Report(Offer.Report);
        var cards = grant.Rewards.FindAll(reward => reward.type is RewardType.Card or RewardType.Hero);
        if (cards.Count == grant.Rewards.Count) Reveal();
        else RewardPubPanel.GetInstance().Refresh(grant.Rewards, dontsave: true, act: Reveal);

        void Reveal() => RewardCardPanel.GetInstance().Open(cards, dontsave: true, pro: grant.Steps);
    }
}

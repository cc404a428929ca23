using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>One kind of summon in the hall. Paying, drawing, granting and marking are one transaction; all after it is show.</summary>
public abstract class SummonPage(CallHeroSelType kind) : GPanelBase
{
    protected const int Ten = 10;

    protected static readonly SummonPrice DiamondsForOne = new(RewardType.Diamond, 50), DiamondsForTen = new(RewardType.Diamond, 450);

    const int ShownStars = 3;

    /// <summary>The last summon took a voucher at most. Whoever presses on may not have seen what the next one costs.</summary>
    bool wasGift;

    /// <summary>There is something to buy, so the focus may enter it.</summary>
    public virtual bool IsOffering => true;

    /// <summary>Why there is nothing to buy.</summary>
    public virtual string WhyShut => "召唤完成,无法再次召唤";

    protected static Account Account => Save.account;

    protected CallHeroSelType Kind => kind;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        control = ControlUITVG.On(gcom);
        mono.OnUpdate = () =>
        {
            if (gcom.ActiveInScene) Tick();
        };
    }

    /// <summary>It has been chosen, or the focus has come back to it.</summary>
    public virtual void Refresh() => Tick();

    /// <summary>Fills a "CallHero/Guest", or without a hero hides it.</summary>
    internal static void ShowHero(UiComponent guest, HeroInfo? hero, float scale)
    {
        Stand(guest.Graph("hero"), hero, scale);
        guest.Visible = hero != null;
        if (hero == null) return;
        guest.Title = hero.name;
        guest.Controller("quality").Index = (int)hero.quality;
    }

    /// <summary>Puts a hero's figure on a graph, or none. The one before goes back to the pool.</summary>
    protected static void Stand(UiGraph graph, HeroInfo? hero, float scale)
    {
        GameManager.ReturnSkeleton(graph.Release()?.Get<Figure>());
        var figure = hero == null ? null : GameManager.InitHero(hero.id, ShownStars);
        graph.Host(figure?.Owner, scale);
    }

    protected static string TimeUntil(DateTime end) => GameManager.ClockText(end - Now);

    /// <summary>Every frame while it is seen: countdowns and prices.</summary>
    protected abstract void Tick();

    /// <param name="report">What the statistics call it when it is paid with money.</param>
    /// <param name="draw">Runs inside the transaction, so it also marks what has been used up.</param>
    protected void Buy(SummonPrice price, string useway, string report, Func<List<Reward>> draw) => price.Ask(isNew: wasGift, () =>
    {
        if (price.Buy(() => Give(draw()), useway) is not { } grant) return;
        if (!price.IsVoucher) StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.CALLHERO, report);
        Present(grant);
        wasGift = price.IsVoucher;
    });

    protected void Present(Grant grant)
    {
        wasGift = true;
        if (!IsOffering) CallHeroPanel.Existing.control.Focus();
        if (HasOwnReveal(grant.Rewards)) CallEffectPanel.GetInstance().Reveal(grant, kind);
        else RewardPubPanel.GetInstance().Refresh(grant.Rewards, dontsave: true, grant.Steps, iscallhero: true);
    }

    bool HasOwnReveal(List<Reward> rewards) => rewards.Count > 1 && kind != CallHeroSelType.NORMALCOIN;

    Grant Give(List<Reward> rewards)
    {
        App.HoldsNotices = HasOwnReveal(rewards); // the grant itself raises the first, before the reveal is open
        return Grant.Give(rewards);
    }
}

/// <summary>A summon that may be repeated, singly or by tens.</summary>
public abstract class StandingSummonPage(CallHeroSelType kind) : SummonPage(kind)
{
    /// <summary>The pages of "c1": what the single summon is paid with.</summary>
    protected enum Means { Free, Money, Voucher }

    /// <summary>What the next one would be paid with: vouchers come first.</summary>
    public abstract SummonPrice OnePrice { get; }

    /// <inheritdoc cref="OnePrice"/>
    public abstract SummonPrice TenPrice { get; }

    protected virtual bool IsOneGiven => OnePrice.IsVoucher && !TenPrice.IsVoucher;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        UiObject[] buttons =
            [Bind("rulebtn", () => CallRulePanel.GetInstance().Refresh(Kind)), Bind("onebtn", OneBtn), Bind("tenbtn", TenBtn)];
        control.Fill(buttons.Length, buttons, startX: buttons.Length - 1);
    }

    /// <summary>The badge has promised the summon that costs no money, so while there is one the focus enters there.</summary>
    public override void Refresh()
    {
        base.Refresh();
        if (IsOneGiven && !control.IsLive) control.ChangeChooseBtn(gcom.Button("onebtn").Get<TVBtnG>());
    }

    public abstract void OneBtn();

    public abstract void TenBtn();

    protected static SummonPrice FirstHeld(params SummonPrice[] prices) => Array.Find(prices, price => price.IsHeld) ?? prices[^1];

    protected override void Tick()
    {
        OnePrice.ShowOn(gcom.Button("onebtn"));
        TenPrice.ShowOn(gcom.Button("tenbtn"));
    }
}

/*
 * Sells the carnival pack, whose contents and times CarnivalPack works out from the save. The
 * constructor binds the buy button and stands the best hero on the page; Refresh fills cards,
 * price and bought mark, and Tick renews the clock alone. Buy hands price and goods to
 * RewardPubPanel and then refreshes, while End has the finished pack cleared from the save.
 */
namespace Lampshore.Game;

/// <summary>The page that sells the carnival's four heroes.</summary>
public sealed class CarnivalActivityPanel : ActivityPage
{
    const float StarZoom = 210;

    public CarnivalActivityPanel(UiComponent component) : base(component)
    {
        SetFocusRow(Bind("deal.buybutton", Buy));
        // MaxBy gives null for a pack without entries, and the stage then stays empty.
        var best = CarnivalPack.Entries.Select(entry => Data.herolist.Known(entry.id)).MaxBy(hero => hero.GetBaseQuality());
        if (best != null) gcom.Graph("hero").Stand(best, zoom: StarZoom);
    }

    public override bool HasEnded => !CarnivalPack.Runs || CarnivalPack.TimeLeft <= TimeSpan.Zero;

    static MoneyVo Price => new(MoneyVo.Diamond, CarnivalPack.GetPrice(CarnivalPack.Goods));

    public override void Refresh()
    {
        var goods = CarnivalPack.Goods;
        var entries = CarnivalPack.Entries;
        for (int place = 0; place < CarnivalGift.Size; place++)
        {
            var view = gcom.Component($"card{place + 1}");
            view.Visible = place < goods.Count;
            // Goods and entries come from the same filtered list in the same order, so one place
            // serves both. The levels need the entry, whose count is a level; the goods' count is
            // already copies.
            if (view.Visible) ShowCard(view, goods[place], CarnivalPack.IsBought ? 0 : CarnivalPack.LevelsToGain(entries[place]));
        }
        gcom.Component("stage").Title = $"+{CarnivalPack.GetUpRat()}";
        // A price of 150 is shown as worth 1200, eight times as much.
        gcom.Text("deal.price").Text = $"{Price.count * CarnivalPack.WorthInPrices}";
        PriceButton.Show(gcom.Button("deal.buybutton"), Price);
        gcom.Component("deal").Controller("c2").IsOn = CarnivalPack.IsBought;
        // Once over, a tick would write a negative time.
        if (!HasEnded) Tick();
    }

    public override void Tick() => ShowTime(CarnivalPack.Countdown());

    public override string End()
    {
        CarnivalPack.EndIfOver();
        ShowTime("0小时0分0秒");
        return "狂欢礼包活动已结束";
    }

    static void ShowCard(UiComponent view, Reward reward, int levels)
    {
        var card = CardItem.On(view.Component("HeroCard"));
        card.Refush(Data.herolist.Known(reward.id), noshow: true, showHavent: false, showProgress: false);
        card.GetController("c6").Page = "shown";
        card.gcom.ClearClicks();
        view.Title = reward.type == RewardType.Hero ? "完整英雄" : $"碎片 x{reward.count}";
        view.Controller("gains").IsOn = levels > 0;
        view.Text("levels").SetVar("count", levels);
    }

    void Buy()
    {
        if (HasEnded) Ui.Tell(Over);
        if (HasEnded || CarnivalPack.IsBought) return;
        string? question = UIControlG.FocusCameByItself ? $"是否花费{Diamonds(Price.count)}\n购买狂欢礼包?" : null;
        RewardPubPanel.Buy(question, Price, CarnivalPack.Goods, _ => Save.UpdateCarnivalActivityState(1),
            bought: () => Report("狂欢礼包"), useway: "carnival");
        Refresh();
    }
}

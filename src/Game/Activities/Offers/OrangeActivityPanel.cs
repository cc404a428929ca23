/*
 * Presents one hero in full and sells it for the discounted price. The constructor writes all that
 * stays fixed, so Refresh has just the bought mark to renew. Selected starts the offer's clock,
 * and Tick shows what OrangeOffer says is left of it. A purchase runs from Ask through the
 * wallet's question to Buy, which checks the offer again and sets the bought state in the reward
 * panel's callback. Without an offer the page stays unfilled and Ask refuses.
 */
namespace Lampshore.Game;

/// <summary>The page that shows the orange hero on offer in detail, and sells it once.</summary>
public sealed class OrangeActivityPanel : ActivityPage
{
    /// <summary>
    /// Multiplies the values in the top column, defence excepted: 300 at the top level is shown as
    /// 600, but a defence of 300 stays 300.
    /// </summary>
    const int TopStarFactor = 2;
    const float FigureScale = 110;
    const string SkillMissing = "技能获取失败";

    /// <summary>None when the offer has ended since its tab came up.</summary>
    readonly OrangeActivityInfo? info = OrangeOffer.Current;

    public OrangeActivityPanel(UiComponent component) : base(component)
    {
        SetFocusRow(Bind("deal.buybutton", Ask));
        if (info == null) return;
        var hero = Data.herolist.Known(info.heroid);
        gcom.Text("deal.price").Text = $"{info.price}";
        PriceButton.Show(gcom.Button("deal.buybutton"), PriceOf(info));
        ShowHero(hero, info.count);
        ShowValues(hero);
        ShowSkills(hero);
    }

    public override bool HasEnded => OrangeOffer.IsOver;

    static bool IsBought => Account.OrangeActState == 1;

    static MoneyVo PriceOf(OrangeActivityInfo info) => new(MoneyVo.Diamond, info.discountprice);

    public override void Selected()
    {
        // The start is written just once, so looking again does not prolong the day. It comes
        // before Refresh and Tick, which read the running offer.
        if (info != null && !Account.OrangeActTime.IsSet()) Save.UpdateOrangeActivityTime(Now);
        Refresh();
        if (!HasEnded) Tick();
    }

    public override void Refresh() => gcom.Component("deal").Controller("c2").IsOn = IsBought;

    public override void Tick()
    {
        var left = OrangeOffer.TimeLeft;
        // Total hours, because a full day has an Hours part of 0: 24 hours left must read 24, not
        // 0.
        ShowTime($"{GameManager.Digits((int)left.TotalHours)}小时{GameManager.Digits(left.Minutes)}分{GameManager.Digits(left.Seconds)}秒");
    }

    public override string End()
    {
        OrangeOffer.EndIfOver();
        ShowTime("0小时0分0秒");
        return "限时橙卡活动已结束";
    }

    static void Label(UiComponent label, string icon, string name, string des)
    {
        label.Icon = icon == "" ? "" : "ui://Lib/" + icon;
        label.Text("name").Text = name;
        // Line breaks become commas, so the description runs on as one paragraph.
        label.Text("des").Text = des.Replace('\n', '，');
    }

    static void ShowTalent(UiComponent label, HeroTalent talent) =>
        Label(label, talent.icon, talent.name, talent.des != "" ? talent.des : talent.Describe(level: 1, white: false));

    void ShowHero(HeroInfo hero, int count)
    {
        gcom.Component("stage").Title = hero.name;
        gcom.Text("stage.caption").Text = $"x{count}";
        gcom.Text("des").Text = hero.des;
        var card = CardItem.On(gcom.Component("hero"));
        card.Refush(hero, noshow: true, showHavent: false, showProgress: false);
        card.GetController("c6").Page = "shown";
        card.gcom.ClearClicks();
        // Stars count from 1, and the page needs a graph for each up to Hero.MostStars.
        for (int star = 1; star <= Hero.MostStars; star++) gcom.Graph($"heroStar{star}").Stand(hero, star, FigureScale);
        new AttributeRadarMap(gcom.Component("AttributeRadarMap")).SetAttribute(hero.propertylist);
    }

    void ShowValues(HeroInfo hero)
    {
        int top = GameConfig.GetInstance().MaxCardLevel;
        foreach (var (type, name) in HeroShow.Values)
        {
            var row = gcom.Component(HeroShow.ChildName("", name));
            int factor = type == ReturnType.Defense ? 1 : TopStarFactor;
            row.Text("first").Text = $"{GameManager.ReturnHeroAttribute(type, 1, hero)}";
            row.Text("top").Text = $"{factor * GameManager.ReturnHeroAttribute(type, top, hero)}";
        }
    }

    void ShowSkills(HeroInfo hero)
    {
        // The attack at level 1 feeds the generated descriptions of all the skills, whatever their
        // star.
        int attack = GameManager.ReturnHeroAttribute(ReturnType.Attack, 1, hero);
        // A hero without skills gives id 0 here; if no skill is found for an id, ShowSkill writes
        // the failure text instead of hiding the label.
        ShowSkill(gcom.Component("heroskill1"), hero.skilllist.FirstOrDefault(), star: 1, attack);
        for (int star = 2; star <= Hero.MostStars; star++)
        {
            var label = gcom.Component($"heroskill{star}");
            // The list begins with the gain of star 2, so star 2 reads index 0 and star 3 index 1.
            // Past its end the gain is null and the label is hidden.
            var gain = hero.starskilllist.ElementAtOrDefault(star - 2);
            // The flag decides whether the id names a skill or a talent. Unlike a missing skill, a
            // missing talent hides its label.
            if (gain is { isskill: true }) ShowSkill(label, gain.id, star, attack);
            else if (gain != null && Data.GetHeroTalentById(gain.id) is { } talent) ShowTalent(label, talent);
            else label.Visible = false;
        }
    }

    static void ShowSkill(UiComponent label, int id, int star, int attack)
    {
        if (Data.GetSkillInfo(id) is not { } skill) Label(label, "", SkillMissing, SkillMissing);
        else Label(label, skill.icon, skill.name, skill.des != "" ? skill.des : skill.GetDescribeValueByStar(star, attack, convert: true));
    }

    void Ask()
    {
        if (HasEnded || info == null) Ui.Tell(Over);
        // A bought offer returns without a word; an ended one has just been announced.
        if (HasEnded || info == null || IsBought) return;
        var (hero, price) = (Data.herolist.Known(info.heroid), PriceOf(info));
        string colour = GameManager.GetQualityColor(Quality.Orange);
        // Warns an owner before the question that the hero will be turned into shards.
        string warning = Save.GetCardSave(hero.id)?.IsHaveHero() == true ? "\n已拥有的英雄将转换为碎片" : "";
        Wallet.Ask($"是否花费{Diamonds(price.count)}\n购买[color={colour}]{hero.name}[/color]{warning}", price, () => Buy(info));
    }

    /// <summary>The day may have ended under the question.</summary>
    void Buy(OrangeActivityInfo info)
    {
        if (HasEnded || IsBought) return;
        // No question here, since Ask has already put one. The state set in the callback is what
        // IsBought reads, and so what stops a second purchase.
        RewardPubPanel.Buy(question: null, PriceOf(info), [new(RewardType.Hero, info.heroid, info.count)],
            _ => Save.UpdateOrangeActivityState(1), bought: () => Report("限时橙卡:" + info.heroid), useway: "orange");
        Refresh();
    }
}

/*
 * Sells stamina in three ways: a magic potion, a rage potion, or diamonds up to a daily limit.
 * Open stores the mode, and Init reads it to choose which offers the controls can reach. Potions
 * go through UsePotion and diamonds through AskToBuy, which charges the wallet and lets
 * AddBoughtPower deliver. RefreshOffers redraws prices and counts after a purchase, on return to
 * the panel and when the day changes, while RefreshPower redraws the stamina figures in each
 * frame.
 */
namespace Lampshore.Game;

/// <summary>Stamina from potions, or for diamonds so many times a day.</summary>
public sealed class PowerShopPanel() : ScreenPanel<PowerShopPanel>("main", "PowerShopPanel")
{
    public const int AllOffers = 0, DiamondsOnly = 1;

    const int MostPurchasesADay = 30;

    int type = AllOffers;

    /// <summary>What the offer in focus would add.</summary>
    int addpower;

    UiComponent body;

    static Account Account => Save.account;
    static GameConfig Config => GameConfig.GetInstance();

    public void Open(int type)
    {
        // Stored before Show, because Init builds the controls from it.
        this.type = type;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        body = gcom.Component("n0");
        Ui.AddAccountBar(gcom.Component("account"));
        GetController("c1").IsOn = type != AllOffers;

        var magic = BindOffer("MagicDrugItem", Config.powerMagicDrug, UseMagicDrug);
        var rage = BindOffer("RageDrugItem", Config.powerRageDrug, UseRageDrug);
        var diamonds = BindOffer("DiamondItem", Config.powerBuy, AskToBuy);
        UiComponent[] offers = type == AllOffers ? [magic, rage, diamonds] : [diamonds];
        // The row of the first potion the player owns, or else the diamonds. With no magic potions
        // and 3 rage potions it is 1.
        int first = Account.MagicDrug > 0 ? 0 : Account.RageDrug > 0 ? 1 : 2;
        control = ControlUITVG.On(gcom).Fill(columns: 1, offers, startY: first);
        control.backBtn = Bind("n0.CloseBtn", Close);
        control.onPanelBack = RefreshOffers;

        GameManager.RefreshDay += RefreshOffers;
        // The event is static, so a handler left on it would still be called for a destroyed
        // panel.
        mono.OnDestroyAct = () => GameManager.RefreshDay -= RefreshOffers;
        mono.OnUpdate = RefreshPower;
        RefreshOffers();
        RefreshPower();
    }

    static void UseMagicDrug() => UsePotion(Account.MagicDrug, Config.powerMagicDrug, Save.UseMagicDrugCount);

    static void UseRageDrug() => UsePotion(Account.RageDrug, Config.powerRageDrug, Save.UseRageDrugCount);

    static void UsePotion(int owned, int power, Action<int> useUp)
    {
        // The potion is used up in the callback of the claim that grants the stamina, so the two
        // belong to one step.
        if (owned < 1) Ui.Notice("道具数量不足");
        else RewardPubPanel.Claim([new(RewardType.Power, 0, power)], _ => useUp(1), then: () => Ui.RefreshAccount());
    }

    static void AddBoughtPower()
    {
        Save.UpdateBuyPowerCount(add: true);
        Save.BuyPower(Config.powerBuy);
        Save.CheckTaskByType(TaskType.BuyPowerCount, 1);
    }

    UiComponent BindOffer(string child, int power, Action take)
    {
        body.Text($"{child}.powercount").SetVar("add", power);
        var button = Bind($"n0.{child}.btn", take);
        // Focus on an offer stores its amount in addpower, from which RefreshPower works out the
        // total after use.
        UIManager.AddTvBtnG(button).Preview(() =>
        {
            addpower = power;
            RefreshPower();
        });
        return button;
    }

    void AskToBuy()
    {
        // With 29 purchases the player may still buy; at 30 only the notice appears.
        if (Account.buypowercount >= MostPurchasesADay)
        {
            Ui.AddNoticePanel("今日购买次数已用完", showno: false, yesact: null);
            return;
        }
        // The same price object is shown in the question and charged on consent, so the two agree.
        var price = new MoneyVo(MoneyVo.Diamond, GameManager.BuyPowerCostDiamond());
        Wallet.Ask($"确定要花费{price.count}钻石购买体力？", price, () =>
        {
            if (!Wallet.Pay(price, AddBoughtPower, "powershop")) return;
            // The purchase raised the day's count, from which the offers are drawn.
            RefreshOffers();
            Ui.Inform("兑换成功");
        });
    }

    void RefreshOffers()
    {
        ShowOffer("MagicDrugItem", new(RewardType.MagicDrug, 0, Account.MagicDrug));
        ShowOffer("RageDrugItem", new(RewardType.RageDrug, 0, Account.RageDrug));
        ShowOffer("DiamondItem", new(RewardType.Diamond, 0, GameManager.BuyPowerCostDiamond()));
        body.Text("buyCount").SetVar("count", Account.buypowercount);
        body.Text("buyCount").SetVar("most", MostPurchasesADay);
    }

    void ShowOffer(string child, Reward cost)
    {
        var offer = body.Component(child);
        offer.Title = cost.GetName();
        RewardItem.On(offer.Component("n26"), cost).gcom.Grayed = offer.Child("btn").Grayed = cost.count == 0;
    }

    /// <summary>Every frame, because stamina comes back by itself.</summary>
    void RefreshPower()
    {
        body.Text("currentpower").Text = $"{Account.power}";
        body.Text("addafterpower").Text = $"{Account.power + addpower}";
        body.Text("maxpower").SetVar("count", Data.CurrentMaxPower());
        body.Text("maxpower1").SetVar("count", Data.CurrentMaxPower());

        int? seconds = GameManager.SecondsToNextPower();
        var countdown = body.Text("powertime");
        // 125 seconds give 02:05. With null the text holds only the colon, and the next lines hide
        // it and show "full" instead.
        countdown.SetVar("time", $"{seconds / 60:00}:{seconds % 60:00}");
        countdown.SetVar("count", Config.recoverPowerCount);
        countdown.Visible = seconds != null;
        body.Child("full").Visible = seconds == null;
    }
}

using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>Where challenge coins are spent. Its stock is replaced every week, or at once for diamonds.</summary>
public sealed class BCShopPanel() : ScreenPanel<BCShopPanel>("ChallengeEntrance", "BCShopPanel")
{
    const int refreshPrice = 5, IconScale = 90;

    static readonly TimeSpan shelfLife = TimeSpan.FromDays(7);

    public List<BCCardItem> itemlist = [];
    public UiComponent resetBtn;

    UiList list;

    /// <summary>Until the stock is replaced for nothing.</summary>
    public static TimeSpan TimeLeft => TowerRun.Run.shoptime + shelfLife - TimeUtil.GetNowTime();

    public static bool HasExpired => TimeLeft <= TimeSpan.Zero;

    static MoneyVo Price => new(MoneyVo.Diamond, refreshPrice);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        list = gcom.List("cardlist");
        resetBtn = Bind("resetBtn", AskToRestock);
        PriceButton.Show(resetBtn, Price);
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("CloseBtn", Close);
        control.onPanelBack = RefreshShow;
        mono.OnUpdate = KeepTime;

        if (HasExpired) Restock();
        InitShopList();
        KeepTime();
        Ui.HostessShow(gcom, gcom.Child("n20"));
        Ui.com.MoveBehind(gcom.Child("counter"));

        // Her line for this shop promises free coins every day, but they only come with a new stock.
        Ui.HostessSpeak(SpeakType.BattleLose, HostessModelController.OverHead);
    }

    protected override void Closed() => Ui.HostessHide();

    static void Restock() => Save.ResetBCShop(GameManager.randomShopItem());

    void InitShopList()
    {
        list.DestroyChildren();
        itemlist = [.. TowerRun.Team.shopitem.OfType<JsonObject>().Select(goods => new BCCardItem(list, goods))];
        control.FillRows([[resetBtn], .. itemlist.Select(item => (UiObject)item.gcom).Chunk(list.Columns)], startY: 1);
    }

    void RefreshShow() => itemlist.ForEach(item => item.Refresh());

    /// <summary>Goods are not taken away under a dialog that sells them.</summary>
    void KeepTime()
    {
        Save.UpdateRelateTimeBCShop();
        if (HasExpired && UIControlG.NowShowControlUITV == control)
        {
            Restock();
            InitShopList();
        }
        gcom.Text("time").Text = HasExpired ? "即将刷新"
            : GameManager.TimeShowText((int)TimeLeft.TotalSeconds, showChinese: true, needUbb: true, dontshowh: false) + " 后换货";
    }

    void AskToRestock()
    {
        string diamond = GameManager.GetIconUbb(RewardType.Diamond, IconScale);
        Wallet.Ask($"是否花费{diamond}x{refreshPrice}\n立即刷新卡牌", Price, () =>
        {
            if (HasExpired) return; // the free restock comes in the next frame
            if (Wallet.Pay(Price, Restock, "bcshopreset")) InitShopList();
        });
    }
}

/*
 * Runs the trader's node on the road, from drawing the goods to marking the node as played.
 * Refresh stores the event and shows the panel, and Init draws shopItems and binds one button to
 * each index of that list. A click goes through the checks in BuyShopItemShow to CloseEvent, which
 * leaving calls as well, with null. CloseEvent saves the outcome first and only then sets
 * closeAct, through which the road plays the card's flight and opens the next node.
 */
using Lampshore.Engine.Figures;
using static Lampshore.Game.AdventureRun;

namespace Lampshore.Game;

/// <summary>The pedlar on the road: three magic cards for the run's coins, of which the player may buy one.</summary>
public sealed class MysteriousTraderPanel() : ScreenPanel<MysteriousTraderPanel>("Challenge", "MysteriousTraderPanel")
{
    /// <summary>
    /// Also the number of buttons the layout must have, named shop0 to shop2.
    /// </summary>
    public const int shopCount = 3;

    const float TraderZoom = 270, CommanderZoom = 100;

    static readonly string[] skins = ["hero_glass_001", "item_0001"];

    TouchEvent touchEvent;
    int saveId;
    string npcSkin;

    public List<LocalEquipInfo> shopItems { get; private set; } = [];

    public static string AnySkin() => skins[Random.Shared.Next(skins.Length)];

    public static Figure StandTrader(UiGraph place, string skin, float zoom) =>
        AdventureLooks.Stand(place, GameManager.InitSkeletonAnimation("npc/npc02/npc02", skin, AdventureLooks.Idle), zoom);

    /// <summary>
    /// The number behind the quality is the price, so a piece of quality 3 costs 3 coins. Sorting,
    /// label, check and payment all use this method and therefore agree.
    /// </summary>
    public static int PriceOf(LocalEquipInfo goods) => (int)goods.quality;

    /// <param name="saveId">The trader's node.</param>
    public void Refresh(TouchEvent touchEvent, int saveId, string? npcSkin)
    {
        // Init reads these fields, so they are set before Show.
        this.touchEvent = touchEvent;
        this.saveId = saveId;
        this.npcSkin = string.IsNullOrEmpty(npcSkin) ? AnySkin() : npcSkin;
        Show(true);
        control.Sleep(isFinal: true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Nowhere;
        SetControllerState("region", AdventureLooks.RegionOf(Run.SceneID));
        StandTrader(gcom.Graph("npcGraph"), npcSkin, TraderZoom);
        gcom.Text("story").Text = touchEvent.des;
        RefreshPlayerInfo();

        // Drawn before the buttons are made, since each button keeps only its index into this
        // list.
        shopItems = RandomShopItems(touchEvent.value);
        var leave = Bind("CloseBtn", () => CloseEvent(bought: null));
        SetFocusGrid(columns: 1, [.. shopItems.Select(ShowGoods), leave]).backBtn = leave;
    }

    /// <summary>What the player could not use comes last.</summary>
    /// <param name="rule">"quality|pool,pool". Where the pools run out, the table's first piece stands in.</param>
    static List<LocalEquipInfo> RandomShopItems(string rule)
    {
        var parts = new DesignCell(rule).Split('|');
        var candidates = parts is [var quality, var pools, ..]
            ? Data.GetEquipIdListByEquipPool(pools.Ints(), (Quality)quality.Int(), Run.GetEquipList())
            : [];
        var buyer = MagicCardTaker.InAdventure();
        // OrderBy is stable and puts false before true: the random order survives within each
        // group, and cards the buyer cannot use move to the end. A piece without a magic card
        // counts as usable. If A is unusable and B, C and D are usable, A is the one left out.
        var drawn = GameManager.RandomSort(candidates).Select(Data.localEquipInfoList.Known)
            .OrderBy(goods => Data.GetMagicCard(goods.id) is { } card && !buyer.CanUse(card, PriceOf(goods)));
        return [.. drawn.Concat(Enumerable.Repeat(Data.localEquipInfoList[0], shopCount)).Take(shopCount)];
    }

    void RefreshPlayerInfo()
    {
        int commander = Save.account.ChessPlayerId;
        AdventureLooks.StandCommander(gcom.Graph("playerGraph"), commander, CommanderZoom).FlipX = true;
        // Qualities count from 1, the controller's pages from 0.
        SetControllerState("Quality", (int)Data.KnownCommander(commander).quality - 1);
        gcom.Text("nameText").Text = Save.account.nickname;
        gcom.Text("coinText").Text = $"{Run.Coin}";
    }

    UiComponent ShowGoods(LocalEquipInfo goods, int index)
    {
        var button = Bind($"shop{index}", () => BuyShopItemShow(index));
        UIManager.AddTvBtnG(button).ShowV = false;
        var square = EquipItem.On(button.Loader("item").Inner!);
        square.Refresh(goods, EquipItem.NoName, state: true);
        // The picture gives up its own click handlers, which leaves the click to the shop button
        // around it.
        square.gcom.ClearClicks();
        button.Text("name").Text = goods.name;
        string effect = Data.GetMagicCard(goods.id)?.GetAttributeDes(isBoss: false, MagicCardSelectType.Challenge) ?? "";
        button.Text("effect").SetVar("effect", effect);
        // A price out of reach turns red but stays clickable; BuyShopItemShow refuses it with the
        // same comparison, so coins equal to the price are enough.
        button.Text("cost").Text = StageCosts.RedIf(Run.Coin < PriceOf(goods), PriceOf(goods));
        button.Controller("quality").Index = (int)goods.quality - 1;
        return button;
    }

    /// <summary>
    /// Both checks come before anything is changed, and a refusal leaves the shop open. Whoever has
    /// full pouches and too few coins is told only about the pouches.
    /// </summary>
    void BuyShopItemShow(int index)
    {
        if (Run.equipList.Count >= MostEquipment)
            Ui.AddNoticePanel($"购买失败！最多携带{MostEquipment}张魔法卡", showno: false, yesact: null);
        else if (Run.Coin < PriceOf(shopItems[index]))
            Ui.AddNoticePanel("购买失败！当前金币数小于商品的价格", showno: false, yesact: null);
        else
            CloseEvent(index);
    }

    /// <summary>With or without a purchase, the node counts as played.</summary>
    void CloseEvent(int? bought)
    {
        // Once the panel is dismissed, a second click must not pay or pass the node again.
        if (IsDismissed) return;
        // Payment, card and played node belong to one transaction, so a purchase is not saved
        // without the node's end.
        Save.Atomically(() =>
        {
            if (bought != null) BuyShopItemReal(shopItems[bought.Value]);
            Pass(saveId);
        });
        var map = RoundDetailPanel.Current;
        closeAct = () => map?.EventEnd(saveId, needHideItem: true);
        if (bought is { } index)
        {
            var goods = shopItems[index];
            var button = gcom.Component($"shop{index}");
            var from = button.RootCenter;
            button.Controller("BuyState").IsOn = true;
            Ui.Inform("购买成功", high: true);
            Audio.PlaySound("battle/Use_Gold");
            map?.RefreshCoinCount();
            // The lambda below replaces closeAct and runs later. Without this copy it would pass
            // on itself instead of the step that ends the event.
            Action walkOn = closeAct;
            // The transaction has already given the run its card, hence needSave is false. The
            // card flies from the button's position, and EventEnd follows when it has arrived.
            closeAct = () => map?.EquipPickUpEvent(goods.id, goods.quality, isBoss: false, from, needSave: false, walkOn);
        }
        Close();
    }

    /// <summary>
    /// Checks neither coins nor room: the caller must have done so, and must run this inside the
    /// transaction.
    /// </summary>
    static void BuyShopItemReal(LocalEquipInfo goods)
    {
        Run.Coin -= PriceOf(goods);
        Save.UpdateLevelPlayerInfoCoinOrHp();
        Hold(goods.id, isBoss: false);
    }
}

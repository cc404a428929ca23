/*
 * Sells random pieces of commanders for coins or crystals and plays the opening of a chest. Each
 * button leads to DrawChessPlayerPieces, which rolls the pieces, asks through Wallet, and pays and
 * grants in one purchase. The grant then goes to OpenChest, which locks the screen during the
 * animation and opens the reward panel. When that panel is done it calls CloseChest, which brings
 * the screen back to rest.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>The chest of commanders' pieces. They are granted with the payment; the chest only shows them.</summary>
public sealed class ChessPlayerDrawPanel() : ScreenPanel<ChessPlayerDrawPanel>("chessplayerdraw", "ChessPlayerDrawPanel")
{
    const float ChestScale = 260, OpeningSeconds = 1.1f;
    const int PriceIconScale = 90;

    static readonly MoneyVo coinprice = new(MoneyVo.Coin, 50000), crystalprice = new(MoneyVo.Crystal, 250);

    int defaultIndex;
    Figure chest;

    /// <summary>The player has drawn for coins since it opened, and knows what that costs.</summary>
    bool hasDrawnForCoins;

    /// <param name="defaultIndex">The focus is on the draw for coins with 0, for crystals with 1.</param>
    public void Open(int defaultIndex)
    {
        // Init reads this as the starting row, so it must be stored before Show.
        this.defaultIndex = defaultIndex;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        chest = GameManager.InitChest(BoxType.DiamondBox);
        gcom.Graph("chest").Host(chest.Owner, ChestScale);
        var pieces = Data.chessPlayerList.Select(commander => new Reward(RewardType.ChessPlayerPiece, commander.id, 1));
        RewardItem.Fill(gcom.List("n56"), pieces, RewardForm.Named);

        // The numbers are the least and greatest count passed to DrawPieces: 2 and 3 for coins, 5
        // and 6 for crystals. The order of the buttons gives defaultIndex its meaning.
        UiObject[] draws = [BindDraw("drawWithCoinBtn", coinprice, 2, 3), BindDraw("drawWithCrystalBtn", crystalprice, 5, 6)];
        control = ControlUITVG.On(gcom).Fill(1, draws, startY: defaultIndex);
        control.backBtn = Bind("closeBtn", Close);
        control.ActsAtOnce = true;
    }

    UiComponent BindDraw(string name, MoneyVo price, int minCount, int maxCount)
    {
        var button = Bind(name, () => DrawChessPlayerPieces(price, minCount, maxCount));
        PriceButton.Show(button, price);
        return button;
    }

    void DrawChessPlayerPieces(MoneyVo price, int minCount, int maxCount)
    {
        // Rolled before the payment, so that an empty result can end the draw before money is
        // asked for. Give grants this same list; if the player declines, it is dropped and the
        // next press rolls again.
        var pieces = Commanders.DrawPieces(minCount, maxCount);
        if (pieces.Count == 0)
        {
            Ui.AddNoticePanel("所有棋手已满级！", showno: false, yesact: null);
            return;
        }
        // All three must hold: the price is in coins, no coin draw has been made yet, and the
        // focus came by itself. Crystals therefore pass no question.
        bool asks = price == coinprice && !hasDrawnForCoins && UIControlG.FocusCameByItself;
        // Used only when asks is true, which implies coins; hence the fixed coin icon.
        string cost = GameManager.GetIconUbb(RewardType.Coin, PriceIconScale) + GameManager.Digits($"x{price.count}");
        Wallet.Ask(asks ? $"是否花费{cost}\n抽取棋手碎片?" : null, price, Draw, isNew: asks);

        void Draw()
        {
            // Without a grant nothing was bought, so the chest stays shut and the next coin draw
            // may ask again.
            if (Wallet.Buy(price, Give, useway: "drawcp") is not { } grant) return;
            // The |= keeps an earlier coin draw remembered when crystals are used later.
            hasDrawnForCoins |= price == coinprice;
            OpenChest(grant);
        }

        Grant Give()
        {
            // Counted inside the purchase, so a failed payment does not advance the task. A
            // crystal draw counts for both tasks.
            Save.CheckTaskByType(TaskType.ChessPlayerDraw, 1);
            if (price == crystalprice) Save.CheckTaskByType(TaskType.ChessPlayerDrawCrystal, 1);
            return Grant.Give(pieces);
        }
    }

    void OpenChest(Grant grant)
    {
        // Held until the rewards open, so that no second draw starts over the running animation.
        Lock(true);
        gcom.Child("n13").Visible = false;
        ChessPlayerMenuPanel.Current?.RenderPieceCountProgress(draw: true);
        chest.Play("open");
        chest.Queue("open2", loop: true, delay: OpeningSeconds);
        // Waits for the moment named "open" within the animation, or 1.1 seconds if it has none.
        mono.RunDelayed(chest.EventsOf("open").FirstOrDefault(moment => moment.Name == "open")?.Time ?? OpeningSeconds, () =>
        {
            Lock(false);
            RewardPubPanel.GetInstance().Refresh(grant.Rewards, dontsave: true, grant.Steps, act: CloseChest);
        });
    }

    void CloseChest()
    {
        // The reward panel calls this later, when this screen may already be destroyed; then there
        // is nothing to restore.
        if (transform == null) return;
        gcom.Child("n13").Visible = true;
        chest.Play("idle", loop: true);
    }
}

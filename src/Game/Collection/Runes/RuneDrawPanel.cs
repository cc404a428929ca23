/*
 * Runs the screen where the player buys rune draws with coins or crystals. Init binds each draw
 * button through BindDraw, which draws at once when the draw is free and otherwise goes through
 * the wallet. The draw methods let RuneMachine settle price and runes, then hand the result to
 * PlayMachine, which plays the spin and passes the runes to RewardRunePanel. On return to the
 * screen, Rest undoes what PlayMachine did to it. The fields isCleared and wasFree carry the last
 * draw's state between these steps.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>The rune machine. What it draws is in the save before its wheel turns; see <see cref="RuneMachine"/>.</summary>
public sealed class RuneDrawPanel() : ScreenPanel<RuneDrawPanel>("Rune", "RuneDrawPanel")
{
    /// <summary>The numbers of the machine's animations.</summary>
    enum Spin { OneForCoins = 1, FiveForCoins, ForCrystals }

    const int Five = 5;
    const float MachineZoom = 120, SpinSeconds = 1;

    public UiComponent CoinBtn1, NewCoinBtn1;

    int defaultIndex;
    Figure machineSkeleton;

    /// <summary>The buttons have made way for a draw.</summary>
    bool isCleared;

    /// <summary>The last draw cost nothing. The next one on that button does.</summary>
    bool wasFree;

    /// <param name="defaultIndex">The button with the focus, from 0 at the left.</param>
    public void Open(int defaultIndex)
    {
        // Stored before Show because Init reads it to place the focus: 0 to 3 pick from the draws
        // row, so 2 is the single crystal draw.
        this.defaultIndex = defaultIndex;
        Show(true);
    }

    /// <summary>
    /// Callers that skip Open and use Show(true) pass through here too, so the back type and the
    /// lesson are set here.
    /// </summary>
    public override void Show(bool show)
    {
        base.Show(show);
        if (!show) return;
        App.backtype = BackMainType.Rune;
        RuneGuide.StartAtMachine();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));

        CoinBtn1 = BindDraw("CoinBtn1", RuneMachine.CoinPrice(1), () => RuneDrawCoin(1), isFree: () => RuneMachine.IsFree);
        var fiveForCoins = BindDraw("CoinBtn5", RuneMachine.CoinPrice(Five), () => RuneDrawCoin(Five));
        NewCoinBtn1 = BindDraw("NewCoinBtn1", RuneMachine.CrystalPrice(1), () => RuneDrawNewCoin(1));
        var fiveForCrystals = BindDraw("NewCoinBtn5", RuneMachine.CrystalPrice(Five), () => RuneDrawNewCoin(Five));
        UiObject[] draws = [CoinBtn1, fiveForCoins, NewCoinBtn1, fiveForCrystals];
        control = ControlUITVG.On(gcom).FillRows([[Bind("closeBtn", Close)], draws], defaultIndex, startY: 1);
        control.backBtn = gcom.Child("closeBtn");
        control.onPanelBack = Rest;
        control.ActsAtOnce = true;

        machineSkeleton = GameManager.InitUISkeleton("machine", null, MachineZoom);
        // The delay in PlayMachine also runs on real time; with two different clocks the spin and
        // its end could drift apart.
        machineSkeleton.Clock = FigureClock.Real;
        machineSkeleton.Play("idle0", loop: true);
        gcom.Graph("machine").Host(machineSkeleton.Owner);

        mono.OnUpdate = ShowFreeDraw;
        ShowFreeDraw();
        RefreshTipMust();
    }

    /// <param name="guide">The lesson's draw: free, and always the same rune.</param>
    public void RuneDrawCoin(int count, bool guide = false)
    {
        // Read before the draw below, which uses up the free one; afterwards IsFree would no
        // longer tell.
        wasFree = count == 1 && RuneMachine.IsFree;
        PlayMachine(
            count == 1 ? Spin.OneForCoins : Spin.FiveForCoins,
            guide ? RuneMachine.LessonDrawForCoins() : RuneMachine.DrawForCoins(count),
            seen: guide ? RuneGuide.Resume : null);
    }

    public void RuneDrawNewCoin(int count, bool guide = false)
    {
        wasFree = false;
        PlayMachine(
            Spin.ForCrystals,
            guide ? RuneMachine.LessonDrawForCrystals() : RuneMachine.DrawForCrystals(count),
            seen: guide ? RuneGuide.LeaveMachine : null);
    }

    /// <summary>While the lesson points at it, the single crystal draw shows no price.</summary>
    public void ShowCrystalDrawFree(bool free) => NewCoinBtn1.Controller("free").IsOn = free;

    UiComponent BindDraw(string name, MoneyVo price, Action draw, Func<bool>? isFree = null)
    {
        var button = Bind(name, () =>
        {
            if (isFree?.Invoke() == true) draw();
            else Wallet.Ask(question: null, price, draw, isNew: isFree != null && wasFree);
        });
        PriceButton.Show(button, price);
        return button;
    }

    /// <param name="drawn">None when it was not paid for.</param>
    void PlayMachine(Spin spin, List<RuneInfo>? drawn, Action? seen)
    {
        // An unpaid draw stops before anything is locked or cleared, so the buttons stay as they
        // are.
        if (drawn == null) return;
        Audio.PlaySound("ui/SFX_EFFECT_CARDOPEN");
        Lock(true);
        UIControlG.GetInstance().ChooseBtn(null, ani: false, ShowV: true);
        isCleared = true;
        gcom.Transition("in").Stop();
        gcom.Transition("out").Play();
        machineSkeleton.Play($"open{(int)spin}");
        // The runes are already saved, so this wait is for show. The guarantee counters changed
        // with the draw too, and refreshing them before the spin ends would hint at the result.
        mono.RunDelayedReal(SpinSeconds, () =>
        {
            machineSkeleton.Play($"idle{(int)spin}", loop: true);
            Lock(false);
            RewardRunePanel.GetInstance().Refresh(drawn, seen, isdraw: true);
            RefreshTipMust();
        });
    }

    void Rest()
    {
        // Without a draw there is nothing to undo, and "in" would bring back buttons that never
        // left.
        if (!isCleared) return;
        isCleared = false;
        // The button just pressed now has a price, so the focus moves to the close button before a
        // repeated press can reach it.
        if (wasFree) control.ChangeChooseBtn(control.backBtn.Get<TVBtnG>());
        machineSkeleton.Play("idle0", loop: true);
        gcom.Transition("in").Play();
    }

    void RefreshTipMust()
    {
        ShowGuarantee(gcom.Component("coinTip"), Save.account.btcoin);
        ShowGuarantee(gcom.Component("crystalTip"), Save.account.btnewcoin);
    }

    static void ShowGuarantee(UiComponent tip, int rolled)
    {
        // With 5 rolls per guarantee, a counter of 3 shows 2 left.
        tip.Controller("rolled").Index = rolled;
        tip.Text("left").Text = $"{RuneMachine.RollsPerGuarantee - rolled}";
    }

    void ShowFreeDraw()
    {
        // Runs on every update, and TimeToFreeDraw may write to the save as well as read it. A
        // wait of zero means free.
        var wait = RuneMachine.TimeToFreeDraw();
        bool free = wait == TimeSpan.Zero;
        gcom.Text("n14").Text = free ? "本次免费" : "下次免费:" + GameManager.ClockText(wait);
        CoinBtn1.Controller("free").IsOn = free;
        GameManager.SetRedPointState(CoinBtn1, free);
    }
}

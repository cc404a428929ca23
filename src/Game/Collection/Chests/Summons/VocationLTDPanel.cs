/*
 * Sells a ten-draw for one chosen vocation and previews up to three orange heroes of the vocation
 * in focus. GetState works out the situation from the account and hasSeenWindow; the offer, the
 * closing text and Tick's display all follow from it. A press leads to Call, which tests the offer
 * and marks the draw inside the purchase. Moving the focus leads to RefreshChooseVoc, which
 * changes only the preview.
 */
namespace Lampshore.Game;

/// <summary>A ten-draw with an orange hero of a chosen vocation: the first at any time, then one in each window of the server.</summary>
public sealed class VocationLTDPanel() : SummonPage(CallHeroSelType.VOCATIONLTD)
{
    const int Places = 3;
    const float MiddleScale = 185, SideScale = 145;

    static readonly (string Button, VocationType Vocation)[] choices =
    [
        ("zybtn", VocationType.CURE), ("ckbtn", VocationType.ASSASSIN), ("ssbtn", VocationType.SHOOTER),
        ("zsbtn", VocationType.WARRIOR), ("fsbtn", VocationType.MAGE),
    ];

    /// <summary>The window was open when the player came in, and so its draw may still be made.</summary>
    bool hasSeenWindow;

    /// <summary>
    /// Null until the first preview, so that even VocationType.NULL is drawn once and not taken for
    /// unchanged.
    /// </summary>
    VocationType? previewed;

    /// <summary>The pages of "c1".</summary>
    enum State { Offered, Drawn, JustOver, Missed }

    public override bool IsOffering => GetState() is State.Offered or State.JustOver;

    public override string WhyShut => GetState() == State.Missed ? "本期已结束，下期开放时再来" : "本期已召唤，下期开放时再来";

    public static List<Reward> GetReward(VocationType vocation) => new VocationSummon(vocation).Draw(leastPurple: 0, extra: false);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        // Read once. If the window closes afterwards, GetState gives JustOver, which still sells,
        // and not Missed.
        hasSeenWindow = Account.vocLtdTime > Now;
        foreach (var (button, vocation) in choices)
            UIManager.AddTvBtnG(Bind(button, () => Call(vocation))).Preview(() => RefreshChooseVoc(vocation));
        // The buttons must keep the order of choices, because Refresh uses control.nowX as an
        // index into it. The focus starts on the last.
        control.Fill(choices.Length, choices.Select(choice => gcom.Child(choice.Button)), startX: choices.Length - 1);
        gcom.Text("cost").SetVar("count", DiamondsForTen.Count);
    }

    public override void Refresh()
    {
        base.Refresh();
        RefreshChooseVoc(IsOffering ? choices[control.nowX].Vocation : VocationType.NULL);
    }

    public void Call(VocationType vocation)
    {
        if (!IsOffering) return;
        Buy(DiamondsForTen, "vocationTen", "职业限定:" + vocation.Description(), () =>
        {
            // The first draw does not use up the window. A player who makes it while an unused
            // window is open is back at Offered and can draw once more.
            bool wasFirst = Save.UpdateVocLTD();
            if (!wasFirst) Save.UpdateNetVocationLTDState(used: true);
            return GetReward(vocation);
        });
    }

    protected override void Tick()
    {
        var state = GetState();
        // The state's number is the page's index, so the order of State must match the pages of
        // "c1".
        SetControllerState("c1", (int)state);
        // The very first draw has no end, so it shows no countdown even while a window is open.
        bool countsDown = state == State.Offered && Account.vocLTD > 0;
        GetController("showTime").IsOn = countsDown;
        if (countsDown) gcom.Text("timeleft").Text = TimeUntil(Account.vocLtdTime);
    }

    State GetState()
    {
        // Tested before anything about the window, so the first draw is on offer without one.
        if (Account.vocLTD == 0) return State.Offered;
        // Stands before the time test: otherwise an open window whose draw is used up would be
        // offered again.
        if (!Account.vocLtdTime.IsSet() || Account.vocLtdState) return State.Drawn;
        if (Account.vocLtdTime > Now) return State.Offered;
        return hasSeenWindow ? State.JustOver : State.Missed;
    }

    void RefreshChooseVoc(VocationType vocation)
    {
        if (vocation == previewed) return;
        previewed = vocation;
        SetControllerState("vocation", (int)vocation);
        // With fewer than three heroes the remaining places get null, and ShowHero hides them.
        var heroes = Data.GetQuailtyCardDontLimit(Quality.Orange).FindAll(hero => hero.vocation == vocation);
        for (int place = 0; place < Places; place++)
            ShowHero(gcom.Component($"hero{place + 1}"), heroes.ElementAtOrDefault(place), place == 0 ? MiddleScale : SideScale);
    }
}

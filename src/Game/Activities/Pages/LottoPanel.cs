/*
 * Shows the ring of prizes, the boxes for counted draws and the two draw buttons. LottoEvent
 * chooses between free draws and diamonds, LottoStart pays and draws in one transaction, and
 * StartMove then plays the result as a sequence. The save is thus ahead of the picture: the
 * animation decides nothing, and currentIndex belongs to it alone. RefreshState renews what draws
 * and claims change, while Refresh also lays out the ring and the boxes' targets.
 */
using System.Collections;

namespace Lampshore.Game;

/// <summary>The lotto's page. A draw is settled in the save before the light begins to run round the ring.</summary>
public sealed class LottoPanel : ActivityPage
{
    const float TickSeconds = .05f;
    const int MostLaps = 3;

    /// <summary>The ticks that the light takes for each of its last steps.</summary>
    static readonly int[] slowingDown = [2, 3, 4, 8];

    /// <summary>Only for the show, so that watching draws nothing from the rules' generator.</summary>
    readonly Random laps = new();

    /// <summary>
    /// The slot where the light is or last stopped. It is kept between draws, so the next run
    /// starts from there.
    /// </summary>
    int currentIndex;

    public LottoPanel(UiComponent component) : base(component)
    {
        var one = Bind("lottoBtn1", () => LottoEvent(1));
        var five = Bind("lottoBtn5", () => LottoEvent(LottoDraw.Batch));
        // Each row holds both buttons and one box, so the buttons repeat down all five rows and
        // can be reached from beside any box.
        SetFocusGrid(columns: 3, Enumerable.Range(0, LottoDraw.Boxes).SelectMany(index => (UiObject[])[one, five, BindBox(index)]));
    }

    public override bool HasEnded => LottoDraw.IsOver;

    public override void Refresh()
    {
        // Without the server's list the ring would be filled with nothing but filler coins.
        if (!LottoDraw.Runs) return;
        foreach (var (index, prize) in LottoDraw.Ring.Index())
        {
            RewardItem.On(Slot(index).Component("rewardItem"), prize, RewardForm.Prize, named: false);
            Slot(index).Controller("bgType").Index = LottoDraw.RarityOf(prize);
        }
        foreach (var (index, box) in LottoDraw.CountBoxes.Index()) Box(index).Text("count").SetVar("count", box.target);
        RefreshState();
        Tick();
    }

    public override void Tick() =>
        ShowTime(GameManager.TimeShowText((int)(Account.lottoTime - Now).TotalSeconds, showChinese: true, needUbb: true, dontshowh: false));

    public override string End()
    {
        Save.ClearNetLotto();
        ShowTime(Over);
        return "夺宝奇兵活动已结束";
    }

    /// <summary>
    /// A box beyond the end of the saved list counts as unclaimed.
    /// </summary>
    static ClaimState StateOfBox(int index) =>
        TaskPage.StateOf(Account.lottoGains.ElementAtOrDefault(index), Account.lottoCount >= LottoDraw.CountBoxes[index].target);

    UiComponent Slot(int index) => gcom.Component($"lottoItem{index}");

    UiComponent Box(int index) => gcom.Component($"lottoRewardItem{index}");

    UiComponent BindBox(int index)
    {
        var box = Box(index);
        box.SetClick(() => ClaimBox(index));
        var focus = UIManager.AddTvBtnG(box);
        // Focus puts the box's contents on the counter, and losing focus empties it again.
        focus.Preview(() => PutOnCounter(LottoDraw.CountBoxes[index].rewardList));
        focus.tvchoosefalse = () => PutOnCounter([]);
        return box;
    }

    /// <summary>What a box holds, or what has been won so far. Without any the counter tells of the free draws.</summary>
    void PutOnCounter(List<Reward> rewards)
    {
        RewardItem.Fill(gcom.List("rewardList"), rewards, named: false);
        GetController("counter").Page = rewards.Count > 0 ? "rewards" : "tip";
    }

    void RefreshState()
    {
        int free = Account.lottoRemain;
        int powerToSpend = Save.GetNextNeedPower();
        // With five or more free draws the page is "five", with one to four "some". With none it
        // depends on whether there is still power to spend for the next.
        GetController("state").Page = free >= LottoDraw.Batch ? "five" : free > 0 ? "some" : powerToSpend > 0 ? "earning" : "paying";
        // One variable serves two texts: the free draws if there are any, otherwise the power
        // still to be spent.
        gcom.Text("tip").SetVar("power", free > 0 ? free : powerToSpend);
        gcom.Component("stage").Title = $"{Account.lottoCount}";
        foreach (int count in (int[])[1, LottoDraw.Batch])
        {
            var button = gcom.Button($"lottoBtn{count}");
            PriceButton.Show(button, new(MoneyVo.Diamond, LottoDraw.PriceOf(count)));
            GameManager.SetRedPointState(button, RedPointState.GetLottoDrawButtonState(count));
        }
        for (int index = 0; index < LottoDraw.Boxes; index++)
        {
            Box(index).Controller("state").Index = (int)StateOfBox(index);
            GameManager.SetRedPointState(Box(index), RedPointState.GetLottoRewardBoxState(index));
        }
    }

    void ClaimBox(int index)
    {
        // A box without a place in the saved list has nowhere to record its claim, so the click is
        // ignored.
        if (!Account.lottoGains.HasIndex(index)) return;
        var state = StateOfBox(index);
        var rewards = LottoDraw.CountBoxes[index].rewardList;
        if (state == ClaimState.Claimable) RewardPubPanel.Claim(rewards, _ => Save.UpdateLottoGainsState(index));
        else Ui.Notice(state == ClaimState.Claimed ? "奖励已领取" : "累计次数未达到当前目标,无法领取");
        RefreshState();
    }

    /// <summary>Free draws and paid ones never mix.</summary>
    void LottoEvent(int count)
    {
        // The free draws must cover the whole count. With 3 left, a batch of five costs the full
        // 45 diamonds and the 3 remain.
        if (Account.lottoRemain >= count)
        {
            LottoStart(count, "体力", pay: () =>
            {
                Save.UpdateNetLottoRemain(-count);
                return true;
            });
            return;
        }
        var price = new MoneyVo(MoneyVo.Diamond, LottoDraw.PriceOf(count));
        Wallet.Ask($"是否花费{Diamonds(price.count)}抽奖?", price, () =>
            LottoStart(count, "钻石", pay: () => GameManager.IsMoneyEnough(price.type, price.count, act: true, tip: true, "Lotto")));
    }

    void LottoStart(int count, string paidWith, Func<bool> pay)
    {
        // The lotto may have run out while the price question was open.
        if (HasEnded) return;
        // Payment and prizes stand or fall together. If pay returns false nothing is drawn, and
        // the default tuple's null grant ends the method below.
        var (slots, grant) = Save.Atomically(() => pay() ? LottoDraw.Draw(count) : default);
        if (grant == null) return;
        Report($"夺宝:消耗{paidWith}{count}次");
        RefreshState();
        mono.StartSequence(StartMove(slots, LottoDraw.Ring, grant));
    }

    IEnumerator StartMove(List<int> winners, List<Reward> ring, Grant grant)
    {
        var market = ActivityPanel.Existing;
        // Input stays held until the last prize has been shown; each way out of the loop below
        // must reach the release.
        market.HoldInput(true);
        // One to three laps, as the upper bound of Next is exclusive.
        for (int lap = laps.Next(1, MostLaps + 1); lap > 0; lap--) yield return MoveRound();
        foreach (var (turn, winner) in winners.Index())
        {
            // In a batch the light does not slow down, which keeps five runs short.
            yield return MoveEnd(winner, quickEnd: winners.Count > 1);
            yield return Wait.RealSeconds(TickSeconds);
            yield return PlayGain(winner);
            // Shows the prizes up to this turn: after the second, the first two.
            PutOnCounter(winners[..(turn + 1)].ConvertAll(slot => ring[slot]));
            yield return Wait.RealSeconds(TickSeconds);
        }
        market.HoldInput(false);
        // The rewards were granted with the draw, so the panel must not save them a second time.
        RewardPubPanel.GetInstance().Refresh(grant.Rewards, dontsave: true, grant.Steps);

        // Not at the rewards' end, which the player may leave for a summon or for a hero's page.
        yield return Wait.Until(() => market.IsAtRest);
        // The light goes out but currentIndex stays.
        Slot(currentIndex).Controller("state").IsOn = false;
        PutOnCounter([]);
    }

    Wait PlayGain(int slot)
    {
        var gain = Slot(slot).Transition("t0");
        gain.Play();
        return Wait.Until(() => !gain.IsPlaying);
    }

    /// <summary>
    /// Steps forward to the slot, from 0 to 13. From slot 12 to slot 3 it is (3 - 12 + 14) % 14 =
    /// 5; adding the ring's size keeps the remainder from being negative.
    /// </summary>
    int GetDistance(int slot) => (slot - currentIndex + LottoDraw.Slots) % LottoDraw.Slots;

    IEnumerator MoveRound()
    {
        // A full lap ends on the slot where it began, so the distance to the winner is unchanged.
        for (int step = 0; step < LottoDraw.Slots; step++) yield return MoveStep(ticks: 1);
    }

    IEnumerator MoveEnd(int winner, bool quickEnd)
    {
        int distance = GetDistance(winner);
        // The last four steps are the slow ones, so a nearer winner gets another lap. A distance
        // of 3 becomes 17: 13 quick steps, then 4 slow ones. A distance of 6 needs no lap: 2
        // quick, 4 slow.
        if (distance < slowingDown.Length) distance += LottoDraw.Slots;
        for (; distance > slowingDown.Length; distance--) yield return MoveStep(ticks: 1);
        foreach (int ticks in slowingDown) yield return MoveStep(quickEnd ? 1 : ticks);
    }

    IEnumerator MoveStep(int ticks)
    {
        // The wait comes before the move, so the ticks are the time that the light rests on the
        // slot it is leaving.
        yield return Wait.RealSeconds(ticks * TickSeconds);
        Slot(currentIndex).Controller("state").IsOn = false;
        currentIndex = (currentIndex + 1) % LottoDraw.Slots;
        Slot(currentIndex).Controller("state").IsOn = true;
    }
}

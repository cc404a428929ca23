/*
 * Asks the player how a tower run goes on and carries out the answer. Open settles the case before
 * it shows the panel, because Init reads it to pick the page, the buttons and the focus. Both ways
 * to revive end in ReviveSuccess, and both ways to reset go through AskToReset; each pays in the
 * same step that changes the run. ContinueEvent then leads to the floor's map or the choice of
 * degree, while CloseEvent leaves and takes an open map with it.
 */
using System.Numerics;
using static Lampshore.Game.TowerRun;

namespace Lampshore.Game;

/// <summary>What is to become of the run: go on, revive the fallen, or start anew. A player with tickets may pay with one.</summary>
public sealed class BCDeadTipPanel() : ScreenPanel<BCDeadTipPanel>("ChallengeEntrance", "BCDeadTipPanel")
{
    /// <summary>The first pages of "c1"; with tickets they come once more.</summary>
    enum Case { WipedOnFloor, Wiped, UnderWay, WipedAfterReset, Finished }

    /// <summary>
    /// These are the names of children in the component; the table of rows, Bind and PlaceRow all
    /// look buttons up by them.
    /// </summary>
    const string Diamonds = "DiamondReviveBtn", Leave = "BackBtn", Member = "ResetBtn", GoOn = "ContinueBtn",
        TicketRevives = "TicketReviveBtn", TicketResets = "TicketResetBtn";

    /// <summary>
    /// Cases must equal the number of members in Case, as it is the distance to the ticket half of
    /// the table.
    /// </summary>
    const int Cases = 5, IconScale = 90;
    const float ButtonPitch = 410, RowPitch = 122;

    /// <summary>By page, the rows of buttons.</summary>
    static readonly string[][][] buttons =
    [
        [[Diamonds, Leave]], [[Diamonds, Member]], [[GoOn, Member]], [[Diamonds]], [[Member, Leave]],
        [[Diamonds, TicketRevives, Leave]], [[Diamonds, Member], [TicketRevives, TicketResets]], [[GoOn, TicketResets, Member]],
        [[Diamonds, TicketRevives]], [[Member, TicketResets, Leave]],
    ];

    Case state;

    /// <summary>
    /// Wiped is 1, so with a ticket it becomes 1 + 5 = 6, the page with two rows. The same number
    /// picks the page of "c1" and the entry in buttons, so their orders must match.
    /// </summary>
    public int type => (int)state + (HasTicket ? Cases : 0);

    static bool HasTicket => Save.account.challengeTicket > 0;
    static MoneyVo Price => new(MoneyVo.Diamond, Run.GetReviveDiamond());
    static string OneTicket => GameManager.GetIconUbb(RewardType.ChallengeTicket, IconScale) + GameManager.Digits("x1");
    static string LossWarning => Run.Finish() ? "" : "\n(重置后将丢失当前挑战进度)";

    /// <param name="roundPanel">The floor's map has found everybody fallen.</param>
    public void Open(bool roundPanel)
    {
        bool mayReset = Save.account.BcReset == 0;
        // The order matters: a finished run is Finished even if everybody has fallen, but only
        // while the reset is unused. Once it is used, a finished run is judged by the team alone.
        state = roundPanel ? Case.WipedOnFloor
            : mayReset && Run.Finish() ? Case.Finished
            : !Team.CheckLose() ? Case.UnderWay
            : mayReset ? Case.Wiped
            : Case.WipedAfterReset;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        Ui.AddAccountBar(gcom.Component("account"));
        SetControllerState("c1", type);
        gcom.Text("degree").SetVar("degree", DegreeNames[Degree]);
        gcom.Text("levelround").SetVar("level", FloorName);
        gcom.Text("levelround").SetVar("round", new TowerRoute(Run).Round);
        gcom.Text("TipText").SetVar("diamond", GameManager.Digits($"x{Price.count}"));
        gcom.Text("TicketCount").Text = $"x{Save.account.challengeTicket}";
        if (state != Case.Finished) BCReadyIcon.FillWall(gcom.List("cardlist"), UnitsInOrder);

        // All six buttons are bound whatever the case; PlaceRow shows the ones that the page
        // names.
        PriceButton.Show(Bind(Diamonds, DiamondRevive), Price);
        Bind(TicketRevives, ChallengeTicketRevive);
        Bind(Member, MemberReset);
        Bind(TicketResets, TicketReset);
        Bind(GoOn, ContinueEvent);
        Bind(Leave, CloseEvent);
        control = ControlUITVG.On(gcom).FillRows([.. buttons[type].Select(PlaceRow)]);
        control.backBtn = Bind("CloseBtn", CloseEvent);
        bool offersMembership = state == Case.Finished && !Save.IsVip();
        // Otherwise the row would begin at the member's reset, which for this player only leads to
        // the offer of membership.
        if (offersMembership) control.ChangeChooseBtn(gcom.Child(Leave).Get<TVBtnG>());
    }

    /// <summary>The last row is centred on the mark "buttons".</summary>
    UiObject[] PlaceRow(string[] names, int row) => [.. names.Select((name, column) =>
    {
        var button = gcom.Child(name);
        button.Visible = true;
        // Two buttons stand 205 to either side of the mark, three at -410, 0 and 410. With two
        // rows the first lies 122 above the mark and the second level with it.
        button.Center = gcom.Child("buttons").Center
            + new Vector2((column - (names.Length - 1) / 2f) * ButtonPitch, (row + 1 - buttons[type].Length) * RowPitch);
        return button;
    })];

    static string ReviveQuestion(string price) => $"是否花费{price}\n来复活你的英雄？";

    void DiamondRevive()
    {
        string price = GameManager.GetIconUbb(RewardType.Diamond, IconScale) + GameManager.Digits($"x{Price.count}");
        Wallet.Ask(ReviveQuestion(price), Price, () =>
        {
            // Revive is handed to the payment, and success is announced only if Pay returns true.
            if (Wallet.Pay(Price, Revive, "bcrevive")) ReviveSuccess();
        });
    }

    void ChallengeTicketRevive() => Ui.AddNoticePanel(ReviveQuestion(OneTicket), showno: true, () =>
    {
        // The ticket and the revival are saved together, so neither is kept without the other.
        Save.Atomically(() =>
        {
            Save.AddChallengeTicket(-1);
            Revive();
        });
        ReviveSuccess();
    });

    void ReviveSuccess()
    {
        StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.BossChallengeRevive, "魔王挑战复活");
        Ui.Inform("复活成功，请继续挑战");
        // An open floor map lies beneath and only needs uncovering; without one, the next screen
        // has to be opened.
        if (BCRoundPanel.Current != null) Close();
        else ContinueEvent();
    }

    void MemberReset()
    {
        // Paying here means marking the reset as used, after which Open no longer yields Wiped or
        // Finished.
        if (Save.IsVip() && Save.account.BcReset == 0) AskToReset("是否使用会员特权立即重置挑战", pay: () => Save.UpdateBcReset(1));
        else Ui.AddNoticePanel("您当前还不是会员,是否成为会员获得重置权利?", showno: true, OfferMembership);
    }

    static void OfferMembership() => MonthCardPanel.GetInstance().Open(showTip: false);

    void TicketReset() => AskToReset($"是否消耗{OneTicket}并立即重置挑战", pay: () => Save.AddChallengeTicket(-1));

    void AskToReset(string question, Action pay) => Ui.AddNoticePanel(question + LossWarning, showno: true, () =>
    {
        // Payment and reset form one step. What Reset returns is kept until the next screen has
        // been opened, and shown then.
        var owed = Save.Atomically(() =>
        {
            pay();
            return Reset();
        });
        Ui.Inform("重置成功，请继续挑战吧");
        ContinueEvent();
        TowerLooks.ShowGranted(owed);
    }, defaultno: !Run.Finish() && UIControlG.FocusCameByItself);

    void ContinueEvent()
    {
        CloseAtOnce();
        // Run.level is read after any reset, so a run that stands at level 0 goes to the choice of
        // degree.
        if (Run.level > 0) BCRoundPanel.GetInstance().Show(true);
        else BcDegreePanel.GetInstance().Show(true);
    }

    void CloseEvent()
    {
        CloseAtOnce();
        BCRoundPanel.Current?.Close();
    }
}

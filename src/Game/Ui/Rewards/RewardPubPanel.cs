using System.Collections;

namespace Lampshore.Game;

/// <summary>The one call by which features give the player rewards and show them (docs/rewards.md).</summary>
public sealed partial class RewardPubPanel() : RewardScreen<RewardPubPanel>("Lib", "RewardPubPanel")
{
    const int MostItems = 12, MostInOneRow = 5;

    readonly List<RewardItem> rewarditemlist = [];

    /// <summary>
    /// Grants the rewards before it returns, and shows them: here, as cards, or as a list. While that panel is open they wait their turn.
    /// </summary>
    /// <param name="dontsave">They are granted already, with <paramref name="pro"/> and <paramref name="islvup"/> as the outcome.</param>
    /// <param name="ani">Currencies fly to the account bar afterwards.</param>
    /// <param name="act">Runs once at the end; not for a summon, nor when the player accepts an offer that leads elsewhere.</param>
    /// <param name="isGuide">For a lesson: no offers follow.</param>
    /// <param name="type">They come out of a chest of this kind, which counts for tasks.</param>
    /// <param name="showProcess">Off, new heroes are not presented and surpluses not mentioned.</param>
    public void Refresh(List<Reward> _rewardlist, bool dontsave = false, List<RewardProcess>? pro = null, bool ani = true,
        Action? act = null, bool isGuide = false, bool islvup = false, bool iscallhero = false, BoxType type = BoxType.Null,
        bool cumulativeReward = false, bool showProcess = true)
    {
        if (_rewardlist.Count == 0)
        {
            Guard.Run(act);
            return;
        }

        bool asCards = RewardCardPanel.Suits(_rewardlist) && _rewardlist.Exists(reward => reward.type == RewardType.Hero);
        int level = Save.account.accountlv;
        var grant = Save.Atomically(() =>
        {
            if (type != BoxType.Null) CountOpening(type);
            return dontsave ? Grant.Given(_rewardlist, pro) : Grant.Give(_rewardlist, asCards);
        });

        var show = new RewardShow(grant, act)
        {
            IsGuide = isGuide, IsSummon = iscallhero, Chest = type, IsCumulative = cumulativeReward, Flies = ani,
            RaisesLevel = dontsave ? islvup : Save.account.accountlv > level, HasFollowUps = showProcess,
        };
        if (asCards) RewardCardPanel.GetInstance().Present(show);
        else if (grant.Rewards.Count > MostItems) RewardNoticePanel.GetInstance().Present(show);
        else GetInstance().Present(show);
    }

    /// <summary>Grants the rewards in one transaction with what marks them as taken, and then shows them.</summary>
    public static void Claim(List<Reward> rewards, Action<Grant> mark, Action? then = null, bool isGuide = false)
    {
        int level = Save.account.accountlv;
        var grant = Save.Atomically(() => GiveAndMark(rewards, mark));
        ShowGranted(grant, level, then, isGuide);
    }

    /// <summary>Asks, then pays, grants and marks in one transaction, and shows the goods.</summary>
    /// <param name="question">None buys at once.</param>
    /// <param name="bought">Runs after the purchase, while the goods are shown; <paramref name="then"/> when they have been.</param>
    public static void Buy(string? question, MoneyVo price, List<Reward> goods, Action<Grant>? mark = null, Action? bought = null,
        Action? then = null, string useway = "") => Wallet.Ask(question, price, () =>
    {
        int level = Save.account.accountlv;
        if (Wallet.Buy(price, () => GiveAndMark(goods, mark), useway) is not { } grant) return;
        ShowGranted(grant, level, then);
        bought?.Invoke();
    });

    static Grant GiveAndMark(List<Reward> rewards, Action<Grant>? mark)
    {
        var grant = Grant.Give(rewards);
        mark?.Invoke(grant);
        return grant;
    }

    static void ShowGranted(Grant grant, int levelBefore, Action? then, bool isGuide = false) => GetInstance()
        .Refresh(grant.Rewards, dontsave: true, grant.Steps, act: then, isGuide: isGuide, islvup: Save.account.accountlv > levelBefore);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        var list = gcom.List("rewardlist");
        foreach (var reward in Shown.Rewards) rewarditemlist.Add(AddItem(list, reward));
        bool hasTwoRows = rewarditemlist.Count > MostInOneRow;
        list.Columns = hasTwoRows ? (rewarditemlist.Count + 1) / 2 : rewarditemlist.Count;
        GetController("c2").IsOn = hasTwoRows;
        GetController("c3").Page = Shown.Chest != BoxType.Null ? "chest" : Shown.IsCumulative ? "sum" : "plain";

        var confirm = Bind(Shown.Chest != BoxType.Null ? "ok" : "CloseBtn", ClickClose);
        SetFocusRow(confirm, OfferVoucher()).backBtn = confirm;
        if (Shown.Chest == BoxType.Null) LetItemsTakeFocus(list, confirm);
    }

    public override void Dispose()
    {
        if (gcom.Exists())
        {
            rewarditemlist.ForEach(item => item.gcom.Transition("t0").Stop()); // or its next user would find it half grown
            gcom.List("rewardlist").ReturnItems();
        }
        base.Dispose();
    }

    protected override void Dismiss() => Shown.ShowNewHeroes(() => Shown.TellSurpluses(() => mono.StartSequence(Leave())));

    internal static void CountOpening(BoxType chest)
    {
        Save.CheckTaskByType(TaskType.OpenBox, 1, [(int)chest]);
        Save.CheckTaskByType(TaskType.BoxOpen, 1);
    }

    /// <summary>
    /// Which summon the vouchers in a list lead to: true for that of heroes, none for no offer. Anything but currencies before the
    /// first voucher or after it ends the offer, and a hero voucher counts only after one for copies.
    /// </summary>
    static bool? SummonOf(List<Reward> rewards)
    {
        bool? isOfHeroes = null;
        foreach (var reward in rewards)
        {
            if (reward.type is RewardType.OneCoinVoucher or RewardType.TenCoinVoucher) isOfHeroes ??= false;
            else if (reward.type is RewardType.OneDiamondVoucher or RewardType.TenDiamondVoucher)
                isOfHeroes = isOfHeroes.HasValue ? true : null;
            else if (!IsCounter(reward)) return null;
        }
        return isOfHeroes;

        static bool IsCounter(Reward reward) => reward.IsCurrency() || !Enum.IsDefined(reward.type) || reward.type
            is RewardType.Active or RewardType.DailyActive or RewardType.SilverCoin or RewardType.Sticket or RewardType.Power;
    }

    RewardItem AddItem(UiList list, Reward reward)
    {
        var item = new RewardItem();
        item.Init(list.AddItem());
        item.Refresh(reward);
        item.Form = reward.type == RewardType.Hero ? RewardForm.Hero : RewardForm.Named;
        item.GetController("c2").Page = "hidden";
        item.GetController("newHero").IsOn = reward.type is RewardType.Card or RewardType.Hero && Shown.NewHeroes.Contains(reward.id);
        return item;
    }

    UiObject? OfferVoucher()
    {
        if (Shown.Chest != BoxType.Null || SummonOf(Shown.Rewards) is not { } isOfHeroes) return null;
        GetController("btnState").Page = "use";
        return Bind("UseBtn", () =>
        {
            disposeAct = () => CallHeroPanel.GetInstance().Open(isOfHeroes ? CallHeroSelType.NORMALDIA : CallHeroSelType.NORMALCOIN);
            Close();
        });
    }

    /// <summary>Above the buttons lie the items; the one with the focus says what it is good for.</summary>
    void LetItemsTakeFocus(UiList list, UiComponent confirm)
    {
        var hint = gcom.Text("hint");
        foreach (var item in rewarditemlist)
        {
            var button = UIManager.AddTvBtnG(item.gcom);
            button.Preview(() => hint.Text = item.Description);
            button.tvchoosefalse = () => hint.Text = "";
            item.gcom.StandsFor = confirm;
        }
        var items = ControlUITVG.On(list).Fill(list.Columns, rewarditemlist.Select(item => item.gcom));
        items.IrregularArray = true;
        items.fromUI = control;
        items.downControl = control;
        items.backBtn = control.backBtn;
        control.upControl = items;
    }

    IEnumerator Leave()
    {
        bool flies = Shown.Flies && Shown.Rewards.Exists(reward => reward.IsCurrency());
        var flights = flies ? new RewardEffectPanel(Shown.Rewards, rewarditemlist.ConvertAll(item => item.gcom.RootCenter)) : null;
        if (flights != null && Shown.RaisesLevel)
        {
            // Unseen, it holds the keys and the caller back until the new level has been counted up and celebrated.
            gcom.Transition("close").Play();
            yield return Wait.Until(() => flights.IsOver && (control.IsLive || !UIControlG.controlList.Contains(control)));
            gcom.Visible = false;
        }
        Close();
    }
}

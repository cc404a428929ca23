using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>One slot of the card offer: the hero, its price, the copies that are held and whether it would complete a merge.</summary>
public sealed class ChooseCardUI : GPanelBase
{
    /// <summary>In place of a hero's id.</summary>
    public const int Bought = 0;

    /// <summary>As <see cref="RoundCanUse"/>: in no round of this stage.</summary>
    const int Never = 100;

    const int SlotsOfACost = 3;

    /// <summary>From 1.</summary>
    public readonly int posid;

    /// <summary>The round of the adventure stage from which the slot is open; 0 in other battles.</summary>
    public readonly int RoundCanUse;

    /// <summary>What every hero in it costs, in an adventure.</summary>
    public int Cost => (posid - 1) / SlotsOfACost + 1;

    public readonly TVBtnG btng;
    public readonly CardItem carditem = new();

    readonly BattleChooseCardPanel offer;

    internal ChooseCardUI(UiComponent component, int posid, BattleChooseCardPanel offer)
    {
        this.posid = posid;
        this.offer = offer;
        Init(component);
        gcom.SetClick(OnClick);
        btng = UIManager.AddTvBtnG(gcom);
        btng.tvonchoose = () => offer.ChooseListItem(this);
        carditem.Init(gcom.Component("card"));
        carditem.gcom.ClearClicks();
        carditem.gcom.Touchable = false;

        bool adventure = Match.IsAdventure;
        gcom.Child("n55").Visible = !adventure;
        gcom.Child("n57").Visible = adventure;
        if (!adventure) return;
        RoundCanUse = Data.ThisCardRoundIsCanUse(posid, Save.levelplayerinfo.BigLevel, Save.levelplayerinfo.IsHard);
        gcom.Text("n57").Text = $"{Cost}";
        gcom.Text("opens").Text = OpensIn(RoundCanUse);
    }

    public HeroInfo? info { get; private set; }

    public bool IsOpen => State is not ("closed" or "never");

    /// <summary>There is a card to buy in it.</summary>
    [MemberNotNullWhen(true, nameof(info))]
    public bool IsAvailable => info != null && IsOpen;

    /// <summary>Of the player's card of the hero. A guest whom he doesn't own yet fights as a beginner.</summary>
    public int Level => Math.Max(1, Save.GetCardSave(info?.id ?? 0)?.Level ?? 1);

    static BattleManager Match => BattleManager.GetInstance();
    static BattleField Buyer => BattleChooseCardPanel.Buyer;

    string State
    {
        get => GetController("c4").Page;
        set => GetController("c4").Page = value;
    }

    public void Refresh(int id)
    {
        info = id > 0 ? Data.GetHeroInfo(id) : null;
        bool isEarly = Save.levelplayerinfo.Round < RoundCanUse;
        State = isEarly && RoundCanUse == Never ? "never"
            : isEarly ? "closed"
            : id == Bought ? "bought"
            : info == null ? "none"
            : "offer";
        btng.canchoose = State != "never";
        if (info == null) return;

        int level = Match.battletype == BattleType.BattleTest ? Buyer.GetCardLV(id) : -1;
        carditem.Refush(info, noshow: true, showHavent: false, level: level, showProgress: false);
        gcom.Text("fightpower").Text = $"{GameManager.GetRating(info, Level, star: 1, attack1Duration: 0)}";
        SetControllerState("c1", (int)info.quality - 1);
        RefreshStatus(0);
    }

    /// <summary>It lies beyond the offer, which may be that of an earlier round.</summary>
    public void ShowClosed()
    {
        info = null;
        State = "closed";
        int round = GameConfig.GetInstance().GetRoundOfCard(posid);
        gcom.Text("opens").Text = round == 0 ? "" : round > Match.round ? OpensIn(round) : "刷新后解锁";
    }

    /// <param name="merged">The hero whose merge was just completed, or 0.</param>
    public void RefreshStatus(int merged)
    {
        if (info == null) return;
        bool payable = Buyer.coin >= info.cost;
        GetController("c6").Page = payable ? "pay" : "poor";
        carditem.GetController("c6").Page = payable ? "owned" : "poor";
        GetController("recommendation").IsOn = payable && offer.Recommends(info);
        RefreshSameCount(info, mayMerge: payable && merged != info.id);
    }

    /// <summary>A padlock on the card itself. The stall shows one for the whole offer instead.</summary>
    public void ShowLockState(bool show) => GetController("lock").IsOn = show;

    public void TurnOver()
    {
        if (IsAvailable) gcom.Transition("deal").Play();
    }

    public void OnClick()
    {
        if (Match.AutoHandle) return;
        if (IsOpen) offer.ClickListItem(this);
        else if (State == "closed") Ui.Notice(gcom.Text("opens").Text);
    }

    static string OpensIn(int round) => $"第{round}回合解锁";

    void RefreshSameCount(HeroInfo hero, bool mayMerge)
    {
        int star = mayMerge ? Buyer.CanUpStarCount(hero.id) : 0;
        GetController("c2").Page = star > 0 ? "merge" : offer.CouldMerge(hero) ? "could" : "none";
        if (star > 0) gcom.Component("star").Controller("star").Index = star;

        int held = Buyer.Holdings(hero.id);
        gcom.Child("n27").Visible = held > 0;
        gcom.Text("count").Text = $"{held}";
    }
}

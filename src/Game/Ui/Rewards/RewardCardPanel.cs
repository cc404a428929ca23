using System.Collections;

namespace Lampshore.Game;

/// <summary>One to five hero cards: they turn over, and when the player has seen them their copies run into the bars.</summary>
public sealed class RewardCardPanel() : RewardScreen<RewardCardPanel>("rewardget", "RewardCardPanel")
{
    const int Places = 5;
    const float LingerSeconds = 2;

    static readonly Wait beforeCards = Wait.RealSeconds(.8f);

    readonly List<Card> rewarditemlist = [];

    /// <summary>Can it show this list?</summary>
    public static bool Suits(List<Reward> rewards) => rewards.Count <= Places && rewards.TrueForAll(reward =>
        reward.type is RewardType.Card or RewardType.RandomCard or RewardType.Hero && GameManager.CheckRewardIsCorrect(reward));

    /// <summary>Grants the cards before it returns, and shows them. A list that does not suit it goes to the other panels.</summary>
    /// <param name="act">Runs once, when the player has dismissed them and before any offer.</param>
    /// <param name="newheros">The heroes to offer for the deck, if not those that the grant has made the player's.</param>
    /// <param name="dontsave">The caller has granted them, with <paramref name="pro"/> as the steps.</param>
    public void Open(List<Reward> _rewardlist, Action? act = null, bool isguide = false, List<int>? newheros = null,
        bool dontsave = false, List<RewardProcess>? pro = null, bool iscallhero = false)
    {
        if (_rewardlist.Count == 0 || !Suits(_rewardlist))
        {
            RewardPubPanel.GetInstance().Refresh(_rewardlist, dontsave, pro, act: act, isGuide: isguide, iscallhero: iscallhero);
            return;
        }
        var grant = dontsave ? Grant.Given(_rewardlist, pro) : Grant.Give(_rewardlist, asCards: true);
        Present(new(grant, act) { IsGuide = isguide, IsSummon = iscallhero, NewHeroes = newheros is [_, ..] ? newheros : grant.NewHeroes });
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        SetUIAttribute(fullUI: true, canbeHiden: true);
        GetController("c2").Index = Shown.Rewards.Count - 1;
        gcom.Component("n0").Controller("c1").IsOn = Shown.Rewards.Exists(reward => reward.type == RewardType.Hero);
        foreach (var (place, reward) in Shown.Rewards.Index())
        {
            var card = new Card(gcom.Component($"card{place + 1}"));
            card.RefreshShow(reward);
            card.scaleShowTransition.ShowAt(0);
            rewarditemlist.Add(card);
        }

        var close = Bind("CloseBtn", ClickClose);
        SetFocusRow(close).backBtn = close;
    }

    protected override void Begin()
    {
        Lock(true);
        Shown.ArmDeckLesson();
        Audio.PlaySound("ui/SFX_EFFECT_CARDOPEN");
        HushMusic();
        gcom.Transition("t0").Play(() => mono.StartSequence(ShowItem()));
    }

    protected override void Dismiss() => mono.StartSequence(CountCopies());

    protected override void End()
    {
        Guard.Run(Shown.Act);
        Shown.TellSurpluses(() => Shown.MakeOffers(declined: null));
    }

    IEnumerator ShowItem()
    {
        yield return beforeCards;
        int closed = rewarditemlist.Count;
        foreach (var card in rewarditemlist)
        {
            var process = Shown.Grant.Steps.FindAll(step => step.rewarddata.id == card.re.id);
            card.scaleShowTransition.Play(() => card.OpenFullCard(process, () => closed--, needvoice: rewarditemlist.Count == 1));
        }
        yield return Wait.Until(() => closed == 0);
        if (SummonGuide.IsRunning) UIControlG.IsOnGuideControl = false;
        AwaitPlayer();
    }

    IEnumerator CountCopies()
    {
        GetController("c1").IsOn = false;
        int counting = rewarditemlist.Count;
        rewarditemlist.ForEach(card => card.CountCopies(Shown.Grant.CardBefore(card.re), () => counting--));
        gcom.Child("ChangeNotice").Visible = rewarditemlist.Exists(card => card.IsPaidInPieces);
        yield return Wait.Until(() => counting == 0);

        Lock(false);
        control.OutKeyFunction = key =>
        {
            if (key is enterKey.Enter or enterKey.Back) Close();
        };
        gcom.SetClick(Close);
        mono.RunDelayedReal(LingerSeconds, Close);
    }
}

using System.Numerics;

namespace Lampshore.Game;

/// <summary>The card of the reveals, on a "Lib/Card": a whole hero that turns over, copies of one, or an amount of a currency.</summary>
public sealed partial class Card
{
    const float TurnSeconds = 1.3f, HalfTurn = 180, BurstScale = 100;

    readonly UiComponent _face, heroCardCom;
    readonly UiObject _front, goldenLight;

    public Card(UiComponent component)
    {
        gcom = component;
        _face = gcom.Component("face");
        _front = gcom.Child("pai");
        heroCardCom = gcom.Component("HeroCard");
        goldenLight = gcom.Child("n2");
        cardItem.Init(heroCardCom);
        heroCardCom.Touchable = false;
    }

    public UiComponent gcom { get; }
    public CardItem cardItem { get; } = new();
    public Reward re { get; private set; }

    /// <summary>What came of granting the reward; known once the card is opened.</summary>
    public List<RewardProcess> process { get; private set; } = [];

    public bool isopen { get; private set; }

    /// <summary>It was a whole hero whom the player had already; known once its copies are counted.</summary>
    public bool IsPaidInPieces { get; private set; }

    public Transition scaleShowTransition => gcom.Transition("scaleshow");

    HeroInfo Hero => Data.herolist.Known(GameManager.GetBaseHeroId(re.id));

    /// <summary>Copies and currencies lie face up at once, a whole hero face down.</summary>
    public void RefreshShow(Reward reward)
    {
        Reset();
        re = reward;
        if (re.type == RewardType.Hero) ShowBack();
        else if (re.type == RewardType.Card) ShowPieces(re.count);
        else ShowCurrency();
    }

    /// <summary>Clears away what its last reveal has left.</summary>
    public void Reset()
    {
        isopen = IsPaidInPieces = false;
        _front.AngleY = heroCardCom.AngleY = 0;
        heroCardCom.Alpha = 1;
        gcom.Graph("fx").Host(null);
        gcom.Controller("Change").IsOn = gcom.Controller("newHero").IsOn = false;
    }

    /// <summary>A whole hero first trembles in a golden light, the harder the better it is. Other cards are open already.</summary>
    public void OpenFullCard(List<RewardProcess> rewardProcess, Action? onComplete, bool needvoice)
    {
        process = rewardProcess;
        if (re.type != RewardType.Hero)
        {
            Guard.Run(onComplete);
            return;
        }
        goldenLight.Visible = true;
        gcom.Transition(re.quality >= Quality.Orange ? "shakeL" : "shakeS").Play();
        gcom.Transition("fullcard").Play(() => Turn(onComplete, needvoice));
    }

    /// <summary>Runs the granted copies into the hero's bar. <paramref name="done"/> runs once, whatever the card shows.</summary>
    /// <param name="before">The hero's card before the grant; none for a currency.</param>
    public void CountCopies(HeroSave? before, Action done)
    {
        IsPaidInPieces = re.type == RewardType.Hero && before?.IsHaveHero() == true;
        if (before == null) done();
        else if (IsPaidInPieces) BreakIntoPieces(Count);
        else Count();

        void Count() => GameManager.RefushCard(this, before, Save.KnownCard(re.id), () =>
        {
            bool isNew = !before.IsHaveHero() && Save.KnownCard(re.id).IsHaveHero();
            gcom.Controller("newHero").IsOn = isNew;
            Audio.PlaySound(isNew ? "ui/ui_collect_hero" : "ui/common_pickup_crystal2");
            done();
        });
    }

    /// <summary>The hero's card appears as it was, and the copies fly into its bar.</summary>
    public void ChangePieceToCard(HeroSave oldSave, Action? onComplete)
    {
        if (!heroCardCom.Visible) heroCardCom.Alpha = 0;
        RefreshCardShow(oldSave);
        heroCardCom.TweenAlpha(1, Orb.SwingSeconds).Delayed(Orb.RiseSeconds).Eased(Ease.Linear);
        _face.TweenScale(0, Orb.RiseSeconds).Eased(Ease.QuadIn);
        Orb.Fly(gcom, Hero.quality, gcom.Size / 2, gcom.FromRoot(cardItem.Bar.RootCenter), onComplete);
    }

    /// <summary>Shows the hero's card in this state, with level and bar.</summary>
    public void RefreshCardShow(HeroSave save)
    {
        heroCardCom.Visible = true;
        _front.Visible = false;
        goldenLight.Visible = false;
        cardItem.Refush(save.GetInfo(), level: 0, cardsave: save);
        cardItem.GetController("c1").IsOn = save.HasCopiesForNextLevel;
        cardItem.GetController("c4").IsOn = false;
        cardItem.GetController("lvType").IsOn = save.IsHaveHero();
        if (re.type == RewardType.Hero) cardItem.GetController("c6").Page = "owned"; // who has just been greeted does not turn grey
    }

    /// <summary>Stars in the hero's colour.</summary>
    public void Burst() =>
        gcom.Graph("fx").Sparkle($"StarExplosion{(int)Hero.quality}", BurstScale);

    /// <summary>A hero that the player had already falls apart into what it is worth in copies.</summary>
    void BreakIntoPieces(Action then) => gcom.Transition("wholetopiece")
        .OnLabel("change", () => ShowPieces(GameManager.GetWholeHeroToPieceNum(re.id)))
        .OnLabel("boom", Burst)
        .OnLabel("refresh", then)
        .Play();

    void ShowBack()
    {
        ShowOnly(_front);
        cardItem.Refush(Hero, showHavent: false, level: 0, showlight: true);
        cardItem.GetController("c1").IsOn = false;
        cardItem.GetController("c4").IsOn = true;
        cardItem.GetController("c6").Page = "shown";
    }

    void ShowPieces(int count)
    {
        ShowFace("reveal");
        new Piece(_face).Refresh(Hero, count);
    }

    void ShowCurrency()
    {
        ShowFace("currency");
        _face.Title = re.GetName();
        _face.Text("count").Text = $"x{re.count}";
        _face.Loader("n17").Source = re.GetIconUrl(box: true);
    }

    void ShowFace(string page)
    {
        ShowOnly(_face);
        _face.ScaleXY = Vector2.One;
        _face.Controller("type").Page = page;
    }

    void ShowOnly(UiObject side)
    {
        foreach (var part in new[] { _front, _face, heroCardCom, goldenLight }) part.Visible = part == side;
    }

    /// <summary>An orange hero steps forward as soon as its face shows, and is open only when it is back in its place.</summary>
    void Turn(Action? act, bool needvoice)
    {
        Audio.PlaySound("ui/vs_end");
        bool stepsForward = Hero.quality >= Quality.Orange;
        gcom.TweenNumber(0, HalfTurn, TurnSeconds, ShowTurned).Eased(Ease.QuadInOut).OnComplete(stepsForward ? null : Opened);

        void ShowTurned(float degrees)
        {
            _front.AngleY = degrees;
            heroCardCom.AngleY = degrees - HalfTurn;
            if (degrees <= HalfTurn / 2 || heroCardCom.Visible) return;
            _front.Visible = false;
            heroCardCom.Visible = true;
            Burst();
            cardItem.Cheer();
            if (stepsForward) gcom.Transition("legend").Play(Opened);
        }

        void Opened()
        {
            isopen = true;
            if (needvoice) cardItem.PlayCardVoice(stopcurrent: false);
            Guard.Run(act);
        }
    }
}

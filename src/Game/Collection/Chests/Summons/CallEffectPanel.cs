/*
 * Plays out a summon whose rewards are already granted, so nothing here decides what was won.
 * Reveal resets the screen and starts the opening; Boom ends it, either at the transition's "boom"
 * label or on an early OK. ShowItem then deals the cards, and ClickClose counts the copies and
 * offers the way out or another summon. The "step" controller follows this path, and HasOrangeCard
 * picks the speed, colours and effects along it.
 */
using System.Collections;
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>The reveal of a ten-summon: a ball of light swells and bursts into ten cards. It turns gold for an orange hero.</summary>
public sealed class CallEffectPanel() : CardReveal<CallEffectPanel>("CallHero", "CallEffectPanel")
{
    const int VioletSteps = 135;
    const float BallScale = 260, NovaScale = 230, PortalScale = 95, LingerSeconds = .5f;

    /// <summary>Without an orange hero the ball bursts before the moment at which it would turn gold.</summary>
    const float PlainSpeed = 1.6f;

    /// <summary>An OK sooner than this is still meant for the question before.</summary>
    const float SkipAfterSeconds = .6f;

    static readonly SKColor violet = new(255, 110, 235), gold = new(255, 214, 0);
    static readonly Wait beforeCards = Wait.RealSeconds(.4f);

    Grant grant;
    CallHeroSelType type;
    Sequence ballPlay;

    public bool HasOrangeCard { get; private set; }

    /// <summary>The page that can summon again; none for what is sold once.</summary>
    StandingSummonPage? Page => CallHeroPanel.Current?.PageOf(type) as StandingSummonPage;

    /// <summary>Grants ten rewards of copies or whole heroes, and reveals them.</summary>
    public void Refresh(List<Reward> list, CallHeroSelType type) => Reveal(Grant.Give(list), type);

    /// <summary>For what has been granted with its payment. While the screen is open it starts over in place.</summary>
    public void Reveal(Grant granted, CallHeroSelType kind)
    {
        grant = granted;
        type = kind;
        // Worked out before the opening starts, because the speed, the ball and the burst all
        // depend on it.
        HasOrangeCard = grant.Rewards.Exists(IsOrangeHero);
        Show(true);
        Lock(true);
        // Leaves nothing to focus until Offer brings in a button; this also clears the buttons of
        // the round before when the screen starts over.
        control.Fill(1, []);
        GetController("step").Page = "opening";
        GetController("orange").IsOn = false;
        Prepare(grant.Rewards);
        Audio.PauseBGM();
        Audio.PlaySound("ui/SFX_EFFECT_CARDOPEN");

        var opening = gcom.Transition("t0").OnLabel("boom", Boom);
        // Only the transition runs faster. BallPlay keeps its own fixed steps, and Boom cuts it
        // off wherever it has got to.
        opening.Speed = HasOrangeCard ? 1 : PlainSpeed;
        opening.Play();
        ballPlay = mono.StartSequence(BallPlay());
        double skipFrom = Time.Real + SkipAfterSeconds;
        mono.OnUpdate = () =>
        {
            if (Time.Real >= skipFrom && WantsOn) Boom();
        };
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        checkPay = true;
        Ui.AddAccountBar(gcom.Component("account"));
        Bind("back", Close);
        Bind("okbtn", () => mono.StartSequence(ClickClose()));
        Bind("againbtn", Again);
        control.onPanelBack = RefreshCallState;
        // Brings the music back if the screen is destroyed before Boom, which otherwise ends the
        // pause that Reveal began.
        mono.OnDestroyAct += Audio.ContinueBGM;
    }

    /// <summary>
    /// Only a whole hero counts; copies of an orange hero, which come as another reward type, leave
    /// the ball violet.
    /// </summary>
    static bool IsOrangeHero(Reward reward) => reward.type == RewardType.Hero && Data.herolist.Known(reward.id).quality == Quality.Orange;

    /// <summary>
    /// Blends channel by channel and drops fractions. From white to violet at a share of 0.5, green
    /// is 255 - 72.5 = 182.5 and becomes 182.
    /// </summary>
    static SKColor Mix(SKColor from, SKColor to, float share) => new(
        (byte)float.Lerp(from.Red, to.Red, share),
        (byte)float.Lerp(from.Green, to.Green, share),
        (byte)float.Lerp(from.Blue, to.Blue, share));

    /// <summary>
    /// Does nothing for a kind without a standing page, which has no price for another ten.
    /// </summary>
    void RefreshCallState() => Page?.TenPrice.ShowOn(gcom.Button("againbtn"));

    void Again()
    {
        if (Page is { } page) page.TenBtn();
        else Ui.Notice("只能购买一次");
    }

    Effect? Play(string graph, string effect, float scale)
    {
        var made = UIManager.InitFx(effect, new(scale), ignoreTimeScale: true);
        gcom.Graph(graph).Host(made);
        return made.Get<Effect>();
    }

    IEnumerator BallPlay()
    {
        // Clears the portal of an earlier round, as the screen may be starting over in place.
        gcom.Graph("portal").Host(null);
        var ball = Play("ball", "BlueSparkleShield", BallScale);
        for (int step = 1; step <= VioletSteps; step++)
        {
            ball?.Color = Mix(SKColors.White, violet, (float)step / VioletSteps);
            yield return Wait.FixedStep;
        }
        // Without an orange hero the ball just stays violet until the burst.
        if (!HasOrangeCard) yield break;
        ball?.Color = gold;
        GetController("orange").IsOn = true;
        Audio.PlaySound("ui/board_ronghe_01");
        Play("portal", "Portal4", PortalScale);
    }

    void Boom()
    {
        // The update hook and the opening are ended first, so that neither another OK nor the
        // label can cause a second burst and deal the cards twice.
        mono.OnUpdate = null;
        ballPlay.Stop();
        gcom.Transition("t0").Stop();
        GetController("step").Page = "cards";
        // Set here as well, since an early OK may stop BallPlay before it has turned the screen
        // gold.
        GetController("orange").IsOn = HasOrangeCard;
        gcom.Transition("flash").Play();
        Play("boom", HasOrangeCard ? "NovaYellow" : "NovaPurple", NovaScale);
        Audio.PlaySound("ui/SE_GACHA_SUMMON_Flip_Tier2");
        Audio.ContinueBGM();
        mono.StartSequence(ShowItem());
    }

    IEnumerator ShowItem()
    {
        yield return beforeCards;
        Play("difx2", HasOrangeCard ? "DownBuff4" : "DownBuff3", NovaScale);
        Audio.PlaySound("ui/SE_UI_CARD_FIELD");
        // Counts the cards still closed: with ten cards it starts at 10, each card's callback
        // takes one off, and the OK button is offered at 0.
        int closed = rewarditemlist.Count;
        foreach (var card in rewarditemlist)
        {
            Deal(card, from: gcom.Child("boom"));
            card.OpenFullCard(grant.Steps.FindAll(step => step.rewarddata.id == card.re.id), () => closed--, needvoice: true);
            // The quality serves as the sorting order, so among overlapping hero cards the better
            // one lies on top.
            if (card.re.type == RewardType.Hero) card.gcom.SortingOrder = (int)Data.herolist.Known(card.re.id).quality;
        }
        yield return Wait.RealSeconds(DealSeconds);
        yield return Wait.Until(() => closed == 0);
        GetController("step").Page = "seen";
        Offer(gcom.Child("okbtn"));
    }

    IEnumerator ClickClose()
    {
        // Locked and emptied at once, so that a second OK cannot start this sequence again while
        // the copies are being counted.
        Lock(true);
        control.Fill(1, []);
        GetController("step").Page = "cards";
        yield return CountCopies(LingerSeconds);

        App.ShowAchievementNotice();
        new RewardShow(grant, Act: null) { IsSummon = true }.MakeOffers(declined: null);
        Ui.RefreshAccount();
        RefreshCallState();
        // Page is also null while no hall is open, so then too only the way back is offered.
        GetController("step").Page = Page == null ? "once" : "again";
        Offer(Page == null ? [gcom.Child("back")] : [gcom.Child("back"), gcom.Child("againbtn")]);
    }
}

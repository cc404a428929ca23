/*
 * Opens a chest as a timed show over rewards that are already saved. Open draws and grants them in
 * one transaction, then starts OpenBox, which raises the lid, deals the cards, turns them one by
 * one and ends in AwaitPlayer. From there the player closes through ClickClose or, while
 * changecout lasts, swaps a card through ExchangeAnimation, which leads back to AwaitPlayer. Input
 * is locked during these sequences. Closed works from Kept, so it reports the cards as they are
 * after the exchanges.
 */
using System.Collections;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>A chest that opens on a screen of its own and deals its cards. Two of the King chest's may be exchanged.</summary>
public sealed class OpenBoxPanel() : CardReveal<OpenBoxPanel>("rewardget", "OpenBoxPanel")
{
    const int KingExchanges = 2;
    const float ChestScale = 180, LingerSeconds = 2;
    const string DealSound = "ui/SE_UI_CARD_FIELD", LidOpens = "open";

    static readonly Wait beforeOpening = Wait.RealSeconds(.7f), betweenCards = Wait.RealSeconds(.12f);

    BoxType type;
    Action? act;
    Figure skbox;
    bool isshop, makesOffers;

    /// <summary>Exchanges left.</summary>
    public int changecout { get; private set; }

    bool IsKing => type == BoxType.KingBox;

    /// <summary>What the cards show now.</summary>
    Grant Kept => Grant.Given(rewarditemlist.ConvertAll(card => card.re), [.. rewarditemlist.SelectMany(card => card.process)]);

    /// <summary>Draws, counts and grants the chest before it returns.</summary>
    /// <param name="act">Runs at the end, before any offer.</param>
    /// <param name="Other">Runs in the transaction of the grant.</param>
    /// <param name="isshop">It was bought, and the marquee tells of its best heroes.</param>
    /// <param name="makesOffers">Off where the player must not be led away, as on the road.</param>
    public void Open(BoxType type, Action? act = null, Action? Other = null, bool isshop = false, bool makesOffers = true)
    {
        // Init reads the type, so the fields are filled before Show.
        this.isshop = isshop;
        this.makesOffers = makesOffers;
        this.type = type;
        this.act = act;
        changecout = IsKing ? KingExchanges : 0;
        var (rewards, steps) = Save.Atomically(() =>
        {
            var rewards = InShowOrder(ChestDraw.Of(type));
            RewardPubPanel.CountOpening(type);
            // Each reward is granted by itself, so that steps[i] belongs to rewards[i] and later
            // to card i. The King chest skips the task check here, because its cards can still be
            // exchanged; ClickClose counts its new heroes instead.
            var steps = rewards.ConvertAll(reward => GameManager.ToGetReward([reward], GetProcess: true, checktask: !IsKing));
            if (IsKing) NoteHeroesHeld();
            Other?.Invoke();
            return (rewards, steps);
        });

        Show(true);
        // Stays locked until Offer, called from AwaitPlayer, lets the player in.
        Lock(true);
        // Must come before the sequence starts, which walks through the cards made here.
        Prepare(rewards);
        GetController("c2").IsOn = rewards.Count > MostInOneRow;
        mono.StartSequence(OpenBox(steps));
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        Bind("CloseBtn", () => mono.StartSequence(ClickClose()));
        gcom.Text("name").Text = type.Description();
        skbox = GameManager.InitChest(type);
        // Keeps the figure on real time, like the waits around it.
        skbox.Clock = FigureClock.Real;
        gcom.Graph("n48").Host(skbox.Owner, ChestScale);
    }

    protected override void Closed()
    {
        base.Closed();
        var show = new RewardShow(Kept, act);
        // Surpluses are told first, then the caller's action runs, and offers come last.
        show.TellSurpluses(() =>
        {
            Guard.Run(act);
            if (makesOffers) show.MakeOffers(declined: () => MapScenePanel.Current?.CheckBox(nocheck: false));
        });
    }

    /// <summary>The King chest tells of its new heroes at its end. The count cannot wait for that: the program may end first.</summary>
    static void NoteHeroesHeld() => Save.SetSaveAchievementByType(TaskType.HeroGain, 0, isPlay: false);

    /// <summary>
    /// Heroes and their copies come first, shuffled; the rest follow by descending type.
    /// AwaitPlayer relies on this: a hero card's index among all cards is also its column among the
    /// exchange buttons.
    /// </summary>
    static List<Reward> InShowOrder(List<Reward> rewards)
    {
        var byHero = rewards.ToLookup(reward => reward.type is RewardType.Card or RewardType.Hero);
        return [.. GameManager.RandomSort(byHero[true]), .. byHero[false].OrderByDescending(reward => reward.type)];
    }

    /// <summary>Ends at the moment at which the lid is up.</summary>
    Wait RaiseLid(string animation)
    {
        bool isOpen = false;
        skbox.Event += (_, happening) => isOpen |= happening.Name == LidOpens;
        skbox.Play(animation);
        skbox.Queue("open2", loop: true);
        // The second condition ends the wait when the animation gives way to the queued loop, so
        // one without the "open" event cannot hold up the sequence.
        return Wait.Until(() => isOpen || skbox.AnimationName != animation);
    }

    /// <summary>
    /// Waits until the card reports itself open. Copies and currencies do so at once; a whole hero
    /// only after its turning animation.
    /// </summary>
    static Wait Turn(Card card, List<RewardProcess> steps)
    {
        bool isOpen = false;
        card.OpenFullCard(steps, () => isOpen = true, needvoice: true);
        return Wait.Until(() => isOpen);
    }

    IEnumerator OpenBox(List<List<RewardProcess>> steps)
    {
        gcom.Transition("drop").Play();
        yield return beforeOpening;
        yield return RaiseLid("open");
        Audio.PlaySound("ui/SE_GACHA_SUMMON_Flip_Tier2");
        gcom.Transition("stepBack").Play();
        foreach (var card in rewarditemlist)
        {
            Audio.PlaySound(DealSound);
            Deal(card, from: gcom.Child("n48"));
            yield return betweenCards;
        }
        // Cards start .12 s apart but fly for .38 s, so the last ones are still on their way when
        // the loop ends.
        yield return Wait.RealSeconds(DealSeconds);
        foreach (var (index, card) in rewarditemlist.Index()) yield return Turn(card, steps[index]);
        AwaitPlayer(column: 0);
    }

    /// <summary>
    /// Called after the opening with column 0, and after an exchange with the column of the card
    /// just swapped, so that the focus returns to it.
    /// </summary>
    void AwaitPlayer(int column)
    {
        var close = gcom.Child("CloseBtn");
        GetController("c1").Page = changecout > 0 ? "exchange" : "seen";
        gcom.Text("n57").SetVar("count", changecout);
        // Unlocks the input and makes the close button the way back. Without exchanges it remains
        // the only button; otherwise FillRows below puts the exchange buttons in a row before it.
        Offer(close);
        if (changecout == 0) return;

        var cards = rewarditemlist.FindAll(card => card.IsOfHero);
        foreach (var card in cards)
        {
            card.RefreshButton(shown: true);
            card.ChangeButton.SetClick(() => mono.StartSequence(ExchangeAnimation(card)));
        }
        control.FillRows([[.. cards.Select(card => card.ChangeButton)], [close]], column);
    }

    /// <summary>
    /// Takes away every button before a sequence starts, so that a second exchange or a closing
    /// cannot begin while one is running.
    /// </summary>
    void Busy()
    {
        Lock(true);
        control.Fill(1, []);
        GetController("c1").Page = "busy";
        rewarditemlist.ForEach(card => card.RefreshButton(shown: false));
    }

    IEnumerator ExchangeAnimation(Card card)
    {
        Busy();
        changecout--;
        // The new reward is saved before the old card leaves, so the animation only shows what is
        // already settled.
        Save.Atomically(() =>
        {
            card.RegainCard(rewarditemlist.ConvertAll(shown => shown.re));
            NoteHeroesHeld();
        });
        bool isGone = false;
        card.Exchange(() => isGone = true);
        yield return Wait.Until(() => isGone);

        // Resets the card and draws its present reward, hiding the marks of the earlier reveal
        // before it is dealt again.
        card.RefreshShow(card.re);
        yield return RaiseLid("jump");
        Audio.PlaySound(DealSound);
        Deal(card, from: gcom.Child("n48"));
        yield return Wait.RealSeconds(DealSeconds);
        yield return Turn(card, card.process);
        AwaitPlayer(rewarditemlist.IndexOf(card));
    }

    IEnumerator ClickClose()
    {
        Busy();
        if (isshop) Boast();
        // Read from Kept, so heroes that were exchanged away are not counted.
        if (IsKing) Save.Atomically(() => GameManager.CountNewHeroes(Kept.NewHeroes.ConvertAll(Data.herolist.Known)));
        // Needs the process lists that the cards received when they were turned. It waits for all
        // bars, then for two seconds or a press.
        yield return CountCopies(LingerSeconds);
        Close();
    }

    /// <summary>
    /// Queues a marquee line for each whole hero above blue; copies are left out. The nickname is
    /// stripped of markup, since the line itself is built from tags.
    /// </summary>
    void Boast()
    {
        string player = GameManager.WithoutMarkup(Save.account.nickname);
        var heroes = Kept.Rewards.Where(reward => reward.type == RewardType.Hero).Select(reward => Data.herolist.Known(reward.id));
        foreach (var hero in heroes.Where(hero => hero.quality > Quality.Blue))
        {
            App.RollMessageQue.Enqueue(
                $"[color=#FFF314] {player} [/color]从[color=#00FF66]{type.Description()}[/color]中开出了"
                + $"<img src='ui://Lib/{hero.icon}' width='55%' height='55%'/>"
                + $"[color={GameManager.GetQualityColor(hero.quality)}]{hero.name}[/color]");
        }
    }
}

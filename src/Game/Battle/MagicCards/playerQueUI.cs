using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>A participant of the draft: its commander in the queue and, for a computer player, the way it makes up its mind.</summary>
public sealed class playerQueUI(MagicCardFightPanel draft, BattleField board, int turn) : GPanelBase
{
    const int FewestLooks = 2, MostLooks = 4;
    const float StepOnSeconds = .5f, StepBackSeconds = 1, FigureZoom = 82, FallSeconds = 1;

    /// <summary>It has taken a card; that card has arrived, too.</summary>
    public bool magicChooseFinish, magicEffectFinish;

    /// <summary>The card under its marker, and later the one that it has taken; none before its turn.</summary>
    [AllowNull] public MagicCardItem currentchoosecard;

    Sequence? looking;

    /// <summary>From 1.</summary>
    public int Turn => turn;

    public BattleField Field => board;

    /// <summary>The commander steps up.</summary>
    public void RefreshItem()
    {
        var player = board.player;
        gcom.Title = player.playername;
        ShowHealth();
        SetControllerState("c2", turn - 1);
        GetController("c3").IsOn = board.isSelf();

        bool isAlive = board.hp > 0;
        var figure = GameManager.InitChessPlayer(player.chessplayer, needAppear: isAlive);
        gcom.Graph("n0").Host(figure.Owner, FigureZoom);
        GetController("c1").Page = isAlive ? "waiting" : "out";
        if (!isAlive) LayDown(figure);
    }

    public void RefreshTime(string seconds) => gcom.Text("counting").Text = seconds;

    public void BeginTurn()
    {
        RefreshTime("");
        GetController("c1").Page = "choosing";
        if (!board.isSelf()) looking = mono.StartSequence(ChooseMagicCardProgress());
    }

    public void LookAt(MagicCardItem card)
    {
        if (magicChooseFinish) return;
        if (currentchoosecard != null) draft.RefreshLookPlayer(currentchoosecard, turn, add: false);
        currentchoosecard = card;
        draft.RefreshLookPlayer(card, turn, add: true);
    }

    /// <summary>The time is up: it gets the card that it is looking at, or else the first that is left.</summary>
    public void TakeNow()
    {
        looking?.Stop();
        Take(currentchoosecard is { selectfinish: false } ? currentchoosecard : draft.FreeCards[0]);
    }

    /// <summary>With a full bag it takes the card from the others, but gains nothing.</summary>
    public void Take(MagicCardItem card)
    {
        LookAt(card);
        draft.RefreshLookPlayer(card, turn, add: false);
        card.selectfinish = magicChooseFinish = true;
        board.player.TakeMagicCard(card.magicCard.id);
        draft.MagicCardPickUp(card, gcom.Child("card"), ShowTakenCard);
    }

    static void LayDown(Figure figure)
    {
        figure.Play("dead");
        figure.Advance(FallSeconds);
        figure.Speed = 0;
    }

    /// <summary>It looks at a few cards by chance and takes the last; when somebody has been quicker, it looks again.</summary>
    IEnumerator ChooseMagicCardProgress()
    {
        for (int looks = Rng.Range(FewestLooks, MostLooks + 1); looks > 0 || currentchoosecard.selectfinish; looks--)
            yield return WalkTo(Rng.Pick(draft.FreeCards));
        Take(currentchoosecard);
    }

    IEnumerator WalkTo(MagicCardItem target)
    {
        var cards = draft.magicCardItems;
        int from = cards.IndexOf(currentchoosecard ?? target), to = cards.IndexOf(target);
        int step = to >= from ? 1 : -1;
        for (int index = from; index != to + step; index += step)
        {
            LookAt(cards[index]);
            yield return Wait.Seconds((step > 0 ? StepOnSeconds : StepBackSeconds) / draft.Haste);
        }
    }

    void ShowHealth() => gcom.Progress("hp").Value = board.GetHpPercent() * 100;

    void ShowTakenCard()
    {
        magicEffectFinish = true;
        ShowHealth(); // there is a card that costs nearly all of it
        GetController("c1").Page = "taken";
        var slot = gcom.Button("card");
        slot.Icon = currentchoosecard.magicCard.GetIcon();
        slot.Controller("state").Page = "filled";
        slot.Controller("quality").Index = (int)currentchoosecard.magicCard.quality - 1;
    }
}

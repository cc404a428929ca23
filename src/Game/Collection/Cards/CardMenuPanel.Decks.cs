/*
 * Runs the column of deck buttons in the collection. Focusing a button lays its deck open through
 * LayOpen, which then has the cards marked and hung again for that deck; pressing it opens the
 * deck editor. Leaving to the right hands the focus to the card list.
 */
namespace Lampshore.Game;

// The three decks, of which one lies open.
public sealed partial class CardMenuPanel
{
    readonly List<CardListButton> CardBtnList = [];

    ControlUITVG leftcontrol;

    /// <summary>The deck that lies open, from 1. Its cards are marked and hang first.</summary>
    public int chooseCardDeckIndex { get; private set; } = Save.account.DeckId;

    public UiComponent CardGroupBtn1 => DeckButton(1);

    public void RefreshCardUseing() => CardBtnList.ForEach(button => button.RefreshUsing());

    public void RefreshCardName() => CardBtnList.ForEach(button => button.RefreshName());

    /// <param name="cardnum">The deck, from 1; 0 for all.</param>
    public void RefreshCardMneu(int cardnum = 0)
    {
        // Buttons count from 0 and decks from 1, so deck 2 matches the button whose cardnum is 1.
        foreach (var button in CardBtnList.Where(button => cardnum == 0 || button.cardnum + 1 == cardnum)) button.Refresh();
    }

    UiComponent DeckButton(int deck) => gcom.Button($"n{deck}");

    void BindDecks()
    {
        foreach (int deck in Enumerable.Range(1, SaveData.Pages))
        {
            var button = new CardListButton { cardnum = deck - 1 };
            button.Init(Bind($"n{deck}", () => EditDeck(deck)));
            button.GetController("c2").IsOn = deck == chooseCardDeckIndex;
            UIManager.AddTvBtnG(button.gcom).tvonchoose = () => LayOpen(deck);
            CardBtnList.Add(button);
        }
        // The focus starts on the open deck; startY counts from 0, hence the subtraction.
        leftcontrol = AreaOn("n0").Fill(1, CardBtnList.Select(button => button.gcom), startY: chooseCardDeckIndex - 1);
        leftcontrol.buttons.ForEach(button => button.ShowV = false);
        leftcontrol.rightAction = LeaveDecks;
        DeckButton(chooseCardDeckIndex).Transition("t2").Play();
        RefreshCardUseing();
        RefreshCardMneu();
        RefreshCardName();
    }

    void LayOpen(int deck)
    {
        // Focus returning to the deck already open ends here, which spares a new sort of the cards
        // and a replay of the transitions.
        if (deck == chooseCardDeckIndex && DeckButton(deck).Controller("c2").IsOn) return;
        foreach (var button in CardBtnList)
        {
            bool open = button.cardnum + 1 == deck;
            // Only buttons whose state changes play a transition: going from deck 1 to 3 closes 1,
            // opens 3 and leaves 2 still.
            if (button.GetController("c2").IsOn == open) continue;
            button.GetController("c2").IsOn = open;
            button.gcom.Transition(open ? "t0" : "t1").Play();
        }
        // This call also stores the deck in chooseCardDeckIndex, so the guard above compares with
        // the former deck until here.
        RefreshAllItemHasUpState(deck);
    }

    /// <summary>A deck that the player may not use does not stay open.</summary>
    void LeaveDecks()
    {
        // Falls back to the first deck before the focus moves on to the list.
        if (!TeamPages.IsAvailable(chooseCardDeckIndex)) leftcontrol.ChangeChooseBtn(CardGroupBtn1.Get<TVBtnG>());
        toListUi();
        ControlUITVG.OnMove();
    }

    void EditDeck(int deck) => TeamPages.WithDeck(deck, () => CardGroupPanel.GetInstance().Open(isPlayer: true, deck, index));
}

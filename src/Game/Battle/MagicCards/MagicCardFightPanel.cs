using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>
/// The draft of a ranked match: six magic cards lie on the table, and the living participants take one each, the weakest first.
/// This file has the table and the picks; the other one the clock.
/// </summary>
public sealed partial class MagicCardFightPanel() : ScreenPanel<MagicCardFightPanel>("battle", "MagicCardFightPanel")
{
    const int Columns = 3;
    const float PaceOfOthers = 3;
    const string TooLate = "晚了一步,已经被其他棋手抢走了";

    public readonly List<MagicCardItem> magicCardItems = [];

    /// <summary>The living participants, in the order of their turns.</summary>
    public readonly List<playerQueUI> playeruilist = [];

    /// <summary>For each card, the turns of those who are looking at it.</summary>
    readonly List<List<int>> temChooseCard = [];

    [AllowNull] playerQueUI selfui;
    bool isover;

    /// <summary>The turn that is running, from 1.</summary>
    public int round { get; private set; }

    public int myturn => selfui.Turn;

    /// <summary>How much faster the others choose: once the player has his card, he only waits for them.</summary>
    internal float Haste => selfui.magicChooseFinish ? PaceOfOthers : 1;

    internal List<MagicCardItem> FreeCards => magicCardItems.FindAll(item => !item.selectfinish);

    /// <param name="overAct">Gets the player's card, which is in the bag by then, once the draft has closed.</param>
    public void Refresh(Action<MagicCard> overAct)
    {
        closeAct = () => overAct(selfui.currentchoosecard.magicCard);
        Show(true);
        mono.StartSequence(StartShow());
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var match = BattleManager.GetInstance();
        foreach (var card in MagicCardDraw.ForRanked(MagicCardDraw.DraftSize, match.fieldlist)) LayOut(card);
        Seat(match);
        ShowClock("体力少的棋手先选");

        SetFocusRow(Bind("before", Notice));
        control.OutKeyFunction = _ => Notice();
        control.backBtn = gcom.Child("CloseBtn");
    }

    /// <summary>The weakest first; among equals the player, and then as chance has it.</summary>
    public static List<BattleField> TurnOrder(List<BattleField> living) =>
        [.. GameManager.RandomSort(living).OrderBy(field => field.hp).ThenByDescending(field => field.isSelf())];

    /// <summary>Puts a participant's marker on a card, or takes it off.</summary>
    internal void RefreshLookPlayer(MagicCardItem card, int turn, bool add)
    {
        int index = magicCardItems.IndexOf(card);
        var lookers = temChooseCard[index];
        if (lookers.Contains(turn) == add) return;
        if (add) lookers.Add(turn);
        else lookers.Remove(turn);

        var markers = Entry(index).List("currentchoose");
        markers.ItemCount = lookers.Count;
        foreach (var (place, looker) in lookers.Index()) markers[place].Controller("c2").Index = looker - 1;
    }

    /// <summary>The card bursts, and its light flies to the one who has taken it.</summary>
    internal void MagicCardPickUp(MagicCardItem card, UiObject slot, Action arrived)
    {
        Audio.PlaySound("battle/SE_CARD_PICK");
        if (control.nowBtn?.gobj == Entry(magicCardItems.IndexOf(card))) GoOnToFreeCard();
        card.Choose(() => CardLight.Fly(gcom, card.Center, slot.RootCenter, card.magicCard.quality, () =>
        {
            arrived();
            CardLight.Bounce(slot, CheckMagicCardChoose);
        }));
    }

    static void Notice() => Ui.Notice("还未轮到您选卡,请等待", focereset: true);

    UiComponent Entry(int index) => gcom.List("cardlist")[index];

    void LayOut(MagicCard card)
    {
        var entry = Entry(magicCardItems.Count);
        var item = new MagicCardItem(entry.Button("n0"), card, MagicCardSelectType.Rank, isBoss: false, needtvbtng: false);
        magicCardItems.Add(item);
        temChooseCard.Add([]);
        item.DisposeFxEye();
        item.button.Alpha = 0;
        item.button.Transition("appear").OnLabel("light", () => item.Appear());

        entry.SetClick(() => ChooseCard(item));
        UIManager.AddTvBtnG(entry).Preview(() => selfui.LookAt(item));
    }

    void Seat(BattleManager match)
    {
        var seats = gcom.List("playerlist");
        List<BattleField> all = [.. TurnOrder(match.fieldlist), .. match.deadfieldlist];
        seats.ItemCount = all.Count;
        foreach (var (index, field) in all.Index())
        {
            var entry = new playerQueUI(this, field, turn: index + 1);
            entry.Init(seats[index]);
            if (index < match.fieldlist.Count) playeruilist.Add(entry);
            else entry.RefreshItem();
            if (field.isSelf()) selfui = entry;
        }
    }

    void BeginPlayersTurn()
    {
        gcom.Child("before").Visible = false;
        control.OutKeyFunction = null;
        int free = magicCardItems.FindIndex(card => !card.selectfinish); // five choose among six
        control.Fill(Columns, magicCardItems.Select((_, index) => Entry(index)), startX: free % Columns, startY: free / Columns);
        control.Sleep(isFinal: true); // he may have been pressing OK while he waited
        Ui.Inform("轮到您来选卡了", focereset: true);
    }

    void ChooseCard(MagicCardItem card)
    {
        if (selfui.magicChooseFinish) return;
        if (round < myturn) Ui.Notice("还没有轮到您的回合哦");
        else if (card.selectfinish) Ui.Notice(TooLate);
        else
        {
            EndPlayersTurn();
            selfui.Take(card);
        }
    }

    /// <summary>Somebody was quicker. An OK that was still meant for the card that is gone takes no other.</summary>
    void GoOnToFreeCard()
    {
        int next = Enumerable.Range(0, magicCardItems.Count).Where(index => !magicCardItems[index].selectfinish)
            .MinBy(index => Math.Abs(index % Columns - control.nowX) + Math.Abs(index / Columns - control.nowY));
        control.ChangeChooseBtn(next % Columns + 1, next / Columns + 1);
        control.Sleep(isFinal: true);
        Ui.Notice(TooLate);
    }

    void EndPlayersTurn()
    {
        control.Deselect();
        control.Fill(Columns, []);
        UIControlG.GetInstance().ChooseBtn(null, ani: false, ShowV: true);
    }

    void CheckMagicCardChoose()
    {
        if (isover || !playeruilist.TrueForAll(entry => entry.magicEffectFinish)) return;
        isover = true;
        gcom.Transition("t0").Play(Close);
    }
}

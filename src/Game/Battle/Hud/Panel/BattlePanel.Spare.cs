using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

// What no battle uses at present: a hand of cards along the screen's edge, and automatic play of the bar.
public sealed partial class BattlePanel
{
    const int LongestAutoSteps = 40;
    const float HandOverlap = 20, OverlapPerCard = 5;

    public readonly List<HandCardUI> cardlist = [];

    UiList Hand => gcom.List("card.list");

    public void RefreshCard(List<HandCard> cards)
    {
        Hand.DestroyChildren();
        cardlist.Clear();
        AddCard(cards);
    }

    public void RefreshCard(HandCard card, int index)
    {
        cardlist[index].Dispose();
        cardlist[index] = NewHandCard(card, index);
        RefreshListColum(control.nowX);
    }

    public void AddCard(List<HandCard> cards)
    {
        foreach (var card in cards) cardlist.Add(NewHandCard(card, cardlist.Count));
        RefreshListColum(UIControlG.NowShowControlUITV == control ? control.nowX : cardlist.Count - 1);
    }

    public void UseCard(HandCardUI card) => RemoveCard(cardlist.IndexOf(card));

    public void RemoveCard(int index)
    {
        cardlist[index].Dispose();
        cardlist.RemoveAt(index);
        RefreshListColum(control.nowX);
        if (cardlist.Count == 0) FocusBar();
    }

    public void AutoBtn() => Match.ChangeAuto();

    public void RefreshSpeedBtn(float speed) => gcom.Child("SpeedBtn.icon").Grayed = speed <= 0;

    public void ShowTimeOver(bool show) => gcom.Child("timeover").Visible = show;

    /// <summary>A word that stays over a cell until another field is shown.</summary>
    public void InitGridNote(string n, Vector3 targetpos) => OverBoard(WordLabel, Numbers, targetpos, n);

    /// <summary>Points at the button of a step with the focus, and presses it.</summary>
    public void AutonHandle(HandleType type)
    {
        if (type is HandleType.Ready or HandleType.AutoTeam) mono.StartSequence(Handle(type));
    }

    IEnumerator Handle(HandleType type)
    {
        FocusBar(type == HandleType.Ready ? readybtng : autoteambtng);
        for (int step = 0; step < LongestAutoSteps && Match.AutoHandle; step++) yield return Wait.FixedStep;
        if (type == HandleType.Ready)
        {
            Mine.CancelAutoHandle();
            BattleScreen.Current.CloseDialogs();
            ToReady();
        }
        else
        {
            AutoTeamBtn();
        }
        Match.cannext = true;
    }

    HandCardUI NewHandCard(HandCard card, int index) => new(Hand.AddChild(UiPackages.Create("battle", "card"), index), card);

    /// <summary>The more cards there are, the more they overlap.</summary>
    void RefreshListColum(int focused)
    {
        Hand.ColumnGap = -HandOverlap - OverlapPerCard * cardlist.Count;
        control.Fill(cardlist.Count, cardlist.Select(card => card.gcom), focused);
    }
}

using System.Collections;

namespace Lampshore.Game;

// The twelve slots and the rating: drawing them, and the ways in which they change.
public sealed partial class CardGroupPanel
{
    const int RatingCounts = 12, StepsPerCount = 3;

    public readonly List<HeroIcon> gridlist = [];

    /// <summary>The slots of each cost.</summary>
    public readonly List<List<HeroIcon>> cardGridList = [];

    /// <summary>The deck is shown empty, but the save holds it until a card is placed.</summary>
    public bool clearallcard;

    /// <summary>No quick build would bring the deck back.</summary>
    public bool IsHandMade => !clearallcard && CurrentPage().Count > 0
        && Enumerable.Range(0, DeckRules.QuickBuilds).All(type =>
            CurrentPage().Select(slot => slot.ID).Except(DeckRules.Build(type)).Any());

    int oldrating;
    Sequence? counting;

    IEnumerable<CardInfoVo> Cards => gridlist.Select(slot => slot.cardInfoVo);

    /// <summary>Of the saved deck, whatever is shown.</summary>
    public bool Isfullcard() => Save.CardGroupIsFull(index);

    /// <summary>The saved slots that hold a hero.</summary>
    public List<CardGroupSave> CurrentPage() => Save.CardPageIndex(index).FindAll(slot => slot.ID != 0);

    /// <param name="checkrat">A higher rating counts up even though heroes were sent flying.</param>
    /// <param name="checkUp">Synergies that have risen are celebrated.</param>
    /// <param name="needeffect">All heroes have just arrived.</param>
    /// <param name="isauto">It follows a quick build, after which every synergy is new.</param>
    public void UpdateList(bool checkrat = false, bool checkUp = false, bool needeffect = false, bool isauto = false)
    {
        if (SummonGuide.IsRunning) GetController("c2").Page = "lesson";
        else SetControllerState("c2", showState);
        GetController("c1").Page = index == Save.account.DeckId ? "used" : "spare";
        GetController("c3").Page = Isfullcard() ? "full" : "gap";

        var cards = CardsToShow();
        foreach (var slot in gridlist) slot.Refush(cards.ElementAtOrDefault(slot.Index) ?? new(), CanEdit, needeffect);
        RefreshVocationEffectList(checkUp, isauto);
        RefreshRating(countsUp: checkrat || !hasQueue);
    }

    public void ClearAllCard()
    {
        clearallcard = true;
        UpdateList();
    }

    /// <summary>Stores the hero that the slot has been given.</summary>
    public void RefushCard(HeroIcon slot, bool checkrat)
    {
        Save.Atomically(() =>
        {
            if (clearallcard) gridlist.ForEach(other => Save.UpdateCardGroupInfo(0, index, other.Index));
            Save.UpdateCardGroupInfo(slot.cardInfoVo.heroInfo?.id ?? 0, index, slot.Index);
        });
        clearallcard = false;
        UpdateList(checkrat, checkUp: true);
        slot.PlayStars();
        HopBeside(slot);
        RefreshDeckViews();
    }

    /// <summary>Rebuilds the whole deck; see <see cref="DeckRules.Build"/>.</summary>
    public void AutoChangeCard(int type)
    {
        Save.Atomically(() =>
        {
            foreach (var (slot, hero) in DeckRules.Build(type).Index()) Save.UpdateCardGroupInfo(hero, index, slot);
            Save.UpdateCardGroupChangeState(true);
        });
        clearallcard = false;
        UpdateList(checkUp: true, needeffect: true, isauto: true);
        ShowVocationActiveTip(VocationType.NULL, "一键组卡成功");
        RefreshDeckViews();
    }

    /// <summary>The hero has a new level.</summary>
    public void RefreshCardShow(int id)
    {
        if (CurrentPage().Exists(slot => slot.ID == id)) UpdateList();
    }

    public void EnterCardChoose(HeroIcon chosen) => gridlist.ForEach(slot => slot.gcom.Grayed = slot != chosen);

    public void QuitCardChoose() => gridlist.ForEach(slot => slot.gcom.Grayed = false);

    void BindSlots()
    {
        foreach (var (row, count) in DeckRules.cardCountList.Index())
        {
            var list = gcom.List($"C{row + 1}list");
            for (int i = 0; i < count; i++)
            {
                var slot = new HeroIcon { Index = gridlist.Count, cost = row + 1 };
                slot.Init(list[i]);
                slot.onclick = slot.CardGroupOnclik;
                if (!CanEdit) slot.gcom.ClearClicks();
                gridlist.Add(slot);
            }
            cardGridList.Add(gridlist[^count..]);
        }
    }

    List<CardInfoVo> CardsToShow()
    {
        if (!isPlayer) return [.. (Data.GetBaseBagCard(Data.getAiInfoByID(index)?.cardgroup ?? 0) ?? []).Select(PresetCard)];
        if (!CanEdit && App.IsInScene && BattleManager.GetInstance().IsAdventure)
            return Save.levelplayerinfo.GetPlayer().cardlist.ConvertAll(card => CardInfoVo.Own(card.heroinfo.id));
        return Save.CardPageIndex(index).ConvertAll(slot => CardInfoVo.Own(clearallcard ? 0 : slot.ID, slot.Index, slot.Page));

        static CardInfoVo PresetCard(BaseCard card, int place) =>
            new() { heroInfo = Data.GetHeroInfo(card.id), index = place, page = CardInfoVo.NoPage, level = card.lv };
    }

    void HopBeside(HeroIcon slot)
    {
        foreach (var other in cardGridList[slot.cost - 1].Where(other => Math.Abs(other.Index - slot.Index) == 1))
            other.gcom.Transition("hop").Play();
    }

    void RefreshRating(bool countsUp)
    {
        int before = oldrating;
        oldrating = Cards.Sum(card => card.Rating);
        if (isPlayer) Save.UpdateMaxHistoryFightPower(oldrating);
        counting?.Stop();
        if (countsUp && before != 0 && oldrating > before)
        {
            ShowRatingChange(before, oldrating);
            return;
        }
        ShowRating($"{oldrating}");
        SummonGuide.Resume();
    }

    void ShowRatingChange(int old, int now)
    {
        if (SummonGuide.IsRunning) UIControlG.IsOnGuideControl = true;
        gcom.Transition("t2").Play(SummonGuide.Resume);
        counting = mono.StartSequence(CountUp(old, now));
    }

    IEnumerator CountUp(int old, int now)
    {
        for (int i = 1; i <= RatingCounts; i++)
        {
            ShowRating($"[color=#00CC00]{old + (now - old) * i / RatingCounts}[/color]");
            yield return Wait.FixedSteps(StepsPerCount);
        }
        ShowRating($"{now}");
    }

    void ShowRating(string rating) => gcom.Text("ratingText").SetVar("rating", rating);
}

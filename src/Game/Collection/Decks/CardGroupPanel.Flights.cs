using System.Numerics;

namespace Lampshore.Game;

// New heroes fly into the deck, each into an empty slot of its cost or else onto the weakest there, if that is weaker.
public sealed partial class CardGroupPanel
{
    const float FlightSeconds = 1, LandingScale = .7f;

    /// <summary>The heroes that have still to fly.</summary>
    public readonly List<HeroInfo> changelist = [];

    /// <summary>A lesson sends the heroes and stores their slots itself, so the deck is drawn anew only after the last.</summary>
    public bool isguidechangecard;

    /// <summary>It was opened for new heroes.</summary>
    internal bool hasQueue;

    /// <summary>Sends the next hero flying; false when there is none.</summary>
    public bool ChangeCardProcess()
    {
        changelist.RemoveAll(hero => Cards.Any(card => card.heroInfo?.id == hero.id) || !isguidechangecard && !IsStronger(hero));
        if (changelist is not [var next, ..])
        {
            CardMenuPanel.Current?.RefreshAllItemHasUpState();
            return false;
        }
        changelist.RemoveAt(0);
        ShowFlyer(next);
        ChangeCardGroup(next);
        return true;
    }

    public void DisposeEffect()
    {
        gcom.Graph("effectGraph").Host(null);
        gridlist.ForEach(slot => slot.DisposeEffect());
    }

    /// <summary>The slot that a lesson has stored for the hero, or else the weakest. An empty one rates lowest of all.</summary>
    HeroIcon GetChangeCardGrid(HeroInfo hero) => isguidechangecard && CurrentPage().Find(slot => slot.ID == hero.id) is { } stored
        ? gridlist[stored.Index]
        : cardGridList[hero.cost - 1].MinBy(slot => slot.cardInfoVo.Rating)!;

    bool IsStronger(HeroInfo hero) => CardInfoVo.Own(hero.id).Rating > GetChangeCardGrid(hero).cardInfoVo.Rating;

    /// <summary>Each on a card of its own: on a used one the last hero's portrait stays until the new one is painted.</summary>
    void ShowFlyer(HeroInfo hero)
    {
        var place = gcom.Component("newcard");
        place.DestroyChildren();
        var card = CardItem.On(place.AddChild(UiPackages.Create("Lib", "HeroCard")));
        card.GetController("lvType").IsOn = true;
        card.Refush(hero);
    }

    void ChangeCardGroup(HeroInfo hero)
    {
        var slot = GetChangeCardGrid(hero);
        var card = gcom.Child("newcard");
        var start = card.XY;
        Lock(true);
        card.Visible = true;
        card.TweenScale(LandingScale, FlightSeconds).Eased(Ease.QuadIn);
        card.TweenXY(start + slot.gcom.RootCenter - card.RootCenter, FlightSeconds).Eased(Ease.QuadIn).OnComplete(() =>
        {
            Tween.KillAll(card);
            card.Visible = false;
            card.ScaleXY = Vector2.One;
            card.XY = start;
            Lock(false);
            Land(hero, slot);
        });
    }

    void Land(HeroInfo hero, HeroIcon slot)
    {
        slot.Refush(CardInfoVo.Own(hero.id, slot.Index, index), canEdit: true, needeffect: true);
        if (!isguidechangecard)
        {
            RefushCard(slot, checkrat: false);
            ChangeCardProcess();
        }
        else if (!ChangeCardProcess())
        {
            isguidechangecard = false;
            RefushCard(slot, checkrat: false);
        }
    }
}

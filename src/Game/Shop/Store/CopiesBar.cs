using System.Collections;

namespace Lampshore.Game;

/// <summary>A hero's copies in a dialog that sells them: its "piece", its bar "heroProgress" and its transition "swell".</summary>
sealed class CopiesBar(UiComponent body, HeroSave card)
{
    const float CountSeconds = .8f;

    public void Show() => Show(card.Count, card.CopiesNeeded);

    /// <summary>A light carries the copies that were bought into the bar. If they complete the hero, he is presented on the way.</summary>
    public IEnumerator CountUp(HeroSave before)
    {
        bool isNew = !before.IsHaveHero() && card.IsHaveHero();
        var start = body.FromRoot(body.Child("piece").RootCenter);
        Orb.Fly(body, card.GetInfo().quality, start, body.FromRoot(body.Child("heroProgress").RootCenter), arrived: null);
        yield return Wait.RealSeconds(Orb.RiseSeconds + Orb.SwingSeconds);

        body.Transition("swell").Play();
        yield return Count(before.Count, isNew ? before.CopiesNeeded : card.Count, before.CopiesNeeded);
        if (!isNew) yield break;
        yield return PresentHero();
        yield return Count(0, card.Count, card.CopiesNeeded);
    }

    void Show(int count, int need)
    {
        var bar = body.Progress("heroProgress");
        bar.Max = Math.Max(1, need);
        bar.Value = card.IsAtTopLevel ? bar.Max : Math.Min(count, need);
        bar.Text("t").Text = $"{count}";
        bar.Text("count").Text = $"/{need}";
    }

    Wait Count(int from, int to, int need)
    {
        var tween = body.TweenNumber(from, to, from == to ? 0 : CountSeconds, count => Show((int)count, need)).Eased(Ease.Linear);
        return Wait.Until(() => !tween.IsRunning);
    }

    Wait PresentHero()
    {
        bool isOver = false;
        PieceFullAniPanel.GetInstance().Refresh(card.GetInfo(), () => NewHeroPanel.GetInstance().Refresh(card.ID, () => isOver = true));
        return Wait.Until(() => isOver);
    }
}

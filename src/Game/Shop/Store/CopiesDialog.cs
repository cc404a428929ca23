/*
 * Shared base for dialogs that sell copies of one hero and then play the result. A subclass calls
 * Open with the hero's card, draws the goods with ShowGoods, and after payment calls
 * BuySuccessEffect with a copy of the card made beforehand. Celebrate then compares that copy with
 * heroSave, which already holds the bought copies, to decide what to count and whether to present
 * a new hero.
 */
using System.Collections;

namespace Lampshore.Game;

/// <summary>A dialog that sells a hero's copies. They are in the save at once; then a light carries them into the hero's bar.</summary>
public abstract class CopiesDialog<T>(string package, string item) : ScreenPanel<T>(package, item) where T : CopiesDialog<T>, new()
{
    const float CountSeconds = .8f;

    protected HeroSave heroSave { get; private set; }

    protected UiComponent Body => gcom.Component("body");

    public override void Init(UiComponent component)
    {
        base.Init(component);
        Ui.AddAccountBar(gcom.Component("account"));
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("body.CloseBtn", Close);
        control.ActsAtOnce = true;
    }

    protected void Open(HeroSave card)
    {
        // Set before Show, since drawing the dialog reads the card.
        heroSave = card;
        Show(true);
        UIControlG.AwaitPause();
    }

    /// <param name="hero">Copies are of the base form, however far the hero has advanced.</param>
    protected void ShowGoods(HeroInfo hero, int count, float heroScale)
    {
        SetControllerState("Quality", (int)hero.quality - 1);
        new Piece(Body.Component("piece")).Refresh(hero, count);
        SummonPage.ShowHero(Body.Component("guest"), hero, heroScale);
        RefreshShow();
    }

    protected virtual void RefreshShow()
    {
        ShowCopies(heroSave.Count, heroSave.CopiesNeeded);
        GetController("owned").IsOn = heroSave.IsHaveHero();
        Body.Text("level").SetVar("lv", heroSave.Level);
    }

    /// <param name="before">The hero's card before the purchase.</param>
    protected void BuySuccessEffect(HeroSave before, Action? then = null) => mono.StartSequence(Celebrate(before, then));

    IEnumerator Celebrate(HeroSave before, Action? then)
    {
        Lock(true);
        yield return FlyEffect();
        bool isNew = !before.IsHaveHero() && heroSave.IsHaveHero();
        // A plain purchase gives the controls back before the counting. A new hero or a follow-up
        // keeps them locked to the end, so that nothing interrupts the sequence.
        if (!isNew && then == null)
        {
            Lock(false);
            UIControlG.AwaitLookAgain(CountSeconds + .1f); // who buys on need not wait for that after the counting
        }
        yield return CountUp(before, isNew);
        RefreshShow();
        Lock(false);
        // The waits above take time, so the control is checked again before it is touched.
        if (control.IsLive) control.showChooseBtn(true);
        then?.Invoke();
    }

    Wait FlyEffect()
    {
        var start = Body.FromRoot(Body.Child("piece").RootCenter);
        var end = Body.FromRoot(Body.Child("heroProgress").RootCenter);
        Orb.Fly(Body, heroSave.GetInfo().quality, start, end, arrived: null);
        return Wait.RealSeconds(Orb.RiseSeconds + Orb.SwingSeconds);
    }

    /// <summary>If the copies complete the hero, he is presented on the way.</summary>
    IEnumerator CountUp(HeroSave before, bool isNew)
    {
        Body.Transition("swell").Play();
        // A new hero with 8 of 10 copies who gets 5 more counts from 8 to 10, is presented, and
        // then counts from 0 to what is left on the card.
        yield return Count(before.Count, isNew ? before.CopiesNeeded : heroSave.Count, before.CopiesNeeded);
        if (!isNew) yield break;
        yield return PresentHero();
        yield return Count(0, heroSave.Count, heroSave.CopiesNeeded);
    }

    void ShowCopies(int count, int need)
    {
        var bar = Body.Progress("heroProgress");
        // At least 1, so that a need of 0 still leaves the bar a range.
        bar.Max = Math.Max(1, need);
        bar.Value = heroSave.IsAtTopLevel ? bar.Max : Math.Min(count, need);
        bar.Text("t").Text = $"{count}";
        bar.Text("count").Text = $"/{need}";
    }

    Wait Count(int from, int to, int need)
    {
        var tween = Body.TweenNumber(from, to, from == to ? 0 : CountSeconds, count => ShowCopies((int)count, need)).Eased(Ease.Linear);
        return Wait.Until(() => !tween.IsRunning);
    }

    Wait PresentHero()
    {
        // Set only when the second panel reports its end; until then the sequence waits and the
        // dialog stays locked.
        bool isOver = false;
        PieceFullAniPanel.GetInstance().Refresh(heroSave.GetInfo(), Introduce);
        return Wait.Until(() => isOver);

        void Introduce() => NewHeroPanel.GetInstance().Refresh(heroSave.ID, () => isOver = true);
    }
}

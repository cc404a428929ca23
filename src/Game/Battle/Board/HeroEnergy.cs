using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// The orb that flies across the screen from a bought card to its hero, or from a merged copy to the hero that rises. The hero
/// appears, or gets its new strength, when the orb arrives. The screen draws it at its <see cref="Position"/>.
/// </summary>
public sealed class HeroEnergy(Vector2 position)
{
    const float PurchaseSeconds = .3f, MergeSeconds = 1.3f;

    /// <summary>The bought hero, who is hidden until then, or the rising one.</summary>
    public Hero? targethero, upstarhero;

    /// <summary>The rising hero stands on the board, not on the bench.</summary>
    public bool onbattle2;

    BattleField field;
    Tween? tweener;

    /// <summary>In the screen's pixels.</summary>
    public Vector2 Position { get; private set; } = position;

    /// <summary>That of the hero to whom it flies.</summary>
    public Quality Quality { get; private set; }

    public bool IsOver { get; private set; }

    public void StartMove(Vector2 targetpos, Hero hero)
    {
        targethero = hero;
        hero.Hide(true);
        Fly(hero, () => targetpos, PurchaseSeconds, Ease.Linear);
    }

    /// <summary>An orb that is on its way to a bought hero turns round.</summary>
    public void StartUpStar(Hero hero, bool onbattle2)
    {
        if (targethero == hero) hero.Hide(false);
        targethero = null;
        upstarhero = hero;
        this.onbattle2 = onbattle2;
        Fly(hero, () => IsStillThere(hero) ? BattleScreen.Current.PointOf(hero, onbattle2) : Position, MergeSeconds, Ease.SineIn);
    }

    public void CompleteTweener() => tweener?.Kill(complete: true);

    /// <summary>It goes without arriving.</summary>
    public void Dispose()
    {
        tweener?.Kill();
        IsOver = true;
    }

    public void Arrive()
    {
        IsOver = true;
        if (IsStillThere(targethero))
        {
            targethero.Hide(false);
            if (targethero.HasCell) field.ShowArrival(targethero);
        }
        else if (IsStillThere(upstarhero))
        {
            bool hasRisen = upstarhero.UpStarEffect(true, true);
            if (hasRisen && field == BattleField.current) ShowRise(upstarhero);
        }
        field.RemoveEnergy(this);
        AudioManager.GetInstance().PlaySound("battle/SE_CARD_PICK");
    }

    /// <param name="goal">Asked in every frame: the hero may move, or the camera. The flight takes no longer for that.</param>
    void Fly(Hero hero, Func<Vector2> goal, float seconds, Ease ease)
    {
        var start = Position;
        bool isNew = tweener == null;
        field = hero.field;
        Quality = hero.heroinfo.quality;
        tweener?.Kill();
        tweener = Tween.To(0, 1, seconds, share => Position = Vector2.Lerp(start, goal(), share))
            .On(field.Owner).Eased(ease).InRealTime().OnComplete(Arrive);
        if (isNew) BattleScreen.Current.ShowEnergy(this);
    }

    /// <summary>One that was sold meanwhile rests in its pool.</summary>
    static bool IsStillThere([NotNullWhen(true)] Hero? hero) => hero.Exists() && hero.Owner.Active;

    void Crown(Hero hero)
    {
        if (onbattle2) field.ShowEffect("ThreeStars", hero.Owner.Position, hero.skeleton.SortingOrder + 1);
        AudioManager.GetInstance().PlaySound("ui/board_ronghe_02");
    }

    void ShowRise(Hero hero)
    {
        if (onbattle2) field.ShowEffect($"BeamUp{(int)Quality}", hero.Owner.Position, hero.skeleton.SortingOrder + 1);
        if (hero.star == Hero.MostStars) Crown(hero);
        BattleScreen.Current.ShowStarUp(hero, onbattle2);
    }
}

using System.Collections;
using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>A hero or monster on the road of the dispatch board. What takes time answers a wait, which ends whatever it lacks.</summary>
public sealed class SendHero
{
    public const float JumpSeconds = 1;

    const float Scale = 100, WalkSpeed = 100, JumpHeight = 50, HopSeconds = .4f, Rest = .2f;
    const int Blows = 3;

    readonly Figure skeleton;

    SendHero(UiComponent ground, Figure figure, Vector2 place)
    {
        skeleton = figure;
        figure.Clock = FigureClock.Real;
        gcom = ground.AddChild(new UiGraph());
        gcom.XY = place;
        gcom.Host(figure.Owner, Scale);
    }

    /// <summary>A point at its feet.</summary>
    public UiGraph gcom { get; }

    public string Animation => skeleton.AnimationName;

    public bool FacesLeft
    {
        set => skeleton.FlipX = value;
    }

    public static SendHero Hero(UiComponent ground, int id, Vector2 place) => new(ground, GameManager.InitHero(id), place);

    public static SendHero Rival(UiComponent ground, int id, Vector2 place) =>
        new(ground, GameManager.InitMonster(id), place) { FacesLeft = true };

    public void Dispose() => gcom.Destroy();

    /// <summary>The wait is for one pass.</summary>
    public Wait Play(string animation, bool loop = true)
    {
        if (skeleton.HasAnimation(animation)) skeleton.Play(animation, loop);
        return Wait.RealSeconds(skeleton.Duration(animation));
    }

    public Wait Attack() => Play(skeleton.HasAnimation("attack1") ? "attack1" : "attack2");

    /// <summary>Trades blows until the other one has fallen.</summary>
    public IEnumerator Defeat(SendHero rival)
    {
        rival.Attack();
        for (int blow = 0; blow < Blows; blow++) yield return Attack();
        Play("idle");
        yield return rival.Play("dead", loop: false);
    }

    /// <summary>It stands at rest once the wait is over.</summary>
    public Wait JumpTo(Vector2 target, float seconds = JumpSeconds, float height = JumpHeight)
    {
        if (target.X != gcom.X) FacesLeft = target.X < gcom.X;
        Play("jump");
        gcom.TweenXY(target, seconds).Eased(Ease.Linear).Hopping(new(0, -height, 0)).OnComplete(() => Play("idle"));
        return Wait.RealSeconds(seconds);
    }

    public Wait WalkTo(float x)
    {
        float seconds = Math.Abs(x - gcom.X) / WalkSpeed;
        Play("run");
        gcom.TweenX(x, seconds).Eased(Ease.Linear);
        return Wait.RealSeconds(seconds);
    }

    /// <summary>It is lost for words, and then hops twice for joy.</summary>
    public IEnumerator Speak(UiGraph thought, int seconds)
    {
        const float OverHead = 190, EffectScale = 130;
        thought.XY = gcom.XY - new Vector2(0, OverHead);
        thought.Host(UIManager.InitFx("skill/silence", new(EffectScale), isbattle: true));
        yield return Wait.RealSeconds(seconds);
        thought.Host(null);
        for (int hop = 0; hop < 2; hop++)
        {
            yield return JumpTo(gcom.XY, HopSeconds);
            yield return Wait.RealSeconds(Rest);
        }
    }

    /// <summary>Wherever it was going, it stops on the ground.</summary>
    public void Celebrate(float ground)
    {
        Tween.KillAll(gcom);
        gcom.Y = ground;
        Play("victory");
    }
}

/*
 * Plays an endless mock battle. OnCreated builds the scenery and board, aims the main camera and
 * starts Bouts, which casts eight fighters, runs one Act for each and waits for them all before
 * fading them out and casting again. Act only starts attack animations: a blow lands through the
 * figure's animation event, which leads to Strike and then to Hurt, at once or after a shot has
 * flown. These sequences share the fighters list and the count of blows, so IsAwake has to be
 * asked again after a wait.
 */
using System.Collections;
using System.Numerics;
using Lampshore.Engine.Audio;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>
/// The bout behind the title: two teams run onto the board and fight until one is asleep, then the next two come. It is theatre:
/// no rule of a real battle runs here, and nothing is saved.
/// </summary>
public sealed class TitleSkirmish : Component
{
    const float RunSpeed = 2.2f, HeroScale = .62f, Reach = 1.15f, Offstage = 3.4f;
    const float ShotSeconds = .25f, FlashSeconds = .15f, FadeSeconds = .5f;
    const int BlowsToFall = 6, SkillEvery = 3, EffectOrder = 1000;

    static readonly Vector3 cameraPlace = new(0, 10.3f, -6.8f), chest = new(0, .55f, 0);

    /// <summary>Where the left team takes its stand on the board, and whether a hero who fights at close range stands there.</summary>
    static readonly (Vector2 Place, bool Close)[] lineUp =
        [(new(-1.3f, 0), true), (new(-2.7f, -.1f), false), (new(-1.1f, -1.35f), true), (new(-2.7f, -1.5f), false)];

    readonly Random chance = new();
    readonly List<Fighter> fighters = [];
    Scenery scenery;
    SceneObject board;

    sealed class Fighter(HeroInfo hero, Figure figure, int side)
    {
        public HeroInfo Hero => hero;
        public Figure Figure => figure;

        /// <summary>-1 on the left, 1 on the right.</summary>
        public int Side => side;

        public SceneObject Body => figure.Owner;
        public Fighter? Target { get; set; }
        public int BlowsTaken { get; set; }
        /// <summary>
        /// Hurt alone raises BlowsTaken and nothing lowers it, so a fighter who has fallen stays
        /// down for the bout.
        /// </summary>
        public bool IsAwake => BlowsTaken < BlowsToFall;
    }

    /// <summary>The stage still stands in the dark.</summary>
    public bool IsAwaited => scenery.IsAwaited;

    /// <summary>Sets the stage and turns the camera on it. All of it goes with the returned component's object.</summary>
    public static TitleSkirmish Create() => new SceneObject("title skirmish").Add<TitleSkirmish>();

    protected override void OnCreated()
    {
        scenery = Scenery.Create(Scenery.Dusk, Owner);
        var cells = BoardView.Create(scenery.Owner);
        board = cells.Owner;
        cells.Fighting = true;
        scenery.Fighting = true;
        Camera.Main.Owner.Position = cameraPlace;
        Camera.Main.FieldOfView = 55;
        Camera.Main.Enabled = true;
        StartSequence(Bouts());
    }

    protected override void OnDestroyed() => Camera.Main.Enabled = false;

    protected override void LateUpdate()
    {
        // A lower place on the board gets a higher order: Y 0 gives 100, Y -1.5 gives 130.
        // EffectOrder lies far above both.
        foreach (var fighter in fighters) fighter.Figure.SortingOrder = (int)(100 - fighter.Body.LocalPosition.Y * 20);
    }

    IEnumerator Bouts()
    {
        while (true)
        {
            // ToList starts all the acts now. Left lazy, each would start only once the one before
            // it had ended. Cast has filled the list by then, so the first search for a rival sees
            // both teams.
            var acts = Cast().Select(entrance => StartSequence(Act(entrance.Fighter, entrance.Stand))).ToList();
            foreach (var act in acts) yield return act;
            yield return Wait.Seconds(2.6f);

            foreach (var fighter in fighters) Fade(fighter.Figure, 1, 0);
            yield return Wait.Seconds(FadeSeconds);
            fighters.ForEach(fighter => fighter.Body.Destroy());
            // Cleared in the same step as the bodies are destroyed, with no yield between, because
            // LateUpdate reads the body of every fighter listed, and Cast skips heroes who are
            // still in the list.
            fighters.Clear();
        }
    }

    List<(Fighter Fighter, Vector3 Stand)> Cast()
    {
        var heroes = GameManager.localdata.herolist.Where(hero => !hero.IsAdvanced).ToArray();
        chance.Shuffle(heroes);
        var cast = new List<(Fighter, Vector3)>();
        foreach (int side in (int[])[-1, 1])
        {
            foreach (var (place, close) in lineUp)
            {
                // Enter has already listed those cast so far, which keeps a hero from appearing
                // twice. First throws when nobody fits, so the data must hold at least four close
                // and four distant heroes that are not advanced.
                var hero = heroes.First(hero => (hero.attrange == 1) == close && !fighters.Exists(fighter => fighter.Hero == hero));
                var fighter = Enter(hero, side, new(side * Offstage, place.Y, 0));
                // The line-up is written for the left and mirrored: place X -1.3 stays -1.3 for
                // side -1 and becomes 1.3 for side 1. Start and stand share their Y, so the
                // entrance is a level run.
                cast.Add((fighter, new(-side * place.X, place.Y, 0)));
            }
        }
        return cast;
    }

    Fighter Enter(HeroInfo hero, int side, Vector3 at)
    {
        var fighter = new Fighter(hero, Figure.Create($"hero/{hero.skeletonID}", board), side);
        fighter.Body.LocalPosition = at;
        fighter.Body.LocalScale = new(HeroScale);
        fighter.Figure.SetSkin($"lv{chance.Next(1, 4)}");
        fighter.Figure.Event += (entry, _) => Strike(fighter, entry.Animation.Name);
        Fade(fighter.Figure, 0, 1);
        fighters.Add(fighter);
        return fighter;
    }

    IEnumerator Act(Fighter fighter, Vector3 stand)
    {
        yield return Run(fighter, () => stand, until: 0);
        yield return Wait.Seconds(1 + chance.NextSingle());

        // A random start from 0 to 2 staggers the skills between fighters. The target is chosen
        // anew for each blow, and the loop ends when the fighter falls or no rival is awake.
        for (int blow = chance.Next(SkillEvery); fighter.IsAwake && (fighter.Target = NearestRival(fighter)) is { } target; blow++)
        {
            if (fighter.Hero.attrange == 1) yield return Run(fighter, () => target.Body.LocalPosition, until: Reach);
            // Either may have fallen during the run. Going round again ends the loop or picks
            // another rival; the blow still counts towards the next skill.
            if (!fighter.IsAwake || !target.IsAwake) continue;

            // Blows 0 and 1 play attack1, blow 2 plays attack2, and so on in threes.
            string attack = blow % SkillEvery == SkillEvery - 1 ? "attack2" : "attack1";
            fighter.Figure.FlipX = target.Body.LocalPosition.X < fighter.Body.LocalPosition.X;
            fighter.Figure.Play(attack);
            fighter.Figure.Queue("idle", loop: true);
            yield return Wait.Seconds(fighter.Figure.Duration(attack) + .3f + chance.NextSingle() * .7f);
        }
        if (fighter.IsAwake) fighter.Figure.Play("victory", loop: true);
    }

    /// <summary>
    /// The goal is a function, read again in every step, so that a chase follows a moving target.
    /// </summary>
    static IEnumerator Run(Fighter fighter, Func<Vector3> goal, float until)
    {
        const float Stride = RunSpeed * Time.FrameLength;
        // Stopping one stride early prevents overshooting and turning back and forth. It also
        // keeps Normalize from a zero vector when until is 0.
        while (fighter.IsAwake && goal() - fighter.Body.LocalPosition is var way && way.Length() > until + Stride)
        {
            if (fighter.Figure.AnimationName != "run") fighter.Figure.Play("run", loop: true);
            fighter.Figure.FlipX = way.X < 0;
            fighter.Body.LocalPosition += Vector3.Normalize(way) * Stride;
            yield return null;
        }
        // A fighter felled on the way already plays "dead", which must not be replaced by "idle".
        if (fighter.Figure.AnimationName == "run") fighter.Figure.Play("idle", loop: true);
    }

    Fighter? NearestRival(Fighter of) =>
        fighters.Where(other => other.IsAwake && other.Side != of.Side)
            .MinBy(other => Vector3.Distance(other.Body.Position, of.Body.Position));

    void Strike(Fighter attacker, string animation)
    {
        if (!animation.StartsWith("attack", StringComparison.Ordinal) || attacker.Target is not { } target) return;
        // Close fighters hit at once, and so do distant ones whose weapon has no effect to show.
        // The aim of a shot is fixed at launch.
        if (attacker.Hero.attrange == 1 || Show("weapon/" + attacker.Hero.weapon[0], attacker) is not { } shot)
        {
            Hurt(target, attacker);
            return;
        }
        var goal = target.Body.Position + chest;
        shot.Owner.Rotation = Effect.Heading(goal - shot.Owner.Position);
        shot.Owner.TweenPosition(goal, ShotSeconds).Eased(Ease.Linear).OnComplete(() =>
        {
            shot.Finish();
            Hurt(target, attacker);
        });
    }

    void Hurt(Fighter victim, Fighter attacker)
    {
        // Shots in flight can arrive after the sixth blow; without this the fall would play again.
        if (!victim.IsAwake) return;
        var figure = victim.Figure;
        Show("skill/" + attacker.Hero.hitfx, victim);
        Sound.Play("battle/hit_02");
        Tween.To(.7f, 0, FlashSeconds, phase => figure.Tint = figure.Tint with { FillPhase = phase }).On(victim.Body);

        victim.BlowsTaken++;
        if (victim.IsAwake) return;
        figure.Play("dead");
        Sound.Play("dead/" + victim.Hero.deadvoice);
    }

    Effect? Show(string address, Fighter on)
    {
        if (!Effect.Exists(address) || Effect.Create(address, Owner) is not { } effect) return null;
        effect.Owner.Position = on.Body.Position + chest;
        effect.SortingOrder = EffectOrder;
        return effect;
    }

    static void Fade(Figure figure, float from, float to)
    {
        // Sets the first alpha without waiting for the tween. Only Color is replaced, so a hit's
        // flash, which changes FillPhase, can run alongside.
        Set(from);
        Tween.To(from, to, FadeSeconds, Set).On(figure.Owner);

        void Set(float alpha) => figure.Tint = figure.Tint with { Color = new(1, 1, 1, alpha) };
    }
}

/*
 * Plays a small scene with three actors while the game loads. The constructor picks hero, monster
 * and kind; Start makes the actors and runs one coroutine for the kind, while a late update keeps
 * their drawing order. Each coroutine first sets up who plays and where, then lets the lead, actor
 * 0, act on the other two. Facing is worked out from where the lead stands at that moment, so the
 * order of placing, turning and jumping matters.
 */
using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>Numbered as the table of tips has them.</summary>
public enum LoadingShowKind { Assassin = 1, Warrior, UpStar, Cure, Aoe }

/// <summary>A place for a monster, and how far beside it a hero lands.</summary>
public readonly record struct MonsterPosition(float X, float Y, float offsetX)
{
    public Vector2 position => new(X, Y);

    public Vector2 GetOffsetPosition(bool right) => new(right ? X + offsetX : X - offsetX, Y);
}

/// <summary>What three actors play on the loading screen. Each show teaches the rule that the tip below it names.</summary>
sealed class LoadingShow
{
    const int FallbackHero = 231, Healer = 121, Healed = 102, Caster = 902, Goblin = 1002, TopStar = 3;
    const float JumpSeconds = .5f, JumpHeight = 70;

    static readonly Vector2 middle = new(995, 465);
    static readonly int[] defaultMonsters = [1001, 1018, 1008];

    static readonly MonsterPosition[] stands =
        [new(794, 393, 98), new(1092, 395, 93), new(718, 503, 112), new(1256, 504, 112), new(807, 597, 120), new(1161, 592, 112)];

    static readonly Vector2[] aoeStands = [new(885, 465), new(1088, 465), new(930, 516), new(1040, 516)];

    /// <summary>For each merging: where the two copies appear, and where the hero joins them.</summary>
    static readonly (Vector2 First, Vector2 Second, Vector2 Meeting)[] mergings =
        [(new(1292, 464), new(1353, 503), new(1250, 503)), (new(842, 420), new(786, 462), new(890, 462))];

    readonly Random chance = new();
    readonly int monsterId;
    BaseRole[] roles;

    /// <param name="monsterId">What a warrior or assassin strikes down; none takes a common one.</param>
    public LoadingShow(int? monsterId)
    {
        var heroes = GameManager.localdata.GetHeroInfoList(all: false, hero => hero.quality > Quality.Blue);
        Hero = heroes.Count > 0 ? heroes[chance.Next(heroes.Count)] : GameManager.localdata.GetHeroInfo(FallbackHero);
        this.monsterId = monsterId ?? defaultMonsters[chance.Next(defaultMonsters.Length)];
        // Other vocations draw one of three shows: UpStar is 3, and adding 0, 1 or 2 gives UpStar,
        // Cure or Aoe, so these members must stay consecutive.
        Kind = Hero.vocation switch
        {
            VocationType.ASSASSIN => LoadingShowKind.Assassin,
            VocationType.WARRIOR => LoadingShowKind.Warrior,
            _ => LoadingShowKind.UpStar + chance.Next(3),
        };
    }

    public HeroInfo Hero { get; init; }
    public LoadingShowKind Kind { get; init; }

    BaseRole Lead => roles[0];

    /// <summary>Plays on the children "Role0" to "Role2" until the relay's object goes.</summary>
    public void Start(UiComponent stage, MonoComponent relay)
    {
        roles = [.. Enumerable.Range(0, 3).Select(i => new BaseRole(i, stage.Component($"Role{i}")))];
        foreach (var role in roles) role.Hide();
        relay.OnLateUpdate = SortByDepth;
        relay.StartSequence(Kind switch
        {
            LoadingShowKind.UpStar => Merge(),
            LoadingShowKind.Cure => Heal(),
            LoadingShowKind.Aoe => Blast(),
            _ => Hunt(fromBehind: Kind == LoadingShowKind.Assassin),
        });
    }

    /// <summary>
    /// Loops without end. Two monsters take turns: while one falls, the next already stands
    /// elsewhere, and then they swap parts. A warrior lands in front of the prey, an assassin
    /// behind it.
    /// </summary>
    IEnumerator Hunt(bool fromBehind)
    {
        Cast(Hero.id, TopStar, monsterId);
        var (prey, next, stand) = (roles[1], roles[2], chance.Next(stands.Length));
        FaceLead(prey, stands[stand].position);
        yield return Wait.RealSeconds(.5f);

        while (true)
        {
            Lead.FlipX = !prey.FlipX;
            // With a flipped prey at 794 and an offset of 98, a warrior lands at 696 and an
            // assassin at 892; with an unflipped one the sides change.
            yield return Jump(stands[stand].GetOffsetPosition(right: prey.FlipX == fromBehind));
            if (fromBehind) Lead.FlipX = prey.FlipX;
            Lead.ChangeAnimation("attack1", loop: false, () => Lead.ChangeAnimation("idle", loop: true));
            // Waits for the attack's first event, so that the prey falls with the blow; without an
            // event it falls at once.
            yield return Wait.Seconds(Lead.skeletonAnimation.EventsOf("attack1").FirstOrDefault()?.Time ?? 0);

            stand = OtherThan(stand, stands.Length);
            // Comes after the jump, since the direction is taken from the lead's new place.
            FaceLead(next, stands[stand].position);
            prey.FlipX ^= fromBehind;
            yield return Play(prey, "dead");
            prey.Hide();
            (prey, next) = (next, prey);
        }
    }

    /// <summary>
    /// Ends after two mergings, with the lead at three stars and its victory still looping.
    /// </summary>
    IEnumerator Merge()
    {
        foreach (var role in roles)
        {
            role.SetAnimation(GameManager.InitHero(Hero.id));
            role.SetTypeCtl(1);
            role.ChangeStar(1);
        }
        Lead.SetPosition(new(990, 546));
        yield return Wait.RealSeconds(.5f);

        int star = 1;
        foreach (var (first, second, meeting) in mergings)
        {
            Appear(roles[1], first);
            yield return Wait.RealSeconds(.3f);
            Appear(roles[2], second);
            // Compares with the place it is leaving, so it must precede the jump: 1250 against 990
            // gives false, then 890 against 1250 gives true.
            Lead.FlipX = meeting.X < Lead.gcom.X;
            yield return Jump(meeting);
            yield return Wait.RealSeconds(.3f);

            star++;
            // The copies are raised too, so that in the second merging they appear with the two
            // stars that the lead has by then.
            foreach (var role in roles) role.ChangeStar(star);
            roles[1].Hide();
            roles[2].Hide();
            Lead.SetUpStarEffect();
            yield return Play(Lead, "victory", loop: true);
        }
    }

    /// <summary>
    /// Sets three loops going and ends at once; from then on the events of the healer's animation
    /// set off the effect.
    /// </summary>
    IEnumerator Heal()
    {
        Cast(Healer, TopStar, Goblin);
        roles[1].SetAnimation(GameManager.InitHero(Healed, TopStar));
        Lead.SetPosition(middle - new Vector2(200, 0));
        roles[1].SetPosition(middle);
        FaceLead(roles[2], middle + new Vector2(100, 0));

        Lead.skeletonAnimation.Event += (_, _) => roles[1].SetRecoverEffect();
        Lead.ChangeAnimation("attack2", loop: true);
        roles[1].ChangeAnimation("victory", loop: true);
        roles[2].ChangeAnimation("attack2", loop: true);
        yield break;
    }

    IEnumerator Blast()
    {
        Cast(Caster, TopStar, Goblin);
        while (true)
        {
            Lead.ChangeAnimation("attack2", loop: false, () => Lead.ChangeAnimation("idle", loop: true));
            yield return Wait.RealSeconds(.5f);
            int stand = chance.Next(aoeStands.Length);
            FaceLead(roles[1], aoeStands[stand]);
            FaceLead(roles[2], aoeStands[OtherThan(stand, aoeStands.Length)]);
            yield return Wait.RealSeconds(.25f);

            roles[1].ChangeAnimation("dead", loop: false);
            // Waiting for one is enough, as both are the same monster and so take equally long to
            // fall.
            yield return Play(roles[2], "dead");
            roles[1].Hide();
            roles[2].Hide();
        }
    }

    /// <summary>A hero in the middle, and two monsters in the wings.</summary>
    void Cast(int heroId, int star, int monster)
    {
        Lead.SetAnimation(GameManager.InitHero(heroId, star));
        Lead.SetPosition(middle);
        foreach (var role in roles[1..]) role.SetAnimation(GameManager.InitMonster(monster));
    }

    /// <summary>
    /// Passes how far right of the lead the place is, negative for left, so the lead must be placed
    /// before.
    /// </summary>
    void FaceLead(BaseRole role, Vector2 place) => role.SetPosition(place, place.X - Lead.gcom.X);

    static void Appear(BaseRole role, Vector2 place)
    {
        role.SetPosition(place);
        role.SetInitEffect();
    }

    /// <summary>Waits for one pass.</summary>
    static Wait Play(BaseRole role, string animation, bool loop = false)
    {
        role.ChangeAnimation(animation, loop);
        return Wait.Seconds(role.skeletonAnimation.Duration(animation));
    }

    IEnumerator Jump(Vector2 target)
    {
        Lead.ChangeToJump();
        Lead.gcom.TweenXY(target, JumpSeconds).Eased(Ease.Linear).Hopping(new(0, -JumpHeight, 0));
        yield return Wait.RealSeconds(JumpSeconds);
        Lead.SetPosition(target);
    }

    /// <summary>
    /// Steps 1 to count - 1 places on and wraps, so the taken one cannot come up: with 4 of 6 the
    /// sums 5 to 9 give 5, 0, 1, 2, 3. Needs a count of at least 2.
    /// </summary>
    int OtherThan(int taken, int count) => (taken + 1 + chance.Next(count - 1)) % count;

    /// <summary>Who stands lower is in front; at the same height the lower number.</summary>
    void SortByDepth()
    {
        // Counts who is behind: with Y at 465, 465 and 393, roles 0, 1 and 2 get 3, 2 and 1. The
        // index breaks ties, so no two share a number.
        foreach (var role in roles)
            role.gcom.SortingOrder = 1 + roles.Count(other => (other.gcom.Y, -other.index).CompareTo((role.gcom.Y, -role.index)) < 0);
    }
}

/*
 * Stages a short scene with three actors for the loading screen. The constructor draws a random
 * hero and derives the kind of show from its vocation, and Start then takes the stage and runs the
 * one sequence that fits the kind. Merge, Heal and Blast are iterators, so their code runs step by
 * step on the relay, while the hunts set their cast and hand over to a Hunt overload with more
 * parameters. Cast dresses the actors for all shows but the merging, which uses three copies of
 * one hero.
 */
using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>Numbered as the table of tips has them.</summary>
public enum LoadingShowKind { Assassin = 1, Warrior, UpStar, Cure, Aoe }

/// <summary>What three actors play on the loading screen. Each show teaches the rule that the tip below it names.</summary>
sealed class LoadingShow : RolePlay
{
    const int FallbackHero = 231, Healer = 121, Healed = 102, Caster = 902, Goblin = 1002, TopStar = 3;

    static readonly int[] defaultMonsters = [1001, 1018, 1008];

    static readonly MonsterPosition[] stands =
        [new(794, 393, 98), new(1092, 395, 93), new(718, 503, 112), new(1256, 504, 112), new(807, 597, 120), new(1161, 592, 112)];

    static readonly Vector2[] aoeStands = [new(885, 465), new(1088, 465), new(930, 516), new(1040, 516)];

    /// <summary>For each merging: where the two copies appear, and where the hero joins them.</summary>
    static readonly (Vector2 First, Vector2 Second, Vector2 Meeting)[] mergings =
        [(new(1292, 464), new(1353, 503), new(1250, 503)), (new(842, 420), new(786, 462), new(890, 462))];

    readonly int monsterId;

    /// <param name="monsterId">What a warrior or assassin strikes down; none takes a common one.</param>
    public LoadingShow(int? monsterId)
    {
        // Only heroes above Blue quality are drawn; if the save data yields none, the fallback
        // hero plays, so Next is not called on an empty list.
        var heroes = GameManager.localdata.GetHeroInfoList(all: false, hero => hero.quality > Quality.Blue);
        Hero = heroes.Count > 0 ? heroes[chance.Next(heroes.Count)] : GameManager.localdata.herolist.Known(FallbackHero);
        this.monsterId = monsterId ?? defaultMonsters[chance.Next(defaultMonsters.Length)];
        // The last arm counts on UpStar, Cure and Aoe being consecutive: UpStar is 3, so adding 0
        // to 2 gives 3, 4 or 5. Reordering the enum would change what is drawn here.
        Kind = Hero.vocation switch
        {
            VocationType.ASSASSIN => LoadingShowKind.Assassin,
            VocationType.WARRIOR => LoadingShowKind.Warrior,
            _ => LoadingShowKind.UpStar + chance.Next(3),
        };
    }

    /// <summary>
    /// Setting this in an initializer replaces the hero after the constructor has run, so Kind
    /// still follows the hero drawn there unless it is set too.
    /// </summary>
    public HeroInfo Hero { get; init; }
    public LoadingShowKind Kind { get; init; }

    /// <summary>Plays on the children "Role0" to "Role2" until the relay's object goes.</summary>
    public void Start(UiComponent stage, MonoComponent relay)
    {
        // This has to come before the switch: Hunt is no iterator, so its Cast touches the actors
        // while the argument is still being evaluated.
        TakeStage(stage, relay, actors: 3);
        relay.StartSequence(Kind switch
        {
            LoadingShowKind.UpStar => Merge(),
            LoadingShowKind.Cure => Heal(),
            LoadingShowKind.Aoe => Blast(),
            _ => Hunt(fromBehind: Kind == LoadingShowKind.Assassin),
        });
    }

    IEnumerator Hunt(bool fromBehind)
    {
        Cast(Hero.id, TopStar, monsterId);
        return Hunt(stands, fromBehind, isLast: () => false);
    }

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

        // Two mergings take the hero from 1 to 2 and then to 3 stars; another entry in the table
        // would make it 4.
        int star = 1;
        foreach (var (first, second, meeting) in mergings)
        {
            Appear(roles[1], first);
            yield return Wait.RealSeconds(.3f);
            Appear(roles[2], second);
            Lead.FlipX = meeting.X < Lead.gcom.X;
            yield return Jump(Lead, meeting);
            yield return Wait.RealSeconds(.3f);

            star++;
            // The copies rise as well, though they are hidden next, so that the second merging
            // again joins three of equal stars.
            foreach (var role in roles) role.ChangeStar(star);
            roles[1].Hide();
            roles[2].Hide();
            Lead.SetUpStarEffect();
            yield return Play(Lead, "victory", loop: true);
        }
    }

    IEnumerator Heal()
    {
        Cast(Healer, TopStar, Goblin);
        // Replaces the goblin that Cast has just put on this actor, so it must follow that call.
        roles[1].SetAnimation(GameManager.InitHero(Healed, TopStar));
        Lead.SetPosition(MiddlePosition - new Vector2(200, 0));
        roles[1].SetPosition(MiddlePosition);
        FaceLead(roles[2], MiddlePosition + new Vector2(100, 0));
        PlayHealing();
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
            // Both goblins begin the same animation together, so waiting for this one covers the
            // other before both are hidden.
            yield return Play(roles[2], "dead");
            roles[1].Hide();
            roles[2].Hide();
        }
    }

    /// <summary>A hero in the middle, and two monsters in the wings.</summary>
    void Cast(int heroId, int star, int monster)
    {
        Lead.SetAnimation(GameManager.InitHero(heroId, star));
        Lead.SetPosition(MiddlePosition);
        foreach (var role in roles[1..]) role.SetAnimation(GameManager.InitMonster(monster));
    }

    static void Appear(BaseRole role, Vector2 place)
    {
        role.SetPosition(place);
        role.SetInitEffect();
    }
}

/*
 * Plays a practice scene on the stage, chosen by the hero's vocation and built on the roles of
 * RolePlay. Start sets the stage, dresses the lead and runs one of the iterator methods on the
 * relay. End only raises a flag: HoldTheRing, RainFire and Heal wait for it, Flee tests it between
 * hops, and Hunt hands it on as a condition. Each scene then plays its own ending, with the lead
 * in victory.
 */
using System.Collections;
using System.Numerics;
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

/// <summary>How a hero practises while it trains: one scene for each vocation, and its ending. No rule depends on it.</summary>
public sealed class TrainScene(HeroInfo hero) : RolePlay
{
    const int Actors = 7, Chaser = 1001, Sparrer = 1002, Prey = 1004, Patient = 102;
    const float Breath = .5f;

    /// <summary>
    /// Indexed by role.index, so there is one entry for each of the seven actors. Entry 0 is the
    /// middle, where the lead stands.
    /// </summary>
    static readonly Vector2[] WarriorPositions =
        [MiddlePosition, new(840, 340), new(1127, 340), new(805, 460), new(1192, 460), new(840, 580), new(1127, 580)];

    static readonly MonsterPosition[] AssassinPositions =
        [new(856, 520, 98), new(1285, 441, 93), new(566, 528, 112), new(1294, 325, 112), new(714, 470, 120), new(1323, 486, 112)];

    /// <summary>
    /// Sixteen points that form a closed ring, clockwise on the screen. Flee hops from one to the
    /// next, so neighbours here must be neighbours on the stage.
    /// </summary>
    static readonly Vector2[] ShooterPositions =
    [
        new(1000, 200), new(1120, 272), new(1240, 355), new(1360, 407), new(1480, 460), new(1360, 535), new(1240, 610), new(1120, 685),
        new(1000, 760), new(862, 685), new(725, 610), new(587, 535), new(450, 460), new(587, 407), new(725, 355), new(862, 272),
    ];

    static readonly Vector2[] curePositions = [new(838, 521), new(1067, 521), new(1226, 521)];

    static readonly string[] ShooterTalkStrings = ["天涯何处无芳草啊兄弟", "小兄弟别追了", "老胳膊老腿跑不动了", "再追我，我叫人了"];

    UiComponent stage;
    MonoComponent relay;
    /// <summary>
    /// Raised by End and not lowered again, so an instance plays one scene to one ending.
    /// </summary>
    bool end;

    public IReadOnlyList<BaseRole> Roles => roles;

    /// <summary>
    /// Each reading makes a new wait, which looks at the flag itself and not at its value now.
    /// </summary>
    Wait TheEnd => Wait.Until(() => end);

    /// <summary>Plays on the children "Role0" to "Role6" until the relay's object goes.</summary>
    public void Start(UiComponent ground, MonoComponent screen)
    {
        stage = ground;
        relay = screen;
        TakeStage(stage, relay, Actors);
        // Calling an iterator method runs none of its body. The lead is therefore dressed and
        // placed below before the scene's first step, and a scene may still move it.
        var scene = hero.vocation switch
        {
            VocationType.WARRIOR => HoldTheRing(),
            VocationType.ASSASSIN => Hunt(),
            VocationType.SHOOTER => Flee(),
            VocationType.MAGE => RainFire(),
            VocationType.CURE => Heal(),
            _ => null,
        };
        // A vocation without a scene leaves the stage set but starts nothing.
        if (scene == null) return;
        Lead.SetAnimation(GameManager.InitHero(hero.id));
        Lead.SetPosition(MiddlePosition);
        relay.StartSequence(scene);
    }

    /// <summary>The scene comes to its ending as soon as it can.</summary>
    public void End() => end = true;

    IEnumerator HoldTheRing()
    {
        foreach (var role in roles[1..])
        {
            role.SetAnimation(GameManager.InitMonster(Sparrer));
            FaceLead(role, WarriorPositions[role.index]);
        }
        // The lead and the monsters strike in two separate sequences, so neither waits for the
        // other.
        Sequence[] bouts = [relay.StartSequence(StrikeAround()), relay.StartSequence(AttackInTurns())];
        yield return TheEnd;
        // Both are stopped before the ending; otherwise their next blow would replace the fall or
        // the victory.
        foreach (var bout in bouts) bout.Stop();
        foreach (var role in roles[1..]) Fell(role);
        Lead.ChangeAnimation("victory", loop: true);
    }

    IEnumerator StrikeAround()
    {
        while (true)
        {
            // The upper bound is exclusive: three to five blows, and then the lead turns round.
            for (int blows = chance.Next(3, 6); blows > 0; blows--) yield return Play(Lead, "attack1");
            Lead.ChangeSkeletonAnimationFlipX();
        }
    }

    IEnumerator AttackInTurns()
    {
        const float Pause = .2f;
        for (int turn = 0; ;)
        {
            // turn counts the six opponents from 0, and the 1 added below steps over the lead:
            // turn 5 is roles[6].
            turn = OtherThan(turn, Actors - 1);
            yield return Play(roles[1 + turn], "attack1");
            roles[1 + turn].ChangeAnimation("idle", loop: true);
            yield return Wait.RealSeconds(Pause);
        }
    }

    IEnumerator Hunt()
    {
        // The end of the range is exclusive, so roles 1 and 2 are the prey.
        foreach (var role in roles[1..3]) role.SetAnimation(GameManager.InitMonster(Prey));
        // The condition is passed as a function, so that the hunt sees an End that comes while it
        // runs.
        yield return Hunt(AssassinPositions, fromBehind: true, isLast: () => end);
        yield return ReturnToMiddle();
    }

    IEnumerator Flee()
    {
        var monster = roles[1];
        // The ring point of the monster. The lead is kept one point ahead, at behind + 1.
        int behind = chance.Next(ShooterPositions.Length);
        monster.SetAnimation(GameManager.InitMonster(Chaser));
        monster.SetPosition(Ring(behind), Ring(behind).Y - MiddlePosition.Y);
        Lead.SetPosition(Ring(behind + 1), Ring(behind + 1).Y - MiddlePosition.Y);

        for (int hopsToLine = chance.Next(4, 7); !end;)
        {
            yield return Wait.RealSeconds(Breath);
            // With behind at 3 the monster is on 3 and the lead on 4. It becomes 4, the lead jumps
            // to 5, and only then does the monster take the 4 just left.
            behind++;
            yield return TurnAndJump(Lead, Ring(behind + 1));
            yield return TurnAndJump(monster, Ring(behind));
            // An End during the hops skips the talk, and continue goes to the loop's test, which
            // leaves. Otherwise a line comes after four to six rounds at first, and after three to
            // five later.
            if (--hopsToLine > 0 || end) continue;
            hopsToLine = chance.Next(3, 6);
            yield return ShowTalk(ShooterTalkStrings[chance.Next(ShooterTalkStrings.Length)]);
        }
        // The fall is played out before the monster is hidden, and the lead goes back only after
        // that.
        yield return Play(monster, "dead");
        monster.Hide();
        yield return ReturnToMiddle();

        // The index grows without limit and wraps here: point 16 is point 0 again.
        static Vector2 Ring(int point) => ShooterPositions[point % ShooterPositions.Length];
    }

    IEnumerator ShowTalk(string line)
    {
        const float Seconds = 2, Lowest = 0, ToSide = 300, OverHead = 330;
        var bubble = stage.Component("talkGroup");
        bubble.Text("talkText").Text = line;
        // With the lead at y 460 the bubble goes to 130, above the head. At y 200 it would be at
        // -130, so it goes 300 to the side at height 0.
        bool hasRoomAbove = Lead.gcom.Y - OverHead > Lowest;
        bubble.Center = hasRoomAbove ? Lead.gcom.XY - new Vector2(0, OverHead) : new(Lead.gcom.X + ToSide, Lowest);
        bubble.Visible = true;
        yield return Wait.RealSeconds(Seconds);
        bubble.Visible = false;
    }

    IEnumerator RainFire()
    {
        var rain = UIManager.InitFx("firerain", new(100));
        stage.Graph("effect").Host(rain);
        Lead.ChangeAnimation("attack2", loop: true);
        yield return TheEnd;
        // Only the emission is stopped; the effect itself stays on the stage.
        rain.Get<Effect>()!.StopEmission();
        Lead.ChangeAnimation("victory", loop: true);
    }

    IEnumerator Heal()
    {
        var ally = roles[1];
        var monster = roles[2];
        ally.SetAnimation(GameManager.InitHero(Patient));
        monster.SetAnimation(GameManager.InitMonster(Sparrer));
        Lead.SetPosition(curePositions[0]);
        ally.SetPosition(curePositions[1]);
        FaceLead(monster, curePositions[2]);
        PlayHealing();
        yield return TheEnd;

        Lead.ChangeAnimation("victory", loop: true);
        ally.ChangeAnimation("idle", loop: true);
        // The fade is not waited for, so the ally vanishes within half a second while the monster
        // falls.
        ally.gcom.TweenAlpha(0, Breath);
        Fell(monster);
    }

    /// <summary>
    /// Hide is passed as a callback and the call returns at once, so several roles can fall
    /// together. The animation must not loop, as it has to end before the role is hidden.
    /// </summary>
    static void Fell(BaseRole role) => role.ChangeAnimation("dead", loop: false, role.Hide);

    /// <summary>
    /// This is no iterator: the role turns at the call, before the jump begins. A target straight
    /// above or below counts as left.
    /// </summary>
    static IEnumerator TurnAndJump(BaseRole role, Vector2 target)
    {
        role.FlipX = target.X <= role.gcom.X;
        return Jump(role, target);
    }

    IEnumerator ReturnToMiddle()
    {
        yield return TurnAndJump(Lead, MiddlePosition);
        Lead.ChangeAnimation("victory", loop: true);
    }
}

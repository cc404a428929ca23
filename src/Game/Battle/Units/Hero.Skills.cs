using System.Numerics;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

// Casting: the animation with its pause, the price, and the way of a skill to its targets.
public partial class Hero
{
    /// <summary>A caster stands in front of all others while the game waits for it.</summary>
    internal const int CasterOrder = 101;

    const float SkillShotAhead = .1f, BallAside = .7f, BallHeight = 2.5f, LineReturnPause = .2f;

    static readonly Shake castShake = new()
    {
        Amount = new(.2f, .1f, .2f), Rotation = new(0, .1f, .2f), Count = 2, Distance = .1f, Speed = 50, Decay = 1, RealTime = true,
    };

    /// <summary>A skill's animation is under way.</summary>
    bool readytouseskill;

    /// <summary>The cast has hit once; its further hits only deal damage.</summary>
    bool skillOnlyDamage;

    bool holdsSkillPause;
    TrackEntry? cast;

    static int MaxSp => GameConfig.GetInstance().MaxSp;

    /// <summary>Casts the current skill. Where the fight is not played out, that takes no time.</summary>
    /// <returns>Whether its animation has begun.</returns>
    public bool SkillAttack()
    {
        if (!canUseSkill || isMirror || !HasHp || currentskill is not { } skill) return false;
        skillOnlyDamage = false;
        this.NoteCast();
        if (!field.IsPlayedOut)
        {
            CastUnseen(skill);
            return false;
        }

        targetlist = [];
        atttimecounting = LongAgo;
        readytouseskill = true;
        Perform(skeleton.HasAnimation(skillani) ? skillani : AttackAnimation, EndCast);
        cast = skeleton.Current;
        if (isHelpHero) PlayVoice();
        status.SynBottomHp();
        if (Match.battletype is BattleType.BattleRank or BattleType.BattleTest || !(isHero || isBoss))
        {
            if (heroinfo.skillsound != None && field.IsCurrentOrMirror()) PlaySound("skill/" + heroinfo.skillsound);
            AnnounceSkill();
        }
        else
        {
            BeginSkillPause();
            if (!field.IsCurrentOrMirror()) HurryCast();
        }
        return true;
    }

    /// <summary>The game stands still for its cast, but nobody sees it: the blow comes at once.</summary>
    internal void HurryCast()
    {
        while (holdsSkillPause && skeleton.Current == cast) skeleton.Advance(Time.FrameLength);
    }

    /// <summary>The caster alone moves on while the game stands still.</summary>
    public void SetIngoreTimeScale()
    {
        if (!holdsSkillPause) return;
        AnnounceSkill();
        skeleton.Clock = FigureClock.Real;
    }

    /// <summary>Ends the pause, if it is this unit's.</summary>
    public void CheckIngoreTimeScale()
    {
        if (!holdsSkillPause) return;
        holdsSkillPause = false;
        skeleton.Clock = FigureClock.Game;
        field.SkillOver();
        SynToGridLayer();
    }

    /// <summary>One hit of a skill: finds its targets and reaches them, by projectiles where those can be seen.</summary>
    /// <param name="shootbone">The bone from which projectiles leave; empty for none.</param>
    /// <param name="starSkill">It is cast at level 1, and always in full.</param>
    public void UseSkill(string shootbone, SkillInfo? current, bool starSkill)
    {
        if (current == null)
        {
            Log.Warning("current 为null");
            return;
        }
        string weapon = current.weapon.Nth(star, None);
        if (current.targettype == TargetType.LINERETURNENEMY)
        {
            LineReturnAttack(field.GetLineReturnGrids(currentgrid, skeleton.FlipX), weapon, current);
        }
        else
        {
            int level = starSkill ? 1 : star;
            bool onlyDamage = !starSkill && skillOnlyDamage;
            var flight = Weapon.Template(weapon);
            targetlist = field.GetSkillTarget(this, current, level, null);
            if (flight != null && field.IsCurrentOrMine()) Launch(current, weapon, flight.Kind, shootbone, onlyDamage);
            else Resolve(current, level, flight, onlyDamage);
        }
        if (!starSkill) skillOnlyDamage = true;
    }

    /// <summary>Lays the buffs that the skill has for its caster.</summary>
    public void UseSkillBuff(SkillInfo skillInfo) =>
        field.AddBuffList(skillInfo.bufflist.FindAll(buff => buff.targettype == TargetType.SELF), this, null, null, star, false);

    /// <summary>A skill that travels along a row, one cell after the other.</summary>
    public void LineReturnAttack(Queue<Grid> grids, string weaponName, SkillInfo current)
    {
        if (grids.Count == 0 || !IsFightOn) return;
        Later(Wait.Seconds(LineReturnPause), () =>
        {
            var grid = grids.Dequeue();
            var victims = grid.GetRivalHeroes(teamtype);
            if (field.TryInitWeapon(weaponName) is { } leg)
            {
                leg.Init(this, victims, current, grids, grid.Position);
                return;
            }
            if (grid.GetFirstHero() != null) field.SkillAttack(this, current, victims, star, false, false, true);
            LineReturnAttack(grids, weaponName, current);
        });
    }

    bool IsFightOn => this.field.progress is RoundProgress.FIGHTING1 or RoundProgress.FIGHTING2;

    /// <summary>All that the animation's hits would do, at once; but the skill does not rest afterwards.</summary>
    void CastUnseen(SkillInfo skill)
    {
        attribute.sp = 0;
        RefreshSpBar();
        UseSkillBuff(skill);
        for (int blows = BlowsOf(skillani); blows > 0 && HasHp; blows--) UseSkill("", currentskill, starSkill: false);
    }

    void UseStarSkill(SkillInfo skill)
    {
        UseSkill("", skill, starSkill: true);
        UseSkillBuff(skill);
    }

    void EndCast()
    {
        CheckIngoreTimeScale();
        field.ClearSpecialHero();
    }

    void BeginSkillPause()
    {
        holdsSkillPause = true;
        field.UseSkill(this);
        if (!field.IsCurrentOrMirror()) return;
        skeleton.SortingOrder = CasterOrder;
        field.SkillHeroCopy(this);
        PlayEffect($"MagicEnchant0{(int)heroinfo.quality}", heroBone.GetCenterPosition())?.RealTime = true;
        PlaySound("battle/skill_touch");
        if (heroinfo.quality > Quality.Purple) Camera.Main.Shake(castShake);
    }

    /// <summary>
    /// The first hit of a cast pays for it and brings the caster its own buffs. One whose points were drained in the meantime gets its
    /// hits for nothing, but no buffs.
    /// </summary>
    void UseSkillEffect()
    {
        if (currentskill == null) return;
        if (attribute.sp >= MaxSp)
        {
            attribute.sp = 0;
            canUseSkill = false;
            RefreshSpBar(animated: true);
            status.ShowSkillCdEffect(attribute.skillCd);
            After(Wait.Seconds(attribute.skillCd), () => canUseSkill = true);
            UseSkillBuff(currentskill);
        }
        else if (currentskill.usetype == UseType.CD && !skillOnlyDamage)
        {
            UseSkillBuff(currentskill);
        }
    }

    /// <summary>A thrust at whoever stands so many columns ahead.</summary>
    void AttackEventFront(int range)
    {
        targetlist = field.GetSkillTargetFront(this, range);
        if (targetlist.Count > 0 && currentskill != null) field.SkillAttack(this, currentskill, targetlist, star, false, false, true);
    }

    /// <param name="flight">Of the projectile that would have carried it, if any.</param>
    void Resolve(SkillInfo skill, int level, Flight? flight, bool onlyDamage)
    {
        var targets = targetlist;
        var splash = flight != null && (flight.Splashes || attribute.aoeDamage) ? flight : null;
        field.SkillAttack(this, skill, targets, level, onlyDamage, aoe: splash != null, true);
        if (splash == null) return;
        foreach (var victim in targets) Weapon.AoeDamage(splash, this, victim, skill, onlyDamage);
    }

    void Launch(SkillInfo skill, string weapon, FlightKind kind, string shootbone, bool onlyDamage)
    {
        var muzzle = Muzzle(shootbone, SkillShotAhead * Facing);
        if (kind is FlightKind.BigBall or FlightKind.TimeShoot or FlightKind.Straight)
        {
            Shoot(muzzle, null, kind == FlightKind.Straight ? null : targetlist);
            return;
        }
        float spacing = skill.GetTargetValueByLv(2, true) / (float)Math.Max(skill.GetTargetValueByLv(3, true), 1);
        AttackTargetList(spacing, victim => Shoot(StartFor(victim), victim, null));

        Vector3 StartFor(Hero victim) => kind switch
        {
            FlightKind.Time => victim.Position,
            FlightKind.Ball => victim.Position + new Vector3(Position.X < victim.Position.X ? -BallAside : BallAside, BallHeight, 0),
            _ => muzzle,
        };

        void Shoot(Vector3 start, Hero? victim, List<Hero>? victims)
        {
            var shot = field.InitWeapon(weapon, start);
            shot.Init(victim, victims, this, skill);
            shot.onlyDamage = onlyDamage;
        }
    }

    /// <summary>The first target at once, each further one so many seconds later, as long as the fight lasts.</summary>
    void AttackTargetList(float interval, Action<Hero> shoot)
    {
        foreach (var (index, victim) in targetlist.Index())
        {
            if (index * interval <= 0)
            {
                shoot(victim);
                continue;
            }
            Later(Wait.Seconds(index * interval), () =>
            {
                if (IsFightOn) shoot(victim);
            });
        }
    }
}

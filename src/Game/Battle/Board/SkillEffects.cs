using System.Numerics;

using static Lampshore.Game.SkillTargets;

namespace Lampshore.Game;

/// <summary>
/// What a skill does to its targets: first its buffs, then the caster's extra skills, then damage, healing, a summons or a copy. An enemy
/// that is immune to skills takes none of it, and uses up one immunity for the whole cast.
/// </summary>
public static class SkillEffects
{
    /// <summary>Where a summons keeps its monsters' level and star, and the share of their damage that heals the summoner.</summary>
    const int SummonLevel = 3, SummonStar = 4, SummonHealing = 5;

    /// <summary>The labels of one cast stand one above the other; a commander's begin above the target's feet.</summary>
    static readonly Vector3 labelStep = new(0, .15f, 0), commanderLabelOffset = new(0, .5f, 0);

    /// <summary>A hero's cast.</summary>
    /// <param name="onlyDamage">A later hit of the same cast, which does nothing but its damage.</param>
    /// <param name="aoe">It splashes, and is weaker on those who have just been splashed.</param>
    /// <param name="decImmune">Those who ignore it use up an immunity.</param>
    public static void SkillAttack(
        this BattleField field, Hero attacker, SkillInfo skill, List<Hero> targetlist, int star, bool onlyDamage, bool aoe, bool decImmune)
    {
        if (onlyDamage && !Hurts(skill)) return;
        var cast = new Cast(field, attacker.teamtype);

        // The caller's list may be the caster's own, which changes if the caster falls during its cast.
        List<Hero> targets = [.. targetlist];
        if (!onlyDamage)
        {
            LayBuffs(cast, skill.bufflist.FindAll(buff => buff.targettype != TargetType.SELF), attacker, targets, skill, star);
            if (skill == attacker.currentskill) CastExtraSkills(cast, attacker, targets, star);
        }

        TakeEffect(cast, attacker, skill, targets, star, aoe);
        if (decImmune) cast.UseUpImmunities();
    }

    /// <summary>A commander's cast. Its buffs all go to the skill's own targets.</summary>
    public static void SkillAttack(this BattleField field, ChessPlayer attacker, SkillInfo skill, List<Hero> targetlist, int skilllv)
    {
        var cast = new Cast(field, attacker.teamtype);
        foreach (var buff in skill.bufflist)
        {
            foreach (var target in cast.Reached(targetlist)) LayCommanderBuff(cast, buff, skilllv, target, HitEffectOf(skill));
        }

        if (Heals(skill)) PlayCastSound(field);
        if (Heals(skill) || Hurts(skill))
        {
            foreach (var target in cast.Reached(targetlist)) Affect(target, attacker, skill, skilllv);
        }
        else if (skill.damagetype != DamageType.NULL)
        {
            ReportNoRule(skill);
        }
        cast.UseUpImmunities();
    }

    /// <summary>Lays a hero's buffs, each on the targets that it picks, or on the given ones if it follows its skill.</summary>
    /// <param name="star">Below 1 for the hero's own.</param>
    /// <returns>Those who were immune.</returns>
    public static List<Hero> AddBuffList(
        this BattleField field, List<BuffInfo> buffInfos, Hero attacker, List<Hero>? targetlist, SkillInfo? skill, int star, bool decImmune)
    {
        var cast = new Cast(field, attacker.teamtype);
        LayBuffs(cast, buffInfos, attacker, targetlist, skill, star);
        if (decImmune) cast.UseUpImmunities();
        return cast.Immune;
    }

    /// <summary>Lays the buffs of a participant's magic cards. Nobody is immune to these.</summary>
    public static void AddBuffList(this BattleField field, ChessPlayer attacker, List<BuffInfo> buffInfos)
    {
        if (field.SideOf(attacker.teamtype) is not [var first, ..]) return;
        var cast = new Cast(field, attacker.teamtype);
        foreach (var buff in buffInfos)
        {
            var targets = field.GetSkillTarget(first, null, 1, buff).Where(IsStanding);
            foreach (var target in targets) LayCommanderBuff(cast, buff, 1, target, null);
        }
    }

    static void LayBuffs(Cast cast, List<BuffInfo> buffs, Hero attacker, List<Hero>? skillTargets, SkillInfo? skill, int star)
    {
        if (star < 1) star = attacker.star;
        foreach (var buff in buffs)
        {
            var targets = buff.followSkill && skillTargets != null ? skillTargets : cast.Field.GetSkillTarget(attacker, null, star, buff);
            foreach (var target in cast.Reached(targets))
            {
                bool laid = Lay(cast.Field, buff, attacker, buff.GetBuffValueByStar(star), star, target);
                if (!laid || !cast.Field.IsCurrentOrMine()) continue;
                ShowBuff(cast, buff, target, HitEffectOf(skill) is { } hit ? "skill/" + hit : null, target.heroBone.GetCenterPosition());
            }
        }
    }

    static void LayCommanderBuff(Cast cast, BuffInfo buff, int level, Hero target, string? hitEffect)
    {
        int value = buff.GetBuffValueByStar(level) * (cast.Field.player.chessplayerPer + 1);
        if (!Lay(cast.Field, buff, null, value, level, target) || !cast.Field.IsCurrentOrMine()) return;
        ShowBuff(cast, buff, target, hitEffect, target.Owner.Position + commanderLabelOffset);
    }

    static bool Lay(BattleField field, BuffInfo buff, Hero? giver, int value, int star, Hero target) =>
        field.AddBuf(giver, buff.bufftype, value, buff.GetBuffTimeByStar(star), buff.bufffx, buff.extraList, target);

    static void CastExtraSkills(Cast cast, Hero attacker, List<Hero> targets, int star)
    {
        foreach (var target in cast.Reached(targets))
        {
            foreach (var extra in attacker.currentExtraBuff) cast.Field.SkillAttack(attacker, extra, [target], star, false, false, false);
        }
    }

    static void TakeEffect(Cast cast, Hero attacker, SkillInfo skill, List<Hero> targets, int star, bool aoe)
    {
        if (skill.damagetype == DamageType.NULL) return;
        if (!Hurts(skill)) PlayCastSound(cast.Field);
        switch (skill.damagetype)
        {
            case DamageType.SUMMON:
                Summon(attacker, skill, star);
                break;
            case DamageType.MIRRORCOPY:
                attacker.MirrorCopy(targets, skill.GetDamageValueByStar(attacker.star, 0, 1), true);
                break;
            case var _ when Hurts(skill) || Heals(skill):
                foreach (var target in cast.Reached(targets)) Affect(target, attacker, skill, aoe);
                break;
            default:
                ReportNoRule(skill);
                break;
        }
    }

    static void ReportNoRule(SkillInfo skill) =>
        Log.Once(LogLevel.Error, $"No rule says what a skill of the kind {skill.damagetype} does");

    static void Summon(Hero summoner, SkillInfo skill, int star) => summoner.CallMonster(
        skill.GetTargetValueByLv(star, false), skill.GetDamageValueByStar(star, 0, 1), skill.damagevalue[SummonLevel],
        skill.damagevalue[SummonStar], skill.damagevalue[SummonHealing], fight: skill.usetype != UseType.BATTLESTART);

    static void Affect(Hero target, Hero attacker, SkillInfo skill, bool aoe)
    {
        if (Hurts(skill)) target.LoseHp(attacker, skill, 0, aoe ? target.attribute.aoeDamageWeakenBuffPer : 0, 1, false);
        else if (skill.damagetype == DamageType.RECOVER) target.recoverHp(attacker, skill, 0);
        else target.RecoverHp(attacker, Healing(skill, target, attacker.lv, attacker.attribute.recoveUpPer), skill, false);
    }

    static void Affect(Hero target, ChessPlayer commander, SkillInfo skill, int level)
    {
        if (Hurts(skill)) target.LoseHp(commander, skill, level);
        else if (skill.damagetype == DamageType.RECOVER) target.recoverHp(null, skill, level);
        else target.RecoverHp(null, Healing(skill, target, level: 1, bonusPercent: 0), skill, false);
    }

    /// <summary>Healing that does not depend on an attack goes by the star of the one who is healed.</summary>
    static float Healing(SkillInfo skill, Hero target, int level, float bonusPercent)
    {
        float amount = skill.GetDamageValueByStar(target.star, 0, level);
        if (skill.damagetype == DamageType.RECOVERPERBYMAXHP) amount *= target.attribute.maxhp / 100f;
        return amount * (100 + Math.Max(bonusPercent, 0)) / 100;
    }

    static bool Heals(SkillInfo skill) => skill.damagetype is DamageType.RECOVER or DamageType.RECOVERVALUE or DamageType.RECOVERPERBYMAXHP;

    static bool Hurts(SkillInfo skill) => skill.damagetype is DamageType.DAMAGE or DamageType.FIXEDDAMAGE;

    /// <summary>A skill that only lays buffs shows its effect with them; any other with its damage or healing.</summary>
    static string? HitEffectOf(SkillInfo? skill) => skill is { damagetype: DamageType.NULL, hitfx: not Hero.None } ? skill.hitfx : null;

    static void PlayCastSound(BattleField field)
    {
        if (field.IsCurrent()) AudioManager.GetInstance().PlaySound("battle/play_magic_cast23");
    }

    static void ShowBuff(Cast cast, BuffInfo buff, Hero target, string? hitEffect, Vector3 labelPlace)
    {
        const int EmblemOrder = 1000;
        int above = target.skeleton.SortingOrder + 1;
        if (hitEffect != null) cast.Field.InitFx(hitEffect, target, above, followbone: false);

        // The effect of a burn lasts as long as the buff, which shows it itself.
        bool hasEmblem = buff.bufffx != Hero.None && buff.bufftype != BuffType.LOSEHPBYTIME;
        string onset = hasEmblem ? buff.bufffx : BattleManager.GetBuffInitFx(buff.bufftype);
        if (onset != "") cast.Field.InitFx("skill/" + onset, target, hasEmblem ? EmblemOrder : above, followbone: true);

        if (cast.Field.IsCurrent()) AudioManager.GetInstance().PlaySound("battle/" + buff.GetBuffSound());
        if (buff.GetBuffName() is not "" and var name)
        {
            var place = labelPlace + labelStep * cast.Labels++;
            BattleScreen.Current.InitAttribteChange(name, BattleManager.IsGoodBuff(buff.bufftype), place, cast.Field);
        }
    }

    /// <summary>One cast on its way through its targets.</summary>
    sealed class Cast(BattleField field, TeamType team)
    {
        public readonly BattleField Field = field;
        public readonly List<Hero> Immune = [];

        /// <summary>How many it has shown.</summary>
        public int Labels;

        /// <summary>Those who still stand when their turn comes, and who do not ignore the cast.</summary>
        public IEnumerable<Hero> Reached(IEnumerable<Hero> targets) => targets.Where(target => IsStanding(target) && !Ignores(target));

        public void UseUpImmunities()
        {
            foreach (var unit in Immune) unit.attribute.immuneSkillCount = Math.Max(unit.attribute.immuneSkillCount - 1, 0);
        }

        bool Ignores(Hero target)
        {
            if (Immune.Contains(target)) return true;
            if (target.teamtype == team || target.attribute.immuneSkillCount < 1) return false;
            Immune.Add(target);
            return true;
        }
    }
}

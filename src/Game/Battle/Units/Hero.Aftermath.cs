using static Lampshore.Game.DamageFormula;

namespace Lampshore.Game;

// What a death sets off in others: rewards, healing, fury, explosions and loot.
public partial class Hero
{
    bool IsMartyr => attribute.martyrdomDamageCount > 0 && attribute.martyrdomDamageRate > 0;

    void TakeKillRewards()
    {
        if (attribute.killAddHpPer > 0) RecoverShare(this, attribute.killAddHpPer);
        if (attribute.killAddSpPer > 0) AddSp((float)Percent(MaxSp, attribute.killAddSpPer), needfx: true);
    }

    void CreditKill(Hero victim, bool isSkill)
    {
        roundKillCount++;
        if (isSkill) this.Note(Deed.SkillKill);
        foreach (var buff in victim.battlebufflist)
        {
            if (buff.bufftype == BuffType.SILENCE) this.Note(Deed.KillSilenced);
            if (buff.bufftype == BuffType.STUN) this.Note(Deed.KillStunned);
        }
    }

    /// <summary>Units whose talent heals their side when a friend falls, themselves included, or when an enemy does.</summary>
    void HealMourners()
    {
        var friends = Living(teamtype);
        var enemies = Living(OtherTeam);
        HealAll(friends, this, attribute.friendHeroDeadReplyHpPer);
        foreach (var friend in friends) HealAll(friends, friend, friend.attribute.friendHeroDeadReplyHpPer);
        foreach (var enemy in enemies) HealAll(enemies, enemy, enemy.attribute.rivalHeroDeadReplyHpPer);

        static void HealAll(List<Hero> side, Hero healer, float percent)
        {
            if (percent <= 0) return;
            foreach (var unit in side) unit.RecoverShare(healer, percent);
        }
    }

    List<Hero> Living(TeamType side) => field.SideOf(side).FindAll(unit => unit.HasHp);

    /// <summary>A commander may bring back the last hero of its side, once; and both participants may heal their sides.</summary>
    void CallOnParticipants()
    {
        var commander = teamtype == TeamType.SELF ? field.chess : field.rivalchessplayer;
        if (commander.Exists() && commander.lastDeadHeroRevive && IsLastHeroOfSide())
        {
            needRevive = true;
            needReviveWaitTime = commander.lastDeadHeroReviveWaitTime;
            commander.lastDeadHeroRevive = false;
        }
        if (reviveHpRate > 0) return;

        HealSide(field.player, TeamType.SELF, field.GetAllMyHeroes(false));
        if (field.rivalchessplayer.Exists() && field.rival != null) HealSide(field.rival.player, TeamType.RIVAL, field.rivalherolist);
    }

    void HealSide(Player participant, TeamType side, List<Hero> units)
    {
        float percent = side == teamtype ? participant.friendHeroDeadReplyHpPer : participant.rivalHeroDeadReplyHpPer;
        if (percent <= 0) return;
        foreach (var unit in units.FindAll(unit => unit.HasHp))
        {
            unit.Heal(healer: null, (float)Percent(unit.attribute.maxhp, percent), DamageType.RECOVER);
            unit.PlayEffect("skill/recover", unit.Position);
        }
    }

    /// <summary>Some units strike harder for every so many enemies that have fallen.</summary>
    void EncourageEnemies()
    {
        foreach (var enemy in field.GetAllTeamHeroes(OtherTeam, false))
        {
            var gifts = enemy.attribute;
            if (enemy.hasChangeStar || gifts.addAttackRivalDeadCount < 1 || gifts.rivalDeadAddAttackRate <= 0) continue;
            field.InitFx("skill/buff02", enemy, enemy.skeleton.SortingOrder + 1, true);
            enemy.Say("攻击上升");
            int steps = field.GetAllTeamHeroes(teamtype, true).Count / gifts.addAttackRivalDeadCount;
            gifts.rivalDeadAttPer = gifts.rivalDeadAddAttackRate * steps;
        }
    }

    /// <summary>
    /// A martyr takes enemies beside it along; a unit that was made a bomb hits its own neighbours. Either goes off when the frame
    /// ends, with the strength that the unit had while its buffs still held.
    /// </summary>
    void ImmediateBoom()
    {
        int victims = IsMartyr ? attribute.martyrdomDamageCount : 0, blast = attribute.deathBoomDamageRate;
        int damage = Up(Percent(attribute.GetFinalAtt(), attribute.martyrdomDamageRate));
        Later(Wait.EndOfFrame, () =>
        {
            PlayEffect("skill/2D_GroundExplode_01", Position);
            if (victims > 0) TakeAlong(victims, damage, percent: false);
            if (blast > 0) GetAroundHeroesByRange(1, getSelf: true).ForEach(neighbour => neighbour.LoseHp(this, null, blast));
            DeadEvent(true);
        });
    }

    void TakeAlong(int count, int damage, bool percent)
    {
        var victims = GetAroundHeroesByRange(1, getSelf: false);
        while (victims.Count > count) victims.RemoveAt(field.Dice.Range(0, victims.Count));
        foreach (var victim in victims) victim.LoseHp(damage, percent, this);
        if (IsPlayerHero()) Match.AddBattleAchievement(BattleAchievementType.Martyrdom);
    }

    void DropLoot()
    {
        if (teamtype != TeamType.RIVAL || parent != null || field.monsterround?.droplist is not { Count: > 0 } loot) return;
        bool carriesLoot = Match.battletype == BattleType.BattleChallenge
            || (Match.battletype == BattleType.BattleRank && Match.IsMonsterRound());
        if (carriesLoot && field.player.equipdropPer + field.Dice.Range(0, 100) < heroinfo.dropprob)
            field.DropEquip(field.Dice.Pick(loot), this);
    }
}

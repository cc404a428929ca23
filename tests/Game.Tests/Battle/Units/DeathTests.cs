/*
 * Checks what follows when a unit loses its last health: the end of the fight, revivals, summons,
 * gifts that pay for a death, and explosions. Most tests open a duel, set gifts on the units'
 * attributes, and use Kill to bring a death about at a chosen moment. The kill takes effect on the
 * rules at once, while the fall is played over later frames, so many tests look once right after
 * the kill and again after running the host. Units start with 1,000 health and 100 attack, from
 * which the expected numbers follow.
 */
namespace Lampshore.Tests.Battle;

public class DeathTests : UnitTest
{
    const int Sprout = 1006;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_fight_is_decided_when_the_last_unit_falls_and_ends_when_it_has_vanished(bool shown)
    {
        var (killer, victim) = Duel(shown);
        Host.Run(1);
        Kill(victim, killer);
        Assert.Equal(RoundProgress.FIGHTEND1, Field.progress);
        // HasDead with true as its first argument holds from the kill on, with false only once the
        // fall has been played. The cell is free at once, before the body is gone.
        Assert.True(victim.HasDead(true, true) && !victim.HasDead(false, true) && victim.currentgrid.IsEmpty());
        Assert.Equal(1, killer.roundKillCount);

        Host.RunUntil(() => Field.progress == RoundProgress.FIGHTEND2, 3);
        Assert.True(victim.HasDead(false, true));
    }

    /// <summary>
    /// The hop starts while the unit is falling and takes over its animation. If the fall's end
    /// were lost with it, the field would never get to FIGHTEND2.
    /// </summary>
    [Fact]
    public void A_unit_that_still_hops_for_an_offered_card_finishes_falling()
    {
        var (killer, victim) = Duel(shown: true);
        Kill(victim, killer);
        victim.StartSameMark();
        victim.skeleton.Speed = .1f; // so that the hop comes before the fall's end
        Host.Run(3);
        victim.skeleton.Speed = 1;

        Host.RunUntil(() => Field.progress >= RoundProgress.FIGHTEND2, 3);
    }

    [Fact]
    public void A_unit_that_is_killed_in_its_own_double_attack_still_finishes_falling()
    {
        OpenBoard();
        var attacker = Plain(Own(), health: 10);
        var thorny = Plain(Rival(), health: 100_000);
        // Every attack is doubled and all damage is thrown back, so an attacker with 10 health
        // dies of its own first blow with the second still to come. The stun keeps the other from
        // striking, which leaves the rebound as the only cause.
        attacker.attribute.doubleAttackPer = 100;
        thorny.attribute.reboundPer = 100;
        thorny.attribute.Stun = true;
        Assert.False(FightToTheEnd(30));
    }

    /// <summary>
    /// With a monster round set, the death of a hero's summon leaves the feat standing, and the
    /// hero's own death takes it.
    /// </summary>
    [Fact]
    public void Only_a_hero_who_falls_to_monsters_costs_the_feat()
    {
        var (hero, _) = Duel();
        Field.monsterround = new();
        Kill(Field.InitMonster(Sprout, 1, 1, Field.grids[2, 2], TeamType.SELF, parent: hero));
        Assert.True(Match.monsterHunter);
        Kill(hero);
        Assert.False(Match.monsterHunter);
    }

    /// <summary>
    /// The blow that should kill leaves exactly 1 health, and the fight is not decided.
    /// </summary>
    [Fact]
    public void Who_cannot_die_keeps_one_point()
    {
        var (killer, victim) = Duel();
        Lay(BuffType.CANNOTDIE, victim);
        Kill(victim, killer);
        Assert.Equal((1, RoundProgress.FIGHTING2), (victim.attribute.hp, Field.progress));
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_revival_keeps_cell_and_fight_and_comes_once(bool shown, bool explodes)
    {
        var (killer, victim) = Duel(shown);
        var gifts = victim.attribute;
        gifts.probabilityReviveOdds = 100;
        gifts.probabilityReviveHpRate = 40;
        gifts.probabilityReviveWaitTime = 2;
        // This bonus must not be added again by the revival: 40 percent of 1,000 gives 400 health,
        // and the maximum stays what it was.
        gifts.hpAdd = 300;
        gifts.martyrdomDamageCount = explodes ? 1 : 0;
        gifts.martyrdomDamageRate = 10;
        Host.Run(1);
        Kill(victim, killer);
        // While the unit waits to rise it does not count as dead and its cell stays taken, so no
        // one can step into it.
        Assert.False(victim.HasDead(true, true) || victim.currentgrid.CanUse());

        Host.RunUntil(() => victim.HasHp, 5);
        Assert.Equal((400, Health, RoundProgress.FIGHTING2), (gifts.hp, gifts.maxhp, Field.progress));
        // 400 less 100 must still be 300 after three seconds, so nothing of the revival goes on
        // working. The second kill then decides the fight, because the revival is used up.
        victim.LoseHp(100, percent: false, killer);
        Host.Run(3);
        Assert.Equal(300, gifts.hp);
        Kill(victim, killer);
        Assert.Equal(RoundProgress.FIGHTEND1, Field.progress);
    }

    [Fact]
    public void A_revival_comes_as_often_as_its_odds_say()
    {
        const int Deaths = 300;
        var (killer, victim) = Duel();
        // One more unit on each side keeps the fight from being decided by the victim's death,
        // which would spoil the later rounds of the loop.
        Own(row: 1);
        Rival(row: 1);
        victim.attribute.probabilityReviveOdds = 30;
        victim.attribute.probabilityReviveHpRate = 40;
        int revivals = 0;
        for (int death = 0; death < Deaths; death++)
        {
            Kill(victim, killer);
            if (victim.CanRevive()) revivals++;
            // The victim is raised whatever the roll said, so each pass begins with a living unit.
            victim.Revive(100);
        }
        // Over 300 deaths the share strays from .3 by about .026 as a rule, so a tolerance of .1
        // leaves nearly four times that.
        Assert.Equal(.3, revivals / (double)Deaths, .1);
    }

    [Fact]
    public void A_promised_healing_comes_once_and_only_to_who_survives_with_little_health()
    {
        var (attacker, unit) = Duel();
        Lay(BuffType.ADDHPPERBELOWHPPER, unit, 30, extra: 40);
        // The first hit leaves 40 percent, above the limit of 30, and nothing happens. The second
        // leaves 20 percent, and the healing of 400 brings the loss from 800 down to 400. The
        // third adds its 100 and makes 500.
        Assert.Equal([600, 400, 500], ((int[])[600, 200, 100]).Select(damage =>
        {
            unit.LoseHp(damage, percent: false, attacker);
            return Lost(unit);
        }));
    }

    [Fact]
    public void Who_is_to_rise_again_does_so_before_a_won_fight_is_settled()
    {
        var (hero, enemy) = Duel();
        hero.attribute.probabilityReviveOdds = 100;
        hero.attribute.probabilityReviveHpRate = 40;
        // The wait of 60 seconds is far longer than the 3 allowed below, so the hero can only be
        // up in time if the won fight brings the revival forward.
        hero.attribute.probabilityReviveWaitTime = 60;
        Kill(hero, enemy);
        Kill(enemy, hero);
        Host.RunUntil(() => Field.progress == RoundProgress.FIGHTEND2, 3);
        Assert.Equal((400, "victory", false), (hero.attribute.hp, hero.currentanim, hero.CanRevive()));
    }

    /// <summary>
    /// The first hero's death leaves another standing, and a summon's death does not count, so the
    /// promise is still open after both. When the last hero falls it is spent, even though one of
    /// the two summons is still alive, and he returns with full health.
    /// </summary>
    [Fact]
    public void A_commander_brings_back_the_last_hero_of_its_side_whoever_was_summoned()
    {
        var (last, killer) = Duel();
        var first = Own(row: 2);
        first.CallMonster(Sprout, 2, 0, 0, 0, fight: false);
        Field.chess.lastDeadHeroRevive = true;
        Kill(first, killer);
        Kill(Field.mySummonList[0], killer);
        Assert.True(Field.chess.lastDeadHeroRevive);
        Kill(last, killer);
        Host.RunUntil(() => last.HasHp, 8);
        Assert.Equal((0, false, false), (Lost(last), first.HasHp, Field.chess.lastDeadHeroRevive));
    }

    /// <summary>
    /// The summon's death saves its summoner with 30 percent of his health, 300. With no summon
    /// left the second kill is final.
    /// </summary>
    [Fact]
    public void A_summon_dies_in_its_summoners_place()
    {
        var (summoner, killer) = Duel();
        summoner.CallMonster(Sprout, 1, 0, 0, 0, fight: false);
        var summon = Plain(Field.mySummonList.Single());
        summoner.attribute.summonDevoteRate = 30;
        Kill(summoner, killer);
        Assert.Equal((300, true), (summoner.attribute.hp, summon.HasDead(false, true)));
        Kill(summoner, killer);
        Assert.Equal(RoundProgress.FIGHTEND1, Field.progress);
    }

    /// <summary>
    /// 3 percent of 1,000 health takes 30 off a loss of 500, and 4 percent gives 40 sp.
    /// </summary>
    [Fact]
    public void A_kill_heals_and_feeds_who_has_the_gift()
    {
        var (killer, victim) = Duel();
        killer.SetHpPercent(.5f);
        killer.attribute.killAddHpPer = 3;
        killer.attribute.killAddSpPer = 4;
        Kill(victim, killer);
        Assert.Equal((500 - 30, 40), (Lost(killer), killer.attribute.sp));
    }

    /// <summary>
    /// Three gifts add up for the friend: 2 percent from the fallen unit, 3 from his own and 10
    /// from the player, 150 in all. The enemy gets only the 1 percent of its own gift for a rival's
    /// death.
    /// </summary>
    [Fact]
    public void A_death_heals_whoever_a_gift_of_either_side_reaches()
    {
        var (friend, enemy) = Duel();
        var fallen = Plain(Own(row: 1));
        foreach (var unit in new[] { friend, enemy }) unit.SetHpPercent(.5f);
        fallen.attribute.friendHeroDeadReplyHpPer = 2;
        friend.attribute.friendHeroDeadReplyHpPer = 3;
        enemy.attribute.rivalHeroDeadReplyHpPer = 1;
        Field.player.friendHeroDeadReplyHpPer = 10;
        Kill(fallen, enemy);
        Assert.Equal((500 - 20 - 30 - 100, 500 - 10), (Lost(friend), Lost(enemy)));
    }

    [Fact]
    public void A_magic_card_pays_for_each_fallen_unit_of_the_own_side()
    {
        var (summoner, killer) = Duel();
        // This hero stays alive so that the fight goes on while the others fall.
        Own(row: 1);
        summoner.CallMonster(Sprout, 2, 0, 0, 0, fight: false);
        Field.player.challengeDeadAddCoin = 3;
        Kill(Rival(row: 1));
        // The units are copied into a list first, since killing summons may change the field's
        // list. The summoner and his two summons pay 3 coins each, and the rival killed before
        // them pays nothing.
        foreach (var unit in Field.mySummonList.Append(summoner).ToList()) Kill(unit, killer);
        Host.RunUntil(() => summoner.HasDead(false, true), 3);
        Assert.Equal(3 * 3, Field.allAddCoin);
    }

    /// <summary>
    /// Only full steps count. Two fallen enemies are worth 10, so four kills give 0, 10, 10 and 20.
    /// Each 10 percent of lost health is worth 7, so 300 of 1,000 gives 21.
    /// </summary>
    [Fact]
    public void Fury_grows_in_steps_with_fallen_enemies_and_with_wounds()
    {
        var (unit, _) = Duel();
        var gifts = unit.attribute;
        gifts.addAttackRivalDeadCount = 2;
        gifts.rivalDeadAddAttackRate = 10;
        gifts.hpReduceRateAddAttack = 10;
        gifts.hpReduceAddAttackRate = 7;
        List<Hero> enemies = [.. Enumerable.Range(1, 4).Select(row => Rival(row: row, column: 6))];
        Assert.Equal([0, 10, 10, 20], enemies.ConvertAll(enemy =>
        {
            Kill(enemy, unit);
            return gifts.rivalDeadAttPer;
        }));

        unit.LoseHp(300, percent: false, null);
        Assert.Equal(21, gifts.hpReduceAttPer);
    }

    /// <summary>
    /// The limit is 30 percent. A first hit of 750 leaves 25 percent, and the unit transforms, with
    /// its attack raised by half to 150. A first hit of 600 leaves 40 percent, and though the next
    /// one brings it to 20, the chance has passed. Reset takes the skin back in either case.
    /// </summary>
    [Theory]
    [InlineData(600, 100)]
    [InlineData(750, 150)]
    public void The_first_hit_decides_whether_a_unit_transforms(int firstHit, int attack)
    {
        var (unit, enemy) = Duel();
        var gifts = unit.attribute;
        gifts.shapeShiftingHpPercent = .3f;
        gifts.shapeShiftingBaseAttributePromote = 50;
        gifts.shapeShiftingSkin = 3;
        unit.LoseHp(firstHit, percent: false, enemy);
        unit.LoseHp(200, percent: false, enemy);
        Assert.Equal((attack, attack > Attack ? "lv3" : "lv1"), (gifts.GetFinalAtt(), unit.skeleton.Skin));
        unit.Reset();
        Assert.Equal("lv1", unit.skeleton.Skin);
    }

    /// <summary>
    /// Of three neighbours two are hit, for 400 percent of 100 attack. Which two is left open, so
    /// the losses are sorted before they are compared; the enemy in column 6 is out of reach.
    /// </summary>
    [Fact]
    public void A_martyr_takes_so_many_neighbours_along()
    {
        var (martyr, first) = Duel();
        Own(row: 0, column: 1);
        Hero[] enemies = [first, Plain(Rival(row: 2, column: 3)), Plain(Rival(row: 4, column: 3)), Plain(Rival(column: 6))];
        martyr.attribute.martyrdomDamageCount = 2;
        martyr.attribute.martyrdomDamageRate = 400;
        Kill(martyr, first);
        // The kill itself harms no one; the explosion comes with the next frame.
        Assert.All(enemies, enemy => Assert.Equal(0, Lost(enemy)));

        Host.Step();
        Assert.Equal([0, 400, 400], enemies[..3].Select(Lost).Order());
        Assert.True(Lost(enemies[3]) == 0 && martyr.HasDead(false, true));
    }

    /// <summary>
    /// The first bomb kills the second unit, which has only 50 health, and that sets off the bomb
    /// it carries. The third is touched by the second bomb alone and so loses 300, while the caster
    /// on the other side loses nothing.
    /// </summary>
    [Fact]
    public void Bombs_go_off_one_after_the_other_among_their_own_side()
    {
        var (caster, first) = Duel();
        var second = Plain(Rival(column: 5), health: 50);
        var third = Plain(Rival(column: 6));
        Lay(BuffType.TARGETDEATHBOOM, first, 200, by: caster);
        Lay(BuffType.TARGETDEATHBOOM, second, 300, by: caster);
        Kill(first, caster);
        Host.Step(3);
        Assert.False(second.HasHp);
        AssertHit(300, third);
        Assert.Equal(0, Lost(caster));
    }

    /// <summary>
    /// The victim is the last of its side, yet the fight stays open while a summon is owed. The
    /// monster comes after the 2 seconds given as extra, stands in the victim's cell, and the count
    /// of those awaited returns to 0.
    /// </summary>
    [Fact]
    public void A_side_that_waits_for_a_monster_is_not_beaten()
    {
        var (killer, victim) = Duel();
        Lay(BuffType.CALLMONTHERAFTERDEAD, victim, Sprout, by: victim, extra: 2);
        Kill(victim, killer);
        Host.RunUntil(() => Field.rivalSummonList.Count > 0, 2.1f);
        var monster = Field.rivalSummonList.Single();
        Assert.Equal((RoundProgress.FIGHTING2, 0, true), (Field.progress, Field.rivalWaitCallSummon, monster.canMove));
        Assert.Same(victim.currentgrid, monster.currentgrid);
    }

    /// <summary>
    /// The puppet rises after a second with half of the victim's full health, unless the last rival
    /// has fallen by then. In both cases the count of awaited summons must go back to 0, or the
    /// side would seem to be waiting still.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_puppet_changes_sides_unless_the_fight_is_over(bool fightGoesOn)
    {
        var (caster, _) = Duel();
        var victim = Rival(row: 2);
        float health = victim.attribute.maxhp;
        Lay(BuffType.PUPPETAFTERDEAD, victim, 50, by: caster, extra: 1);
        Kill(victim, caster);
        if (!fightGoesOn) Kill(Field.rivalherolist[0], caster);
        Host.Run(1.1f);
        Assert.Equal(fightGoesOn ? [(Melee, health / 2)] : [], Field.mySummonList.Select(unit => (unit.heroinfo.id, unit.attribute.hp)));
        Assert.Equal(0, Field.selfWaitCallSummon);
    }

    [Fact]
    public void Summons_take_the_nearest_free_cells_and_share_the_last()
    {
        OpenBoard();
        var caller = Own(lv: 7, star: 2);
        var beside = Field.grids[3, 2];
        var further = Field.grids[3, 5];
        // Every free cell but two is filled, so the third summon finds none left and has to share
        // one.
        foreach (var cell in Field.UpHeroGrids.Where(cell => cell.CanUse() && cell != beside && cell != further))
            Rival(row: cell.yindex, column: cell.xindex);

        caller.CallMonster(Sprout, 3, 0, 0, 20, fight: true);
        Assert.Equal([beside, further, beside], Field.mySummonList.Select(unit => unit.currentgrid));
        // Level and star come from the caller, but the star used for attacks stays at 1.
        Assert.All(Field.mySummonList, unit => Assert.Equal((7, 2, 1), (unit.lv, unit.star, unit.GetAttackStar())));
        caller.CallMonster(Sprout, 1, 0, 0, 0, fight: true);
        Assert.Equal(3, Field.mySummonList.Count);
    }

    [Fact]
    public void A_copy_has_a_share_of_the_whole_original_and_never_casts()
    {
        var (caster, _) = Duel();
        var original = Own(Ranged, row: 2);
        // The original's totals are worked out first, because the copy is measured against them.
        // Its health is cut to a tenth afterwards, to show that the copy takes half of the full
        // health and not of what is left.
        Field.RefreshAllHeroAttributeAdd();
        original.SetHpPercent(.1f);
        caster.MirrorCopy([original], 50, fight: true);
        var copy = Field.mySummonList.Single();
        Assert.Equal((original.attribute.GetFinalHp() / 2, original.attribute.att / 2), (copy.attribute.hp, copy.attribute.att));
        Host.Step(3);
        Assert.True(copy.canMove && copy.skeleton.Tint.Ghost && !copy.SkillAttack());

        // Disposed units are used again: the next hero of the same kind is the very same object.
        // Whatever the copy changed in its look, such as the ghostly tint, must be gone by then.
        copy.Dispose();
        var reused = Own(Ranged, row: 4);
        Assert.Same(copy, reused);
        Assert.Equal((Engine.Figures.Tint.None, 0), (reused.skeleton.Tint, reused.skeleton.Jitter));
    }

    /// <summary>
    /// The unit is killed while it wears the dog's figure. The fall must still be played to its
    /// end, or the field would not reach FIGHTEND2 within the 3 seconds.
    /// </summary>
    [Fact]
    public void A_unit_that_dies_as_an_animal_falls_in_its_own_shape()
    {
        var (killer, victim) = Duel();
        Lay(BuffType.TURNINTOANIMAL, victim, by: killer);
        Assert.Equal("monster/dog", victim.skeleton.Skeleton.Name);
        Kill(victim, killer);
        Host.RunUntil(() => Field.progress == RoundProgress.FIGHTEND2, 3);
    }
}

using System.Collections;

namespace Lampshore.Game;

// Units that a unit brings into the fight: monsters, copies, and those who follow its death.
public partial class Hero
{
    const int FarthestSummon = 10;

    /// <param name="monsterLevel">Below 1, as is the star, for this unit's own.</param>
    /// <param name="parentAddHpPer">The percent of their damage that heals this unit.</param>
    /// <param name="fight">They set off by themselves; otherwise the field starts them with all others.</param>
    public void CallMonster(int monsterId, int monsterCount, int monsterLevel, int monsterStar, float parentAddHpPer, bool fight)
    {
        if (monsterCount < 1) return;
        int level = monsterLevel >= 1 ? monsterLevel : lv;
        int stars = monsterStar >= 1 ? monsterStar : star;
        foreach (var grid in CellsAround(monsterCount))
        {
            if (field.InitMonster(monsterId, stars, level, grid, teamtype, this, false) is not { } monster) continue;
            monster.Arrive();
            monster.status.SetStatus(status.HasBars);
            monster.attribute.parentAddHpPer = parentAddHpPer;
            monster.StartSequence(monster.JoinSoon(fight));
        }
        this.Note(Deed.Summon);
    }

    /// <summary>A copy of each target on this unit's side, with so many percent of the target's strength and without its skill.</summary>
    public void MirrorCopy(List<Hero> targetList, float retainAttributePer, bool fight)
    {
        if (targetList.Count == 0) return;
        foreach (var (original, grid) in targetList.Zip(CellsAround(targetList.Count)))
        {
            if (original.Duplicate(grid, teamtype, this, EquipmentOfCopy(original), ismirror: true) is not { } copy) continue;
            copy.status.ShowSp(false);
            copy.Arrive(retainAttributePer);
            copy.StartSequence(copy.JoinSoon(fight));
        }
        this.Note(Deed.Copy);
    }

    /// <summary>The monsters of a star talent, once in a fight.</summary>
    void ThreeStarCallMonster()
    {
        var call = attribute;
        CallMonster(
            call.callMonsterId, call.callMonsterCount, call.callMonsterLevel, call.callMonsterStar, call.callMonsterParentAddHpPer,
            fight: false);
        call.callMonsterCount = 0;
    }

    /// <summary>A cell for each of so many newcomers, the nearest first. They share when too few are free; on a full board none.</summary>
    List<Grid> CellsAround(int count)
    {
        List<Grid> free = [.. field.GetAroundEmptyGrids(this)];
        for (int steps = 2; free.Count < count && steps <= FarthestSummon && GetEmptyGridsDistance(steps) is { } ring; steps++)
            free.AddRange(ring);
        return free.Count == 0 ? free : [.. Enumerable.Range(0, count).Select(i => free[i % free.Count])];
    }

    /// <summary>A copy has the values of its original, and the special bonus of the one who has made it.</summary>
    List<int> EquipmentOfCopy(Hero original)
    {
        static bool RaisesValues(HeroEquip piece) => GameManager.CountsInHeroAttribute(piece.attributeadd);
        var pieces = original.advancedEquipList.Where(RaisesValues).Concat(advancedEquipList.Where(piece => !RaisesValues(piece)));
        return [.. pieces.Select(piece => piece.id)];
    }

    Hero? Duplicate(Grid grid, TeamType side, Hero? master, List<int> equipment, bool ismirror) => isHero
        ? field.InitHero(
            heroinfo.id, star, lv, AwakenLvList, personallv, personaluse, grid, side, refreshOthers: false, notemp: true, battle: true,
            ischallengehand: -1, helpHero: false, master, ismirror, equipment)
        : field.InitMonster(heroinfo.id, star, lv, grid, side, master, ismirror);

    /// <summary>A newcomer gets the bonuses of its own participant, then what the other one takes away.</summary>
    void Arrive(float strengthPercent = 100)
    {
        bool isOwn = teamtype == TeamType.SELF;
        var (own, other) = isOwn ? (field.player, field.rival?.player) : (field.rival?.player, field.player);
        own?.RefreshHeroAttribute(this, true);
        other?.RefreshHeroAttribute(this, false);
        attribute.RefreshFinalHP();
        attribute.SetBaseAttributeByRate(strengthPercent);

        field.ShowArrival(this);
        field.IncreaseRating(isOwn, true, rating);
        if (field == BattleField.current) field.RefreshRatingProgress(isOwn, true, -1);
    }

    IEnumerator JoinSoon(bool fight)
    {
        yield return Wait.EndOfFrame;
        yield return BattleField.nextGameFrame;
        // Nobody else starts a unit that comes into a running fight.
        if (HasHp && IsFightOn) Join(fight || IsInFight);
    }

    void Join(bool fight)
    {
        StartBeforeFight();
        if (!fight || canMove) return;
        StartFight();
        StartMove();
    }

    /// <summary>A mark on a dying unit brings a monster to its own side, or the unit itself as a puppet to the other.</summary>
    void OrderSuccessors()
    {
        var marked = attribute;
        if (marked.callMonsterAfterDeadId > 0)
            CallSummon(marked.callMonsterAfterDeadId, marked.callMonsterAfterDeadTime, 100, marked.callMonsterAfterDeadAttacker);
        if (marked.puppetAfterDeadAttrPer > 0)
            CallSummon(0, marked.puppetAfterDeadTime, marked.puppetAfterDeadAttrPer, marked.puppetAfterDeadAttacker);
        marked.callMonsterAfterDeadId = 0;
        marked.puppetAfterDeadAttrPer = 0;
    }

    /// <summary>After so many real seconds, on the cell where it fell. Until then the newcomer's side does not count as beaten.</summary>
    /// <param name="id">Of a monster; 0 for the puppet.</param>
    /// <param name="attacker">Who laid the mark; none for a commander.</param>
    void CallSummon(int id, float waitTime, float attrPer, Hero? attacker)
    {
        var side = id == 0 ? OtherTeam : teamtype;
        var master = attacker ?? this;
        var board = field;
        int life = Life;
        CountAwaited(board, side, 1);
        board.After(Wait.RealSeconds(waitTime), () =>
        {
            CountAwaited(board, side, -1);
            if (life != Life) return;
            var successor = !IsFightOn ? null
                : id == 0 ? Duplicate(currentgrid, side, master, advancedEquipIds, ismirror: false)
                : field.InitMonster(id, master.star, master.lv, currentgrid, side, master, false);
            successor?.Arrive(attrPer);
            successor?.Join(fight: true);

            // The end of the fight may have been waiting for one who has not come.
            if (successor == null && field.progress <= RoundProgress.FIGHTEND1) field.CheckAllDead();
        });
    }

    static void CountAwaited(BattleField board, TeamType side, int change)
    {
        ref int awaited = ref side == TeamType.SELF ? ref board.selfWaitCallSummon : ref board.rivalWaitCallSummon;
        awaited = Math.Max(awaited + change, 0);
    }
}

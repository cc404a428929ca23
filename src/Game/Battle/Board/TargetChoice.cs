using static Lampshore.Game.SkillTargets;

namespace Lampshore.Game;

/// <summary>Who acts first, and whom a unit walks to and attacks. Ties always go by the order of the field's lists.</summary>
public static class TargetChoice
{
    /// <summary>A side's fallen units, or those that are not.</summary>
    public static List<Hero> GetAllTeamHeroes(this BattleField field, TeamType team, bool dead) =>
        field.SideOf(team).FindAll(unit => unit.HasDead(true, true) == dead);

    /// <summary>Those for whom one step forward brings an enemy of their row within range act first.</summary>
    public static void SortAllHero(this BattleField field)
    {
        SortHeroList(field, field.myherolist, TeamType.SELF);
        SortHeroList(field, field.mySummonList, TeamType.SELF);
        SortHeroList(field, field.rivalherolist, TeamType.RIVAL);
        SortHeroList(field, field.rivalSummonList, TeamType.RIVAL);
    }

    /// <summary>The nearest enemy that the unit can get at, or failing that the nearest of all.</summary>
    /// <param name="addcount">The unit is going to take it, so a change of target counts.</param>
    public static Hero? ChooseTarget(this BattleField field, Hero h, bool addcount)
    {
        var chosen = NearestReachableEnemy(field, h) ?? NearestEnemy(field, h);
        if (addcount && chosen != null && chosen != h.target) h.FindTargetCount++;
        return chosen;
    }

    /// <summary>The nearest enemy with a free cell within range of it.</summary>
    public static Hero? ChooseTargetByArround(this BattleField field, Hero h) =>
        field.EnemiesOf(h).FindAll(enemy => field.IsArroundEmpty(h, enemy, h.GetAttRange())).MinBy(h.GetMarkByGrid);

    /// <summary>There is a free cell within so many steps of the target; for a line skill, in the target's row.</summary>
    public static bool IsArroundEmpty(this BattleField field, Hero finder, Hero target, int dis)
    {
        bool inLine = finder.UsingLineSkill();
        foreach (var cell in field.UpHeroGrids)
        {
            if (target.GetMarkByGrid(cell) <= dis && (!inLine || cell.yindex == target.currentgrid.yindex) && cell.CanUse()) return true;
        }
        return false;
    }

    /// <summary>Whom an assassin jumps at: the hindmost enemy that is none itself and has room beside it.</summary>
    public static Hero? ChooseBackTarget(this BattleField field, Hero h)
    {
        var chosen = field.EnemiesOf(h)
            .FindAll(enemy => !IsAssassin(enemy) && (!h.UsingLineSkill() || enemy.IsforwardOrBackEmpty())
                && field.GetAroundGrid(enemy.currentgrid).Any(cell => cell.CanUse()))
            .MinBy(enemy => (Forward(enemy.teamtype) * enemy.currentgrid.xindex, h.GetMarkByGrid(enemy)));
        if (chosen != null) h.FindTargetCount++;
        return chosen;
    }

    /// <summary>A giant does not walk: it takes the nearest enemy within its range.</summary>
    public static Hero? GiantChooseTarget(this BattleField field, Hero hero) =>
        hero.GetAroundHeroesByRange(0, false, true, true, null).FirstOrDefault();

    public static int GetAttackerCount(this BattleField field, Hero target)
    {
        int count = 0;
        foreach (var enemy in field.EnemiesOf(target))
        {
            if (enemy.target == target) count++;
        }
        return count;
    }

    /// <summary>One of the units stands in the cell's row, at most so many steps from it.</summary>
    static bool CheckRivalInRange(int range, Grid grid, Side targetlist) =>
        targetlist.Any(unit => unit.currentgrid.yindex == grid.yindex && unit.GetMarkByGrid(grid) <= range);

    static void SortHeroList(BattleField field, List<Hero> units, TeamType type)
    {
        var enemies = field.SideOf(type == TeamType.SELF ? TeamType.RIVAL : TeamType.SELF);
        units.SortBy(unit => field.GetGrid(unit.currentgrid.yindex, unit.currentgrid.xindex + Forward(type)) is not { } ahead
            || !CheckRivalInRange(unit.GetAttRange(), ahead, enemies));
    }

    /// <summary>Of equally near ones, that in the nearest row. Assassins are nobody's first choice.</summary>
    static Hero? NearestReachableEnemy(BattleField field, Hero unit)
    {
        Hero? best = null;
        var bestGap = (Steps: int.MaxValue, Rows: 0);
        foreach (var enemy in field.EnemiesOf(unit))
        {
            if (!IsStanding(enemy) || (unit.FindTargetCount == 0 && IsAssassin(enemy))) continue;
            var gap = (Steps: unit.GetMarkByGrid(enemy), Rows: Math.Abs(enemy.currentgrid.yindex - unit.currentgrid.yindex));
            if (gap.CompareTo(bestGap) < 0 && CanGetAt(field, unit, enemy))
            {
                best = enemy;
                bestGap = gap;
            }
        }
        return best;
    }

    /// <summary>Of equally near ones, the last. Those that are about to rise again count.</summary>
    static Hero? NearestEnemy(BattleField field, Hero unit)
    {
        Hero? best = null;
        foreach (var enemy in field.EnemiesOf(unit))
        {
            if (!enemy.HasDead(true, true) && (best == null || unit.GetMarkByGrid(enemy) <= unit.GetMarkByGrid(best))) best = enemy;
        }
        return best;
    }

    /// <summary>Only where the fight is played out can units block the way.</summary>
    static bool CanGetAt(BattleField field, Hero unit, Hero enemy)
    {
        int range = unit.GetAttRange();
        if (unit.GetMarkByGrid(enemy) <= range || !field.IsPlayedOut) return true;
        foreach (var cell in field.UpHeroGrids)
        {
            if (enemy.GetMarkByGrid(cell) == range && cell.CanUse() && field.ways.HasPath(unit, cell, canOverLay: false)) return true;
        }
        return false;
    }

    /// <summary>The step along a row that leads a team towards its enemy.</summary>
    static int Forward(TeamType team) => team == TeamType.SELF ? 1 : -1;

    static bool IsAssassin(Hero unit) => unit.heroinfo.vocation == VocationType.ASSASSIN;
}

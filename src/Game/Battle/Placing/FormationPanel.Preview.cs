/*
 * Previews a formation on the real board. GenerateGhost first undoes the last preview, then either
 * colours the cells of the standing team or hides it and shows ghosts, and last marks the places
 * left over. The ghosts are kept in ghostHeroList: DeleteGhost empties it and brings the team
 * back, while DisposeGhosts leaves the team as it is.
 */
using System.Numerics;

namespace Lampshore.Game;

// How the board would look in a formation.
public sealed partial class FormationPanel
{
    readonly List<Hero> ghostHeroList = [];

    static BattleManager Match => BattleManager.GetInstance();

    /// <summary>Those for a full team, and one more for each place that a magic card adds to that.</summary>
    internal List<Vector2> PlacesIn(Formation formation) =>
        [.. formation.grids.Take(Math.Max(Match.GetHeroCountMax(field), Formation.FullTeam))];

    /// <summary>Shows the team as it stands if it stands in that formation, and else likenesses in its place.</summary>
    void GenerateGhost(Formation? formation)
    {
        DeleteGhost();
        field.RefreshGrids(GridType.CANTUSE, enemy: false);
        bool standsSo = formation == null || formation.id == Choice.id;
        if (standsSo) field.myherolist.ForEach(ShowQuality);
        if (formation == null) return;

        List<Grid> cells = [.. PlacesIn(formation).Select(place => field.grids[(int)place.X, (int)place.Y])];
        if (!standsSo) ShowGhosts(formation, cells);
        int cap = Match.GetHeroCountMax(field);
        // With 4 ghosts, a cap of 6 and 8 cells, places 4 and 5 become CANCHOOSE, 6 and 7 CANTPUT.
        for (int place = standsSo ? field.myherolist.Count : ghostHeroList.Count; place < cells.Count; place++)
        {
            // Only for the standing team are occupied cells skipped; with ghosts, the starting
            // index alone passes over the places taken.
            if (!standsSo || cells[place].IsEmpty()) cells[place].Refresh(place < cap ? GridType.CANCHOOSE : GridType.CANTPUT);
        }
    }

    void ShowGhosts(Formation formation, List<Grid> cells)
    {
        foreach (var hero in field.myherolist) hero.Hide(true);
        foreach (var hero in field.readyherolist) hero?.ToGray(BattleField.DeepGrey);
        // Zip stops at the shorter list, so heroes beyond the last cell get no ghost. The order is
        // by rating, whichever priority is applied.
        foreach (var (hero, cell) in field.GetAutoSetOnHeroList(formation, Formation.ByRating).Zip(cells))
        {
            if (field.InitGhost(new(hero), cell, TeamType.SELF) is not { } ghost) continue;
            ghost.ToAlpha(true, playanim: true);
            ghostHeroList.Add(ghost);
            cell.RefreshStateByHeroQuality(hero.heroinfo.quality);
        }
    }

    static void ShowQuality(Hero hero) => hero.currentgrid.RefreshStateByHeroQuality(hero.heroinfo.quality);

    void DeleteGhost()
    {
        DisposeGhosts();
        foreach (var hero in field.myherolist) hero.Hide(false);
        foreach (var hero in field.readyherolist) hero?.ToGray(0);
    }

    void DisposeGhosts()
    {
        foreach (var ghost in ghostHeroList.Where(ghost => ghost.Exists())) ghost.Dispose();
        ghostHeroList.Clear();
    }
}

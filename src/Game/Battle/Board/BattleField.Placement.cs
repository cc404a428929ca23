using static Lampshore.Game.Board;

namespace Lampshore.Game;

// Heroes between bench and board. A unit is never moved from one to the other: a new one takes its place.
public sealed partial class BattleField
{
    /// <summary>The heroes of the board, then those of the bench.</summary>
    public List<Hero> GetTeamAndReadyHeroes() => [.. myherolist, .. readyherolist.OfType<Hero>()];

    /// <summary>
    /// Puts a unit like <paramref name="h"/> on a cell; the caller then removes <paramref name="h"/>. A hero that comes from another cell
    /// sends the one that stood there to the bench.
    /// </summary>
    /// <returns>Whether there was a cell for it.</returns>
    public bool SetOn(Hero h, Grid? g, bool showEffect)
    {
        if (g == null) Log.Warning("选到了为空的格子");
        g ??= board.CellFor(h.heroinfo);
        if (g == null) return false;
        if (h.HasCell && g.GetFirstHero() is { } occupant && occupant != h) occupant.Down(AnySlot);

        if (AddToBoard(new(h), g) is not { } placed) return false;
        if (this != current || showEffect) RefreshRating(true, true, true);
        if (this == current) ShowArrival(placed);
        else if (!vocationList.Contains((int)h.heroinfo.vocation)) vocationList.Add((int)h.heroinfo.vocation);
        return true;
    }

    /// <summary>Lines the best of all heroes up in a formation. Those whom it leaves out fill the board up, or go to the bench.</summary>
    /// <param name="inside">The formations are being shown, so cells that are left look unusable.</param>
    public void SetOnFormation(int index, int priorityType, bool inside)
    {
        var formation = Data.GetFormationByID(index);
        var order = GetAutoSetOnHeroList(formation, priorityType);
        Rearrange(inside, () =>
        {
            foreach (var (place, hero) in order.Index()) Take(hero, CellOf(formation, place) ?? board.CellFor(hero.heroinfo));
            return order;
        });
    }

    /// <summary>The heroes that a formation takes, in the order of its cells.</summary>
    public List<Hero> GetAutoSetOnHeroList(Formation? mat, int sortOrder) =>
        mat?.GetOrderHeroList(GetTeamAndReadyHeroes(), sortOrder, HeroCap) ?? [];

    /// <summary>Applies a formation, for the player or a computer player.</summary>
    public void AutoSetOnSelf(int index, int priorityType, bool inside)
    {
        handletype = HandleType.AutoTeam;
        SetOnFormation(index, priorityType, inside);
        RefreshRating(true, true, true);
    }

    /// <summary>Lines the player's team up in the formation that it follows, if any.</summary>
    /// <param name="inside">The formations are being shown; otherwise the player is told which it was.</param>
    public void FormUp(bool inside)
    {
        if (formationInfoVo.priorityType == Formation.NoPriority || Data.GetFormationByID(formationInfoVo.id) is not { } formation) return;
        if (!inside) Hud.Inform($"阵型同步完成:[color=#00FF66]{formation.name}[/color]");
        EndAllEnergy();
        List<HeroInfo> former = [.. myherolist.Select(hero => hero.heroinfo)];
        AutoSetOnSelf(formation.id, formationInfoVo.priorityType, inside);
        if (!inside) TellWhoCameUp(former);
        foreach (var hero in readyherolist) hero?.ToGray(InColour);
        teamHasChanged = false;
        Audio.PlaySound("battle/SE_UI_REWARD_POPUP");
    }

    /// <summary>A formation takes the best of all heroes, and so may send one to the bench whom the player has just bought.</summary>
    void TellWhoCameUp(List<HeroInfo> former)
    {
        List<HeroInfo> team = [.. myherolist.Select(hero => hero.heroinfo)];
        string Names(IEnumerable<HeroInfo> heroes) => string.Join('、', heroes.Select(hero => hero.name));
        string came = Names(Without(team, former)), left = Names(Without(former, team));
        if (came != "" && left != "") Hud.Inform($"{came}上场，{left}先歇一会儿");

        static List<HeroInfo> Without(List<HeroInfo> heroes, List<HeroInfo> others) // of two alike one may stay
        {
            List<HeroInfo> rest = [.. heroes];
            others.ForEach(other => rest.Remove(other));
            return rest;
        }
    }

    /// <summary>The cell for a new hero: the first free one of the field's formation, or its last; without one, the default.</summary>
    public Grid? GetGridCheckFormation(int heroId)
    {
        var formation = formationInfoVo == null ? null : Data.GetFormationByID(formationInfoVo.id);
        var cells = board.OnBoard(formation?.grids.Select(cell => ((int)cell.X, (int)cell.Y)) ?? []);
        return cells.Find(cell => cell.IsEmpty()) ?? cells.LastOrDefault() ?? SetOnChooseDefaultGrid(heroId);
    }

    /// <summary>A free cell that suits the range of that hero, or of a monster of the tower's team, or else any.</summary>
    public Grid? SetOnChooseDefaultGrid(int id) =>
        board.CellFor(Data.GetHeroInfo(id) ?? Data.monsterList.Known(id));

    /// <summary>Where a hero stands for the moment that it takes to merge.</summary>
    public Grid? TempDefaultGrid() => FirstFree(board.Scan(BackToFront, RowsFromTop));

    /// <summary>Takes a hero off the board into a bench slot, or <see cref="AnySlot"/>. The caller disposes of the unit.</summary>
    public void HeroOff(Hero h, int index)
    {
        RemoveHero(h, true);
        AddCard(new(h), index);
    }

    /// <summary>Takes a hero out of the team. It stays on its cell until the caller disposes of it.</summary>
    public void RemoveHero(Hero h, bool refreshRating)
    {
        myherolist.Remove(h);
        RefreshAllHeroAttributeAdd();
        if (this == current)
        {
            Hud.RefreshHeroCount(this);
            if (!refreshRating) return;
            RefreshRating(true, true, true);
        }
        else if (TotalVoactionCount(h.heroinfo.vocation) == 0)
        {
            vocationList.Remove((int)h.heroinfo.vocation);
        }
        TeamHasChanged();
    }

    /// <summary>Sends those who are too many to the bench, the last one first.</summary>
    public void CheckHeroCount()
    {
        while (myherolist.Count > HeroCap)
        {
            var card = new HandCard(myherolist[^1]);
            Discard(myherolist[^1]);
            AddCard(card, AnySlot);
        }
        Hud.RefreshHeroCount(this);
    }

    /// <summary>The player sends a hero to a bench slot, or <see cref="AnySlot"/>, and leaves his place free.</summary>
    public void Withdraw(Hero hero, int slot)
    {
        List<Hero?> seated = [.. readyherolist];
        hero.Down(slot);
        resting.AddRange(readyherolist.Except(seated).OfType<Hero>());
    }

    /// <summary>Fills the board up from the bench, the strongest first, but for the places that the player has left free.</summary>
    public void CallUp()
    {
        while (FreePlaces > resting.Count && readyherolist.OfType<Hero>().Except(resting).MaxBy(hero => hero.rating) is { } waiting)
        {
            if (board.CellFor(waiting.heroinfo) is not { } cell) return;
            Take(waiting, cell);
            RefreshRating(true, true, true);
            AudioManager.GetInstance().PlaySound("battle/ShowUp");
        }
    }

    /// <summary>
    /// The same when the time has run out. Nobody has asked the player about the places that he has left free, so they are kept for this
    /// fight only.
    /// </summary>
    public void CallUpAtLast()
    {
        CallUp();
        resting.Clear();
    }

    /// <summary>Changes a side's rating, but not to below 0.</summary>
    public void IncreaseRating(bool isSelf, bool ani, int value)
    {
        ref int rating = ref isSelf ? ref selfCurrentRating : ref rivalCurrentRating;
        ref int highest = ref isSelf ? ref selfHighestRating : ref rivalHighestRating;
        rating = Math.Max(rating + value, 0);
        highest = Math.Max(highest + value, 0);
        RefreshRating(isSelf, false, ani);
    }

    /// <summary>Clears the board, lets <paramref name="place"/> fill it, and finds room for the rest of the old team.</summary>
    /// <param name="place">Answers with the heroes that it has taken.</param>
    void Rearrange(bool inside, Func<List<Hero>> place)
    {
        List<Hero> former = [.. myherolist];
        myherolist.Clear();
        vocationList.Clear();
        foreach (var hero in former)
        {
            hero.LeaveCurrentGrid();
            hero.currentgrid.Refresh(inside ? GridType.CANTUSE : GridType.NORMAL);
        }
        foreach (var card in former.Except(place()).Select(hero => new HandCard(hero)))
        {
            if (BoardHasRoom) AddCard(card, checkupstar: false);
            else AddCard(card, AnySlot);
        }
        foreach (var hero in former) hero.Dispose(false);
        EndRest();
    }

    /// <summary>Where somebody has taken the place of one whom the player had sent to the bench, that one waits like all others.</summary>
    void EndRest() => resting.RemoveRange(0, Math.Clamp(resting.Count - FreePlaces, 0, resting.Count));

    /// <summary>Puts a hero of the old team or the bench on a cell.</summary>
    void Take(Hero hero, Grid? cell)
    {
        if (SetOn(hero, cell, showEffect: false) && readyherolist.Contains(hero)) RemoveCard(hero);
    }

    /// <summary>None when the formation has no such place, or that is not free.</summary>
    Grid? CellOf(Formation? formation, int place) =>
        formation != null && formation.grids.HasIndex(place)
            ? FirstFree(board.OnBoard(((int)formation.grids[place].X, (int)formation.grids[place].Y)))
            : null;
}

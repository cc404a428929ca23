using System.Numerics;
using static Lampshore.Game.Board;

namespace Lampshore.Game;

// How heroes, monsters, commanders and projectiles are put onto a field.
public sealed partial class BattleField
{
    /// <summary>For a bench slot: whichever is free first.</summary>
    public const int AnySlot = -1;

    const float CommanderScale = .55f;

    /// <summary>Where a unit is until a cell or the bench gives it a place.</summary>
    static readonly Vector3 outOfSight = new(-1000);

    static readonly int[] rowsFromTheMiddle = [2, 3, 1, 4, 0];

    /// <param name="refreshOthers">All bonuses of the team are worked out anew.</param>
    /// <param name="notemp">False for a hero that exists only to complete a merge.</param>
    /// <param name="battle">Onto the board; otherwise into the bench slot <paramref name="ischallengehand"/>, counted from 0.</param>
    /// <param name="parent">Who summoned or copied it.</param>
    /// <returns>None when the tables lack it, or it is meant for the bench and that is full.</returns>
    public Hero? InitHero(
        int id, int star, int lv, List<int> AwakenLvList, int personallv, int personaluse, Grid? grid, TeamType type,
        bool refreshOthers = true, bool notemp = true, bool battle = true, int ischallengehand = AnySlot, bool helpHero = false,
        Hero? parent = null, bool ismirror = false, List<int>? personlaEquips = null)
    {
        int slot = battle ? AnySlot : BenchSlot(ischallengehand);
        if ((!battle && slot < 0) || TakeUnit(id, isHero: true) is not { } hero) return null;

        hero.Init(id, star, lv, AwakenLvList, personallv, personaluse, type, grid, this, true, parent, helpHero, false, -1, ismirror,
            personlaEquips);
        Settle(hero);

        if (!battle) PutOnBench(hero, slot);
        else if (notemp || type == TeamType.RIVAL) ListOf(type, parent).Add(hero);
        else AddTemporary(hero, grid);
        if (refreshOthers) RefreshAllHeroAttributeAdd();
        return hero;
    }

    public Hero? InitMonster(int id, int star, int lv, Grid? grid, TeamType teamType, Hero? parent = null, bool ismirror = false)
    {
        var units = ListOf(teamType, parent);
        if (TakeUnit(id, isHero: false) is not { } monster) return null;
        units.Add(monster);
        monster.Init(id, star, lv, [], 0, 0, teamType, grid, this, false, parent, false, false, -1, ismirror, null);
        Settle(monster);
        return monster;
    }

    /// <summary>A faint, frozen preview of a unit on a cell, which it doesn't take. The caller disposes it.</summary>
    public Hero? InitGhost(HandCard card, Grid grid, TeamType side, int sortingOrder = -1)
    {
        if (TakeUnit(card.id, card.isHero) is not { } ghost) return null;
        ghost.Init(card.id, card.star, card.lv, card.AwakeLvList, card.personallv, card.personaluse, side, grid, this, card.isHero, null,
            false, true, sortingOrder, false, null);
        Settle(ghost);
        ghost.ToAlpha(true, false);
        return ghost;
    }

    /// <param name="needStatusUi">Its health is shown over it.</param>
    public ChessPlayer ChessPlayerIn(int chessPlayerId, TeamType teamType, bool needStatusUi)
    {
        var figure = GameManager.InitChessPlayer(GameManager.GetChessPlayerId(chessPlayerId));
        figure.SortingOrder = ChessPlayer.SortingOrder;
        figure.Owner.LocalScale = new(CommanderScale, CommanderScale, 1);
        figure.Owner.SetParent(Owner);

        bool own = teamType == TeamType.SELF;
        var commander = figure.Owner.Add(new ChessPlayer(figure));
        var place = BoardLayout.CommanderPlace;
        if (own) chess = commander;
        else rivalchessplayer = commander;
        commander.Init(this, (own ? this : Opponent).player, own ? place : place with { X = -place.X }, teamType, needStatusUi);
        return commander;
    }

    /// <summary>Brings in the team of an adventure, tower or story round, in its formation.</summary>
    /// <param name="checkInit">Whether the unit with that index comes; without it all do.</param>
    /// <param name="heroHandle">Is told of each unit, with its index.</param>
    public void SetChallengeRoundHeroes(
        ChallengeRoundInfo roundInfo, TeamType teamType, Func<int, bool>? checkInit = null, Action<int, Hero>? heroHandle = null)
    {
        var team = roundInfo.herolist.Select((unit, i) => Recruit(
            unit.id, roundInfo.herostarlist.Nth(i + 1, 1), roundInfo.herolvlist.Nth(i + 1, 1), roundInfo.heroperequiplist.Nth(i + 1),
            roundInfo.GetAwakeLvList(i), unit.ishero));
        BringInTeam(team, roundInfo.formation, teamType, checkInit, heroHandle);
    }

    /// <summary>Brings in that side's team of a practice battle, in its formation.</summary>
    public void SetChallengeRoundHeroes(TrainInfo info, TeamType teamType)
    {
        var (units, formation) = teamType == TeamType.SELF ? (info.mylist, info.myteamtype) : (info.enemylist, info.enemyteamtype);
        BringInTeam(units.Select(unit => Recruit(unit.id, unit.star, unit.lv, unit.personallv, [], unit.ishero)), formation, teamType);
    }

    public void HeroesIn(ChallengeRoundInfo roundInfo, TeamType teamType, bool showStatus) =>
        SetChallengeRoundHeroes(roundInfo, teamType, heroHandle: (_, unit) => unit.status.SetStatus(showStatus));

    public Side SideOf(TeamType team) => team == TeamType.SELF ? new(myherolist, mySummonList) : new(rivalherolist, rivalSummonList);

    public Side EnemiesOf(Hero unit) => SideOf(unit.teamtype == TeamType.SELF ? TeamType.RIVAL : TeamType.SELF);

    /// <summary>A projectile at a place, which the field keeps track of. Its name has a <see cref="Weapon.Template"/>.</summary>
    public Weapon InitWeapon(string s, Vector3 pos)
    {
        var weapon = Weapon.Create(s, pos) ?? throw new ArgumentException($"There is no projectile {s}");
        weaponlist.Add(weapon);
        return weapon;
    }

    /// <summary>The projectile of an attack that goes out and returns, where somebody may see it.</summary>
    public Weapon? TryInitWeapon(string s) => s != Hero.None && IsCurrentOrMine() ? Weapon.Create(s, default) : null;

    /// <summary>The hidden corner, on which a team waits for its formation.</summary>
    public Grid GetDefaultGrid() => grids[0, 0];

    /// <summary>A free cell of the own half, from the back; a melee hero leaves the last column to the others.</summary>
    public Grid? AutoSetOChooseDefaultGrid(int id) =>
        FirstFree(board.Scan(
            BackToFront.Skip(GameManager.localdata.GetHeroInfo(id)?.attrange > 1 ? 0 : 1), rowsFromTheMiddle));

    /// <summary>A free cell of the own half, from the front and from the top.</summary>
    public Grid? ChooseDefaultHasHeroGridFromUp() => FirstFree(board.Scan(FrontToBack, RowsFromTop));

    /// <summary>In the tables a treasure is worn as soon as it has a level.</summary>
    static HandCard Recruit(int id, int star, int lv, int treasureLevel, List<int> awakening, bool isHero) =>
        new(id, star, lv, treasureLevel, Player.Worn(treasureLevel), Quality.All, awakening, isHero);

    /// <summary>Puts the hero or monster of a card onto the board.</summary>
    Hero? Enter(HandCard card, Grid? grid, TeamType side, bool refreshOthers = true, Hero? parent = null, bool isMirror = false) =>
        card.isHero
            ? InitHero(card.id, card.star, card.lv, card.AwakeLvList, card.personallv, card.personaluse, grid, side, refreshOthers,
                parent: parent, ismirror: isMirror, personlaEquips: card.personalEquipIds)
            : InitMonster(card.id, card.star, card.lv, grid, side, parent);

    void BringInTeam(
        IEnumerable<HandCard> cards, int formationId, TeamType side, Func<int, bool>? comes = null, Action<int, Hero>? entered = null)
    {
        List<Hero> team = [];
        foreach (var (index, card) in cards.Index().Where(entry => comes?.Invoke(entry.Index) ?? true))
        {
            if (Enter(card, GetDefaultGrid(), side) is not { } unit) continue;
            team.Add(unit);
            entered?.Invoke(index, unit);
        }

        if (GameManager.localdata.GetFormationByID(formationId) is { } formation)
        {
            var order = formation.GetOrderHeroList([.. team], Formation.ByVocation, 0);
            foreach (var (unit, cell) in order.Zip(formation.grids)) Place(unit, GetGrid(cell.X, cell.Y));
        }
        // Whom the formation leaves out would wait in the corner, where no enemy can reach it.
        foreach (var unit in team.Where(unit => unit.currentgrid.hidden)) Place(unit, FreeCellOf(side));
    }

    static void Place(Hero unit, Grid? cell)
    {
        if (cell == null) return;
        unit.ChangeGrid(cell, movenow: true);
        unit.initgrid = cell;
    }

    Grid? FreeCellOf(TeamType side) => FirstFree(board.Half(ofRival: side == TeamType.RIVAL));

    /// <summary>A unit from the pool, or a new one, ready for its <see cref="Hero.Init"/>; none when the tables lack it.</summary>
    Hero? TakeUnit(int id, bool isHero)
    {
        if (Hero.DefinitionOf(id, isHero) == null) return null;
        var holder = GameManager.InitHeroObj((isHero ? "hero_" : "monster_") + id)
            ?? (isHero ? GameManager.InitHero(id, needparent: true) : GameManager.InitMonster(id, needParent: true)).Owner.Parent!;
        holder.SetParent(Owner);
        holder.LocalPosition = outOfSight;
        return holder.GetOrAdd<Hero>();
    }

    void Settle(Hero unit)
    {
        unit.skeleton.Owner.LocalScale = new(unit.heroinfo.scale * BoardLayout.UnitScale);
        if (Match.battletype == BattleType.BOSSCHALLENGE && unit is { teamtype: TeamType.SELF, parent: null }) RestoreTowerHealth(unit);
    }

    List<Hero> ListOf(TeamType teamType, Hero? parent) => teamType switch
    {
        TeamType.SELF => parent == null ? myherolist : mySummonList,
        TeamType.RIVAL => parent == null ? rivalherolist : rivalSummonList,
        _ => throw new ArgumentOutOfRangeException(nameof(teamType)),
    };

    /// <summary>The slot asked for if the bench has it, else the first free one; -1 when there is none.</summary>
    int BenchSlot(int wanted) => wanted >= 0 && wanted < readyherolist.Count ? wanted : readyherolist.IndexOf(null);

    void PutOnBench(Hero hero, int slot)
    {
        readyherolist[slot] = hero;
        Hud.RefreshReadyHero(this, slot + 1);
    }

    void AddTemporary(Hero hero, Grid? grid)
    {
        tempherolist.Add(hero);
        grid?.Refresh(GridType.NORMAL);
    }
}

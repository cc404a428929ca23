namespace Lampshore.Game;

// How a participant comes onto its field. Most start with an empty board; a run brings its team along.
public sealed partial class BattleField
{
    /// <summary>The fight is against a fixed team, and its mode decides what follows.</summary>
    static bool IsSingleFight => Match.IsSingleFight;

    /// <summary>In the tower and in practice the commanders' health is not at stake.</summary>
    static bool CommandersAreSafe => Match.HasFixedTeam;

    public void PlayerIn(Player p)
    {
        Owner.Name = p.playername;
        player = p;
        p.field = this;
        hp = maxhp = GameConfig.GetInstance().chessplayerMaxHP;
        if (Match.battletype is not (BattleType.BattleChallenge or BattleType.BattleTeamTrain)) coin = Match.GetCoinByRound();

        switch (Match.battletype)
        {
            case BattleType.BattleChallenge: EnterAdventure(Save.levelplayerinfo); break;
            case BattleType.BOSSCHALLENGE: EnterTower(); break;
            case BattleType.BattleTeamTrain: EnterPractice(); break;
            case BattleType.BattleRank: monsterround = Match.GetMonsterRound(); break;
        }

        ChessPlayerIn(p.chessplayer, TeamType.SELF, needStatusUi: !CommandersAreSafe);
        // An adventure run has the talents in its health from the start.
        if (Match.battletype != BattleType.BattleChallenge) hp = maxhp += HealthFromTalents();
        chess.status?.RefreshHp(hp, maxhp);
        chess.RefreshQualityAndLevel();
    }

    /// <summary>After a team has been restored: sells the lesser copies of heroes that have all stars, and merges what can merge.</summary>
    public void CardUpStarStarEvents()
    {
        var heroes = GetTeamAndReadyHeroes();
        var ids = heroes.Select(hero => hero.heroinfo.id).Distinct().ToList();
        var complete = heroes.Where(hero => hero.star == Hero.MostStars).Select(hero => hero.heroinfo.id).ToList();
        heroes.FindAll(hero => hero.star < Hero.MostStars && complete.Contains(hero.heroinfo.id)).ForEach(SellCard);
        foreach (int id in ids) GetHeroNumByStar(id);
    }

    int HealthFromTalents() => chess.info.talents
        .Select(Data.GetChessTalent).OfType<ChessTalent>()
        .Where(talent => talent.attributeAdd.addtype == AttributeAddValueType.ADDCHESSPLAYERMAXHP && chess.playerlv >= talent.activeLevel)
        .Sum(talent => Math.Max((int)talent.attributeAdd.addvalue, 0));

    void EnterAdventure(CurrentLevelPlayerInfo run)
    {
        Match.round = AdventureRound;
        hp = run.Hp;
        maxhp = run.MaxHp;

        foreach (var saved in run.handlist) Restore(saved, onBoard: false);
        foreach (var saved in run.teamlist) Restore(saved, onBoard: true);
        player.SetEquipList([.. run.equipList]); // a drop becomes the run's with the round's result, or leaving would win it again
        RefreshTeam();
        // Only now are the participant's extra coins known.
        AddCoin(run.Coin + player.morecoinAdd, false);
    }

    /// <summary>The opponents of an adventure round come in after the player's side.</summary>
    public void MeetRoundTeam()
    {
        SetChallengeRoundHeroes(Match.rounddetail, TeamType.RIVAL);
        FaceFixedTeam(Match.rounddetail.dropList);
        CardUpStarStarEvents();
    }

    /// <summary>A hero of the run keeps its stars and its place; all else is as its card is now. A place that is taken gives way.</summary>
    void Restore(RoundHeroInfo saved, bool onBoard)
    {
        if (Data.GetHeroInfo(saved.id) is not { } info)
        {
            Log.Warning($"The run's hero {saved.id} is not in the tables, and stays behind.");
            return;
        }
        var card = Save.GetCardSave(saved.id);
        var treasure = Save.GetPersonalEquipSaveById(info.personal);
        var place = saved.getpos();
        var cell = !onBoard ? null : GetGrid(place.Y, place.X) is { } kept && kept.CanUse() ? kept : FreeCellOf(TeamType.SELF);
        int slot = readyherolist.ElementAtOrDefault((int)place.X) == null ? (int)place.X : AnySlot;
        int level = card?.IsHaveHero() == true ? card.Level : saved.lv;

        InitHero(saved.id, saved.star, level, card?.awakenLvs ?? [], treasure?.level ?? 0, treasure?.isuse ?? 0, cell,
            TeamType.SELF, battle: onBoard, ischallengehand: slot, personlaEquips: card?.heroEquipList);
        cell?.Refresh(GridType.HASHERO);
    }

    void EnterPractice()
    {
        Match.round = 1;
        var teams = Data.traininfolist.Known(Data.practiceinfos.Known(Match.TrainID).practiceid);
        SetChallengeRoundHeroes(teams, TeamType.SELF);
        RefreshTeam();
        SetChallengeRoundHeroes(teams, TeamType.RIVAL);
        FaceFixedTeam([]);
    }

    /// <summary>Works out what follows from a team that has come in as a whole.</summary>
    void RefreshTeam()
    {
        vocationList.Clear();
        vocationList.AddRange(myherolist.Select(hero => (int)hero.heroinfo.vocation).Distinct());
        RefreshAllHeroAttributeAdd();
        player.RefreshPlayerAttribute();
        RefreshRating(true, true, true);
        if (HasHeroOnField()) Hud.EnableTeamButtons();
    }

    /// <summary>The opponent stands on the board already, so its round brings no monsters, only what they drop.</summary>
    void FaceFixedTeam(List<int> drops)
    {
        rivalHighestRating = RatingOf(rivalherolist);
        monsterround = new() { droplist = drops };
        Hud.RefreshRoundNote(this);
        RefreshRating(false, true, false);
        Hud.RefreshHeroCount(this);
        Hud.RefreshTopHeroNumber(rivalherolist.Count);
        Hud.RefreshVocation(this);
    }
}

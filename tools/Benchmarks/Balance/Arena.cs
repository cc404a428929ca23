using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <param name="Stars">Of the heroes in turn, and from the first again.</param>
sealed record Team(List<HeroInfo> Heroes, int Level, params int[] Stars)
{
    /// <summary>The magic cards that it holds, as strong as in the adventure.</summary>
    public MagicCard[] Hand { get; init; } = [];
}

/// <summary>What a hero has done in a fight.</summary>
sealed record Showing(HeroInfo Hero, bool Won, float Damage, float Healing);

sealed record Duel(bool FirstWon, float Seconds, List<Showing> Showings);

/// <summary>Fights between two given teams on the board that is shown. They have their synergies, but no commander helps.</summary>
sealed class Arena : IDisposable
{
    /// <summary>A round in which there is room for a full team.</summary>
    const int LateRound = 10;

    const int LongestSeconds = 600;

    readonly HeadlessHost host;

    public Arena(HeadlessHost host)
    {
        this.host = host;
        BattleScreen.Current = new();
        Match.Seating = _ => BalanceReport.Plain([], level: 1);
        Match.StartRankBattle(BattleType.BattleTest, 2);
        host.RunUntil(() => Match.aiCanHandle);
    }

    static BattleManager Match => BattleManager.GetInstance();
    static BattleField Board => BattleManager.Mine;

    public Duel Fight(Team first, Team second)
    {
        Match.round = Math.Max(Match.round, LateRound);
        LineUp(Board, first);
        LineUp(Board.rival!, second);
        foreach (var field in Match.fieldlist) field.Ready();

        host.RunUntil(IsDecided, LongestSeconds);
        bool won = Board.GetAllRivalHeroes(checkDead: true).Count == 0;
        float seconds = Board.timeCountingDps;
        List<Showing> showings = [.. ShowingsOf(TeamType.SELF, won), .. ShowingsOf(TeamType.RIVAL, !won)];
        host.RunUntil(() => Board.progress == RoundProgress.PREPARE && Match.aiCanHandle);
        return new(won, seconds, showings);
    }

    public void Dispose()
    {
        Match.EndBattle();
        host.Step();
    }

    static IEnumerable<Showing> ShowingsOf(TeamType side, bool won) =>
        Board.GetDpsList(side).Select(tally => new Showing(tally.hero.heroinfo, won, tally.dps, tally.hps));

    static bool IsDecided()
    {
        foreach (var commander in (ChessPlayer?[])[Board.chess, Board.rivalchessplayer])
        {
            commander?.cdskilllist.Clear();
            commander?.driveSkillList.Clear();
        }
        return Board.progress > RoundProgress.FIGHTING2;
    }

    static void LineUp(BattleField field, Team team)
    {
        field.GetTeamAndReadyHeroes().ForEach(field.SellCard);
        field.player.cardlist.Clear();
        field.player.cardlist.AddRange(team.Heroes.Select(hero => new CardGroup { heroinfo = hero, lv = team.Level }));
        field.player.InitVocationSkill();
        field.player.equipaddlist.Clear();
        foreach (var card in team.Hand) field.player.equipaddlist[card.id] = card.GetAttributeAdd(MagicCardSelectType.Challenge);
        foreach (var (place, card) in field.player.cardlist.Index())
            field.AddCard(new(card) { star = team.Stars[place % team.Stars.Length] }, checkupstar: false);
        field.player.RefreshPlayerAttribute();
        field.SetOnFormation(Rng.Pick(GameManager.localdata.FormationlistCanUse()).id, Formation.ByRating, inside: false);
    }
}

/*
 * Sets random teams against each other in an arena and prints how often each kind wins. Each
 * report opens its own arena, repeats its fights and turns the outcomes into shares and averages.
 * Teams are filled by Draw: alike place by place for AmongEquals, at given costs for RandomTeam,
 * which ThemedTeam calls again until the vocations suit. Where one kind of team is measured
 * against another, Wins draws lots for the sides, so that an advantage of one side evens out.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>Single fights between random teams that are alike in all but what is being measured.</summary>
sealed class TeamBalance(HeadlessHost host, float times) : BalanceReport(times)
{
    const int FullTeam = 6, UsualLevel = 20, Themed = 4;

    static readonly int[] usualCosts = [1, 1, 2, 2, 2, 3];

    /// <summary><see cref="VocationType.ALL"/> stands for a mixed team.</summary>
    static readonly VocationType[] themes = Enum.GetValues<VocationType>()[1..];

    readonly List<HeroInfo> baseHeroes = Data.GetHeroInfoList(all: true, hero => !hero.IsAdvanced);

    public void Fights()
    {
        using var arena = new Arena(host);
        Table("teams", "seconds, 10 / 50 / 90 %", $"over {BattleField.FightSeconds} s", "damage of a team", "won by the left");
        foreach (var (size, star, level) in new[] { (2, 1, 5), (4, 1, 10), (6, 1, 20), (6, 2, 40), (6, 3, 60) })
        {
            // AmongEquals draws no lots for the sides, so the last column shows whether standing
            // on the left is an advantage. Showings holds the heroes of both teams, hence the
            // halved damage.
            var duels = Repeat(300, () => AmongEquals(arena, size, level, star));
            Row($"{size} of {star} stars, level {level}", Spread(duels.Select(duel => duel.Seconds)),
                Share(duels.Select(duel => duel.Seconds > BattleField.FightSeconds)),
                $"{duels.Average(duel => duel.Showings.Sum(hero => hero.Damage)) / 2:0}", Share(duels.Select(duel => duel.FirstWon)));
        }
    }

    /// <summary>A fight in which both teams have a hero says nothing about it.</summary>
    public void Heroes()
    {
        using var arena = new Arena(host);
        // Draw never puts a hero into a team twice, so one who shows up twice stands on both
        // sides. His win and his loss would only pull his share towards 50 %, and both showings
        // are dropped.
        var results = Repeat(5000, () => AmongEquals(arena, FullTeam, UsualLevel, star: Rng.Range(1, 4)))
            .SelectMany(duel => duel.Showings.Where(showing => duel.Showings.Count(other => other.Hero == showing.Hero) == 1))
            .GroupBy(showing => showing.Hero);

        Table("hero", "vocation", "quality", "cost", "fights", "won", "damage", "healing");
        foreach (var fights in results.OrderBy(fights => (fights.Key.quality, fights.Key.cost, fights.Key.id)))
        {
            var hero = fights.Key;
            Row($"{hero.id} {hero.name}", hero.vocation, hero.quality, hero.cost, fights.Count(),
                Share(fights.Select(one => one.Won), "0.0"), $"{fights.Average(one => one.Damage):0}",
                $"{fights.Average(one => one.Healing):0}");
        }
    }

    /// <summary>With orange forms, because only there every hero takes part.</summary>
    public void Vocations()
    {
        using var arena = new Arena(host);
        Dictionary<(VocationType Own, VocationType Other), List<bool>> won = [];
        // Each pair is fought in one direction only: 5 themes would make 10 pairs instead of 20.
        // The other direction is the same fights with each outcome turned round, so before
        // rounding the two cells add up to 100 %.
        foreach (var (own, other) in themes.SelectMany(own => themes.Where(other => other > own).Select(other => (own, other))))
        {
            won[(own, other)] = Repeat(200, () => Wins(arena, ThemedTeam(own), ThemedTeam(other)));
            won[(other, own)] = won[(own, other)].ConvertAll(yes => !yes);
        }
        Table([$"{Themed} of {FullTeam}", .. themes.Select(Name), "all"]);
        foreach (var own in themes)
        {
            Row([Name(own), .. themes.Select(other => other == own ? "" : Share(won[(own, other)])),
                Share(won.Where(pair => pair.Key.Own == own).SelectMany(pair => pair.Value))]);
        }

        static string Name(VocationType theme) => theme == VocationType.ALL ? "mixed" : $"{theme}".ToLowerInvariant();
    }

    public void Grades()
    {
        using var arena = new Arena(host);
        Table("a team of", "against", "wins");
        // Runs all its fights before it returns. The loops below rely on that: their lambdas share
        // one loop variable, which would have moved on if they were called later.
        void Compare(object first, object second, Func<Team> stronger, Func<Team> weaker) =>
            Row(first, second, Share(Repeat(150, () => Wins(arena, stronger(), weaker()))));

        for (var quality = Quality.Blue; quality <= Quality.Orange; quality++)
            Compare(quality, quality - 1, () => RandomTeam(quality), () => RandomTeam(quality - 1));
        for (int star = 2; star <= 3; star++)
            Compare($"{star} stars", star - 1, () => RandomTeam() with { Stars = [star] }, () => RandomTeam() with { Stars = [star - 1] });
        // The cost replaces the usual one in all six places, so here whole teams of a single cost
        // meet.
        for (int cost = 2; cost <= 3; cost++)
            Compare($"cost {cost}", cost - 1, () => RandomTeam(cost: cost), () => RandomTeam(cost: cost - 1));
        foreach (int level in (int[])[UsualLevel + 2, UsualLevel + 5, UsualLevel + 10])
            Compare($"level {level}", UsualLevel, () => RandomTeam() with { Level = level }, () => RandomTeam());
    }

    /// <summary>Teams that differ only in a magic card, a family a row. Those that do nothing in a fight are left out.</summary>
    public void Cards()
    {
        int[] mixed = [2, 3, 1];
        using var arena = new Arena(host);
        Table("card", "green, blue, purple, orange: wins in its plan", "in a random team");
        var families = Data.magicCardList.Where(card => card.bossFlag).GroupBy(card => card.icon)
            .Select(family => family.Select(card => new[] { card }).ToArray());
        // A family is a list of hands, and a hand is what one team holds. By default each card is
        // a hand of its own; the cards named in Only go together into a single hand, which tests
        // them in combination.
        foreach (var hands in Only is [] ? families : [[[.. Only.Select(id => Data.GetMagicCard(id)!)]]])
        {
            // The first card that targets a vocation gives the whole family its plan, and the
            // themed column is filled only if that plan is not NULL.
            var forOne = hands[0].FirstOrDefault(card => card.targetType == (int)AttributeAddTargetType.VOCATION);
            var plan = (VocationType)(forOne?.targetId ?? 0);
            Row(string.Join(" + ", hands[0].Select(card => card.name)),
                plan == VocationType.NULL ? "" : Shares(hands, () => ThemedTeam(plan)), Shares(hands, () => RandomTeam()));
        }

        string Shares(MagicCard[][] hands, Func<Team> draw) => string.Join(' ', hands.Select(hand =>
        {
            // Both sides are drawn afresh in the same way and with the same stars, so that on
            // average only the hand sets them apart.
            Team Mixed() => draw() with { Stars = mixed };
            return Share(Repeat(150, () => Wins(arena, Mixed() with { Hand = hand }, Mixed()))).TrimEnd(' ', '%');
        }));
    }

    /// <summary>Lots decide who stands on the left.</summary>
    static bool Wins(Arena arena, Team team, Team other) =>
        Rng.Range(0, 2) == 0 ? arena.Fight(team, other).FirstWon : !arena.Fight(other, team).FirstWon;

    /// <summary>Place by place, the two teams have heroes of the same quality and cost.</summary>
    Duel AmongEquals(Arena arena, int size, int level, int star)
    {
        // The models are different heroes from the list that Draw picks from, so it cannot run
        // out: if three models share a quality and cost, at least three heroes fit those places.
        var models = Shuffled(baseHeroes)[..size];
        Team Alike() =>
            new(Draw(baseHeroes, models, (hero, model) => (hero.quality, hero.cost) == (model.quality, model.cost)), level, star);
        return arena.Fight(Alike(), Alike());
    }

    static Team RandomTeam(Quality quality = Quality.Orange, int? cost = null) => new(
        Draw(Data.GetHeroInfosByQuality(quality, all: true), usualCosts, (hero, usual) => hero.cost == (cost ?? usual)),
        UsualLevel, 2);

    /// <summary>A mixed team has no more than two of a vocation.</summary>
    static Team ThemedTeam(VocationType theme)
    {
        // Draws until a team suits, so the loop ends only if the orange heroes allow such a team.
        // A theme needs its exact number: with 4 wanted, teams with 3 or 5 of the vocation are
        // thrown away.
        while (true)
        {
            var team = RandomTeam();
            var (vocation, count) = team.Heroes.CountBy(hero => hero.vocation).MaxBy(most => most.Value);
            if (theme == VocationType.ALL ? count <= 2 : (vocation, count) == (theme, Themed)) return team;
        }
    }

    /// <summary>A different hero for each place.</summary>
    static List<HeroInfo> Draw<TPlace>(List<HeroInfo> heroes, IEnumerable<TPlace> places, Func<HeroInfo, TPlace, bool> fits)
    {
        List<HeroInfo> team = [];
        foreach (var place in places) team.Add(Rng.Pick(heroes.FindAll(hero => fits(hero, place) && !team.Contains(hero))));
        return team;
    }
}

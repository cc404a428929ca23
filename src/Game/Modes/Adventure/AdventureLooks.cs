using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>What the adventure's screens draw alike: a scene's region, units on their places, the rows of star conditions.</summary>
static class AdventureLooks
{
    public const string Idle = "idle";

    /// <summary>In figure units: how far a health bar floats over its unit's head.</summary>
    const float BarGap = 35;

    const int HeroesOnTheDais = 2;
    const float WinnerZoom = 150, WinningHeroZoom = 135, TallestWinner = 300;

    /// <summary>The page of a layout's controller "region".</summary>
    public static int RegionOf(int scene) => Math.Max(0, scene - 1) % Scenery.Regions.Count;

    public static void PlayAmbience(int scene) => Audio.ChangeAmbience(Scenery.Regions[RegionOf(scene)]);

    public static string HeadOf(HeroInfo unit) => "ui://Lib/" + unit.icon;

    /// <summary>Stands a round's first unit, which leads it, on a graph, facing left. Answers its height in pixels.</summary>
    public static float StandLeader(UiGraph place, ChallengeRoundInfo round, float zoom, float tallest)
    {
        float height = Stand(place, round.herolist[0], round.herostarlist.Nth(1), zoom, tallest);
        place.Figure!.FlipX = true;
        return height;
    }

    /// <summary>Stands a unit on a graph, smaller than <paramref name="zoom"/> if it is a giant. Answers its height in pixels.</summary>
    public static float Stand(UiGraph place, HeroMonster unit, int star, float zoom, float tallest)
    {
        var figure = unit.ishero ? GameManager.InitHero(unit.id, Math.Max(1, star)) : GameManager.InitMonster(unit.id);
        return Stand(place, figure, unit.GetInfo(), zoom, tallest);
    }

    public static float Stand(UiGraph place, Figure figure, HeroInfo info, float zoom, float tallest)
    {
        float units = (info.hpoffset.Y - info.rootoffset.Y) * Renderer.UnitsPerSceneUnit / info.scale - BarGap;
        float height = Math.Min(units * zoom / Renderer.UnitsPerSceneUnit, tallest);
        Stand(place, figure, height * Renderer.UnitsPerSceneUnit / units);
        return height;
    }

    public static Figure Stand(UiGraph place, Figure figure, float zoom)
    {
        figure.Clock = FigureClock.Real;
        place.Host(figure.Owner, zoom);
        return figure;
    }

    public static Figure StandCommander(UiGraph place, int id, float zoom) =>
        Stand(place, GameManager.InitChessPlayer(GameManager.GetChessPlayerId(id)), zoom);

    /// <summary>The commander and the first two of the team cheer on the victory's dais.</summary>
    public static void StandWinners(UiComponent dais, int commander, IEnumerable<(int Hero, int Star)> team)
    {
        StandCommander(dais.Graph("commander"), commander, WinnerZoom).Perform("victory");
        foreach (var (index, (hero, star)) in team.Take(HeroesOnTheDais).Index())
        {
            var place = dais.Graph($"hero{index}");
            Stand(place, new(hero, true), star, WinningHeroZoom, TallestWinner);
            place.Figure!.FlipX = index > 0;
            place.Figure.Perform("victory");
        }
    }

    /// <summary>Fills a "Challenge/Condition".</summary>
    public static void ShowCondition(UiComponent row, StarCondition condition, int value, bool reached, bool tried = true)
    {
        row.Text("n37").Text = condition.Describe();
        row.Text("n60").SetVar("totle", condition.condition);
        row.Text("n69").Text = $"{value}";
        row.Controller("c1").Page = !tried ? "never" : reached ? "reached" : "short";
        row.Controller("c2").Page = condition.id == StarType.PASSBOSS ? "pass" : "count";
    }
}

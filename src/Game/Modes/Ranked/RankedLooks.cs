namespace Lampshore.Game;

/// <summary>What several screens of the arena show alike.</summary>
static class RankedLooks
{
    /// <summary>The page of a score's controller: nothing, a gain, a loss.</summary>
    public static int SignPage(int score) => score == 0 ? 0 : score > 0 ? 1 : 2;

    public static string Signed(int score) => score < 0 ? $"{score}" : $"+{score}";

    /// <summary>Fills a list of "Lib/TeamHead" with the heroes of a board.</summary>
    public static void ShowTeam(UiList list, BattleRecordHeroInfo? team)
    {
        list.ReturnItems();
        if (team == null) return;
        foreach (var (id, star) in team.heroIds.Zip(team.heroStars))
        {
            var head = list.AddItem().Component("head");
            HeroIcon.ShowHead(head, Data.GetHeroInfo(id));
            head.Controller("c6").Index = 0;
            head.Controller("star").Index = star;
        }
    }

    /// <summary>The commander stands in the graph, in place of whoever stood there.</summary>
    public static void ShowCommander(UiGraph graph, int id, float zoom, bool appears = false)
    {
        var figure = GameManager.InitChessPlayer(id, appears);
        figure.Clock = Engine.Figures.FigureClock.Real;
        graph.Host(figure.Owner, zoom);
    }

    /// <summary>For a page that is only read: up and down scroll it.</summary>
    public static void ScrollByKeys(ControlUITVG table, ScrollPane pane, float pixels)
    {
        table.upAction = () => pane.ScrollAlong(-pixels);
        table.downAction = () => pane.ScrollAlong(pixels);
    }

    public static Wait End(this Tween tween) => Wait.Until(() => !tween.IsRunning);

    public static Wait End(this Transition transition) => Wait.Until(() => !transition.IsPlaying);
}

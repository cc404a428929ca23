namespace Lampshore.Game;

/// <summary>What the screens of dispatch and training write and show alike.</summary>
public static class ErrandLooks
{
    /// <summary>"1小时30分钟": what is zero is left out.</summary>
    public static string Duration(int seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        return Part((int)time.TotalHours, "小时") + Part(time.Minutes, "分钟") + Part(time.Seconds, "秒");

        static string Part(int count, string unit) => count > 0 ? $"{count}{unit}" : "";
    }

    /// <summary>Green when it is enough, else red; for a dark ground.</summary>
    public static string Judged(object value, bool enough) => $"[color=#{(enough ? "00FF00" : "F75659")}]{value}[/color]";

    public static string Rating(bool sure) => Judged(sure ? "高" : "低", sure);

    /// <summary>The children "heroicon1" to "heroicon4".</summary>
    public static List<HeroIcon> PlacesOn(UiComponent holder) =>
        [.. Enumerable.Range(1, SendMissionSave.Places).Select(place => IconOn(holder.Component($"heroicon{place}"), place))];

    public static HeroIcon IconOn(UiComponent component, int index)
    {
        var icon = new HeroIcon { Index = index };
        icon.Init(component);
        return icon;
    }

    /// <summary>Stands a hero on a graph, or nobody for 0. One who is there already stays.</summary>
    public static void Stand(UiGraph graph, int heroId, float scale, string animation = "idle", bool facesLeft = false)
    {
        if (!Equals(graph.Data, heroId)) graph.Host(heroId > 0 ? GameManager.InitHero(heroId).Owner : null, scale);
        graph.Data = heroId;
        if (graph.Figure is not { } figure) return;
        figure.FlipX = facesLeft;
        if (figure.AnimationName != animation) figure.Play(animation, loop: true);
    }
}

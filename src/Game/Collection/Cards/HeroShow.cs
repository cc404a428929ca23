using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>What the screens of the heroes' hall show alike: the figure, and the three values that grow.</summary>
static class HeroShow
{
    /// <summary>The size of the hero on the hall's dais.</summary>
    public const float DaisZoom = 230;

    /// <summary>The values, and how the names of their children end.</summary>
    public static readonly (ReturnType Type, string Name)[] Values =
        [(ReturnType.Hp, "Hp"), (ReturnType.Attack, "Att"), (ReturnType.Defense, "Def")];

    public static Figure Stand(this UiGraph graph, HeroInfo hero, int star = 1, float zoom = DaisZoom)
    {
        var figure = GameManager.InitHero(hero.id, star);
        figure.Clock = FigureClock.Real;
        graph.Host(figure.Owner, zoom);
        return figure;
    }

    /// <summary>Plays it once, and then rests again.</summary>
    /// <returns>The seconds that it takes.</returns>
    public static float Perform(this Figure figure, string animation)
    {
        figure.Play(animation);
        figure.Queue("idle", loop: true);
        return figure.Duration(animation);
    }

    /// <summary>The beam in which a hero on the dais grows.</summary>
    public static void Beam(this UiGraph graph) => graph.Sparkle("BeamUpCloudYellow", 150);

    /// <summary>Fills the child "value" of "hp", "att", "def" and "attRange", or with a prefix of "newHp" and so on.</summary>
    /// <param name="before">The prefix of the values that these grow from.</param>
    public static void ShowValues(UiComponent screen, string prefix, HeroInfo hero, int level, string? before = null)
    {
        foreach (var (type, name) in Values) Show(name, GameManager.ReturnHeroAttribute(type, level, hero));
        Show("AttRange", hero.attrange);

        void Show(string name, int value)
        {
            var stat = screen.Component(ChildName(prefix, name));
            stat.Text("value").Text = $"{value}";
            if (before == null) return;
            stat.Controller("grows").IsOn = stat.Text("value").Text != screen.Text(ChildName(before, name) + ".value").Text;
        }
    }

    public static string ChildName(string prefix, string name) => prefix == "" ? char.ToLowerInvariant(name[0]) + name[1..] : prefix + name;
}

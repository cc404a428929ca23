namespace Lampshore.ContentCompiler.Sounds;

/// <summary>How a thing swings when it is struck.</summary>
/// <param name="Ratios">The frequencies of its modes, as multiples of the played pitch.</param>
/// <param name="Damping">How much sooner high modes die: a power of their ratio.</param>
/// <param name="Grit">Milliseconds of scraping at the blow: without it wood would sound like a bell.</param>
sealed record Material(double[] Ratios, double[] Strengths, double Damping, double Grit = 0)
{
    const double Rough = 1.5;

    public static IReadOnlyDictionary<string, Material> Named { get; } = new Dictionary<string, Material>
    {
        ["bar"] = new([1, 2.756, 5.404, 8.933, 13.34], [1, .55, .35, .2, .1], .6),
        ["vibe"] = new([1, 3.984, 10.67, 17.9], [1, .3, .12, .04], 1),
        ["log"] = new([1, 3.932, 9.538, 16.69], [1, .32, .14, .05], 1.15),
        ["tine"] = new([1, 2.003, 6.267, 17.55], [1, .14, .3, .12], .9),
        ["tongue"] = new([1, 2.01, 5.42, 6.8, 11.2], [1, .1, .16, .08, .05], 1.2),
        ["bell"] = new([.5, 1, 1.19, 1.5, 2, 2.51, 2.66, 3.01, 4.1, 5.43, 6.8], [.35, 1, .55, .3, .8, .25, .3, .4, .3, .2, .1], .7),
        ["chime"] = new([1, 2, 3.01, 4.17, 5.43, 6.79, 8.21], [1, .45, .6, .3, .25, .15, .1], .6),
        ["bowl"] = new([1, 2.71, 5.01, 7.9, 11.2], [1, .6, .3, .12, .05], .9),
        ["glass"] = new([1, 2.32, 4.25, 6.63, 9.38], [1, .5, .3, .2, .1], .7),
        ["coin"] = new([1, 1.732, 2.333, 3.905, 4.114, 6.3, 6.72], [.8, 1, .7, .5, .4, .2, .15], .5),
        ["wood"] = new([1, 2.572, 4.644, 6.984, 9.723], [1, .6, .35, .2, .1], .7, Rough),
        ["crate"] = new([1, 1.47, 2.09, 2.56, 3.39, 4.08, 5.2], [1, .7, .6, .5, .4, .3, .2], .5, Rough),
        ["stone"] = new([1, 1.83, 2.71, 3.6, 4.9, 6.1], [1, .8, .7, .5, .4, .3], .3, Rough),
        ["drum"] = new([1, 1.594, 2.136, 2.296, 2.653, 2.918, 3.156, 3.6], [1, .55, .4, .25, .25, .15, .12, .08], 1.1),
        ["blade"] = new([1, 1.51, 2.24, 2.77, 3.52, 4.31, 5.48, 6.59, 7.92], [.6, .8, 1, .7, .8, .5, .5, .3, .2], .3),
        ["plate"] = new(
            [1, 1.37, 1.81, 2.23, 2.79, 3.18, 3.71, 4.4, 5.13, 5.77, 6.61, 7.43, 8.7, 9.9],
            [.7, 1, .8, .9, .7, .7, .6, .6, .5, .4, .4, .3, .25, .2], .35, Rough),
    };
}

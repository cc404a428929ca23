using System.IO.Enumeration;
using Lampshore.Engine.Figures;

namespace Lampshore.ContentCompiler;

/// <summary>The table of what rules wait for in each kind of figure; its format is told at the top of "figures/needs.txt".</summary>
sealed class FigureNeeds(List<DataLine> table)
{
    /// <summary>What the figure lacks, each in words that follow "needs".</summary>
    public IEnumerable<string> LackedBy(Skeleton skeleton) => table
        .Where(row => row.Words.Any(pattern => FileSystemName.MatchesSimpleExpression(pattern, skeleton.Name, ignoreCase: false)))
        .SelectMany(row => row.Children)
        .SelectMany(need => LackedBy(skeleton, need));

    static IEnumerable<string> LackedBy(Skeleton skeleton, DataLine need) => need.Key switch
    {
        "anims" => need.Words.Where(name => skeleton.FindAnimation(name) == null).Select(name => $"the animation '{name}'"),
        "bones" => need.Words.Where(name => !skeleton.HasBone(name)).Select(name => $"the bone '{name}'"),
        "skins" => need.Words.Where(name => !skeleton.HasSkin(name)).Select(name => $"the skin '{name}'"),
        "event" => HasEvent(skeleton, need.Word(0), need.Word(1).Split('|')) ? [] : [$"the event '{need.Word(1)}' in '{need.Word(0)}'"],
        "portrait" => skeleton.HasPortrait ? [] : ["a line 'portrait BONE x,y SIZE' for its head icon"],
        _ => throw need.Error($"expected anims, event, bones, skins or portrait, found '{need.Key}'"),
    };

    static bool HasEvent(Skeleton skeleton, string animation, string[] names) =>
        skeleton.FindAnimation(animation)?.Events.Any(happening => names.Contains(happening.Name)) ?? false;
}

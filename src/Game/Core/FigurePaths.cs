using System.Text.RegularExpressions;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>The resource paths by which the game asks for figures, and the figures (docs/figures.md) that answer to them.</summary>
public static partial class FigurePaths
{
    const string Root = "tessar/", Ending = "_SkeletonData";

    public static string Hero(int skeletonID) => Of($"hero/hero{skeletonID}/hero{skeletonID}");

    public static string Monster(int skeletonID) => Of($"monster/monster{skeletonID}/monster{skeletonID}");

    public static string Commander(int id) => Of($"chessplayer/player0{id}/player_0{id}");

    /// <param name="url">A folder and a file in it: "npc/npc01/npc01".</param>
    public static string Of(string url) => Root + url + Ending;

    /// <summary>
    /// Units go by their number ("hero/101", "commander/1"). Any other figure is named like its folder ("npc/npc01", "ui/victory"), or,
    /// where a folder holds several, like folder and file. None for a path that is no figure's.
    /// </summary>
    public static string? FigureName(string path)
    {
        if (!path.StartsWith(Root, StringComparison.Ordinal) || !path.EndsWith(Ending, StringComparison.Ordinal)) return null;
        string url = path[Root.Length..^Ending.Length];
        if (Unit().Match(url) is { Success: true, Groups: [_, var kind, var number] })
            return $"{(kind.Value == "chessplayer" ? "commander" : kind.Value)}/{number}";
        return Figure.IsDefined(url) || !url.Contains('/') ? url : url[..url.LastIndexOf('/')];
    }

    /// <summary>For the path of a figure.</summary>
    public static string NameOf(string path) => FigureName(path) ?? throw new ArgumentException($"{path} is not the path of a figure");

    [GeneratedRegex(@"^(hero|monster|chessplayer)/(?:hero|monster|player0)(\d+)/")]
    private static partial Regex Unit();
}

using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>What all figures share: the default colour of each role, and how the role takes the light.</summary>
sealed class Style
{
    static readonly Finish plain = new(Shade: 1, Rim: 0.35f, Gradient: 0.25f);

    readonly Dictionary<string, SKColor[]> colors = [];
    readonly Dictionary<string, Finish> finishes = [];

    public Style(List<DataLine> lines)
    {
        foreach (var line in lines)
        {
            switch (line)
            {
                case { Key: "color", Words: [var role, _, ..] }:
                    colors[role] = [.. line.Words[1..].Select(hex => Tone.Parse(hex, line))];
                    break;
                case { Key: "finish", Words: [var role, _, _, _] }:
                    finishes[role] = new(line.Number(1), line.Number(2), line.Number(3));
                    break;
                default: throw line.Error("expected 'color ROLE HEX...' or 'finish ROLE shade rim gradient'");
            }
        }
    }

    /// <summary>A role with several colours has one for each level; the last serves all levels above.</summary>
    public Dictionary<string, SKColor> ColorsAt(int level) =>
        colors.ToDictionary(role => role.Key, role => role.Value[Math.Min(level, role.Value.Length) - 1]);

    public Finish FinishOf(string role) => finishes.GetValueOrDefault(role, plain);
}

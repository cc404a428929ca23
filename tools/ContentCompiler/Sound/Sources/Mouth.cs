using System.Numerics;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>The mouth of a grown man at one letter.</summary>
/// <param name="Hertz">Its three formants.</param>
/// <param name="Share">How long it lasts beside the word's other letters.</param>
readonly record struct Mouth(Vector3 Hertz, Vector3 Strengths, float Voice = 1, float Breath = 1, float Share = 1)
{
    /// <summary>The part of its time for which the mouth rests on a letter before it moves on.</summary>
    const float Rest = .55f;

    static readonly Dictionary<string, Mouth> letters = new()
    {
        ["a"] = new(new(760, 1250, 2600), new(1, .75f, .5f)),
        ["e"] = new(new(520, 1850, 2550), new(1, .6f, .55f)),
        ["i"] = new(new(290, 2250, 3000), new(1, .5f, .5f)),
        ["o"] = new(new(500, 880, 2500), new(1, .6f, .28f)),
        ["u"] = new(new(320, 780, 2300), new(1, .4f, .16f)),
        ["y"] = new(new(300, 1750, 2150), new(1, .45f, .35f)),
        ["r"] = new(new(600, 1400, 1700), new(1, .7f, .6f), Voice: .9f, Breath: 1.6f),
        ["m"] = new(new(250, 1050, 2150), new(.7f, .1f, .06f), Voice: .8f, Breath: .1f, Share: .7f),
        ["n"] = new(new(280, 1600, 2600), new(.7f, .14f, .1f), Voice: .8f, Breath: .1f, Share: .6f),
        ["h"] = new(new(500, 1500, 2500), new(.5f, .6f, .6f), Voice: .04f, Breath: 5, Share: .45f),
        ["."] = new(new(400, 1500, 2500), new(1, .6f, .6f), Voice: 0, Breath: 0, Share: .3f),
    };

    public static Mouth[] Spell(string word, DataLine line)
    {
        Mouth[] mouths = [.. word.Select(letter => letters.Pick($"{letter}", "letter of a mouth", line))];
        for (int i = 0; i < word.Length - 1; i++)
        {
            // A breath and closed lips already have the shape of what follows.
            if (word[i] is 'h' or '.') mouths[i] = mouths[i] with { Hertz = mouths[i + 1].Hertz };
        }
        return mouths;
    }

    /// <param name="part">0 at the word's start, 1 at its end.</param>
    public static Mouth Within(Mouth[] word, float part)
    {
        float place = 0;
        foreach (var letter in word) place += part * letter.Share;
        int index = 0;
        while (index < word.Length - 1 && place >= word[index].Share) place -= word[index++].Share;

        Mouth from = word[index], to = word[Math.Min(index + 1, word.Length - 1)];
        float way = (float)Units.Ease(Math.Clamp((place / from.Share - Rest) / (1 - Rest), 0, 1));
        return new(Vector3.Lerp(from.Hertz, to.Hertz, way), Vector3.Lerp(from.Strengths, to.Strengths, way),
            float.Lerp(from.Voice, to.Voice, way), float.Lerp(from.Breath, to.Breath, way));
    }
}

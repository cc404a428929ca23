using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>The shape of a wave, as tables of one cycle without the harmonics that a pitch cannot carry.</summary>
/// <param name="strength">Of each harmonic, counted from 1.</param>
sealed class Wavetable(Func<int, double> strength, int harmonics = 400)
{
    const int Size = 4096, HighestHertz = 18000;

    static readonly float[] sine = [.. Enumerable.Range(0, Size + 2).Select(i => (float)Math.Sin(Math.Tau * i / Size))];

    readonly ConcurrentDictionary<int, float[]> tables = new();

    public static IReadOnlyDictionary<string, Wavetable> Named { get; } = new Dictionary<string, Wavetable>
    {
        ["sine"] = new(_ => 1, harmonics: 1),
        ["saw"] = new(n => .6 / n),
        ["square"] = new(n => n % 2 == 1 ? .9 / n : 0),
        ["tri"] = new(n => n % 2 == 0 ? 0 : (n % 4 == 1 ? .8 : -.8) / (n * n)),
        ["reed"] = new(n => .55 / Math.Pow(n, .85) * (n % 4 == 0 ? .3 : 1)),
    };

    /// <summary>A name, or the strengths of the harmonics: "1,.5,.1".</summary>
    public static Wavetable Parse(string word, DataLine line)
    {
        if (char.IsLetter(word[0])) return Named.Pick(word, "wave", line);
        float[] strengths = line.Numbers(word);
        return new(n => strengths[n - 1], strengths.Length);
    }

    /// <summary>The sine of so many whole turns.</summary>
    public static float Sin(double turns) => Read(sine, turns - Math.Floor(turns));

    /// <param name="phase">0 to 1.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Read(float[] table, double phase)
    {
        double place = phase * Size;
        int index = double.ConvertToIntegerNative<int>(place);
        return table[index] + (table[index + 1] - table[index]) * (float)(place - index);
    }

    public float[] For(double highestHertz)
    {
        // Neighbouring pitches share a table: above twelve harmonics their number goes in steps of a quarter.
        int most = Math.Clamp((int)(HighestHertz / highestHertz), 1, harmonics), rung = Math.Min(most, 12);
        while (rung >= 12 && rung * 1.25 <= most) rung = (int)(rung * 1.25);
        return tables.GetOrAdd(most == harmonics ? most : rung, Build);
    }

    float[] Build(int count)
    {
        float[] table = new float[sine.Length];
        for (int n = 1; n <= count; n++)
        {
            float gain = (float)strength(n);
            for (int i = 0; i < table.Length; i++) table[i] += gain * sine[n * i % Size];
        }
        return table;
    }
}

using Lampshore.Engine.Audio;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Between seconds and frames, decibels and factors, notes and hertz. A key is a note's number: 60 is C4.</summary>
public static class Units
{
    public const int Rate = Mixer.SampleRate;

    /// <summary>Frames between two looks at a value that moves.</summary>
    public const int Glance = 32;

    /// <summary>Added where something fades for ever: a processor computes the very smallest numbers a hundred times slower.</summary>
    public const float Dust = 1e-18f;

    /// <summary>A sound has died away when it has fallen by 60 dB; this is that fall as a natural logarithm.</summary>
    public const double DiedAway = -6.908;

    public static int Frames(double seconds) => (int)(seconds * Rate);

    public static double Seconds(int frames) => frames / (double)Rate;

    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);

    public static double Decibels(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));

    public static double Hertz(double key) => 440 * Interval(key - 69);

    public static double Interval(double halfSteps) => Math.Pow(2, halfSteps / 12);

    /// <summary>0 to 1 with a soft start and a soft end.</summary>
    public static double Ease(double part) => part * part * (3 - 2 * part);

    /// <summary>"F#4" is 66; none when the word is no note.</summary>
    public static int? Key(string word)
    {
        int key = word.Length < 2 || !char.IsLetter(word[0]) ? -1 : "c d ef g a b".IndexOf(char.ToLowerInvariant(word[0]));
        if (key < 0) return null;
        int sign = word[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        return word[(1 + Math.Abs(sign))..] is [var octave] && char.IsAsciiDigit(octave) ? key + sign + 12 * (octave - '0' + 1) : null;
    }
}

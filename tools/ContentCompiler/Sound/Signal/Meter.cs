using System.Runtime.CompilerServices;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Loudness in LUFS and true peak, measured as broadcasters do (ITU-R BS.1770).</summary>
public static class Meter
{
    const int HopsPerSecond = 40, Hop = Units.Rate / HopsPerSecond;
    const double Silence = -70, PauseBelow = 10;

    /// <summary>The loudest fifth of a second: the measure of an effect. Shorter sounds count as softer, as they do for the ear.</summary>
    public static double Punch(Stereo sound) => ToLoudness(BlockPowers(sound, hops: HopsPerSecond / 5).Max());

    /// <summary>The loudness of a whole track, its pauses left out.</summary>
    public static double Integrated(Stereo sound)
    {
        double[] blocks = BlockPowers(sound, hops: HopsPerSecond * 2 / 5);
        double MeanAbove(double gate) => ToLoudness(blocks.Where(power => ToLoudness(power) > gate).DefaultIfEmpty().Average());
        return MeanAbove(Math.Max(Silence, MeanAbove(Silence) - PauseBelow));
    }

    /// <summary>The decibels of its punch that a sound loses on the small speakers of a television.</summary>
    public static double SmallSpeakerLoss(Stereo sound)
    {
        const double LowestHertz = 190;
        var small = sound.Copy(0, sound.Frames);
        small.Apply(new(FilterKind.HighPass, LowestHertz, .54));
        small.Apply(new(FilterKind.HighPass, LowestHertz, 1.3));
        return Punch(sound) - Punch(small);
    }

    /// <summary>The peak in dB, also between the samples, as a converter will draw it.</summary>
    public static double TruePeak(Stereo sound) => Units.Decibels(Math.Max(TruePeak(sound.Left), TruePeak(sound.Right)));

    static double TruePeak(ReadOnlySpan<float> samples)
    {
        const int Reach = 8;
        double highest = samples.Peak(), worthALook = highest * .7;
        for (int i = Reach; i < samples.Length - Reach; i++)
        {
            if (Math.Abs(samples[i]) <= worthALook) continue;
            for (double between = .25; between < 1; between += .25)
            {
                double sum = 0;
                for (int k = 1 - Reach; k <= Reach; k++)
                {
                    double angle = Math.PI * (between - k);
                    sum += samples[i + k] * Math.Sin(angle) / angle * (.5 + .5 * Math.Cos(angle / (Reach + .5)));
                }
                highest = Math.Max(highest, Math.Abs(sum));
            }
        }
        return highest;
    }

    static double ToLoudness(double power) => -.691 + 10 * Math.Log10(Math.Max(power, 1e-10));

    /// <summary>The mean weighted power of every run of so many hops.</summary>
    static double[] BlockPowers(Stereo sound, int hops)
    {
        double[] sums = new double[Math.Max(sound.Frames / Hop + 1, hops) + 1];
        Ear leftEar = default, rightEar = default;
        ReadOnlySpan<float> left = sound.Left, right = sound.Right;
        for (int hop = 0, i = 0; hop < sums.Length - 1; hop++)
        {
            double energy = 0;
            for (int end = Math.Min(i + Hop, left.Length); i < end; i++) energy += leftEar.Energy(left[i]) + rightEar.Energy(right[i]);
            sums[hop + 1] = sums[hop] + energy;
        }
        return [.. Enumerable.Range(0, sums.Length - hops).Select(first => (sums[first + hops] - sums[first]) / (hops * Hop))];
    }

    /// <summary>The standard's weighting at 48 kHz: a shelf that lifts the highs, then a high pass.</summary>
    struct Ear
    {
        double shelf1, shelf2, pass1, pass2;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public double Energy(double input)
        {
            input += Units.Dust;
            double lifted = 1.53512485958697 * input + shelf1;
            shelf1 = -2.69169618940638 * input + shelf2 + 1.69065929318241 * lifted;
            shelf2 = 1.19839281085285 * input - .73248077421585 * lifted;
            double heard = lifted + pass1;
            pass1 = -2 * lifted + pass2 + 1.99004745483398 * heard;
            pass2 = lifted - .99007225036621 * heard;
            return heard * heard;
        }
    }
}

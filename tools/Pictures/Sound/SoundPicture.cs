/*
 * Turns a stereo sound into an image with the wave in the top fifth and the spectrum below. Draw
 * mixes it to mono and computes the pixel columns in parallel; Wave and Spectrum each give their
 * part of a column from top to bottom. Every column writes only its own places in the shared
 * array, so no lock is needed. Spectrum goes through Transform to get strengths and through Heat
 * to get colours.
 */
using System.Numerics;
using Lampshore.ContentCompiler.Sounds;
using SkiaSharp;

namespace Lampshore.Pictures;

/// <summary>A sound as a picture: its wave, and below it time against pitch, with dotted lines at 100 Hz, 1 kHz and 10 kHz.</summary>
static class SoundPicture
{
    const double LowestHertz = 60, HighestHertz = 16000, DecibelsShown = 80;
    const int SpectrumSize = 4096, ShortestWindow = 768;

    static readonly SKColor waveColor = new(250, 200, 90), ground = new(20, 24, 40), dots = new(90, 90, 110);
    static readonly Vector3[] heat = [new(0, 0, 0), new(20, 0, 100), new(150, 25, 200), new(255, 150, 90), new(255, 255, 255)];

    public static SKImage Draw(Stereo sound, int width, int height)
    {
        float peak = sound.Peak;
        float[] mono = [.. sound.Interleave().Chunk(2).Select(frame => (frame[0] + frame[1]) / 2 / peak)];
        // Three columns' worth of samples, so neighbouring windows overlap: 480000 samples over
        // 1000 columns give 1440. It must not exceed SpectrumSize, the number of bins.
        int waveHeight = height / 5, window = Math.Clamp(3 * mono.Length / width, ShortestWindow, SpectrumSize);
        var pixels = new SKColor[width * height];
        Parallel.For(0, width, x =>
        {
            // Multiplying as long avoids overflow. Each column ends where the next begins, so no
            // sample is skipped.
            int from = (int)((long)x * mono.Length / width), to = (int)((x + 1L) * mono.Length / width);
            var column = Wave(mono[from..to], waveHeight).Concat(Spectrum(mono, from, window, height - waveHeight, dotted: x % 6 == 0));
            foreach (var (y, color) in column.Index()) pixels[y * width + x] = color;
        });
        using var picture = new SKBitmap(width, height) { Pixels = pixels };
        return SKImage.FromBitmap(picture);
    }

    static IEnumerable<SKColor> Wave(float[] samples, int height)
    {
        int Row(float sample) => (int)((1 - sample) / 2 * (height - 1));
        // The added 0 ties the bar to the middle line and covers a column without samples.
        int top = Row(samples.Append(0).Max()), bottom = Row(samples.Append(0).Min());
        return Enumerable.Range(0, height).Select(y => y >= top && y <= bottom ? waveColor : ground);
    }

    static IEnumerable<SKColor> Spectrum(float[] samples, int middle, int window, int height, bool dotted)
    {
        var bins = new Complex[SpectrumSize];
        // Samples beyond either end count as 0. The weights fade out at both edges and average 1,
        // so with the factor 2 / window a full sine comes out near 1.
        for (int i = 0, at = middle - window / 2; i < window; i++, at++)
            bins[i] = at >= 0 && at < samples.Length ? samples[at] * (1 - Math.Cos(Math.Tau * (i + .5) / window)) * 2 / window : 0;
        Transform(bins);

        // Pitch falls by equal ratios from 16000 Hz at the top to 60 at the bottom; halfway down
        // it is about 980.
        double Hertz(int y) => HighestHertz * Math.Pow(LowestHertz / HighestHertz, y / (double)height);
        int Bin(int y) => (int)Math.Round(Hertz(y) * SpectrumSize / Units.Rate);
        for (int y = 0; y < height; y++)
        {
            bool crossesDecade = (int)Math.Log10(Hertz(y)) != (int)Math.Log10(Hertz(y + 1));
            // The range includes the bins at both edges of the row, so it is never empty, even
            // where several low rows share a bin. The strongest bin wins.
            yield return dotted && crossesDecade ? dots : Heat(bins[Bin(y + 1)..(Bin(y) + 1)].Max(bin => bin.Magnitude));
        }
    }

    static SKColor Heat(double height)
    {
        // Minus 40 decibels gives .5 * 4 = 2, the third colour. The limit of .999 keeps the next
        // index inside the table.
        float place = (float)Math.Clamp(1 + Units.Decibels(height) / DecibelsShown, 0, .999) * (heat.Length - 1);
        var color = Vector3.Lerp(heat[(int)place], heat[(int)place + 1], place % 1);
        return new((byte)color.X, (byte)color.Y, (byte)color.Z);
    }

    /// <summary>The fast Fourier transform, in place, of a power of two values.</summary>
    static void Transform(Complex[] values)
    {
        // Puts the values in bit-reversed order, which the joining below needs. With eight values,
        // 1 trades places with 4 and 3 with 6; the comparison makes each pair swap once.
        for (int i = 1, mirrored = 0; i < values.Length; i++)
        {
            int bit = values.Length / 2;
            for (; (mirrored & bit) != 0; bit /= 2) mirrored ^= bit;
            mirrored ^= bit;
            if (i < mirrored) (values[i], values[mirrored]) = (values[mirrored], values[i]);
        }
        // Joins neighbouring transforms of length half into ones of twice that length, until one
        // covers all the values.
        for (int half = 1; half < values.Length; half *= 2)
        {
            Complex step = Complex.FromPolarCoordinates(1, -Math.PI / half), turn = 1;
            for (int first = 0; first < half; first++, turn *= step)
            {
                for (int i = first; i < values.Length; i += 2 * half)
                    (values[i], values[i + half]) = (values[i] + turn * values[i + half], values[i] - turn * values[i + half]);
            }
        }
    }
}

using System.Runtime.CompilerServices;

namespace Lampshore.ContentCompiler.Sounds;

enum FilterKind { LowPass, HighPass, BandPass, Notch, Peak }

/// <summary>A state-variable filter of two poles, which stays calm while its frequency moves.</summary>
struct Filter
{
    /// <summary>The narrowness at which a low or high pass has no bump.</summary>
    public const double Flat = .7;

    double bandState, lowState, a1, a2, a3, ofInput, ofBand, ofLow;

    public Filter(FilterKind kind, double hertz, double narrowness = Flat, double decibels = 0) => Tune(kind, hertz, narrowness, decibels);

    /// <param name="decibels">The height of a peak.</param>
    public void Tune(FilterKind kind, double hertz, double narrowness, double decibels = 0)
    {
        double height = kind == FilterKind.Peak ? Units.Gain(decibels / 2) : 1, damping = 1 / (narrowness * height);
        double g = Math.Tan(Math.PI * Math.Clamp(hertz, 15, 20500) / Units.Rate);
        a1 = 1 / (1 + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
        (ofInput, ofBand, ofLow) = kind switch
        {
            FilterKind.LowPass => (0, 0, 1),
            FilterKind.HighPass => (1, -damping, -1),
            FilterKind.BandPass => (0, damping, 0),
            FilterKind.Notch => (1, -damping, 0),
            _ => (1d, damping * (height * height - 1), 0d),
        };
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public double Next(double input)
    {
        double rest = input + Units.Dust - lowState, band = a1 * bandState + a2 * rest, low = lowState + a2 * bandState + a3 * rest;
        bandState = 2 * band - bandState;
        lowState = 2 * low - lowState;
        return ofInput * input + ofBand * band + ofLow * low;
    }

    public void Apply(Span<float> samples)
    {
        var local = this; // in registers, twice as fast
        foreach (ref float sample in samples) sample = (float)local.Next(sample);
        this = local;
    }
}

/*
 * Keeps a sound as two arrays of equal length, of which the first Frames entries are in use and
 * the rest stay zero. Adding goes through the setter of Frames, which makes room, and then mixes
 * into the spans Left and Right. Those spans point into the present arrays, so take them anew
 * after anything that may lengthen the sound.
 */
using Lampshore.Engine.Audio;

namespace Lampshore.ContentCompiler.Sounds;

delegate void ChannelWork(Span<float> channel);

/// <summary>A stretch of sound for two ears, which grows with what is added to it.</summary>
public sealed class Stereo(int capacity = 0)
{
    float[] left = new float[capacity], right = new float[capacity];

    /// <summary>Setting it cuts the sound off, or lengthens it with silence.</summary>
    public int Frames
    {
        get;
        set
        {
            // Runs while the field still holds the old length, so that Each reaches the part cut
            // off; zeroing it is what makes a later lengthening silent.
            if (value < field) Each(channel => channel[value..].Clear());
            if (value > left.Length)
            {
                // At least doubling keeps many small additions cheap: from 100 frames, a need for
                // 150 makes room for 200.
                Array.Resize(ref left, Math.Max(value, 2 * left.Length));
                Array.Resize(ref right, left.Length);
            }
            field = value;
        }
    }

    public double Seconds => Units.Seconds(Frames);

    public Span<float> Left => left.AsSpan(0, Frames);

    public Span<float> Right => right.AsSpan(0, Frames);

    public float Peak => Math.Max(Samples.Peak(Left), Samples.Peak(Right));

    /// <summary>What the game will play of a take.</summary>
    public static Stereo Decode(Take take)
    {
        short[] samples = TakeReader.ReadAll(take);
        var sound = new Stereo { Frames = take.Frames };
        for (int i = 0; i < take.Frames; i++)
            (sound.left[i], sound.right[i]) = (samples[2 * i] * TakeReader.SampleScale, samples[2 * i + 1] * TakeReader.SampleScale);
        return sound;
    }

    /// <summary>The larger of both ears' swings in one frame.</summary>
    public float Height(int frame) => Math.Max(Math.Abs(left[frame]), Math.Abs(right[frame]));

    /// <param name="pan">-1 is left, 1 right; the power stays the same.</param>
    public void Add(ReadOnlySpan<float> toLeft, ReadOnlySpan<float> toRight, int at, double gain = 1, double pan = 0)
    {
        // Must come before Left and Right are taken, since growing replaces the arrays. Only the
        // left input is measured, so the right one must not be longer.
        Frames = Math.Max(Frames, at + toLeft.Length);
        // In the middle both shares are .707, which the root of 2 below brings back to 1; at pan 1
        // the left gets 0 and the right 1.414.
        var (rightShare, leftShare) = Math.SinCos((pan + 1) * Math.PI / 4);
        Left[at..].Add(toLeft, gain * leftShare * Math.Sqrt(2));
        Right[at..].Add(toRight, gain * rightShare * Math.Sqrt(2));
    }

    public void Add(Stereo other, double gain) => Add(other.Left, other.Right, at: 0, gain);

    public Stereo Copy(int from, int to)
    {
        var copy = new Stereo();
        copy.Add(Left[from..to], Right[from..to], at: 0);
        return copy;
    }

    public void Scale(double gain) => Each(channel => channel.Scale(gain));

    public float[] Interleave()
    {
        float[] both = new float[2 * Frames];
        for (int i = 0; i < Frames; i++) (both[2 * i], both[2 * i + 1]) = (left[i], right[i]);
        return both;
    }

    internal void Apply(Filter filter)
    {
        // The filter is a struct, so these are copies: each ear keeps its own state, and the
        // caller's filter does not move on.
        Filter forLeft = filter, forRight = filter;
        for (int i = 0; i < Frames; i++) (left[i], right[i]) = ((float)forLeft.Next(left[i]), (float)forRight.Next(right[i]));
    }

    internal void Each(ChannelWork work)
    {
        work(Left);
        work(Right);
    }
}

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>
/// A value as it is written. It may move: "800>200" glides over the sound's length, "200>900@.1>300" passes 900 at 0.1 s.
/// Points may be notes ("D5") or multiples of the played pitch ("3x"); "~.05" at the end spreads each playing by so much.
/// </summary>
sealed class Contour
{
    readonly (double Value, bool OfPitch, double? At)[] points;
    readonly double spread;

    public Contour(string text, DataLine line)
    {
        string[] halves = text.Split('~', 2);
        spread = halves.Length > 1 ? line.Number(halves[1]) : 0;
        points = Array.ConvertAll(halves[0].Split('>'), point =>
        {
            string[] parts = point.Split('@', 2);
            bool ofPitch = parts[0].EndsWith('x');
            double value = Units.Key(parts[0]) is { } key ? Units.Hertz(key) : line.Number(parts[0].TrimEnd('x'));
            return (value, ofPitch, parts.Length > 1 ? line.Number(parts[1]) : (double?)null);
        });
    }

    public bool Moves => points.Length > 1;

    public bool IsPositive => points.All(point => point.Value > 0) && Math.Abs(spread) < 1;

    /// <summary>The value at the start of one playing.</summary>
    public double Start(double hertz, Dice dice) => Draw(seconds: 1, hertz, dice).At(0);

    /// <summary>The course of one playing. Points without a time share the time between their neighbours evenly.</summary>
    public Curve Draw(double seconds, double hertz, Dice dice)
    {
        double factor = spread == 0 ? 1 : dice.Spread(spread);
        double[] times = new double[points.Length];
        times[0] = points[0].At ?? 0;
        for (int i = 1; i < points.Length; i++)
        {
            int next = i;
            while (points[next].At == null && next < points.Length - 1) next++;
            times[i] = times[i - 1] + ((points[next].At ?? seconds) - times[i - 1]) / (next - i + 1);
        }
        return new(times, Array.ConvertAll(points, point => factor * point.Value * (point.OfPitch ? hertz : 1)));
    }
}

/// <summary>Values at times. Between two positive ones it glides by ratio, as the ear hears pitch.</summary>
readonly record struct Curve(double[] Times, double[] Values)
{
    public double At(double time)
    {
        int next = 0;
        while (next < Times.Length && Times[next] <= time) next++;
        if (next == 0 || next == Times.Length) return next == 0 ? Values[0] : Values[^1];
        double from = Values[next - 1], to = Values[next], part = (time - Times[next - 1]) / (Times[next] - Times[next - 1]);
        return from > 0 && to > 0 ? from * Math.Pow(to / from, part) : from + (to - from) * part;
    }
}

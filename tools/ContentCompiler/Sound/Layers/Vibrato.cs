namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A swaying of the pitch, which sets in gently after a delay.</summary>
readonly record struct Vibrato(double Hertz, double Cents, double Delay, double StartTurn = 0)
{
    const double OneCent = .000578, SwellPerSecond = 3.5;

    public static Vibrato Read(Options options) => (options.Text("vib") is { } text ? options.Line.Numbers(text) : []) switch
    {
        [] => default,
        [var hertz, var cents] => new(hertz, cents, 0),
        [var hertz, var cents, var delay] => new(hertz, cents, delay),
        _ => throw options.Line.Error("expected 'vib hertz,cents' or 'vib hertz,cents,delay'"),
    };

    /// <summary>The same, as one more player would do it.</summary>
    public Vibrato Vary(Dice dice) => new(Hertz * dice.Spread(.08), Cents * dice.Spread(.2), Delay, dice.Next());

    /// <summary>The factor on the pitch.</summary>
    public double At(double time) => Cents == 0 || time <= Delay
        ? 1
        : 1 + OneCent * Cents * Math.Min(1, (time - Delay) * SwellPerSecond) * Wavetable.Sin(StartTurn + Hertz * (time - Delay));
}

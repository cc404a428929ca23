namespace Lampshore.ContentCompiler.Sounds;

/// <summary>What a line of a sound plays: a source with its treatment, or an instrument of the band.</summary>
interface IPlayable
{
    void Play(Stereo into, Spot spot, Stroke stroke, Dice dice);
}

/// <summary>When, how strongly and where between the ears something is added to a sound.</summary>
readonly record struct Spot(double At, double Gain = 1, double Pan = 0);

/// <summary>How one note is played.</summary>
/// <param name="Hertz">None leaves the pitch to the line.</param>
/// <param name="Loud">0 to 1; soft notes are also darker.</param>
/// <param name="Held">Seconds until it is let go; 0 leaves that to the line.</param>
/// <param name="Slur">Half steps to the note from which this one is drawn over without a new start.</param>
/// <param name="Glide">The course of the pitch, where it moves.</param>
readonly record struct Stroke(double? Hertz, double Loud = 1, double Held = 0, double Slur = 0, Contour? Glide = null);

/*
 * Finds the compiled sounds that match the given parts, prints a row of measures for each and
 * paints them on one PNG, 1920 pixels wide. Run goes through the sounds once: it decodes the first
 * take, hands it to Measures for the row, then draws it into its cell of the grid. Further takes
 * show up just as a number in the "takes" column.
 */
using Lampshore.ContentCompiler.Sounds;
using Lampshore.Engine.Audio;
using SkiaSharp;

namespace Lampshore.Pictures;

sealed class SoundsCommand : Command
{
    const int SheetWidth = 1920, CaptionHeight = 20, Gap = 4;

    public override string Usage => "sounds OUT.png PART... [--columns N]";
    public override string Summary =>
        "Wave and spectrogram of the sounds whose names contain a PART (\"ui/\", \"bgm/\"); prints their measures.";

    public override void Run(Arguments arguments)
    {
        var sounds = CompiledSounds.Find([arguments.Word(1), .. arguments.Words[2..]]);
        // Ten sounds give ceil(3.16 * 0.8) = 3 columns: cells 640 wide and, since half of that is
        // over the limit, 300 high, in 4 rows.
        int columns = Math.Clamp((int)arguments.Number("columns", MathF.Ceiling(MathF.Sqrt(sounds.Length) * .8f)), 1, 12);
        var cell = new SKSizeI(SheetWidth / columns, Math.Clamp(SheetWidth / columns / 2, 170, 300));
        using var sheet = new SKBitmap(SheetWidth, (sounds.Length + columns - 1) / columns * cell.Height);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.Default, 15);
        using var white = new SKPaint { Color = SKColors.White };
        canvas.Clear(SKColors.Black);

        Console.WriteLine($"{"",-44} takes seconds loudness   peak  loss on small speakers");
        foreach (var (index, (address, takes)) in sounds.Index())
        {
            var sound = Stereo.Decode(takes[0]);
            Console.WriteLine($"{address,-44} {Measures(takes, sound)}");
            int x = index % columns * cell.Width, y = index / columns * cell.Height;
            using var picture = SoundPicture.Draw(sound, cell.Width - Gap, cell.Height - CaptionHeight - Gap);
            canvas.DrawImage(picture, x, y + CaptionHeight, SKSamplingOptions.Default);
            // The caption leaves out what stands before the first slash, so the address must have
            // one.
            string caption = $"{address.Split('/', 2)[1]}  {sound.Seconds:0.00} s";
            canvas.DrawText(caption, x + Gap, y + CaptionHeight - Gap, SKTextAlign.Left, font, white);
        }
        sheet.SavePng(arguments.Word(0));
    }

    static string Measures(Take[] takes, Stereo sound)
    {
        // Looped takes are measured differently from the rest, so compare loudness within one
        // kind.
        double loudness = takes[0].LoopStart > 0 ? Meter.Integrated(sound) : Meter.Punch(sound);
        double peak = Meter.TruePeak(sound), loss = Meter.SmallSpeakerLoss(sound);
        return $"{takes.Length,5} {sound.Seconds,7:0.00} {loudness,8:0.0} {peak,6:0.0} {loss,5:0.0}";
    }
}

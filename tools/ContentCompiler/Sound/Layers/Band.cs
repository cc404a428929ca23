/*
 * Keeps instruments under the first word of their line, which must be unique; Find answers null so
 * that a layer can word its own error, while Pick throws.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>The instruments that tracks and effects share.</summary>
sealed class Band
{
    readonly Dictionary<string, Instrument> instruments = [];

    public void Add(DataLine line)
    {
        if (!instruments.TryAdd(line.Word(0), new(line))) throw line.Error($"there is an instrument '{line.Word(0)}' already");
    }

    public Instrument? Find(string name) => instruments.GetValueOrDefault(name);

    public Instrument Pick(string name, DataLine line) => instruments.Pick(name, "instrument", line);
}

/*
 * Turns the sound book into packed files. Run reads the book, checks the addresses the game asks
 * for, then fetches each piece through the cache on several threads and writes it out. Pruning the
 * cache comes last, when the pieces of this build are in place.
 */
using System.Collections.Concurrent;
using Lampshore.Engine.Audio;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Synthesises, checks and packs every effect, ambience and track.</summary>
sealed class SoundStep : Step
{
    public const string CacheFolder = ".cache/sound";

    /// <summary>A track in the making takes about 600 MB.</summary>
    const int MegabytesPerWorker = 600;

    /// <summary>
    /// These paths are inputs of the step and also part of each cached file's name, so a change in
    /// any of them recompiles all pieces.
    /// </summary>
    static readonly string[] code =
        ["tools/ContentCompiler/Sound", "src/Engine/Audio/Take.cs", "src/Engine/Audio/SoundFile.cs"];

    public override string Name => "sound";
    public override string[] Inputs => [.. SoundBook.Folders.Select(folder => $"content/{folder}"), .. code];
    public override string[] Outputs => [Sound.EffectsFolder, Sound.MusicFolder, Sound.AmbienceFolder];

    public override void Run(Build build)
    {
        var book = new SoundBook(build);
        // Faulty pieces are missing from the book, so going on would let KeepOnly delete their
        // cached files.
        if (build.Errors.Count > 0) return;
        foreach (var line in book.Asked) build.Try(() => CheckAsked(line, book));

        var cache = new SoundCache(Path.Join(build.Output.Root, CacheFolder), ReadCode(build));
        // With 4000 MB this allows 6 workers, or fewer on a machine with fewer processors; below
        // 600 MB it still allows one.
        var workers = new ParallelOptions
        {
            MaxDegreeOfParallelism = Math.Clamp(Runtime.MemoryMegabytes / MegabytesPerWorker, 1, Environment.ProcessorCount),
        };

        // One at a time and the long ones first, so that no core is left alone with a track at the end.
        Parallel.ForEach(Partitioner.Create(book.Pieces.Values, EnumerablePartitionerOptions.NoBuffering), workers,
            piece => build.Try(() => build.Write(piece.Address + SoundFile.Extension, cache.Get(piece))));
        cache.KeepOnly(book.Pieces.Values);
    }

    static void CheckAsked(DataLine line, SoundBook book)
    {
        // The first word is a prefix to each later name: "a/ b c" asks for a/b and a/c, whatever
        // their case. All missing ones are gathered into one error.
        string[] missing = [.. line.Words.Skip(1).Select(name => line.Words[0] + name).Where(address => !book.Pieces.ContainsKey(address))];
        if (missing.Length > 0) throw line.Error($"the game asks for what is not written: {string.Join(' ', missing)}");
    }

    static string ReadCode(Build build)
    {
        var root = new ContentFolder(build.Repository);
        return string.Concat(code.SelectMany(path => root.List(path).Append(path)).Select(root.ReadText));
    }
}

namespace Lampshore.Engine.Audio;

/// <summary>An effect with all its takes, decoded whole on the decoder's thread. It can be heard as soon as one of them is there.</summary>
sealed class Clip(string path)
{
    volatile short[][]? takes;
    int lastTake = -1;

    /// <summary>0 until something is decoded.</summary>
    public long Bytes { get; private set; }

    public bool HasSeveralTakes => takes is { Length: > 1 };

    public void Decode()
    {
        SoundFile.TryDecode(path, () =>
        {
            var written = SoundFile.Load(path);
            Random.Shared.Shuffle(written); // or the first playing would always be the same
            foreach (var take in written) Add(TakeReader.ReadAll(take));
        });
        if (takes == null) Add([]);
    }

    /// <summary>Any take but the last one given; none until one is decoded. That of a damaged file is empty.</summary>
    public short[]? NextTake(Random random)
    {
        if (takes is not { } all) return null;
        lastTake = lastTake < 0 || all.Length == 1 ? random.Next(all.Length) : (lastTake + random.Next(1, all.Length)) % all.Length;
        return all[lastTake];
    }

    void Add(short[] take)
    {
        Bytes += take.Length * sizeof(short);
        takes = [.. takes ?? [], take];
    }
}

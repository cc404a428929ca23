namespace Lampshore.Engine.Audio;

/// <summary>An effect with all its takes, decoded whole on the decoder's thread.</summary>
sealed class Clip(string path)
{
    volatile short[][]? takes;
    int lastTake = -1;

    /// <summary>0 until it is decoded.</summary>
    public long Bytes { get; private set; }

    public void Decode()
    {
        short[][] decoded = [[]];
        SoundFile.TryDecode(path, () => decoded = Array.ConvertAll(SoundFile.Load(path), TakeReader.ReadAll));
        Bytes = decoded.Sum(take => (long)take.Length * sizeof(short));
        takes = decoded;
    }

    /// <summary>Any take but the last one given; none until it is decoded. That of a damaged file is empty.</summary>
    public short[]? NextTake(Random random)
    {
        if (takes is not { } all) return null;
        lastTake = lastTake < 0 || all.Length == 1 ? random.Next(all.Length) : (lastTake + random.Next(1, all.Length)) % all.Length;
        return all[lastTake];
    }
}

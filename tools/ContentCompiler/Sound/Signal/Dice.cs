namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Random numbers that are the same at every build, because they are seeded by a name.</summary>
sealed class Dice
{
    const ulong HashStart = 14695981039346656037, HashPrime = 1099511628211, Golden = 0x9E3779B97F4A7C15;

    ulong state;

    public Dice(string name, int number = 0)
        : this((name.Aggregate(HashStart, (hash, c) => (hash ^ c) * HashPrime) ^ (ulong)number) * HashPrime)
    {
    }

    Dice(ulong seed)
    {
        state = seed | 1;
        for (int i = 0; i < 4; i++) Next();
    }

    /// <summary>Dice for one part of a sound, so that how often that part throws changes no other.</summary>
    public Dice Fork() => new(state * Golden + (ulong)(Next() * 1e9f));

    /// <summary>0 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 7;
        state ^= state << 17;
        return (int)(state >> 40) * (1f / (1 << 24));
    }

    /// <summary>-1 to 1.</summary>
    public float Signed() => Next() * 2 - 1;

    /// <summary>A factor within <paramref name="part"/> of 1.</summary>
    public double Spread(double part) => 1 + part * Signed();

    /// <summary>Around 0 and mostly within -1 and 1, as people miss a beat.</summary>
    public float Near() => (Signed() + Signed() + Signed()) * .6f;
}

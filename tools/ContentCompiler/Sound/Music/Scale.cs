namespace Lampshore.ContentCompiler.Sounds;

/// <summary>The seven notes of a major or minor key.</summary>
sealed class Scale
{
    static readonly int[] major = [0, 2, 4, 5, 7, 9, 11], minor = [0, 2, 3, 5, 7, 8, 10];

    readonly int[] tones;

    /// <param name="name">"G", "Bm".</param>
    public Scale(string name, DataLine line)
    {
        int tonic = Chord.Parse(name, line).Root;
        tones = Array.ConvertAll(name.EndsWith('m') ? minor : major, step => (tonic + step) % 12);
    }

    /// <summary>The key so many steps of the scale above, or below.</summary>
    public int Step(int key, int steps)
    {
        for (int left = Math.Abs(steps); left > 0;)
        {
            key += Math.Sign(steps);
            if (tones.Contains(key % 12)) left--;
        }
        return key;
    }
}

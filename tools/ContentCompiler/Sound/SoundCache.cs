using System.Security.Cryptography;
using System.Text;
using Lampshore.Engine.Audio;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Finished files by the hash of all that made them, so that changing one sound synthesises only that one.</summary>
/// <param name="code">The synthesiser's source text.</param>
sealed class SoundCache(string folder, string code)
{
    readonly string codeHash = Hash(code);

    /// <summary>The piece's file; it is compiled unless a whole one is kept. Safe on any thread.</summary>
    public byte[] Get(Piece piece)
    {
        string file = FileOf(piece);
        if (File.Exists(file) && File.ReadAllBytes(file) is var kept && SoundFile.IsWhole(kept)) return kept;
        byte[] bytes = piece.Compile();
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(file, bytes);
        return bytes;
    }

    public void KeepOnly(IEnumerable<Piece> pieces)
    {
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.GetFiles(folder).Except(pieces.Select(FileOf))) File.Delete(file);
    }

    static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    string FileOf(Piece piece) => Path.Join(folder, Hash(codeHash + piece.Essence));
}

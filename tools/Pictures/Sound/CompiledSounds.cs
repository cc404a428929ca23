using Lampshore.Engine.Audio;

namespace Lampshore.Pictures;

/// <summary>The sounds as the game gets them, packed and unpacked again.</summary>
static class CompiledSounds
{
    /// <summary>Those whose address ("sound/ui/cant", "bgm/title") contains one of the parts.</summary>
    public static (string Address, Take[] Takes)[] Find(string[] parts)
    {
        string[] addresses = [.. new[] { Sound.EffectsFolder, Sound.AmbienceFolder, Sound.MusicFolder }
            .SelectMany(folder => Resources.Folder.List(folder, "*" + SoundFile.Extension))
            .Select(path => path[..^SoundFile.Extension.Length])
            .Where(address => parts.Any(part => address.Contains(part, StringComparison.OrdinalIgnoreCase)))];
        if (addresses.Length == 0) throw new UsageException("No sound has such a name");
        return Array.ConvertAll(addresses, address =>
            (address, SoundFile.Unpack(Resources.Folder.ReadBytes(address + SoundFile.Extension)!)));
    }
}

using Lampshore.Game;

namespace Lampshore.Tools;

static class UserFolders
{
    public static string SaveIn(string userFolder) => Path.Join(userFolder, "kobr", SaveData.FileName);

    /// <summary>Makes one folder what the other is at this moment: just what a kill would leave, but for the empty lock.</summary>
    public static void Copy(string from, string to)
    {
        if (Directory.Exists(to)) Directory.Delete(to, recursive: true);
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith(".lock")))
        {
            string copy = Path.Join(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}

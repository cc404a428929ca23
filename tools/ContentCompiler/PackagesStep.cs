namespace Lampshore.ContentCompiler;

/// <summary>Fetches the icon and font packages that package.json names.</summary>
sealed class PackagesStep : Step
{
    public override string Name => "packages";
    public override string[] Inputs => ["package-lock.json"];

    public override void Run(Build build) => Fetch(build);

    /// <summary>The folder of a package, fetched again if somebody has tidied it away.</summary>
    public static string Folder(Build build, string package)
    {
        string folder = Path.Join(build.Repository, "node_modules", package);
        lock (typeof(PackagesStep))
        {
            if (!Directory.Exists(folder)) Fetch(build);
        }
        return folder;
    }

    static void Fetch(Build build) => build.RunNode("npm", "ci", "--ignore-scripts", "--prefer-offline", "--loglevel=error");
}

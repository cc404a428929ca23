namespace Lampshore.Tests.Save;

/// <summary>The process that <see cref="KillTests"/> kills: it lives the scripted life and reports each step that has returned.</summary>
static class KilledProgram
{
    public const string Ready = "ready";

    const int WarmUpSteps = 60;

    /// <param name="args">A folder of its own, and the folder of the save.</param>
    static void Main(string[] args)
    {
        Log.ToConsole = false;
        using var host = new HeadlessHost(args[0]);
        ScriptedLife.LoadTables();

        // Otherwise nearly every kill would fall into the compiling of the code and not into its work.
        ScriptedLife.Open(args[0], 0);
        ScriptedLife.Play(0, WarmUpSteps);
        GameManager.savedata.Dispose();

        if (!int.TryParse(Console.ReadLine(), out int first)) return;
        Console.WriteLine(Ready);
        ScriptedLife.Open(args[1], first);
        for (int step = first; step < first + KillTests.LongestLife; step++)
        {
            ScriptedLife.Play(step, step + 1);
            Console.WriteLine(step);
        }
        Console.ReadLine();
    }
}

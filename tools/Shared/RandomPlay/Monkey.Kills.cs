namespace Lampshore.Tools;

// A kill falls just before one of the save's SQL statements, or between two frames: the files are copied as they are then. The frame runs
// to its end, to learn what the whole action would have done. Then the copy takes the files' place, and the game has to go on from it.
sealed partial class Monkey
{
    /// <summary>A commit has about four statements.</summary>
    const int MostStatementsToLive = 16;

    int statementsToLive, commitsWhenAimed, killed;
    Corpse? corpse;

    void AimKill()
    {
        if (corpse != null) return;
        if (statementsToLive == 0) statementsToLive = random.Next(MostStatementsToLive) + 1;
        else if (commitsWhenAimed < watch.Commits && random.OneIn(4)) Die([watch.State]); // in the show that follows a commit
        commitsWhenAimed = watch.Commits;
    }

    void CountDownToKill(string statement)
    {
        if (statementsToLive == 1) Die(watch.StatesOfThisFrame);
        else if (statementsToLive > 1) statementsToLive--;
    }

    void Die(List<SaveState> wholeStates)
    {
        statementsToLive = 0;
        corpse = new(Directory.CreateTempSubdirectory("lampshore-").FullName, wholeStates);
        UserFolders.Copy(host.UserFolder, corpse.Folder);
        Remember("killed");
    }

    void Revive()
    {
        var (folder, whole) = corpse!;
        corpse = null;
        killed++;
        tally.Add("kills");
        var left = SaveState.InFolder(folder);
        int match = whole.FindLastIndex(state => !state.Differences(left).Any());
        if (match < 0)
        {
            Report($"a kill has left half an action: {string.Join(", ", left.Differences(whole[0]))} "
                + $"without {string.Join(", ", left.Differences(whole[^1]))}");
        }
        tally.Add(match == whole.Count - 1 ? "kills after an action" : "kills that undid an action");

        Reopen(folder);
        Directory.Delete(folder, recursive: true);
        Launch();
    }

    sealed record Corpse(string Folder, List<SaveState> WholeStates);
}

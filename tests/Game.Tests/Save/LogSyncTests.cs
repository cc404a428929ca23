/*
 * Checks that requests return while a sync is running and are then served together, and that a
 * lost log file leads to one notice.
 */
namespace Lampshore.Tests.Save;

/// <summary>The way from a commit onto the disk.</summary>
public sealed class LogSyncTests : SaveTest
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    [Fact]
    public void Commits_made_during_a_sync_do_not_wait_for_it_and_share_the_next()
    {
        using ManualResetEventSlim begun = new(), diskReady = new();
        int syncs = 0;
        using (var sync = new LogSync(SlowDisk))
        {
            sync.Request();
            Assert.True(begun.Wait(patience));
            for (int commit = 0; commit < 3; commit++) sync.Request();
            Assert.Equal(0, syncs);
            diskReady.Set();
        }
        // One sync for the first request and one shared by the three made meanwhile. Leaving the
        // using block waits for both, so the count is final.
        Assert.Equal(2, syncs);

        void SlowDisk()
        {
            begun.Set();
            diskReady.Wait(patience);
            syncs++;
        }
    }

    [Fact]
    public void A_log_that_does_not_reach_the_disk_is_told_to_the_player()
    {
        if (OperatingSystem.IsWindows()) return; // an open file cannot be taken away there
        File.Delete(SavePath + "-wal");

        // Syncs run in the background, so commits are repeated until one has failed visibly.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Save.AddCoin(1);
            return Notices.Count > 0;
        }, patience));

        Save.Dispose();
        Assert.Equal([SaveTexts.WriteFailed], Notices);
        Assert.NotEmpty(TakeLog());
    }
}

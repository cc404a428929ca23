using System.Collections;

namespace Lampshore.Game;

// Automatic sending. The workers touch nothing but the list of players, the settings, the client and the queue of log lines.
public sealed partial class PhpTestPanel
{
    const int Workers = 2, Percent = 100;

    static readonly TimeSpan betweenRounds = TimeSpan.FromSeconds(1);

    /// <summary>The players of a round; and in percent, how many of them pay and how many have logged in before.</summary>
    public volatile int autosendcount = 1, randompay, randomold;

    /// <summary>Locked while it is changed or copied.</summary>
    readonly List<SimPlayer> simplayerlist = [];

    readonly List<Thread> threadlist = [];
    readonly ManualResetEventSlim stop = new();

    public bool auto => threadlist.Count > 0;

    /// <summary>A copy, in the order of their making.</summary>
    public List<SimPlayer> Players
    {
        get
        {
            lock (simplayerlist) return [.. simplayerlist];
        }
    }

    /// <summary>The players of one round: so many old ones, then new ones, and where those are too few everybody else.</summary>
    public List<SimPlayer> randplayer()
    {
        SimPlayer[] all = [.. Players];
        int need = Math.Max(autosendcount, 0);
        if (all.Length < need) return [.. all];

        int old = (int)Math.Ceiling((double)need * randomold / Percent);
        Log($"出老玩家{old}||需要:{need}||所有:{all.Length}", se: false);
        Random.Shared.Shuffle(all);
        var byAge = all.ToLookup(player => player.oldplayer);
        List<SimPlayer> round = [.. byAge[true].Take(old)];
        round.AddRange(byAge[false].Take(need - round.Count));
        return round.Count < need ? [.. round.Union(all)] : round;
    }

    /// <summary>Sends one round, on the caller's thread.</summary>
    public void thread()
    {
        foreach (var player in randplayer().TakeWhile(_ => !stop.IsSet))
        {
            player.user_login();
            if (Random.Shared.Next(Percent) < randompay) player.pay_success();
        }
    }

    /// <summary>Hands out the players of one round, one in each fixed step. No button starts it.</summary>
    public IEnumerator autoSendMessage(Action<SimPlayer> action)
    {
        foreach (var player in randplayer())
        {
            action(player);
            yield return Wait.FixedStep;
        }
    }

    void SwitchAuto()
    {
        if (auto) StopWorkers();
        else StartWorkers();
        Refresh();
    }

    void StartWorkers()
    {
        for (int left = Workers; left > 0; left--) threadlist.Add(new(threadupdate) { IsBackground = true });
        threadlist.ForEach(worker => worker.Start());
    }

    /// <summary>A worker never waits for the network, so it ends after the player that it is at.</summary>
    void StopWorkers()
    {
        stop.Set();
        threadlist.ForEach(worker => worker.Join());
        threadlist.Clear();
        stop.Reset();
    }

    void threadupdate()
    {
        do Guard.Run(thread);
        while (!stop.Wait(betweenRounds));
    }
}

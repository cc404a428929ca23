using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Lampshore.Tests.Shards", "Lampshore.Game.Tests")]

namespace Lampshore.Tests;

/// <summary>The engine is one world a process, so ./test starts several. With SHARD=1/4 this one runs every fourth class.</summary>
public sealed class Shards : ITestCollectionOrderer
{
    /// <summary>The slowest classes, the longest last. They are dealt out first, so that no process gets two of the longest.</summary>
    static readonly string[] slowest =
    [
        "LifeTests", "CloudSaveTests", "RandomHandsTests", "CardScreenTests", "KillTests", "TowerRunTests",
        "TitleLoginTests", "SummonLessonTests", "MonkeyTests", "BadServerTests", "InterruptedFirstHourTests", "FirstHourTests",
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections)
    {
        int[] shard = [.. (Environment.GetEnvironmentVariable("SHARD") ?? "1/1").Split('/').Select(int.Parse)];
        return testCollections.OrderByDescending(one => Array.FindIndex(slowest, name => one.DisplayName.EndsWith('.' + name)))
            .ThenBy(one => one.DisplayName, StringComparer.Ordinal)
            .Where((_, place) => place % shard[1] == shard[0] - 1);
    }
}

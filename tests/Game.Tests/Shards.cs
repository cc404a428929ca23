using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Lampshore.Tests.Shards", "Lampshore.Game.Tests")]

namespace Lampshore.Tests;

/// <summary>The engine is one world a process, so ./test starts several. With SHARD=1/4 this one runs every fourth class.</summary>
public sealed class Shards : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections)
    {
        int[] shard = [.. (Environment.GetEnvironmentVariable("SHARD") ?? "1/1").Split('/').Select(int.Parse)];
        return testCollections.OrderBy(one => one.DisplayName, StringComparer.Ordinal)
            .Where((_, place) => place % shard[1] == shard[0] - 1);
    }
}

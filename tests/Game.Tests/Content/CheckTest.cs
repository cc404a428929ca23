using Lampshore.ContentCompiler;
using Lampshore.ContentCompiler.Data;

namespace Lampshore.Tests.Content;

/// <summary>One wrong cell in the real tables, and the check that must notice it.</summary>
public abstract class CheckTest : EngineTest
{
    protected void AssertRefused(Type check, string table, string key, int id, string column, string cell, string problem)
    {
        var build = new Build(Build.FindRepository(), Host.UserFolder);
        var tables = new Tables(build);
        tables[table].First(row => row.Int(key) == id).Set(column, cell);

        build.Try(() => ((Check)Activator.CreateInstance(check)!).Run(tables));
        Assert.Contains(build.Errors, error => error.Problem.Contains(problem));
    }
}

namespace Lampshore.Tests.Core;

public class PrecompilerTests
{
    static bool hasRun;

    /// <summary>The game's static constructors subscribe to events and must stay on the main thread.</summary>
    [Fact]
    public void CompilingAheadRunsNothingAndLeavesOutWhatCannotBeCompiled()
    {
        Precompiler.Compile([typeof(Eager), typeof(List<>), typeof(Action), typeof(IDisposable)]);
        Assert.False(hasRun);
    }

    abstract class Eager
    {
        static Eager() => hasRun = true;

        public static int Count { get; set; }

        public abstract void Missing();

        public static T Same<T>(T value) => value;
    }
}

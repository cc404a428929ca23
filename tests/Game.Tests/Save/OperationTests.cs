using System.Reflection;

namespace Lampshore.Tests.Save;

/// <summary>What holds for every operation of the save, also for those that are added later.</summary>
public sealed class OperationTests : SaveTest
{
    /// <summary>These open or close the save, or only prepare what their caller stores.</summary>
    static readonly string[] passedOver =
        [nameof(SaveData.Init), nameof(SaveData.Dispose), nameof(SaveData.RestoreSave), nameof(SaveData.AISaveFill)];

    [Fact]
    public void No_operation_leaves_a_change_in_memory_that_is_not_in_the_file()
    {
        ScriptedLife.Play(0, 150);
        var operations = typeof(SaveData).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(method => !method.IsGenericMethod && !passedOver.Contains(method.Name))
            .OrderBy(method => Empties(method.Name)).ThenBy(method => method.ToString(), StringComparer.Ordinal).ToList();
        int effective = 0;
        string[] before = SaveDump.OfMemory();

        foreach (var operation in operations)
        {
            object?[] arguments = [.. operation.GetParameters().Select(parameter => Sample(parameter.ParameterType))];
            Record.Exception(() => operation.Invoke(Save, arguments)); // one that refuses the samples must leave nothing either

            string[] after = SaveDump.OfMemory();
            if (after.SequenceEqual(before)) continue;
            string[] stored = SaveDump.OfFile(SavePath);
            Assert.True(after.SequenceEqual(stored), $"{operation} has changed only the memory: {after.Except(stored).FirstOrDefault()}");
            before = after;
            effective++;
        }

        Assert.InRange(effective, operations.Count / 3, operations.Count);
        TakeLog();
    }

    /// <summary>Such operations come last, so that the others find records to change.</summary>
    static bool Empties(string name) => name.StartsWith("Clear") || name.StartsWith("Delete") || name.StartsWith("Reset");

    static object? Sample(Type type) =>
        type == typeof(int) ? 1
        : type == typeof(bool) ? true
        : type == typeof(string) ? "1"
        : type == typeof(DateTime) ? TimeUtil.GetNowTime().AddHours(1)
        : type.IsEnum ? Enum.ToObject(type, 1)
        : SavedRecord(type) ?? (type.GetConstructor([]) != null || type.IsValueType ? Activator.CreateInstance(type) : null);

    static object? SavedRecord(Type type) => SaveTables.InFile.Where(table => table.NewRecord().GetType() == type)
        .SelectMany(table => table.TakeImage(Save)).Select(row => row.Record).FirstOrDefault();
}

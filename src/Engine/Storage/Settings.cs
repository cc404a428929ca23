/*
 * Holds the settings in memory and copies them to a single file. Open comes first: it sets the
 * path and replaces all values with those it reads. Set and DeleteAll touch only memory and mark
 * it as changed; Flush then rewrites the whole file. Without a path or a change, Flush writes
 * nothing and returns true.
 */
using System.Text;

namespace Lampshore.Engine;

/// <summary>Whole numbers by key, kept as "key=number" lines in the user's folder.</summary>
public static class Settings
{
    static readonly SortedDictionary<string, int> values = new(StringComparer.Ordinal);
    static string? path;
    static bool changed, writesFail;

    public static bool Has(string key) => values.ContainsKey(key);

    public static int Get(string key, int fallback = 0) => values.GetValueOrDefault(key, fallback);

    public static void Set(string key, int value)
    {
        // A new key counts as a change even if its value is 0, since Has tells it from a missing
        // one.
        changed |= !values.TryGetValue(key, out int old) || old != value;
        values[key] = value;
    }

    public static void DeleteAll()
    {
        values.Clear();
        changed = true;
    }

    /// <summary>Writes what has changed, and tells whether the disk has taken it. The engine also does so when it stops.</summary>
    public static bool Flush()
    {
        if (!changed || path == null) return true;
        try
        {
            // Escaping keeps "=" and line breaks out of the key, so Open can split each line in
            // two: "a=b" with 5 becomes "a%3Db=5".
            Files.WriteWhole(path, Encoding.UTF8.GetBytes(string.Concat(values.Select(v => $"{Uri.EscapeDataString(v.Key)}={v.Value}\n"))));
            changed = writesFail = false;
        }
        catch (Exception fault) when (Files.IsFault(fault))
        {
            // Only the first of several failures in a row is logged; changed stays true, so the
            // next Flush tries again.
            if (!writesFail) Log.Error($"{path}: the settings could not be saved ({fault.Message})");
            writesFail = true;
        }
        return !changed;
    }

    /// <summary>Reads the file. Damaged lines are left out, the others count.</summary>
    internal static void Open(string file)
    {
        path = file;
        changed = writesFail = false;
        values.Clear();
        try
        {
            string[] lines = File.Exists(file) ? File.ReadAllLines(file) : [];
            for (int i = 0; i < lines.Length; i++)
            {
                if (lines[i].Split('=') is [var key, var number] && int.TryParse(number, out int value))
                {
                    // If a key occurs twice, the later line wins.
                    values[Uri.UnescapeDataString(key)] = value;
                }
                else if (lines[i].Length > 0 && !changed)
                {
                    Log.Warning($"{file}:{i + 1}: expected key=number; damaged settings go back to their defaults");
                    // Limits the warning to the first damaged line, and makes the next Flush write
                    // the file without such lines.
                    changed = true;
                }
            }
        }
        catch (Exception fault) when (Files.IsFault(fault))
        {
            Log.Warning($"{file}: the settings could not be read and are at their defaults ({fault.Message})");
        }
    }
}

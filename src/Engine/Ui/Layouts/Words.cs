using System.Globalization;
using System.Numerics;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Reads the values of attributes. What cannot be read raises a <see cref="FormatException"/> that says what was expected.
/// </summary>
static class Words
{
    public static string[] Split(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static bool IsNumber(string word, out float number) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    public static float Number(string word) =>
        IsNumber(word, out float number) ? number : throw new FormatException($"expected a number, found '{word}'");

    public static float[] Numbers(string text) => Array.ConvertAll(Split(text), Number);

    /// <summary>"x y", or one number for both.</summary>
    public static Vector2 Pair(string text) => Numbers(text) switch
    {
        [var both] => new(both),
        [var x, var y] => new(x, y),
        _ => throw new FormatException($"expected one or two numbers, found '{text}'"),
    };

    public static bool Flag(string word) =>
        word is "0" or "1" ? word == "1" : throw new FormatException($"expected 0 or 1, found '{word}'");

    /// <summary>A member of the enumeration, written in lower case.</summary>
    public static T Choice<T>(string word) where T : struct, Enum =>
        word.All(char.IsLetter) && Enum.TryParse(word, ignoreCase: true, out T choice) ? choice : throw NoneOf(Enum.GetNames<T>(), word);

    public static T Choice<T>(string word, IReadOnlyDictionary<string, T> choices) =>
        choices.TryGetValue(word, out var choice) ? choice : throw NoneOf(choices.Keys, word);

    static FormatException NoneOf(IEnumerable<string> choices, string word) =>
        new($"expected one of '{string.Join(' ', choices).ToLowerInvariant()}', found '{word}'");
}

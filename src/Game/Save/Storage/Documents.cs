using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>Free-form JSON, as the decks of runs and the boss tower's state are kept.</summary>
public static class Documents
{
    /// <summary>None when the text is missing or does not parse.</summary>
    public static JsonNode? Parse(string? text)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : JsonNode.Parse(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>An object's whole number; 0 when it has none of that name.</summary>
    public static int Int(this JsonNode? entry, string name) =>
        (entry as JsonObject)?[name] is JsonValue member && member.TryGetValue(out int number) ? number : 0;

    /// <summary>Puts one number in the place of another, all through an array of numbers.</summary>
    public static void Replace(this JsonArray numbers, int old, int now)
    {
        for (int i = 0; i < numbers.Count; i++)
        {
            if ((int?)numbers[i] == old) numbers[i] = now;
        }
    }
}

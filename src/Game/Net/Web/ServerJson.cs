using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>Reads the servers' JSON, in which 5 and "5" mean the same. Use the members inside <see cref="TryRead"/>: they throw.</summary>
static class ServerJson
{
    /// <summary>False, with a line in the log, for a text that is no JSON or lacks what the reader asks for.</summary>
    public static bool TryRead<T>(string text, string what, Func<JsonNode?, T> read, out T result)
    {
        try
        {
            result = read(JsonNode.Parse(text));
            return true;
        }
        catch (Exception fault) when (fault is JsonException or FormatException or InvalidOperationException or ArgumentException)
        {
            Log.Warning($"{what} cannot be read: {fault.Message}");
            result = default!;
            return false;
        }
    }

    public static bool Has([NotNullWhen(true)] this JsonNode? owner, string key) => owner is JsonObject members && members.ContainsKey(key);

    public static JsonNode? Member(this JsonNode? owner, string key) =>
        owner.Has(key) ? owner[key] : throw new FormatException($"\"{key}\" is missing");

    /// <summary>None where the member is no array.</summary>
    public static JsonArray Elements(this JsonNode? owner, string key) => owner.Member(key) as JsonArray ?? [];

    public static string Text(this JsonNode? owner, string key) => owner.Member(key)?.ToString() ?? "";

    public static T? ValueOrNone<T>(this JsonNode? owner, string key) where T : struct, IParsable<T> =>
        T.TryParse(owner.Text(key), CultureInfo.InvariantCulture, out var value) ? value : null;

    public static T Value<T>(this JsonNode? owner, string key) where T : struct, IParsable<T> =>
        owner.ValueOrNone<T>(key) ?? throw new FormatException($"\"{key}\" is no {typeof(T).Name}");

    public static int Number(this JsonNode? owner, string key) => owner.Value<int>(key);

    /// <summary>The services say either true or 1.</summary>
    public static bool IsSuccess(this JsonNode? reply) => reply.Text("status") is "true" or "1";
}

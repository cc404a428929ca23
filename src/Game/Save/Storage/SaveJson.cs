using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lampshore.Game;

/// <summary>Records as JSON for the save's cells and for the server: the engine's form, with moments in the save's one form.</summary>
static class SaveJson
{
    static readonly JsonSerializerOptions options = new(Json.Options) { Converters = { new MomentConverter() } };

    public static string Write(object? value) => JsonSerializer.Serialize(value, options);

    /// <exception cref="JsonException">The text is damaged.</exception>
    public static object? Read(string? text, Type type) =>
        string.IsNullOrEmpty(text) ? null : JsonSerializer.Deserialize(text, type, options);

    /// <summary>None also for a text that does not describe a <typeparamref name="T"/>.</summary>
    public static T? ReadOrNone<T>(string? text) where T : class
    {
        try
        {
            return (T?)Read(text, typeof(T));
        }
        catch (JsonException fault)
        {
            Log.Warning($"Not the JSON of {typeof(T).Name}: {fault.Message}");
            return null;
        }
    }

    sealed class MomentConverter : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            TimeUtil.TryParse(reader.GetString(), out var moment) ? moment : throw new JsonException("not a date");

        public override void Write(Utf8JsonWriter writer, DateTime moment, JsonSerializerOptions options) =>
            writer.WriteStringValue(TimeUtil.ToText(moment));
    }
}

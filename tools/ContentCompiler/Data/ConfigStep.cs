/*
 * Turns three JSON sources into the config files of the build. Run takes each source through
 * Fields, which validates it against its class and then returns just the fields it sets. The test
 * tuning is the release tuning with its own fields laid over it, both held in one JsonObject. Read
 * is public and turns JSON errors into content errors with a place.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Writes the tuning constants and the channel switches. The sources may hold comments, but no unknown name.</summary>
sealed class ConfigStep : Step
{
    public const string Tuning = "tessarconfig.json";
    const string TestTuning = "tessarconfigtest.json", Channels = "platformconfig.json";

    /// <summary>
    /// Skipped comments do not reach the output, and a misspelt field name fails instead of being
    /// ignored.
    /// </summary>
    static readonly JsonSerializerOptions Strict = new(Json.Options)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public override string Name => "config";

    public override string[] Inputs =>
        ["content/config", "tools/ContentCompiler/Data/ConfigStep.cs", "src/Game/Data/Config", "src/Game/Core/Payments/PlatformConfig.cs"];

    public override string[] Outputs => [Tuning, TestTuning, Channels];

    public override void Run(Build build)
    {
        var tuning = Fields<GameConfig>(build.Content, Tuning);
        CheckRelease(tuning, Tuning);
        // This must be written before the loop below changes the same object.
        build.Write(Tuning, Json.Write(tuning));
        // A JsonNode can have only one parent, so the value has to be cloned before it moves to
        // another object.
        foreach (var (field, value) in Fields<GameConfig>(build.Content, TestTuning)) tuning[field] = value?.DeepClone();
        CheckRelease(tuning, TestTuning);
        build.Write(TestTuning, Json.Write(tuning));
        build.Write(Channels, Json.Write(Fields<PlatformConfig>(build.Content, Channels)));
    }

    public static T Read<T>(ContentFolder content, string file)
    {
        var place = new Place($"config/{file}");
        try
        {
            // A missing file is read as the JSON text "null", which deserializes to null and so
            // ends in the exception.
            return JsonSerializer.Deserialize<T>(content.ReadText(place.File) ?? "null", Strict)
                ?? throw new ContentException(place, "the file is missing");
        }
        catch (JsonException fault)
        {
            // JsonException counts lines from 0, the place from 1.
            throw new ContentException(place with { Line = (int)(fault.LineNumber ?? 0) + 1 }, fault.Message);
        }
    }

    /// <summary>With a release that the title screen cannot compare with the save's, nobody gets in.</summary>
    static void CheckRelease(JsonObject tuning, string file)
    {
        const string Field = nameof(GameConfig.releaseVer);
        // A file without the field passes; only a release that is present has to parse.
        if (tuning.TryGetPropertyValue(Field, out var release) && !Release.TryParse($"{release}", null, out _))
            throw new ContentException(new($"config/{file}"), $"{Field} must be a release such as 1.3 or 1.3.2, not '{release}'");
    }

    /// <summary>Just the fields that the file sets, once it has proved to be a <typeparamref name="T"/>.</summary>
    static JsonObject Fields<T>(ContentFolder content, string file)
    {
        // Called for its exceptions alone: a JsonObject accepts unknown names and wrong types, so
        // the second read would not notice them.
        Read<T>(content, file);
        return Read<JsonObject>(content, file);
    }
}

using System.Text.Json;

namespace Lampshore.Game;

/// <summary>Settings that ship with the game as one JSON object. A field that the file leaves out keeps its default.</summary>
static class ConfigAsset
{
    /// <summary>None when the game has no such file.</summary>
    /// <exception cref="DesignDataException">The file is empty or damaged.</exception>
    public static T? Load<T>(string name) where T : class
    {
        string file = name + ".json";
        string? text = Resources.Folder.ReadText(file);
        if (text == null)
        {
            Log.Warning($"{file}: missing, so the built-in values are used");
            return null;
        }
        try
        {
            return Json.Read<T>(text) ?? throw new DesignDataException(file, "为空");
        }
        catch (JsonException fault)
        {
            throw new DesignDataException(file, $"已损坏（{fault.Path}）", fault);
        }
    }
}

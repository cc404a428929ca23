using System.Text.Json.Nodes;

namespace Lampshore.Game;

// Online, the server keeps each table as one JSON text.
public sealed partial class SaveData
{
    const int MostOnlineOpponents = 11;

    /// <summary>The names under which the server keeps the tables.</summary>
    public static IReadOnlyList<string> CloudNames { get; } =
        [.. SaveTables.OnServer.Select(table => table.Name).Order(StringComparer.Ordinal)];

    /// <summary>The table as it is in memory; the empty text for a name that the server does not keep.</summary>
    public string GetJsonByName(string? name)
    {
        if (name is "test1" or "test2") return $"{Rng.Range(0, 100)}";
        var table = SaveTables.OnServer.FirstOrDefault(table => table.Name == name);
        if (table == SaveTables.OnlineOpponents && !IsOnline) table = SaveTables.Opponents;
        if (table == SaveTables.BossChallenge) bosschallengesave.SynJson(bosschallengeJson);
        if (table == SaveTables.Account) account.trainSlots = trainHeroSave;
        return table?.ToJson(this) ?? "";
    }

    /// <summary>The name of a table that is there but cannot be read. Restoring it would start it afresh, and upload that.</summary>
    public static string? FindDamagedTable(JsonObject tables) =>
        SaveTables.OnServer.FirstOrDefault(table => TextOf(table, tables) is { } text && !table.CanRead(text))?.Name;

    /// <summary>Rebuilds the save in memory from one object that has each table's JSON text under its name, and tops it up.</summary>
    public void RestoreSave(JsonObject tables)
    {
        bosschallengesave.SynJson(bosschallengeJson); // in case the server has no tower and this record stays
        string uid = account.uid; // the only key to this device's visitor, whoever logs in
        foreach (var table in SaveTables.OnServer) table.FromJson(this, TextOf(table, tables));
        account.uid = uid;
        trainHeroSave.ReplaceWith(account.trainSlots?.OfType<TrainSave>() ?? []);
        bosschallengeJson.SynJson(bosschallengesave);
        SettleLoadedRecords();
        AISaveFill();
        TakeAllAsCommitted();

        Atomically(() =>
        {
            // What has just come from the server need not go back there, but a file that is in use has to follow.
            if (!IsOnline || !Hooks.IsLoggedIn()) changed.UnionWith(SaveTables.InFile);
            if (aisavenet.Count > MostOnlineOpponents) InitAISave();
            CompareUpdateSave();
        });
    }

    static string? TextOf(SaveTable table, JsonObject tables) =>
        tables[table.Name] is JsonValue member && member.TryGetValue(out string? text) ? text : null;
}

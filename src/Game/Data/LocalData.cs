namespace Lampshore.Game;

/// <summary>
/// The game's design data: every table of the design database as a list of records, loaded once at start and read-only from then on.
/// Each folder here holds one family of tables: its records, and the part of this class with their lists and lookups.
/// <para>
/// Lookups answer with the stored record, the first in table order, or with null; a caller that wants to change one copies it first.
/// Lookups that answer with a <see cref="List{T}"/> make a new one.
/// </para>
/// </summary>
public sealed partial class LocalData
{
    /// <summary>The database's bytes, kept for the tables that are read on demand.</summary>
    byte[] image = [];

    public string localDataPath { get; private set; } = "";

    public bool HasInited { get; private set; }

    // Some lookups depend on how far the player has come.
    static Account Account => Save.account;

    /// <summary>Loads the tables from a file of the game's resources. Does nothing once that has succeeded.</summary>
    /// <exception cref="DesignDataException">The file is missing, empty or damaged: the game cannot start.</exception>
    public void Init(string filename)
    {
        if (HasInited) return;
        localDataPath = Path.Join(Resources.Folder.Root, filename);
        image = Resources.Folder.ReadBytes(filename) ?? [];
        if (image.Length == 0)
        {
            Log.Error("没有找到data");
            throw new DesignDataException(filename, "缺失或为空");
        }

        using var db = OpenDatabase();
        ReadHeroes(db);
        if (herolist.Count == 0) throw new DesignDataException(filename, "没有任何英雄");
        ReadSkills(db);
        ReadCommanders(db); // after the buffs, which their skills carry
        ReadMatchSetUps(db); // after the heroes, whose costs order the decks
        ReadBattleItems(db);
        ReadRanks(db);
        ReadAdventure(db);
        ReadEvents(db);
        ReadTower(db);
        ReadGrowth(db);
        ReadMaterials(db); // after the stages, which drop them
        ReadChests(db);
        ReadShop(db);
        ReadProgress(db);
        ReadActivities(db);
        ReadHints(db);
        ReadBannedWords(db);
        HasInited = true;
    }

    DesignReader OpenDatabase() => new(localDataPath, image);
}

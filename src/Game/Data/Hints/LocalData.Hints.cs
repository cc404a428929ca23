namespace Lampshore.Game;

public sealed partial class LocalData
{
    /// <summary>Each tutorial owns a block of this many line ids. The first is the story fight's: half before it, half after.</summary>
    const int LinesPerTutorial = 100;

    public readonly DesignTable<GuideInfo> guideinfolist = new(feature => feature.id);
    public readonly DesignTable<Tip> baseTips = new();

    void ReadHints(DesignReader db)
    {
        guideinfolist.Fill(db.Read("GuideLock", row => new GuideInfo(row)));
        baseTips.Fill(db.Read("Tips", row => new Tip(row)));
    }

    public GuideInfo? GetGuideInfoByID(int id) => guideinfolist.ById(id);

    public GuideInfo? GetGuideInfoByName(string name) => guideinfolist.Find(feature => feature.name == name);

    /// <summary>For a feature that begins locked.</summary>
    public GuideInfo KnownFeature(string name) => GetGuideInfoByName(name) ?? throw new KeyNotFoundException($"{name} has no lock");

    /// <summary>The features of this network mode with one kind of lock, by id.</summary>
    public List<GuideInfo> GetGuideListByType(int type)
    {
        string absent = GameManager.IsInternetVersion() ? "GiftBtn" : "SettingBtn";
        return [.. guideinfolist.Where(feature => feature.locktype == type && feature.name != absent).OrderBy(feature => feature.id)];
    }

    /// <summary>The lines of the tutorial to which line <paramref name="index"/> belongs, in order. They are read on demand.</summary>
    public List<GuideTextInfo> GetGuideText(int index)
    {
        using var db = OpenDatabase();
        var lines = db.Read("Guide", row => new GuideTextInfo(row));
        return [.. lines.Where(line => line.id / LinesPerTutorial == index / LinesPerTutorial).OrderBy(line => line.id)];
    }

    public List<Guide00DialogInfo> GetGuide00DialogList(bool beforeFight)
    {
        const int Fight = LinesPerTutorial / 2;
        return GetGuideText(0).FindAll(line => beforeFight ? line.id is > 0 and < Fight : line.id > Fight)
            .ConvertAll(line => new Guide00DialogInfo(line.id, line.pos, line.guideText));
    }
}

namespace Lampshore.Game;

/// <summary>The mission on offer or under way in one dispatch slot.</summary>
public sealed partial class SendMissionSave
{
    public const int Places = 4;

    /// <summary>Values of <see cref="state"/>.</summary>
    public const int Collected = -1, NotStarted = 0, UnderWay = 1, Finished = 2;

    public const int SureRate = 100;
    const int HopelessRate = 5;

    [Column("ID")] public int id;

    /// <summary>The team; 0 for an empty place.</summary>
    [Column("HeroId", None = "0")] public List<int> heroIdList = [.. new int[Places]];

    [Column("BeginTime", None = "0")] public DateTime beginTime;
    [Column("HadGet")] public int state;

    /// <summary>The slot, from 1.</summary>
    [Column("Inde")] public int index;

    public SendMissionSave() { }

    public SendMissionSave(SendMissionSave source) => CopyFrom(source);

    /// <summary>Always there: a load drops missions that the tables lack.</summary>
    public SendMissionInfo GetInfo() => GameManager.localdata.sendmissionlist.Known(id);

    /// <summary>Puts a hero into a place (1 to 4), unless the save has no card of it; 0 empties the place.</summary>
    public void SetHeroId(int place, int heroid)
    {
        if (heroid > 0 && GameManager.savedata.GetCardSave(heroid) == null) return;
        heroIdList.PadTo(Places);
        heroIdList[place - 1] = heroid;
    }

    public void SetHeroOff(int place) => SetHeroId(place, 0);

    /// <summary>The team's power, were the place at <paramref name="changeIndex"/> (from 0; -1 for none) given to that hero.</summary>
    public int GetHeroListPower(int changeIndex, int changeHeroId) =>
        heroIdList.Select((hero, place) => place == changeIndex ? changeHeroId : hero).Sum(PowerOf);

    /// <summary>In percent.</summary>
    public int GetSuccessRate(int changeIndex, int changeHeroId) =>
        GetHeroListPower(changeIndex, changeHeroId) < GetInfo().fightPower ? HopelessRate : SureRate;

    internal void CopyFrom(SendMissionSave source)
    {
        id = source.id;
        heroIdList = [.. source.heroIdList];
        beginTime = source.beginTime;
        state = source.state;
        index = source.index;
    }

    static int PowerOf(int heroId) =>
        heroId > 0 && GameManager.localdata.GetHeroInfo(heroId) is { } hero && GameManager.savedata.GetCardSave(heroId) is { } card
            ? GameManager.GetRating(hero, card.Level, 1, 0)
            : 0;
}

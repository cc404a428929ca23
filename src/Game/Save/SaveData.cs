namespace Lampshore.Game;

/// <summary>The player's whole persistent state.</summary>
public sealed partial class SaveData
{
    public Account account = new();
    public CurrentLevelPlayerInfo levelplayerinfo = new();
    public readonly List<int> newcomersave = [];
    public readonly List<HeroSave> cardsaves = [];
    public readonly List<MaterialSave> materialSaveList = [];
    public readonly List<PersonalEquipSave> personalEquipSaveList = [];
    public readonly List<ChessPlayerSave> chessplayersave = [];
    public readonly List<RunePageInfo> runepagelist = [];
    public readonly List<BigLevelSave> BigLevelSaves = [];
    public readonly List<AISave> aisave = [];
    public readonly List<RankRecordInfo> rankHistory = [];

    public HeroSave GetCardSave(int id) => cardsaves.Find(card => card.ID % 1000 == id % 1000);

    public MaterialSave GetMaterialSaveById(int id) => materialSaveList.Find(material => material.id == id);

    public PersonalEquipSave GetPersonalEquipSaveById(int id) => personalEquipSaveList.Find(treasure => treasure.id == id);

    public BigLevelSave GetNewLevelSave(int id) => BigLevelSaves.Find(stage => stage.id == id);

    public int GetLastedClearLevelId() => BigLevelSaves.Where(stage => stage.star > 0).Select(stage => stage.id).DefaultIfEmpty().Max();

    public AISave GetAISaveByRankID(int id) => aisave.Find(opponent => opponent.id == id);

    public bool IsVip() => account.monPassExpTime >= TimeUtil.GetToday();

    public string GetAction(string name) => Documents.Parse(account.action).Int(name).ToString();

    public int GetRankSerialNum()
    {
        var won = Enumerable.Reverse(rankHistory).Select(entry => entry.recordInfo.rankPosition <= 2).ToList();
        return won.Count == 0 ? 0 : won.TakeWhile(result => result == won[0]).Count() * (won[0] ? 1 : -1);
    }

    public void UpdateSendHandle() => account.firstsendhandle++;
}

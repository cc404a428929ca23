using System.Text.Json.Nodes;

namespace Lampshore.Game;

// The boss tower run. Its screens change the documents of bosschallengeJson in place and then have them stored.
public sealed partial class SaveData
{
    BossChallengeSave Tower => bosschallengesave;

    /// <param name="resetlevel">The run ends: no floor, no team, no magic cards.</param>
    /// <param name="resetmap">A new floor is made for the present level; otherwise the old one's nodes become untouched.</param>
    /// <param name="resetday">A new challenge period begins.</param>
    public void ResetBossChallenge(bool resetlevel, bool resetmap, bool resetday) => ChangeTower(() =>
    {
        if (resetday)
        {
            Tower.starttime = DayStartIn(0);
            UpdateBcReset(0);
        }
        if (resetlevel)
        {
            Tower.reviveCount = 0;
            Tower.level = 0;
            Tower.equipList = [];
            Tower.usedEquipList = [];
            ResetBCChallengeTeam([], -1, 0);
        }
        if (resetmap) MakeFloor();
        else Tower.map.ForEach(node => node.status = BCRoundSave.Untouched);
    });

    public void UpdateBcLevel(int level) => ChangeTower(() => Tower.level = level);

    public void UpdateBcStartGrade(int grade) => ChangeTower(() => Tower.startBcGrade = grade);

    public void UpdateBcReviveCount(bool add) => ChangeTower(() => Tower.reviveCount += add ? 1 : 0);

    public void SaveBCChallengeTeam(JsonArray cardgroup, int chessplayer, int runepage) => ChangeTower(() =>
    {
        bosschallengeJson.cardgroup = cardgroup;
        Tower.chessplayer = GameManager.GetChessPlayerId(chessplayer);
        Tower.runepage = runepage;
    });

    /// <summary>The team of a new run: nobody has been placed or hurt, no helper has joined.</summary>
    public void ResetBCChallengeTeam(JsonArray cardgroup, int chessplayer, int runepage) => ChangeTower(() =>
    {
        SaveBCChallengeTeam(cardgroup, chessplayer, runepage);
        bosschallengeJson.team = [];
        bosschallengeJson.teamhp = [];
        bosschallengeJson.teamhelper = [];
    });

    public void ResetBCShop(JsonArray item) => ChangeTower(() =>
    {
        Tower.shoptime = DayStartIn(0);
        bosschallengeJson.shopitem = item;
    });

    public void AddBCEquip(int equipId) => ChangeTower(() => Tower.equipList.Add(new() { id = equipId, lv = 1 }));

    /// <summary>After a fight: uses up the magic cards that last for one, and answers them.</summary>
    public List<EquipInfoVo> CheckBossChallengeEquipList() =>
        UseUpMagicCards(SaveTables.BossChallenge, Tower.equipList, Tower.usedEquipList);

    /// <summary>A hero has advanced: deck, team and health keep it. A helper of the same name stays as it came.</summary>
    public void SaveBCChallengeNewId(int oldId, int newId) => ChangeTower(() =>
    {
        if (!bosschallengeJson.cardgroup.GetValues<int>().Contains(oldId)) return;
        bool IsTheHero(JsonNode entry) => BCJsonDataGrp.IsUnit(entry, oldId, isHero: true);
        bosschallengeJson.cardgroup.Replace(oldId, newId);
        foreach (var member in bosschallengeJson.team.OfType<JsonObject>().Where(IsTheHero))
        {
            member["ID"] = newId;
            member["Lv"] = 1;
        }
        foreach (var health in bosschallengeJson.teamhp.OfType<JsonObject>().Where(IsTheHero)) health["ID"] = newId;
    });

    public void SaveBossChallenge() => Store(SaveTables.BossChallenge);
    public void SaveBCTeam() => SaveBossChallenge();
    public void SaveBCShopItem() => SaveBossChallenge();

    /// <summary>Sets the resets used in this period.</summary>
    public void UpdateBcReset(int setcount) => ChangeAccount(() =>
    {
        account.BcReset = setcount;
        Tell(Hooks.TowerResetsChanged);
    });

    /// <summary>The player has tried the tower.</summary>
    public void UpdateBcCount()
    {
        if (account.bcCount == 0) ChangeAccount(() => account.bcCount = 1);
    }

    void ChangeTower(Action change) => Change(SaveTables.BossChallenge, change);

    void MakeFloor()
    {
        int difficulty = GameManager.GetBCDegree()[Tower.level - 1], floor = (Tower.level - 1) % BossChallengeSave.FloorsPerDifficulty + 1;
        var layout = Data.GetBCMapInfo(floor, difficulty);
        var offered = new List<NewHeroInfo>();
        Tower.bcMapId = layout.id;
        Tower.currentHelperCount = bosschallengeJson.TeamHelperCountAlive();
        Tower.map = layout.list.ConvertAll(type =>
        {
            var node = new BCRoundSave { type = type };
            node.setdata(type switch
            {
                BCRoundType.FIGHT or BCRoundType.BOSS => GameManager.randomBCFight(type == BCRoundType.BOSS, floor, difficulty),
                BCRoundType.HELPER => GameManager.randomBCHelper(offered, floor, difficulty),
                _ => null,
            });
            return node;
        });
    }
}

/*
 * Records a ranked match as parallel lists: each field adds one entry to every list, so one index
 * means the same field throughout.
 */
namespace Lampshore.Game;

// How the record of a ranked match is taken.

public sealed partial class BattleRecordInfo
{
    public BattleRecordInfo(IEnumerable<BattleField> battleFields)
    {
        foreach (var field in battleFields) AddBattleFieldInfo(field, isDead: field.hp < 1, field.isSelf());
    }

    public void AddBattleFieldInfo(BattleField battleField, bool isDead, bool isPlayer)
    {
        ids.Add(isPlayer ? PlayerId : battleField.player.aiID);
        // Health can end below zero: a field at -3 counts as dead and is stored as 0.
        hps.Add(isDead ? 0 : battleField.hp);
        battleRecordHeroInfos.Add(BattleRecordHeroInfo.Of(battleField));
        winRoundCounts.Add(battleField.winroundcount);
        loseRoundCounts.Add(battleField.loseroundcount);
    }
}

public sealed partial class BattleRecordHeroInfo
{
    /// <summary>
    /// Both lists follow the order of myherolist, so heroStars[i] belongs to heroIds[i].
    /// </summary>
    public static BattleRecordHeroInfo Of(BattleField field) => new()
    {
        heroIds = field.myherolist.ConvertAll(hero => hero.heroinfo.id),
        heroStars = field.myherolist.ConvertAll(hero => hero.star),
    };
}

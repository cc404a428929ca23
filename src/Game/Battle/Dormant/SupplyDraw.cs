namespace Lampshore.Game;

public enum BattleSupplyType { Challenge, Rank, BossChallenge }

/// <summary>Which pieces of equipment a <see cref="SupplySelectPanel"/> offers.</summary>
public static class SupplyDraw
{
    const int LastEarlyRound = 2;

    public static Quality[] Qualities(BattleSupplyType type, int round)
    {
        if (type == BattleSupplyType.BossChallenge) return [Quality.All, Quality.All, Quality.All];
        if (type == BattleSupplyType.Rank) return [.. Enumerable.Repeat(MagicCardDraw.GetRankEquipQuality(BattleManager.Mine), 3)];

        bool isGenerous = Save.levelplayerinfo.supplyState == 0;
        return round <= LastEarlyRound ? [Quality.Blue, isGenerous ? Quality.Blue : Quality.Green, Quality.Green]
            : Save.CurrentLevelKeepWin() ? [Quality.Orange, Quality.Orange, Quality.Purple]
            : [Quality.Purple, Quality.Purple, isGenerous ? Quality.Orange : Quality.Blue];
    }

    /// <summary>No piece twice and none that is held. Lower qualities stand in, then any, and at last the table's first piece.</summary>
    public static List<LocalEquipInfo> RandomSupplyItems(BattleSupplyType type, IEnumerable<Quality> qualityList)
    {
        List<int> drawn = [];
        foreach (var wanted in qualityList)
        {
            List<int> candidates = [];
            for (var quality = wanted; quality >= Quality.All && candidates.Count == 0; quality--)
                candidates = [.. Unheld(type, quality).Except(drawn)];
            drawn.Add(candidates.Count > 0 ? Rng.Pick(candidates) : Data.GetLocalEquipIdListByQuality(Quality.All)[0]);
        }
        return drawn.ConvertAll(Data.localEquipInfoList.Known);
    }

    /// <summary>Gives a computer player a piece out of the pools of the player's rank, if one is left.</summary>
    public static void RankAiGainEquip(BattleField field)
    {
        var held = field.player.GetEquipList();
        var quality = MagicCardDraw.GetRankEquipQuality(field);
        var candidates = Data.GetEquipIdListByEquipPool(BattleManager.Mine.player.rankInfo.equipPool, quality, held);
        if (candidates.Count == 0 && quality == Quality.Orange)
            candidates = [.. Data.GetLocalEquipIdListByQuality(Quality.Purple).Except(held)];
        if (candidates.Count > 0) field.player.TakeMagicCard(Rng.Pick(candidates));
    }

    /// <summary>Is the hero one of those for whom the piece is meant?</summary>
    public static bool Strengthens(LocalEquipInfo piece, Hero hero) =>
        AttributeAdd.Reaches(piece.attribute.targettype, piece.attribute.targetid, hero.heroinfo, hero.GetAttRange()) == true;

    static IEnumerable<int> Unheld(BattleSupplyType type, Quality quality)
    {
        var tower = Save.bosschallengesave;
        return type switch
        {
            BattleSupplyType.Rank when BattleManager.Mine.player is var player =>
                Data.GetEquipIdListByEquipPool(player.rankInfo.equipPool, quality, player.GetEquipList()),
            BattleSupplyType.BossChallenge =>
                Data.GetEquipIdListByEquipPool(tower.GetBcMapInfo()?.equipPool ?? [], quality, tower.GetEquipList()),
            _ => Data.GetLocalEquipIdListByQuality(quality).Except(Save.levelplayerinfo.GetEquipList()),
        };
    }
}

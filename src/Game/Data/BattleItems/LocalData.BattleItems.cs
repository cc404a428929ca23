/*
 * Fills the tables of magic cards and match equipment from the design database and answers lookups
 * on them by id, quality or pool. ReadBattleItems has to run before the lookups can find anything.
 * The equipment queries by quality or pool go through EquipmentOf, so they share its reading of
 * Quality.All.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<MagicCard> magicCardList = new(card => card.id);
    /// <summary>
    /// Keyed by the row's id, not by difId, which the qualities of one piece share.
    /// </summary>
    public readonly DesignTable<LocalEquipInfo> localEquipInfoList = new(piece => piece.id);

    void ReadBattleItems(DesignReader db)
    {
        magicCardList.Fill(db.Read("MagicCard", row => new MagicCard(row)));
        localEquipInfoList.Fill(db.Read("Equip", row => new LocalEquipInfo(row)));
    }

    public MagicCard? GetMagicCard(int id) => magicCardList.ById(id);

    public List<MagicCard> GetMagicCardList(Predicate<MagicCard>? filter = null) => magicCardList.FindAll(filter);

    /// <summary>
    /// An unknown id is logged and gives null, so callers must check the result.
    /// </summary>
    public LocalEquipInfo? GetLocalEquipById(int equipId)
    {
        var piece = localEquipInfoList.ById(equipId);
        if (piece == null) Log.Info($"没找到id为{equipId}的装备！");
        return piece;
    }

    /// <summary>One piece in all its qualities, by id.</summary>
    public List<LocalEquipInfo> GetLocalEquipByDifId(int difId) =>
        [.. localEquipInfoList.Where(piece => piece.difId == difId).OrderBy(piece => piece.id)];

    /// <summary>Each piece that exists in that quality, once; every row for <see cref="Quality.All"/>.</summary>
    public List<LocalEquipInfo> GetLocalEquipByQuality(Quality equipQuality) =>
        equipQuality == Quality.All ? [.. localEquipInfoList] : [.. EquipmentOf(equipQuality).DistinctBy(piece => piece.difId)];

    /// <summary>
    /// Rows that share a difId are not merged here, unlike in GetLocalEquipByQuality.
    /// </summary>
    public List<int> GetLocalEquipIdListByQuality(Quality equipQuality) => [.. EquipmentOf(equipQuality).Select(piece => piece.id)];

    /// <summary>The pieces of that quality in any of the pools, except those of <paramref name="filterList"/>.</summary>
    public List<int> GetEquipIdListByEquipPool(IReadOnlyCollection<int> equipPool, Quality quality, IReadOnlyCollection<int>? filterList) =>
    [
        .. EquipmentOf(quality).Where(piece => piece.pool.Exists(equipPool.Contains) && filterList?.Contains(piece.id) != true)
            .Select(piece => piece.id),
    ];

    /// <summary>
    /// Quality.All lets every row through; any other value must match exactly, so Orange leaves out
    /// Green pieces.
    /// </summary>
    List<LocalEquipInfo> EquipmentOf(Quality quality) =>
        localEquipInfoList.FindAll(piece => quality == Quality.All || piece.quality == quality);
}

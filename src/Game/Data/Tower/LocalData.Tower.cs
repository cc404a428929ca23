/*
 * Holds the boss tower's four design tables and answers queries on them. ReadTower fills the
 * tables and every query reads them, so it has to run first. The shop's goods and its slot count
 * both start from TowerGoods and so describe the same offer.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<BCMapInfo> bcmapinfo = new(map => map.id);
    public readonly DesignTable<BCShopCardInfo> bcShopCardInfoList = new();
    public readonly DesignTable<HeroHelpSystemConfig> heroHelpSystemConfigList = new(helper => helper.id);
    public readonly DesignTable<HeroHelpSystemDialog> heroHelpSystemDialogList = new();

    void ReadTower(DesignReader db)
    {
        bcmapinfo.Fill(db.Read("BCMap", row => new BCMapInfo(row)));
        bcShopCardInfoList.Fill(db.Read("BcShopCardInfo", row => new BCShopCardInfo(row)));
        heroHelpSystemConfigList.Fill(db.Read("HeroHelpSystemConfig", row => new HeroHelpSystemConfig(row)));
        // GetHeroHelpSystemDialogByConfigId filters without sorting, so its callers get the order
        // made here: lines before the appearance, then those after it, each group by id.
        heroHelpSystemDialogList.Fill(db.Read("HeroHelpSystemDialog", row => new HeroHelpSystemDialog(row))
            .OrderBy(line => line.afterAppear ? 1 : 0).ThenBy(line => line.id));
    }

    /// <summary>Draws a floor map.</summary>
    public BCMapInfo GetBCMapInfo(int lv, int degree) => Rng.Pick(bcmapinfo.FindAll(map => map.level == lv && map.Degree == degree));

    public BCMapInfo? GetBCMapInfoByID(int id) => bcmapinfo.ById(id);

    public List<BCShopCardInfo> GetBcShopCardInfoList(int position) => GoodsAt(position, TowerGoods());

    public int GetBCShopItemMaxCount() => SlotCount(TowerGoods());

    /// <summary>
    /// While firstbchandle is 0 the rows with isEasy are on offer, and with any other value the
    /// rest; the two sets never mix.
    /// </summary>
    List<BCShopCardInfo> TowerGoods() => bcShopCardInfoList.FindAll(goods => goods.isEasy == (Account.firstbchandle == 0));

    public HeroHelpSystemConfig? GetHeroHelpSystemConfigById(int id) => heroHelpSystemConfigList.ById(id);

    public List<BaseDialogInfo> GetHeroHelpSystemDialogByConfigId(int heroHelpSystemConfigId, bool afterAppear) =>
        [.. heroHelpSystemDialogList.Where(line => line.configId == heroHelpSystemConfigId && line.afterAppear == afterAppear)];
}

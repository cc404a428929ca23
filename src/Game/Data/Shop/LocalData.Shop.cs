/*
 * Loads the tables for shop goods, top-up tiers, gift bags and reward descriptions, and answers
 * lookups on them. ReadShop fills the tables; before it runs they are empty, so lookups by id give
 * null. What a shop offers depends on the account level at the moment of the call, so slot counts
 * and goods lists should be asked for again after a level-up.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<ShopCardInfo> shopCardInfoList = new(goods => goods.id);
    public readonly DesignTable<ShopMaterialInfo> shopMaterialInfoList = new(goods => goods.id);
    public readonly DesignTable<PayRewardInfo> payrewardinfos = new(tier => tier.id);
    public readonly DesignTable<RuneGiftBagInfo> runeGiftBagInfoList = new(bag => bag.id);
    public readonly DesignTable<MaterialGift> materialGiftList = new(bag => bag.id);
    /// <summary>
    /// Built without an id function, so ById would throw here; the gifts are searched with FindAll
    /// instead.
    /// </summary>
    public readonly DesignTable<NewComerGift> comergiftlist = new();
    /// <summary>
    /// Keyed by the reward type's number, which is what GetRewardTypeInfo expects.
    /// </summary>
    public readonly DesignTable<RewardTypeInfo> rewardTypeInfoList = new(kind => (int)kind.type);

    /// <summary>
    /// Fill replaces the rows and drops the id index, which is rebuilt at the next lookup by id.
    /// </summary>
    void ReadShop(DesignReader db)
    {
        shopCardInfoList.Fill(db.Read("ShopCardInfo", row => new ShopCardInfo(row)));
        shopMaterialInfoList.Fill(db.Read("ShopMaterialInfo", row => new ShopMaterialInfo(row)));
        // Rows from the table leave starttime, endtime and note at their defaults.
        payrewardinfos.Fill(db.Read("PayReward", PayRewardInfo.Read));
        // The sort is stable, so of two bags with the same id the one stored first is still the
        // one found.
        runeGiftBagInfoList.Fill(db.Read("RuneGiftBagInfo", row => new RuneGiftBagInfo(row)).OrderBy(bag => bag.id));
        materialGiftList.Fill(db.Read("MaterialGift", row => new MaterialGift(row)).OrderBy(bag => bag.id));
        comergiftlist.Fill(db.Read("NewComerGift", row => new NewComerGift(row)));
        rewardTypeInfoList.Fill(db.Read("RewardTypeInfo", row => new RewardTypeInfo(row)));
    }

    public ShopMaterialInfo? GetShopMaterialInfo(int id) => shopMaterialInfoList.ById(id);

    /// <summary>
    /// A new list on each call, empty when nothing at that position is offered at this level.
    /// </summary>
    public List<ShopMaterialInfo> GetShopMaterialInfoList(int position) => GoodsAt(position, shopMaterialInfoList);

    /// <summary>
    /// The highest position on offer rather than a count: goods at 1, 2 and 5 give 5, and slots 3
    /// and 4 then have empty lists. With nothing on offer it is 0.
    /// </summary>
    public int GetShopMaterialItemMaxCount() => SlotCount(shopMaterialInfoList);

    /// <summary>What may fill a slot of a shop at the player's level.</summary>
    static List<T> GoodsAt<T>(int position, IEnumerable<T> shop) where T : ShopGoodsInfo =>
        [.. shop.Where(goods => goods.position == position && goods.IsOfferedAt(Account.accountlv))];

    /// <summary>How many slots a shop has at the player's level.</summary>
    static int SlotCount(IEnumerable<ShopGoodsInfo> shop) =>
        shop.Where(goods => goods.IsOfferedAt(Account.accountlv)).Max(goods => (int?)goods.position) ?? 0;

    /// <summary>The gifts that the player has not taken yet.</summary>
    public List<NewComerGift> GetNewComerGiftCanuse() => comergiftlist.FindAll(gift => !Save.newcomersave.Contains(gift.id));

    public PayRewardInfo? GetPayRewardInfo(int id) => payrewardinfos.ById(id);

    public RuneGiftBagInfo? GetRuneGiftBagInfoByID(int id) => runeGiftBagInfoList.ById(id);

    /// <summary>
    /// Null for an unknown id, which GetMaterialGiftRewardList turns into two units of the first
    /// material in the table.
    /// </summary>
    public MaterialGift? GetMaterialGiftById(int id) => materialGiftList.ById(id);

    /// <summary>Draws one opening of a bag.</summary>
    public List<Reward> GetMaterialGiftRewardList(int id) => GetMaterialGiftById(id)?.GetRewardList() ?? MaterialGift.Consolation();

    public RewardTypeInfo? GetRewardTypeInfo(int type) => rewardTypeInfoList.ById(type);
}

/*
 * Builds the list for a bag page anew from the save at each call, as rewards with a type, an id
 * and a count. Nothing is kept between calls, so after something is used up the caller must ask
 * again; BagPanel then finds the chosen thing by type and id. The page of currencies and vouchers
 * has a fixed order and shows them even at zero, while the other pages leave out what is not held.
 */
using static Lampshore.Game.RewardType;

namespace Lampshore.Game;

public enum BagPage { Items, Materials, HeroPieces, Consumables }

/// <summary>What lies on each page of the bag, read from the save.</summary>
public static class BagContents
{
    public static List<Reward> Of(BagPage page) => page switch
    {
        BagPage.Items => GenerateBaseMaterialList(Save.account),
        BagPage.Materials => GenerateAdvancedMaterialList(),
        BagPage.HeroPieces => GenerateHeroPieceList(),
        _ => GenerateConsumeItemList(Save.account),
    };

    static List<Reward> GenerateBaseMaterialList(Account account) =>
    [
        new(TenDiamondVoucher, 0, account.diaCall10),
        new(OneDiamondVoucher, 0, account.diaCall1),
        new(Diamond, 0, account.diamond),
        new(ChallengeTicket, 0, account.challengeTicket),
        new(Crystal, 0, account.crystal),
        new(TenCoinVoucher, 0, account.coinCall10),
        new(OneCoinVoucher, 0, account.coinCall1),
        new(SilverCoin, 0, account.silvercoin),
        new(Sticket, 0, account.Sticket),
        new(RunePiece, 0, account.runepiece),
        new(Coin, 0, account.coin),
    ];

    static List<Reward> GenerateAdvancedMaterialList() =>
    [
        .. Data.materiallist.Where(material => EquipMaterialItem.Held(material.id) > 0)
            .OrderByDescending(material => material.quality)
            .ThenBy(material => material.piece)
            .ThenBy(material => GameManager.GetFirstPy(material.name), StringComparer.Ordinal)
            .Select(material => new Reward(Material, material.id, EquipMaterialItem.Held(material.id)) { quality = material.quality }),
    ];

    static List<Reward> GenerateHeroPieceList() =>
    [
        .. Save.cardsaves.Where(card => card.Count > 0)
            .Select(card => new Reward(RewardType.Card, GameManager.GetBaseHeroId(card.ID), card.Count))
            .OrderByDescending(copies => copies.GetQuality())
            .ThenBy(copies => copies.id),
    ];

    static List<Reward> GenerateConsumeItemList(Account account)
    {
        List<Reward> held =
        [
            .. GiftBags(RewardType.MaterialGift, account.matGiftDic),
            .. GiftBags(RuneGiftBag, account.runeGiftDic),
            new(RageDrug, 0, account.RageDrug),
            new(MagicDrug, 0, account.MagicDrug),
        ];
        // The sort is stable, so things of equal quality keep the order above: material gifts,
        // rune bags, then the two potions.
        return [.. held.Where(reward => reward.count > 0).OrderByDescending(reward => reward.GetQuality())];
    }

    /// <summary>
    /// Keys that are no whole number are dropped first, so the Parse below cannot fail on them.
    /// Ordinal order compares text, which puts "10" before "9". Bags with a count of zero are left
    /// for the caller to drop.
    /// </summary>
    static IEnumerable<Reward> GiftBags(RewardType kind, Dictionary<string, int> bags) => bags
        .Where(bag => int.TryParse(bag.Key, out _))
        .OrderBy(bag => bag.Key, StringComparer.Ordinal)
        .Select(bag => new Reward(kind, int.Parse(bag.Key), bag.Value));
}

/*
 * Changes the amounts that the player holds: currencies, tickets, vouchers and potions in account
 * fields, materials in materialSaveList, gift bags in two dictionaries. The public methods make
 * their edits inside ChangeAccount, or Change for the material table, and leave the arithmetic to
 * the static helpers at the end. Sum caps a total at int.MaxValue but sets no floor, so a method
 * whose amount must stop at 0 clamps it itself. Potions, materials and gift bags also have a mark
 * as new in the bag, set through GameManager when the first of them arrives.
 */
namespace Lampshore.Game;

// Money, tickets and what lies in the bag. A negative count spends; the caller has checked that there is enough.
public sealed partial class SaveData
{
    public void AddCoin(int n) => ChangeAccount(() =>
    {
        CountUp(ref account.coin, out account.uselastcoin, n);
        if (n >= 0) return;
        // Only spending gets here. The cost and the task take it as a positive number: n = -300
        // books 300.
        AddCoinCost(-n);
        CheckTaskByType(TaskType.CoinCost, -n);
    });

    public void AddDiamond(int n) => ChangeAccount(() =>
    {
        CountUp(ref account.diamond, out account.uselastdiamond, n);
        if (n < 0) AddDiamondCost(-n);
    });

    public bool AddCrystal(int n)
    {
        ChangeAccount(() => CountUp(ref account.crystal, out account.uselastCrystal, n));
        return true;
    }

    public void AddSilverCoin(int n) => ChangeAccount(() => CountUp(ref account.silvercoin, out account.lastsilvercoin, n));

    public void AddRunePiece(int n) => ChangeAccount(() => CountUp(ref account.runepiece, out account.uselastrunepiece, n));

    /// <summary>
    /// Takes a positive count and leaves uselastrunepiece as it was, unlike AddRunePiece with a
    /// negative one.
    /// </summary>
    public void SubRunePiece(int n) => ChangeAccount(() =>
    {
        account.runepiece -= n;
        Tell(Hooks.AccountChanged);
    });

    public void AddStar(int n) => ChangeAccount(() => account.star = Sum(account.star, n));

    public void AddRewardCup(int n) => ChangeAccount(() => account.rewardcup = Sum(account.rewardcup, n));

    public void AddSticket(int n) => ChangeAccount(() => account.Sticket = Sum(account.Sticket, n));

    public void UseSticket(int n) => Atomically(() =>
    {
        AddSticket(-n);
        CheckTaskByType(TaskType.CleanCount, n);
    });

    /// <summary>
    /// Spending more than is held leaves 0: 2 held and n = -5 gives 0, not -3.
    /// </summary>
    public void AddChallengeTicket(int n) => ChangeAccount(() => account.challengeTicket = Math.Max(0, Sum(account.challengeTicket, n)));

    public void AddOneCoinVoucher(int n) => ChangeAccount(() => account.coinCall1 = Sum(account.coinCall1, n));
    public void AddTenCoinVoucher(int n) => ChangeAccount(() => account.coinCall10 = Sum(account.coinCall10, n));
    public void AddOneDiamondVoucher(int n) => ChangeAccount(() => account.diaCall1 = Sum(account.diaCall1, n));
    public void AddTenDiamondVoucher(int n) => ChangeAccount(() => account.diaCall10 = Sum(account.diaCall10, n));

    public void UseOneCoinVoucher(int n) => AddOneCoinVoucher(-n);
    public void UseTenCoinVoucher(int n) => AddTenCoinVoucher(-n);
    public void UseOneDiamondVoucher(int n) => AddOneDiamondVoucher(-n);
    public void UseTenDiamondVoucher(int n) => AddTenDiamondVoucher(-n);

    public void AddMagicDrugCount(int n) => ChangeAccount(() => AddPotions(ref account.MagicDrug, RewardType.MagicDrug, n));
    public void AddRageDrugCount(int n) => ChangeAccount(() => AddPotions(ref account.RageDrug, RewardType.RageDrug, n));
    public void UseMagicDrugCount(int n) => ChangeAccount(() => UsePotions(ref account.MagicDrug, RewardType.MagicDrug, n));
    public void UseRageDrugCount(int n) => ChangeAccount(() => UsePotions(ref account.RageDrug, RewardType.RageDrug, n));

    /// <summary>None for a material that the player has never held.</summary>
    public MaterialSave? GetMaterialSaveById(int id) => materialSaveList.Find(material => material.id == id);

    /// <summary>Adds or takes materials; the count stops at 0.</summary>
    public void UpdateMaterialSaveCount(int id, int n)
    {
        var held = GetMaterialSaveById(id);
        var info = Data.GetMaterialInfoById(id);
        // A held material can still change when the static table does not know its id, so info may
        // be null further down.
        if (held == null && info == null) return;
        Change(SaveTables.Material, () =>
        {
            var material = held ?? new() { id = id };
            // Even a negative n creates the record, with a count of 0.
            if (held == null) materialSaveList.Add(material);
            int before = material.count;
            material.count = Math.Max(0, Sum(before, n));

            // Adding nothing or spending clears the mark, even when some are left. Gaining sets it
            // only from a count of 0, which includes a record that had run out.
            if (n <= 0) GameManager.RemoveBagItemNew(BagItemKind.Material, id);
            else if (before == 0 && GameManager.AddBagItemNew(BagItemKind.Material, id)) Tell(Hooks.BagMarked);
            if (IsOnline)
                Tell(Hooks.MaterialRecorded, ($"{id}{(held == null ? "add" : "update")}{info?.name}", $"{before}", $"{material.count}"));
        });
    }

    public int GetRuneGiftCount(int id) => account.runeGiftDic.GetValueOrDefault($"{id}");

    public int GetMaterialGiftCount(int id) => account.matGiftDic.GetValueOrDefault($"{id}");

    public void AddRuneGiftBag(int id, int n) => ChangeAccount(() => AddGiftBags(account.runeGiftDic, BagItemKind.RuneGift, id, n));

    public void AddMaterialGiftBag(int id, int n) => ChangeAccount(() =>
    {
        // AddGiftBags must stand first, since it also stores the bags. The task counts 1 for a new
        // id, however many bags came.
        if (AddGiftBags(account.matGiftDic, BagItemKind.MaterialGift, id, n) && Data.GetMaterialGiftById(id) is { } bag)
            CheckTaskByType(TaskType.GetMaterialBag, 1, [(int)bag.quality]);
    });

    /// <summary>Takes one bag away.</summary>
    public void DeleteRuneGiftBag(int id) => ChangeAccount(() => TakeGiftBag(account.runeGiftDic, id));

    /// <summary>Takes one bag away.</summary>
    public void DeleteMaterialGiftBag(int id) => ChangeAccount(() => TakeGiftBag(account.matGiftDic, id));

    /// <summary>No gift is so large that it makes a debt.</summary>
    internal static int Sum(int held, int n) => (int)Math.Min((long)held + n, int.MaxValue);

    /// <summary>Adds to an amount that the account bar counts up to from its previous value.</summary>
    static void CountUp(ref int amount, out int previous, int n)
    {
        // Must be read before the sum, or the bar would have no difference to count through.
        previous = amount;
        amount = Sum(amount, n);
    }

    static void AddPotions(ref int held, RewardType kind, int n)
    {
        if (n < 1) return;
        // Tested before the addition, while 0 still shows that none were held.
        if (held == 0) GameManager.AddBagItemNew(BagItemKind.Potion, (int)kind);
        held = Sum(held, n);
    }

    static void UsePotions(ref int held, RewardType kind, int n)
    {
        // Asking for more than is held takes nothing: 2 held and n = 3 leaves 2.
        if (n < 1 || held < n) return;
        held -= n;
        GameManager.RemoveBagItemNew(BagItemKind.Potion, (int)kind);
    }

    /// <summary>True when these are the first of their sort.</summary>
    static bool AddGiftBags(Dictionary<string, int> bags, BagItemKind kind, int id, int n)
    {
        if (n < 1) return false;
        // For a missing id held comes out as 0, so the sum below serves both cases.
        bool isNew = !bags.TryGetValue($"{id}", out int held);
        bags[$"{id}"] = Sum(held, n);
        if (isNew) GameManager.AddBagItemNew(kind, id);
        return isNew;
    }

    static void TakeGiftBag(Dictionary<string, int> bags, int id)
    {
        // The last bag takes its entry with it, so no 0 is stored and the next bag of that id
        // counts as new again.
        if (bags.GetValueOrDefault($"{id}") > 1) bags[$"{id}"]--;
        else bags.Remove($"{id}");
    }
}

/*
 * Turns a reward's kind and id into what the player sees of it: name, short description, quality
 * and picture address. CurrentLook picks a Look by kind, and kinds that depend on the design data
 * go on to LookOfRow, which has a fallback where a row is missing. Describe writes the look's
 * texts into the reward's own fields, so the text getters call it before they read a field.
 * GetQuality skips that step and changes nothing. No look is cached, so a changed kind or id shows
 * at the next call.
 */
namespace Lampshore.Game;

// How each kind of reward is named, rated and pictured.
public sealed partial class Reward
{
    const string Lib = "ui://Lib/";
    /// <summary>
    /// The lowest level at which a rune bag is shown in orange with the second picture; level 3
    /// still gives the purple one.
    /// </summary>
    const int GrandRuneLevel = 4;

    /// <summary>A text that is none leaves the reward's field as it is.</summary>
    readonly record struct Look(
        string? Name, string? Description = null, Quality Quality = Quality.Green, string Url = "", string? ShopUrl = null,
        string? Icon = null);

    /// <summary>Its picture is a portrait, which is cut to the frame.</summary>
    public bool HasPortrait => type is RewardType.Card or RewardType.Hero or RewardType.ChessPlayerPiece;

    /// <summary>
    /// The quality stays at the default green. PersonalEquip and MaterialGift borrow only the
    /// picture, under names of their own.
    /// </summary>
    static Look Unknown => new("未知奖励", "未知奖励,请更新游戏", Url: Lib + "UI_Random1");

    /// <summary>Fills the texts for the current kind and id, and answers with the name.</summary>
    public string GetDescribe()
    {
        Describe();
        return name;
    }

    public string GetName() => GetDescribe();

    public string GetDesSmall()
    {
        // Kinds without a description, such as Card, leave the field alone, so this returns what
        // it already held: an empty text on a new reward.
        Describe();
        return desSmall;
    }

    /// <summary>
    /// Comes from the look and not from the quality field, so a Coin gives All whatever band that
    /// field holds.
    /// </summary>
    public Quality GetQuality() => CurrentLook().Quality;

    /// <param name="box">Currencies have a richer picture for the shop.</param>
    public string GetIconUrl(bool box = false)
    {
        var look = Describe();
        // Only Coin, Diamond and Crystal have a shop picture. With box set, Coin gives shopcoin,
        // while Exp falls back to its ordinary exp.
        return box ? look.ShopUrl ?? look.Url : look.Url;
    }

    /// <summary>
    /// Writes to an object that may be shared, so every holder of this reward sees the new texts.
    /// </summary>
    Look Describe()
    {
        var look = CurrentLook();
        name = look.Name ?? name;
        desSmall = look.Description ?? desSmall;
        // Only looks made by Portrait carry an icon; for other kinds the field keeps its earlier
        // value.
        icon = look.Icon ?? icon;
        return look;
    }

    /// <summary>
    /// The kinds listed here are told apart without the id. Those with no name also get green
    /// quality and an empty picture address. A number outside the enum reaches LookOfRow as well
    /// and ends as Unknown.
    /// </summary>
    Look CurrentLook() => type switch
    {
        RewardType.NULL => new("错误奖励", "错误的奖励类型"),
        RewardType.Box or RewardType.ChessToCoin or RewardType.CardToCoin or RewardType.CardToCrystal => new(Name: null),
        RewardType.Coin => new("金币", "用于购买商品的普通货币", Quality.All, Lib + "coin", Lib + "shopcoin"),
        RewardType.Diamond => new("钻石", "用于购买商品的高级货币", Quality.Rainbow, Lib + "diamond", Lib + "shopdiamond"),
        RewardType.Crystal => new("水晶", "用于抽奖的货币", Quality.Purple, Lib + "crystal", Lib + "UI_sj"),
        RewardType.Exp => new("经验值", "用于账号升级", Url: Lib + "exp"),
        RewardType.Power => new("体力", "体力", Url: Lib + "power"),
        RewardType.RunePiece => new("符文碎片", null, Quality.Blue, Lib + "rune"),
        RewardType.RuneSlot => new("符文槽"),
        RewardType.Active => new("活跃度", Url: Lib + "active"),
        RewardType.DailyActive => new("活跃度", Url: Lib + "UI_mrrw_hyd2"),
        RewardType.SilverCoin => new("挑战币", null, Quality.Blue, Lib + "fightcoin"),
        RewardType.VIP => new($"会员({Rivizide.GetMonthCardDayCount()}天)", "解锁诸多权益", Quality.Rainbow, Lib + "UI_zjm_hy_1"),
        RewardType.ChallengeTicket => new("魔王券", "可在魔王挑战复活或重置", Quality.Orange, Lib + "ticket"),
        RewardType.Sticket => new("扫荡券", "挑战扫荡关卡使用", Quality.Blue, Lib + "Sticket"),
        RewardType.MagicDrug => new("活力药剂(小)", $"增加{GameConfig.GetInstance().powerMagicDrug}体力", Quality.Blue, Lib + "UI_jxtz_dj6"),
        RewardType.RageDrug => new("活力药剂(大)", $"增加{GameConfig.GetInstance().powerRageDrug}体力", Quality.Purple, Lib + "UI_jxtz_dj5"),
        RewardType.OneCoinVoucher => new("碎片召唤单抽券", "可以在碎片召唤中召唤1次", Quality.Blue, Lib + "UI_mwtz_q6"),
        RewardType.TenCoinVoucher => new("碎片召唤十连券", "可以在碎片召唤中召唤10次", Quality.Purple, Lib + "UI_mwtz_q8"),
        RewardType.OneDiamondVoucher => new("英雄召唤单抽券", "可以在英雄召唤中召唤1次", Quality.Rainbow, Lib + "UI_mwtz_q7"),
        RewardType.TenDiamondVoucher => new("英雄召唤十连券", "可以在英雄召唤中召唤10次", Quality.Rainbow, Lib + "UI_mwtz_q9"),
        _ => LookOfRow(),
    };

    /// <summary>The kinds whose id names a row of the design data. Without that row they look like an unknown kind.</summary>
    Look LookOfRow() => type switch
    {
        RewardType.Card when Data.GetHeroInfo(id) is { } hero => Portrait(hero.name + "碎片", hero.quality, hero.icon),
        RewardType.Hero when Data.GetHeroInfo(id) is { } hero => Portrait(hero.name, hero.quality, hero.icon),
        RewardType.ChessPlayerPiece when Data.GetChessPlayerById(id) is { } commander =>
            Portrait(commander.name, commander.quality, "chessplayer" + id),
        RewardType.RandomCard when Data.GetRandomByID(id)?.list[0] is { } first =>
            new("随机碎片", null, first.quality, $"{Lib}UI_Random{(int)first.quality}"),
        RewardType.Rune when Data.GetRuneInfo(id) is { } rune => new(rune.Name + "符文", Url: rune.GetIconUrl()),
        RewardType.Material when Data.GetMaterialInfoById(id) is { } material =>
            new(material.name, material.des, material.quality, material.GetIconUrl()),
        RewardType.HeroEquip when Data.GetHeroEquipById(id) is { } piece => new("英雄装备", "英雄装备描述", piece.quality, piece.GetIconUrl()),
        RewardType.PersonalEquip => new("专属装备", "专属装备描述", Quality.Orange, Data.GetPersonalEquipById(id)?.GetIconUrl() ?? Unknown.Url),
        RewardType.MaterialGift when Data.GetMaterialGiftById(id) is { } bag => new(bag.name, null, bag.quality, bag.GetIconUrl()),
        RewardType.MaterialGift => new("未知材料礼包", Url: Unknown.Url),
        RewardType.RuneGiftBag => RuneBag(Data.GetRuneGiftBagInfoByID(id)),
        _ => Unknown,
    };

    static Look Portrait(string name, Quality quality, string icon) => new(name, null, quality, Lib + icon, Icon: icon);

    /// <summary>
    /// A missing bag or level entry makes the comparison null &gt;= 4, which is false, so it gets
    /// the purple look.
    /// </summary>
    static Look RuneBag(RuneGiftBagInfo? bag) => bag?.GetRuneGiftBagLevelAndRateByIndex(-1)?.level >= GrandRuneLevel
        ? new(bag.name, null, Quality.Orange, Lib + "runepag_02")
        : new(bag?.name ?? "未知符文礼包", null, Quality.Purple, Lib + "runepag_01");
}

namespace Lampshore.Game;

/// <summary>A pack of rewards that can be bought once, for diamonds, until its time is up.</summary>
public abstract class GiftOffer
{
    /// <summary>What it is said to be worth, in prices.</summary>
    const int WorthInPrices = 5;

    public abstract string Title { get; }
    public abstract string Note { get; }
    public abstract int Price { get; }
    public abstract List<Reward> Rewards { get; }
    public abstract TimeSpan TimeLeft { get; }
    public abstract bool IsBought { get; }

    /// <summary>What a second try to buy it is answered with.</summary>
    public abstract string BoughtAlready { get; }

    /// <summary>What the statistics call its purchase.</summary>
    public abstract string Report { get; }

    public int Worth => Price * WorthInPrices;

    public string TimeLeftText =>
        GameManager.TimeShowText((int)TimeLeft.TotalSeconds, showChinese: false, needUbb: false, dontshowh: false);

    /// <summary>Under which the diamonds are recorded.</summary>
    protected abstract string Use { get; }

    /// <summary>Pays and grants in one transaction. None when the diamonds are lacking.</summary>
    public Grant? Buy() => Save.Atomically(() =>
    {
        if (!GameManager.IsMoneyEnough(MoneyVo.Diamond, Price, act: true, tip: true, Use)) return null;
        MarkBought();
        return Grant.Give(Rewards, RewardCardPanel.Suits(Rewards));
    });

    protected abstract void MarkBought();
}

/// <summary>The newcomer's box of cards.</summary>
public sealed class ComerOffer(NewComerGift box) : GiftOffer
{
    public override string Title => "限时宝箱";
    public override string Note => "阿柚从柜台底下摸出来的，过时不候。";
    public override int Price => box.price;
    public override List<Reward> Rewards => box.cardlist;
    public override TimeSpan TimeLeft => MainMenu.ComerGift == box ? MainMenu.ComerGiftTimeLeft : TimeSpan.Zero;
    public override bool IsBought => Save.newcomersave.Contains(box.id);
    public override string BoughtAlready => "不可重复购买限时宝箱";
    public override string Report => $"限时宝箱:{box.id}";
    protected override string Use => "comergift";

    protected override void MarkBought()
    {
        Save.AddNewComerGiftSave(box.id);
        MainMenu.EndComerGift(usesUpTheDay: true);
    }
}

/// <summary>A holiday's bag, which the server announces.</summary>
public sealed class HolidayOffer(ActivityData bag) : GiftOffer
{
    public override string Title => "大圣献礼";
    public override string Note => $"{bag.startTime:M.dd}-{bag.endTime:M.dd}  {bag.desnote}";
    public override int Price => bag.itemlist.FirstOrDefault()?.target ?? bag.target;
    public override List<Reward> Rewards => bag.itemlist.FirstOrDefault()?.rewardList ?? bag.rewardList;
    public override TimeSpan TimeLeft => bag.endTime - TimeUtil.GetNowTime();
    public override bool IsBought => Save.GetHolidayGiftBagState(bag.startTime) is { state: 1 };
    public override string BoughtAlready => "不可重复购买";
    public override string Report => $"大圣献礼:钻石消耗{Price}";
    protected override string Use => "holiday";

    /// <summary>From now on the save knows of the bag, and the list of gifts has it.</summary>
    public static void MarkShown(ActivityData bag)
    {
        if (Save.GetHolidayGiftBagState(bag.startTime) != null) return;
        Save.account.HolidayGiftBagState.Add(new(bag.startTime, state: 0));
        Save.SaveHolidayState();
    }

    /// <summary>A list from the server may have taken the bag's entry away while it was on show.</summary>
    protected override void MarkBought()
    {
        MarkShown(bag);
        Save.UpdateHolidayState(bag.startTime);
    }
}

namespace Lampshore.Game;

/// <summary>What a slot asks of the bag's screen.</summary>
public interface IBagScreen
{
    /// <summary>Is the detail area open, and the focus on the slot of this index?</summary>
    bool ShowsDetailOf(int index);

    void ClickItem(BagDetail kind, string tip);

    /// <summary>Moves the focus to the slot of this number, counted from 1.</summary>
    void ChangeListControl(int number);

    void ChooseItem(int index, RewardItem item);

    /// <summary>Something of this group is no longer new.</summary>
    void NewMarkRemoved(BagItemKind group);
}

public enum BagDetail { Potion = 1, Gift = 3, Material = 4 }

/// <summary>A slot of the bag's grid, on a "Lib/RewardButton".</summary>
public sealed class RewardButton(UiComponent gcom, int slot, IBagScreen bag)
{
    Action onClick, onChoose;

    /// <summary>-1 while it is empty.</summary>
    public int index => rewardItem == null ? -1 : slot;

    public RewardItem? rewardItem { get; private set; }

    public TVBtnG tvBtnG { get; } = UIManager.AddTvBtnG(gcom);

    (BagItemKind Group, int Key) NewMark => rewardItem.reward switch
    {
        { type: RewardType.RuneGiftBag, id: var id } => (BagItemKind.RuneGift, id),
        { type: RewardType.MaterialGift, id: var id } => (BagItemKind.MaterialGift, id),
        { type: RewardType.Material, id: var id } => (BagItemKind.Material, id),
        var other => (BagItemKind.Potion, (int)(other?.type ?? RewardType.NULL)),
    };

    /// <param name="reward">None empties the slot.</param>
    public void Refresh(Reward? reward, Action? onClick = null, Action? onChoose = null)
    {
        (this.onClick, this.onChoose, tvBtnG.tvonchoose) = (onClick, onChoose, OnChoose);
        gcom.SetClick(OnClick);
        gcom.Controller("state").IsOn = reward != null;
        rewardItem = reward == null ? null : new();
        rewardItem?.Init(gcom.Component("RewardItem"));
        rewardItem?.Refresh(reward);
        rewardItem?.Form = RewardForm.Counted;
        rewardItem?.gcom.Touchable = false; // the pointer is to find the slot, not the item in it
        gcom.Controller("new").IsOn = reward != null && GameManager.BagItemNewContains(NewMark.Group, NewMark.Key);
    }

    /// <summary>The first click chooses the slot, the second uses what it holds.</summary>
    public void OnClick()
    {
        if (rewardItem == null) return;
        if (!bag.ShowsDetailOf(index))
        {
            bag.ChangeListControl(index + 1);
            OnChoose();
        }
        else if (UseOf(rewardItem.reward) is var (kind, tip))
        {
            bag.ClickItem(kind, tip);
            Guard.Run(onClick);
        }
    }

    public void OnChoose()
    {
        if (rewardItem == null) return;
        bag.ChooseItem(index, rewardItem);
        gcom.Controller("new").IsOn = false;
        if (GameManager.RemoveBagItemNew(NewMark.Group, NewMark.Key)) bag.NewMarkRemoved(NewMark.Group);
        Guard.Run(onChoose);
    }

    static (BagDetail Kind, string Tip)? UseOf(Reward? reward) => reward?.type switch
    {
        RewardType.RuneGiftBag => (BagDetail.Gift, "点击确定开启符文礼包"),
        RewardType.MaterialGift => (BagDetail.Gift, "点击确定开启材料盒"),
        RewardType.MagicDrug => Drink(reward, GameConfig.GetInstance().powerMagicDrug),
        RewardType.RageDrug => Drink(reward, GameConfig.GetInstance().powerRageDrug),
        RewardType.Material => (BagDetail.Material, ""),
        _ => null,
    };

    static (BagDetail, string) Drink(Reward potion, int stamina) =>
        (BagDetail.Potion, $"是否花费 [size=38][color=#fbf30e]{potion.GetName()}[/color] [/size]兑换{stamina}体力？");
}

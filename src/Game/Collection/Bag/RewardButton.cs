namespace Lampshore.Game;

/// <summary>A slot of the bag's rack. It gets its picture only when it comes into view.</summary>
public sealed class RewardButton
{
    readonly BagPanel bag;
    RewardItem? rewardItem;

    /// <param name="component">It may have held something else before.</param>
    public RewardButton(UiComponent component, Reward reward, BagPanel bag)
    {
        this.bag = bag;
        this.reward = reward;
        gcom = component;
        gcom.Touchable = true;
        gcom.Controller("state").IsOn = true;
        gcom.Controller("new").IsOn = GameManager.BagItemNewContains(NewMark.Group, NewMark.Key);
        gcom.SetClick(OnClick);
        var focusable = UIManager.AddTvBtnG(gcom);
        focusable.ShowV = false;
        focusable.Preview(OnChoose);
    }

    public UiComponent gcom { get; }
    public Reward reward { get; }

    (BagItemKind Group, int Key) NewMark => reward.type switch
    {
        RewardType.RuneGiftBag => (BagItemKind.RuneGift, reward.id),
        RewardType.MaterialGift => (BagItemKind.MaterialGift, reward.id),
        RewardType.Material => (BagItemKind.Material, reward.id),
        _ => (BagItemKind.Potion, (int)reward.type),
    };

    public static void LeaveEmpty(UiComponent component)
    {
        component.Touchable = false;
        component.Controller("state").IsOn = component.Controller("new").IsOn = false;
    }

    public void Draw()
    {
        if (rewardItem != null) return;
        var holder = gcom.Component("holder");
        if (holder.Items.Count == 0) holder.AddChild(UiPackages.Create("Lib", "RewardItem"));
        rewardItem = RewardItem.On(holder.Component("#0"), reward);
        rewardItem.gcom.Grayed = reward.count == 0;
        rewardItem.gcom.Get<TVBtnG>()!.Destroy(); // the slot takes the focus, not the picture in it
    }

    /// <summary>The first click chooses the slot, the second uses what it holds.</summary>
    void OnClick()
    {
        if (bag.Chosen == this) bag.ClickItem();
        else bag.ChangeListControl(this);
    }

    void OnChoose()
    {
        bag.ChooseItem(this);
        gcom.Controller("new").IsOn = false;
        if (!GameManager.RemoveBagItemNew(NewMark.Group, NewMark.Key)) return;
        bag.RefreshButtonNewState();
        MainMenu.Current?.RefreshBagNewState();
    }
}

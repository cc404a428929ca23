namespace Lampshore.Game;

/// <summary>The pages of a node's "c1". <see cref="Short"/> is next in turn, but lacks material.</summary>
public enum AwakeState { Closed, Ready, Awake, Short }

/// <summary>One node of a card's awakening, on a "Card/AwakeNode".</summary>
public sealed class AwakeItem
{
    readonly HeroSave save;

    public AwakeItem(UiComponent component, HeroSave save, int index)
    {
        gcom = component;
        this.save = save;
        this.index = index;
        gcom.SetClick(OnClick);
    }

    public UiComponent gcom { get; }
    public int index { get; }
    public HeroAwaken heroawake => CardGrowth.Node(save.GetInfo(), index);
    public AwakeState State => CardGrowth.StateOf(save, index);

    public static string IconOf(HeroAwaken node) => UiPackages.Exists(node.GetIconUrl()) ? node.GetIconUrl() : "ui://Lib/awake";

    public void Refresh()
    {
        gcom.Icon = IconOf(heroawake);
        gcom.Text("name").Text = heroawake.name;
        gcom.Controller("quality").Index = (int)heroawake.quality;
        gcom.Controller("c1").Index = (int)State;
    }

    public void OnClick() => AwakeItemDetailPanel.GetInstance().Open(index, save.GetInfo());
}

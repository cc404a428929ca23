/*
 * Shows one awakening node of a hero's card: its bonus, its cost and, while it is next in line,
 * the buttons to awaken it or to look for its materials. Open stores the hero and the node's
 * index, and the save, the node and its state are looked up from these two on each read, so they
 * follow the save. LockHandle awakens the node through CardGrowth, then redraws the counts, the
 * buttons and the card's screen below.
 */
namespace Lampshore.Game;

/// <summary>One node of an awakening: what it gives and takes, or why it must wait.</summary>
public sealed class AwakeItemDetailPanel() : ScreenPanel<AwakeItemDetailPanel>("Card", "AwakeItemDetailPanel")
{
    const float FireworkZoom = 150;

    readonly List<EquipMaterialItem> items = [];

    public HeroInfo info { get; private set; }
    public int index { get; private set; }

    HeroSave save => Save.KnownCard(info.id);
    HeroAwaken heroawake => CardGrowth.Node(info, index);
    AwakeState State => CardGrowth.StateOf(save, index);

    public void Open(int index, HeroInfo info)
    {
        // Both must be stored before Show, because Init finds the node through them.
        this.index = index;
        this.info = info;
        Show(true);
        AwakeGuide.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetControllerState("c1", (int)heroawake.quality);
        gcom.Icon = AwakeItem.IconOf(heroawake);
        gcom.Text("name").Text = heroawake.name;
        gcom.Text("des").Text = heroawake.attributeAdd.GetDescribe(customvalue: (int)MathF.Round(heroawake.addValueList[0]));
        gcom.Text("tip").Text = WhyClosed();
        var list = gcom.List("list");
        foreach (var cost in heroawake.cost)
        {
            var item = list.AddItem();
            item.Controller("mode").Page = "named";
            items.Add(new(item, cost.id, equipId: 0, MaterialNeed.Given, cost.count));
        }
        Bind("lock", LockHandle);
        Bind("gain", () => MaterialGainWayPanel.GetInstance().Open(heroawake.id, MaterialNeed.Given));
        RefreshControl();
        RefreshMaterialShow();
        control.backBtn = Bind("backBtn", Close);
        control.onPanelBack = WelcomeBack;
    }

    public void RefreshMaterialShow()
    {
        items.ForEach(item => item.RefreshCount());
        gcom.Child("lock").Grayed = !heroawake.MaterialEnough();
    }

    /// <summary>Who has fetched what was missing wants to awaken the node now.</summary>
    void WelcomeBack()
    {
        RefreshMaterialShow();
        if (State == AwakeState.Ready) control.ChangeChooseBtn(gcom.Child("lock").Get<TVBtnG>()!);
    }

    /// <summary>Awakens the node, or says why not.</summary>
    public void LockHandle()
    {
        if (!CardGrowth.Awaken(save, index))
        {
            // The refused node keeps its state, which therefore still tells the reason.
            Ui.Notice(State switch { AwakeState.Closed => "当前未开放", AwakeState.Awake => "当前已觉醒", _ => "所需材料不足" });
            return;
        }
        RefreshMaterialShow();
        // The node now reads as awake, so this leaves only the back button in the focus row.
        RefreshControl();
        CardDetailPanel.Current?.RefreshAwakeItem();
        Ui.Inform("觉醒成功", high: true);
        Audio.PlaySound("ui/ui_rune_levelup");
        gcom.Graph("firework").Sparkle("FireworkYellow", FireworkZoom);
        gcom.Transition("awake").Play();
    }

    void RefreshControl()
    {
        // Short counts as next too, so that the way to the missing materials can be reached;
        // RefreshMaterialShow merely greys the lock button.
        bool isNext = State is AwakeState.Ready or AwakeState.Short;
        GetController("c2").Page = isNext ? "next" : State == AwakeState.Awake ? "awake" : "closed";
        string[] buttons = isNext ? ["lock", "gain", "backBtn"] : ["backBtn"];
        SetFocusRow(buttons.Select(name => gcom.Child(name)));
    }

    string WhyClosed()
    {
        // The order is tested first: while the next node is 4, node 6 asks for the one before it,
        // whatever the hero's level. Node 4 itself asks for quality and level, or for the level
        // alone if the quality suffices.
        if (index != save.GetAwakeIndex()) return "需要先觉醒上一阶段";
        return info.quality < heroawake.quality ? $"进阶至{heroawake.quality.Description()}{heroawake.lv}级后开放" : $"达到{heroawake.lv}级后开放";
    }
}

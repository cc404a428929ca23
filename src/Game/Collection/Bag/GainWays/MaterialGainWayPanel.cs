/*
 * Lists needed materials along the top and, below, the ways to get the chosen one. Open stores the
 * id and its type, from which Init derives the materials through Needs and makes a counter for
 * each. Choose marks one counter, describes its material and rebuilds the list of WayItems. Both
 * focus groups share the close button and PanelBack, which refreshes the counts on return.
 */
namespace Lampshore.Game;

/// <summary>The materials that a step of growth takes, and for the chosen one the stages that drop it.</summary>
public sealed class MaterialGainWayPanel() : ScreenPanel<MaterialGainWayPanel>("main", "MaterialGainWayPanel")
{
    public readonly List<EquipMaterialItem> itemtops = [];
    public readonly List<WayItem> items = [];

    /// <summary>
    /// What it identifies depends on type, so the two are set together, and before Show, as Init
    /// reads them.
    /// </summary>
    int ID;
    MaterialNeed type;
    UiList listWay;
    ControlUITVG controlway;

    public EquipMaterialItem choosedMaterial { get; private set; }

    /// <param name="id">Of the treasure, the piece of equipment, the awakening node or, where nothing is needed, the material.</param>
    public void Open(int id, MaterialNeed type)
    {
        ID = id;
        this.type = type;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        Ui.AddAccountBar(gcom.Component("account"));
        listWay = gcom.List("listway");
        controlway = ControlUITVG.On(listWay);
        foreach (var (material, need) in Needs()) AddTopItem(material, need);

        // Starts at the first material that is short: with 5 of 5 and 2 of 4 it is index 1.
        // FindIndex gives -1 when nothing is short, which becomes 0. Needs must yield at least one
        // material, since this index is read below.
        int firstShort = Math.Max(0, itemtops.FindIndex(item => item.haveCount < item.needCount));
        control = ControlUITVG.On(gcom).Fill(int.MaxValue, itemtops.Select(item => item.component), startX: firstShort);
        control.Adjoin(enterKey.Down, controlway);
        controlway.backAction = null;
        control.backBtn = controlway.backBtn = Bind("CloseBtn", Close);
        control.onPanelBack = controlway.onPanelBack = PanelBack;
        Choose(itemtops[firstShort]);
    }

    public void RefreshTopItems() => itemtops.ForEach(item => item.RefreshCount());

    public void RefreshSticket() => gcom.Text("account.sticket").Text = $"{Save.account.Sticket}";

    /// <summary>The counts of a treasure and of equipment are known to the counters themselves.</summary>
    IEnumerable<(int Material, int Count)> Needs() => type switch
    {
        MaterialNeed.Treasure => Data.personalequiplist.Known(ID).compose.Select(material => (material, 0)),
        MaterialNeed.Equipment => [(Data.heroequiplist.Known(ID).compose, 0)],
        MaterialNeed.Given => Data.heroAwakenList.Known(ID).cost.Select(cost => (cost.id, cost.count)),
        _ => [(ID, 0)],
    };

    void AddTopItem(int material, int need)
    {
        var place = gcom.List("listtop").AddItem();
        var item = new EquipMaterialItem(place, material, ID, type, need);
        itemtops.Add(item);
        place.Controller("mode").Page = "listed";
        item.rewardItem.gcom.Touchable = false;
        // A click also goes on into the list of ways, whereas the focus alone only shows the
        // material.
        place.SetClick(() =>
        {
            Choose(item);
            controlway.Focus();
        });
        UIManager.AddTvBtnG(place).tvonchoose = () => Choose(item);
    }

    void Choose(EquipMaterialItem chosen)
    {
        // Focus and click can both report the same material; returning here spares a rebuild of
        // the way list.
        if (chosen == choosedMaterial) return;
        choosedMaterial = chosen;
        foreach (var item in itemtops) item.component.Controller("choose").IsOn = item == chosen;

        var material = Data.materiallist.Known(chosen.materialId);
        gcom.Loader("picture").Source = material.GetIconUrl();
        gcom.Text("name").Text = material.name;
        gcom.Text("des").Text = material.des;
        gcom.Text("use").Text = material.rewardDes;
        gcom.Transition("chosen").Play();
        RefreshWayList(material);
    }

    void RefreshWayList(MaterialInfo material)
    {
        // Stages that can be played come first. The sort is stable, so each group keeps the order
        // of gainIDList.
        List<MaterialGain?> gains = [.. material.gainIDList.OrderByDescending(WayItem.CanChoose)];
        // With no playable stage, a null entry leads the list and becomes the row for the map:
        // three closed stages give four rows, and an empty list gives one.
        if (!material.gainIDList.Exists(WayItem.CanChoose)) gains.Insert(0, null);
        listWay.ItemCount = gains.Count;
        listWay.ScrollTo(0);
        items.Clear();
        items.AddRange(gains.Select((gain, i) => new WayItem(listWay[i], choosedMaterial, gain)));
        // A row of focus has two buttons for a stage, but one for the map.
        controlway.FillRows([.. items.Select(item => item.Buttons)]);
    }

    void PanelBack()
    {
        RefreshTopItems();
        Ui.RefreshAccount();
    }
}
